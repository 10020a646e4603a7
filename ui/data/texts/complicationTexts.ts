import { makeTextTable, type TextRow } from './textTable'

const TEXT_IDS = [
  'preview_long_text_app_shortcut_complication',
  'preview_long_text_battery_complication',
  'preview_long_text_next_event_complication',
  'preview_short_text_hr_complication_text',
  'preview_short_text_next_event_complication',
  'preview_short_text_step_count_complication_text',
]

// "%1$s" is the battery's level, or the heart rate.
// biome-ignore format: one row for each language
const ROWS: readonly TextRow[] = [
  ['default', 'App shortcut', 'Battery: %1$s%', '11:00am: Coffee chat', '%1$s bpm', '11:00am', 'Steps'],
  ['ar', 'اختصار التطبيق', 'البطارية: %1$s%', '11:00 ص: دردشة مع القهوة', '%1$s نبضة/د', '11:00 ص', 'الخطوات'],
  ['be', 'Ярлык праграмы', 'Акумулятар: %1$s\u00a0%', '11:00: Размова за кавай', '%1$s уд/хв', '11:00', 'Крокі'],
  ['bg', 'Пряк път до приложение', 'Батерия: %1$s%', '11:00\u00a0ч.: Разговор на кафе', '%1$s уд./мин', '11:00\u00a0ч.', 'Крачки'],
  ['cs', 'Zkratka aplikace', 'Baterie: %1$s\u00a0%', '11:00: Schůzka u kávy', '%1$s tepů/min', '11:00', 'Kroky'],
  ['da', 'Appgenvej', 'Batteri: %1$s\u00a0%', '11.00: Kaffesnak', '%1$s slag/min', '11.00', 'Skridt'],
  ['de', 'App-Verknüpfung', 'Akku: %1$s\u00a0%', '11:00\u00a0Uhr: Gespräch beim Kaffee', '%1$s bpm', '11:00\u00a0Uhr', 'Schritte'],
  ['el', 'Συντόμευση εφαρμογής', 'Μπαταρία: %1$s%', '11:00\u00a0π.μ.: Κουβέντα με καφέ', '%1$s παλμ./λ.', '11:00\u00a0π.μ.', 'Βήματα'],
  ['en', 'App shortcut', 'Battery: %1$s%', '11:00am: Coffee chat', '%1$s bpm', '11:00am', 'Steps'],
  ['en_GB', 'App shortcut', 'Battery: %1$s%', '11.00 a.m.: Coffee chat', '%1$s bpm', '11.00 a.m.', 'Steps'],
  ['en_IE', 'App shortcut', 'Battery: %1$s%', '11.00 a.m.: Coffee chat', '%1$s bpm', '11.00 a.m.', 'Steps'],
  ['es_US', 'Acceso directo a la app', 'Batería: %1$s%', '11:00\u00a0a.\u00a0m.: Charla con café', '%1$s lpm', '11:00\u00a0a.\u00a0m.', 'Pasos'],
  ['es', 'Acceso directo a la aplicación', 'Batería: %1$s\u00a0%', '11:00: Charla con café', '%1$s lpm', '11:00', 'Pasos'],
  ['et', 'Rakenduse otsetee', 'Aku: %1$s%', '11.00: Vestlus kohvi kõrvale', '%1$s lööki/min', '11.00', 'Sammud'],
  ['fi', 'Sovelluksen pikakuvake', 'Akku: %1$s\u00a0%', '11.00: Kahvihetki', '%1$s lyöntiä/min', '11.00', 'Askeleet'],
  ['fr_CA', 'Raccourci d’application', 'Pile\u00a0: %1$s\u00a0%', '11\u00a0h\u00a000\u00a0: Causerie autour d’un café', '%1$s bpm', '11\u00a0h\u00a000', 'Pas'],
  ['fr', 'Raccourci d’application', 'Batterie\u00a0: %1$s\u00a0%', '11:00\u00a0: Discussion autour d’un café', '%1$s bpm', '11:00', 'Pas'],
  ['hi', 'ऐप शॉर्टकट', 'बैटरी: %1$s%', 'सुबह 11:00 बजे: कॉफ़ी पर बातचीत', '%1$s बीपीएम', 'सुबह 11:00 बजे', 'कदम'],
  ['hr', 'Prečac aplikacije', 'Baterija: %1$s\u00a0%', '11:00: Razgovor uz kavu', '%1$s otk./min', '11:00', 'Koraci'],
  ['hu', 'Alkalmazás parancsikonja', 'Akkumulátor: %1$s%', '11:00: Beszélgetés kávé mellett', '%1$s ütés/perc', '11:00', 'Lépések'],
  ['in', 'Pintasan aplikasi', 'Baterai: %1$s%', '11.00: Mengobrol sambil minum kopi', '%1$s bpm', '11.00', 'Langkah'],
  ['is', 'Flýtileið forrits', 'Rafhlaða: %1$s%', '11:00: Kaffispjall', '%1$s slög/mín.', '11:00', 'Skref'],
  ['it', 'Collegamento all’app', 'Batteria: %1$s%', '11:00: Chiacchierata al caffè', '%1$s bpm', '11:00', 'Passi'],
  ['ja', 'アプリのショートカット', 'バッテリー: %1$s%', '11:00AM: コーヒーチャット', '%1$s bpm', '11:00AM', '歩数'],
  ['ko', '앱 바로가기', '배터리: %1$s%', '11:00AM: 커피 타임', '%1$s bpm', '11:00AM', '걸음 수'],
  ['lv', 'Lietotnes saīsne', 'Akumulators: %1$s%', '11.00: Saruna pie kafijas', '%1$s sit./min', '11.00', 'Soļi'],
  ['mk', 'Кратенка за апликација', 'Батерија: %1$s%', '11:00: Разговор на кафе', '%1$s отч./мин.', '11:00', 'Чекори'],
  ['ms', 'Pintasan apl', 'Bateri: %1$s%', '11:00 pagi: Sembang kopi', '%1$s bpm', '11:00 pagi', 'Langkah'],
  ['nl', 'App-snelkoppeling', 'Batterij: %1$s%', '11:00: Kletsen bij de koffie', '%1$s bpm', '11:00', 'Stappen'],
  ['pl', 'Skrót do aplikacji', 'Bateria: %1$s%', '11:00: Rozmowa przy kawie', '%1$s ud./min', '11:00', 'Kroki'],
  ['pt_BR', 'Atalho do app', 'Bateria: %1$s%', '11:00: Conversa com café', '%1$s bpm', '11:00', 'Passos'],
  ['pt_PT', 'Atalho da aplicação', 'Bateria: %1$s%', '11:00: Conversa ao café', '%1$s bpm', '11:00', 'Passos'],
  ['ro', 'Comandă rapidă pentru aplicație', 'Baterie: %1$s%', '11:00: Discuție la cafea', '%1$s bpm', '11:00', 'Pași'],
  ['ru', 'Ярлык приложения', 'Батарея: %1$s%', '11:00: Разговор за кофе', '%1$s уд./мин', '11:00', 'Шаги'],
  ['sk', 'Skratka aplikácie', 'Batéria: %1$s\u00a0%', '11:00: Rozhovor pri káve', '%1$s úderov/min', '11:00', 'Kroky'],
  ['sl', 'Bližnjica do aplikacije', 'Baterija: %1$s\u00a0%', '11.00: Klepet ob kavi', '%1$s utr./min', '11.00', 'Koraki'],
  ['sq', 'Shkurtorja e aplikacionit', 'Bateria: %1$s%', '11:00: Bisedë me kafe', '%1$s rrahje/min', '11:00', 'Hapa'],
  ['sr', 'Пречица за апликацију', 'Батерија: %1$s%', '11:00: Разговор уз кафу', '%1$s откуц./мин', '11:00', 'Кораци'],
  ['sv', 'Appgenväg', 'Batteri: %1$s\u00a0%', '11:00: Kaffeprat', '%1$s slag/min', '11:00', 'Steg'],
  ['th', 'ทางลัดแอป', 'แบตเตอรี่: %1$s%', '11:00 น.: นัดดื่มกาแฟ', '%1$s ครั้ง/นาที', '11:00 น.', 'ก้าว'],
  ['tr', 'Uygulama kısayolu', 'Pil: %%1$s', '11:00: Kahve sohbeti', '%1$s atım/dk', '11:00', 'Adım'],
  ['uk', 'Ярлик додатка', 'Акумулятор: %1$s%', '11:00: Розмова за кавою', '%1$s уд./хв', '11:00', 'Кроки'],
  ['vi', 'Lối tắt ứng dụng', 'Pin: %1$s%', '11:00: Trò chuyện bên cà phê', '%1$s nhịp/phút', '11:00', 'Bước'],
  ['zh_CN', '应用快捷方式', '电池：%1$s%', '上午11:00：咖啡闲聊', '%1$s 次/分', '上午11:00', '步数'],
  ['zh_HK', '應用程式捷徑', '電池：%1$s%', '上午11:00：咖啡閒聊', '%1$s 次/分鐘', '上午11:00', '步數'],
  ['zh_TW', '應用程式捷徑', '電池：%1$s%', '上午11:00：咖啡閒聊', '%1$s 次/分', '上午11:00', '步數'],
]

/** Words of the sample data that complications show in the editor. */
export const PredefinedComplicationStringData = makeTextTable(TEXT_IDS, ROWS)
