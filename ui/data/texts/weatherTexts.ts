/*
 * Builds the table of weather condition names, with the same Text IDs in each language. `ENGLISH`
 * sets the IDs, their order and the fallback texts, while `ROWS` holds only the names that are
 * translated, without their IDs. `fillRow` widens such a short row to one text for each ID, and
 * `makeTextTable` then pairs texts and IDs by position. All of this runs once, when the module
 * loads. The order of the keys in `ENGLISH`, the entries of `UNTRANSLATED` and the columns of
 * `ROWS` therefore have to change together.
 */
import { makeTextTable, type TextRow } from './textTable'

/**
 * The order of these keys carries meaning, since the translations in `ROWS` are matched to it by
 * position. There are 23 conditions, 7 of them in `UNTRANSLATED`, which leaves the 16 columns of a
 * full row. A new condition needs either an entry in `UNTRANSLATED` or a translation at the same
 * place in each translated row. With neither, it would take the translation meant for the next
 * condition, and the later names would all move by one. The values also serve as the texts of the
 * rows that have only a language key.
 */
const ENGLISH = {
  weather_condition_clear: 'Clear',
  weather_condition_cloudy: 'Cloudy',
  weather_condition_dust: 'Dust',
  weather_condition_fog: 'Fog',
  weather_condition_haze: 'Haze',
  weather_condition_heavy_rain: 'Heavy Rain',
  weather_condition_heavy_snow: 'Heavy Snow',
  weather_condition_light_rain: 'Light Rain',
  weather_condition_light_snow: 'Light Snow',
  weather_condition_mist: 'Mist',
  weather_condition_partly_cloudy: 'Partly Cloudy',
  weather_condition_rain: 'Rain',
  weather_condition_sand: 'Sand',
  weather_condition_sleet: 'Sleet',
  weather_condition_smoke: 'Smoke',
  weather_condition_snow: 'Snow',
  weather_condition_sunny: 'Sunny',
  weather_condition_thunder: 'Thunder',
  weather_condition_thunderstorm: 'Thunderstorm',
  weather_condition_tornado: 'Tornado',
  weather_condition_tropical_cyclone: 'Tropical Cyclone',
  weather_condition_unknown: 'Unknown',
  weather_condition_windy: 'Windy',
}

/** The conditions that no watch reports. They stay English everywhere. */
const UNTRANSLATED = new Set(['dust', 'haze', 'sand', 'smoke', 'thunder', 'tornado', 'tropical_cyclone'])
/**
 * Taken from `ENGLISH` rather than written out, so that the IDs come in the same order as the
 * texts that `fillRow` makes by walking over the same object. JavaScript keeps string keys such as
 * these in the order in which they are written. `makeTextTable` relies on that match: the text at
 * position 3 belongs to the ID at position 3, which is fog.
 */
const TEXT_IDS = Object.keys(ENGLISH)

// Clear, cloudy, fog, heavy rain, heavy snow, light rain, light snow, mist, partly cloudy, rain, sleet, snow, sunny,
// thunderstorm, unknown, windy. A row without texts is English.
// biome-ignore format: one row for each language
const ROWS: readonly TextRow[] = [
  ['ar', 'صافٍ', 'غائم', 'ضباب', 'أمطار غزيرة', 'ثلوج كثيفة', 'أمطار خفيفة', 'ثلوج خفيفة', 'ضباب خفيف', 'غائم جزئيًا', 'أمطار', 'مطر ثلجي', 'ثلوج', 'مشمس', 'عاصفة رعدية', 'غير معروف', 'عاصف'],
  ['be', 'Ясна', 'Воблачна', 'Туман', 'Моцны дождж', 'Моцны снег', 'Невялікі дождж', 'Невялікі снег', 'Смуга', 'Пераменная воблачнасць', 'Дождж', 'Мокры снег', 'Снег', 'Сонечна', 'Навальніца', 'Невядома', 'Ветрана'],
  ['bg', 'Ясно', 'Облачно', 'Мъгла', 'Силен дъжд', 'Силен снеговалеж', 'Слаб дъжд', 'Слаб снеговалеж', 'Лека мъгла', 'Частична облачност', 'Дъжд', 'Суграшица', 'Сняг', 'Слънчево', 'Гръмотевична буря', 'Неизвестно', 'Ветровито'],
  ['cs', 'Jasno', 'Oblačno', 'Mlha', 'Silný déšť', 'Silné sněžení', 'Slabý déšť', 'Slabé sněžení', 'Kouřmo', 'Polojasno', 'Déšť', 'Déšť se sněhem', 'Sněžení', 'Slunečno', 'Bouřka', 'Neznámé', 'Větrno'],
  ['da', 'Klart', 'Skyet', 'Tåge', 'Kraftig regn', 'Kraftig sne', 'Let regn', 'Let sne', 'Dis', 'Delvist skyet', 'Regn', 'Slud', 'Sne', 'Solrigt', 'Tordenvejr', 'Ukendt', 'Blæsende'],
  ['de', 'Klar', 'Bewölkt', 'Nebel', 'Starker Regen', 'Starker Schneefall', 'Leichter Regen', 'Leichter Schneefall', 'Dunst', 'Teilweise bewölkt', 'Regen', 'Schneeregen', 'Schnee', 'Sonnig', 'Gewitter', 'Unbekannt', 'Windig'],
  ['default'],
  ['el', 'Αίθριος', 'Συννεφιά', 'Ομίχλη', 'Έντονη βροχή', 'Έντονη χιονόπτωση', 'Ασθενής βροχή', 'Ασθενής χιονόπτωση', 'Αραιή ομίχλη', 'Μερική συννεφιά', 'Βροχή', 'Χιονόνερο', 'Χιόνι', 'Ηλιοφάνεια', 'Καταιγίδα', 'Άγνωστο', 'Άνεμος'],
  ['en'],
  ['en_GB'],
  ['en_IE'],
  ['es', 'Despejado', 'Nublado', 'Niebla', 'Lluvia intensa', 'Nieve intensa', 'Lluvia ligera', 'Nieve ligera', 'Neblina', 'Parcialmente nublado', 'Lluvia', 'Aguanieve', 'Nieve', 'Soleado', 'Tormenta', 'Desconocido', 'Ventoso'],
  ['es_US', 'Despejado', 'Nublado', 'Niebla', 'Lluvia fuerte', 'Nevada fuerte', 'Lluvia ligera', 'Nevada ligera', 'Neblina', 'Parcialmente nublado', 'Lluvia', 'Aguanieve', 'Nieve', 'Soleado', 'Tormenta eléctrica', 'Desconocido', 'Ventoso'],
  ['et', 'Selge', 'Pilvine', 'Udu', 'Tugev vihm', 'Tugev lumesadu', 'Nõrk vihm', 'Nõrk lumesadu', 'Uduvine', 'Osaliselt pilvine', 'Vihm', 'Lörts', 'Lumi', 'Päikeseline', 'Äike', 'Teadmata', 'Tuuline'],
  ['fi', 'Selkeää', 'Pilvistä', 'Sumua', 'Rankkasadetta', 'Sakeaa lumisadetta', 'Heikkoa sadetta', 'Heikkoa lumisadetta', 'Utua', 'Puolipilvistä', 'Sadetta', 'Räntää', 'Lumisadetta', 'Aurinkoista', 'Ukkosta', 'Tuntematon', 'Tuulista'],
  ['fr', 'Dégagé', 'Nuageux', 'Brouillard', 'Pluie forte', 'Neige forte', 'Pluie faible', 'Neige faible', 'Brume', 'Partiellement nuageux', 'Pluie', 'Neige fondue', 'Neige', 'Ensoleillé', 'Orage', 'Inconnu', 'Venteux'],
  ['fr_CA', 'Dégagé', 'Nuageux', 'Brouillard', 'Pluie forte', 'Neige abondante', 'Pluie faible', 'Neige faible', 'Brume', 'Partiellement nuageux', 'Pluie', 'Pluie et neige mêlées', 'Neige', 'Ensoleillé', 'Orage', 'Inconnu', 'Venteux'],
  ['hi', 'साफ़', 'बादल', 'कोहरा', 'भारी बारिश', 'भारी बर्फ़बारी', 'हल्की बारिश', 'हल्की बर्फ़बारी', 'धुंध', 'आंशिक बादल', 'बारिश', 'बर्फ़ीली बारिश', 'बर्फ़बारी', 'धूप', 'गरज के साथ तूफ़ान', 'अज्ञात', 'तेज़ हवा'],
  ['hr', 'Vedro', 'Oblačno', 'Magla', 'Jaka kiša', 'Jak snijeg', 'Slaba kiša', 'Slab snijeg', 'Sumaglica', 'Djelomično oblačno', 'Kiša', 'Susnježica', 'Snijeg', 'Sunčano', 'Grmljavina', 'Nepoznato', 'Vjetrovito'],
  ['hu', 'Derült', 'Felhős', 'Köd', 'Heves eső', 'Heves havazás', 'Gyenge eső', 'Gyenge havazás', 'Pára', 'Részben felhős', 'Eső', 'Havas eső', 'Havazás', 'Napos', 'Zivatar', 'Ismeretlen', 'Szeles'],
  ['in', 'Langit cerah', 'Berawan', 'Kabut', 'Hujan lebat', 'Salju lebat', 'Hujan ringan', 'Salju ringan', 'Kabut tipis', 'Sebagian berawan', 'Hujan', 'Hujan bercampur salju', 'Salju', 'Cerah', 'Badai petir', 'Tidak diketahui', 'Berangin'],
  ['is', 'Heiðskírt', 'Skýjað', 'Þoka', 'Mikil rigning', 'Mikil snjókoma', 'Lítils háttar rigning', 'Lítils háttar snjókoma', 'Mistur', 'Skýjað með köflum', 'Rigning', 'Slydda', 'Snjókoma', 'Sólskin', 'Þrumuveður', 'Óþekkt', 'Hvasst'],
  ['it', 'Sereno', 'Nuvoloso', 'Nebbia', 'Pioggia intensa', 'Neve intensa', 'Pioggia leggera', 'Neve leggera', 'Foschia', 'Parzialmente nuvoloso', 'Pioggia', 'Nevischio', 'Neve', 'Soleggiato', 'Temporale', 'Sconosciuto', 'Ventoso'],
  ['ja', '快晴', '曇り', '霧', '大雨', '大雪', '小雨', '小雪', 'もや', '一部曇り', '雨', 'みぞれ', '雪', '晴れ', '雷雨', '不明', '強風'],
  ['ko', '맑음', '흐림', '안개', '폭우', '폭설', '약한 비', '약한 눈', '옅은 안개', '구름 조금', '비', '진눈깨비', '눈', '화창함', '뇌우', '알 수 없음', '강풍'],
  ['lv', 'Skaidrs', 'Mākoņains', 'Migla', 'Stiprs lietus', 'Stiprs sniegs', 'Neliels lietus', 'Neliels sniegs', 'Dūmaka', 'Daļēji mākoņains', 'Lietus', 'Slapjš sniegs', 'Sniegs', 'Saulains', 'Pērkona negaiss', 'Nezināms', 'Vējains'],
  ['mk', 'Ведро', 'Облачно', 'Магла', 'Силен дожд', 'Силен снег', 'Слаб дожд', 'Слаб снег', 'Измаглица', 'Делумно облачно', 'Дожд', 'Лапавица', 'Снег', 'Сончево', 'Грмотевици', 'Непознато', 'Ветровито'],
  ['ms', 'Langit cerah', 'Mendung', 'Kabus', 'Hujan lebat', 'Salji lebat', 'Hujan renyai', 'Salji ringan', 'Kabus nipis', 'Separa mendung', 'Hujan', 'Hujan bercampur salji', 'Salji', 'Cerah', 'Ribut petir', 'Tidak diketahui', 'Berangin'],
  ['nl', 'Helder', 'Bewolkt', 'Mist', 'Zware regen', 'Zware sneeuwval', 'Lichte regen', 'Lichte sneeuwval', 'Nevel', 'Gedeeltelijk bewolkt', 'Regen', 'Natte sneeuw', 'Sneeuw', 'Zonnig', 'Onweer', 'Onbekend', 'Winderig'],
  ['pl', 'Bezchmurnie', 'Pochmurno', 'Mgła', 'Silny deszcz', 'Silny śnieg', 'Słaby deszcz', 'Słaby śnieg', 'Zamglenie', 'Częściowe zachmurzenie', 'Deszcz', 'Deszcz ze śniegiem', 'Śnieg', 'Słonecznie', 'Burza', 'Nieznane', 'Wietrznie'],
  ['pt_BR', 'Céu limpo', 'Nublado', 'Nevoeiro', 'Chuva forte', 'Neve forte', 'Chuva fraca', 'Neve fraca', 'Névoa', 'Parcialmente nublado', 'Chuva', 'Chuva com neve', 'Neve', 'Ensolarado', 'Tempestade', 'Desconhecido', 'Ventoso'],
  ['pt_PT', 'Céu limpo', 'Nublado', 'Nevoeiro', 'Chuva forte', 'Neve forte', 'Chuva fraca', 'Neve fraca', 'Neblina', 'Parcialmente nublado', 'Chuva', 'Chuva com neve', 'Neve', 'Soalheiro', 'Trovoada', 'Desconhecido', 'Ventoso'],
  ['ro', 'Senin', 'Înnorat', 'Ceață', 'Ploaie puternică', 'Ninsoare puternică', 'Ploaie ușoară', 'Ninsoare ușoară', 'Ceață ușoară', 'Parțial înnorat', 'Ploaie', 'Lapoviță', 'Ninsoare', 'Însorit', 'Furtună', 'Necunoscut', 'Vânt'],
  ['ru', 'Ясно', 'Облачно', 'Туман', 'Сильный дождь', 'Сильный снег', 'Небольшой дождь', 'Небольшой снег', 'Дымка', 'Переменная облачность', 'Дождь', 'Мокрый снег', 'Снег', 'Солнечно', 'Гроза', 'Неизвестно', 'Ветрено'],
  ['sk', 'Jasno', 'Oblačno', 'Hmla', 'Silný dážď', 'Silné sneženie', 'Slabý dážď', 'Slabé sneženie', 'Riedka hmla', 'Polooblačno', 'Dážď', 'Dážď so snehom', 'Sneženie', 'Slnečno', 'Búrka', 'Neznáme', 'Veterno'],
  ['sl', 'Jasno', 'Oblačno', 'Megla', 'Močan dež', 'Močno sneženje', 'Rahel dež', 'Rahlo sneženje', 'Meglica', 'Delno oblačno', 'Dež', 'Dež s snegom', 'Sneg', 'Sončno', 'Nevihta', 'Neznano', 'Vetrovno'],
  ['sq', 'Kthjellët', 'Vranët', 'Mjegull', 'Shi i dendur', 'Borë e dendur', 'Shi i lehtë', 'Borë e lehtë', 'Mjegull e lehtë', 'Pjesërisht vranët', 'Shi', 'Shi me borë', 'Borë', 'Me diell', 'Stuhi me bubullima', 'E panjohur', 'Me erë'],
  ['sr', 'Ведро', 'Облачно', 'Магла', 'Јака киша', 'Јак снег', 'Слаба киша', 'Слаб снег', 'Измаглица', 'Делимично облачно', 'Киша', 'Суснежица', 'Снег', 'Сунчано', 'Олуја са грмљавином', 'Непознато', 'Ветровито'],
  ['sv', 'Klart', 'Molnigt', 'Dimma', 'Kraftigt regn', 'Kraftigt snöfall', 'Lätt regn', 'Lätt snöfall', 'Dis', 'Delvis molnigt', 'Regn', 'Snöblandat regn', 'Snö', 'Soligt', 'Åskväder', 'Okänt', 'Blåsigt'],
  ['th', 'ท้องฟ้าแจ่มใส', 'มีเมฆมาก', 'หมอก', 'ฝนตกหนัก', 'หิมะตกหนัก', 'ฝนตกเล็กน้อย', 'หิมะตกเล็กน้อย', 'หมอกบาง', 'มีเมฆบางส่วน', 'ฝนตก', 'ฝนปนหิมะ', 'หิมะตก', 'มีแดด', 'พายุฝนฟ้าคะนอง', 'ไม่ทราบ', 'ลมแรง'],
  ['tr', 'Açık', 'Bulutlu', 'Sis', 'Kuvvetli yağmur', 'Yoğun kar', 'Hafif yağmur', 'Hafif kar', 'Pus', 'Parçalı bulutlu', 'Yağmur', 'Karla karışık yağmur', 'Kar', 'Güneşli', 'Gök gürültülü fırtına', 'Bilinmiyor', 'Rüzgârlı'],
  ['uk', 'Ясно', 'Хмарно', 'Туман', 'Сильний дощ', 'Сильний сніг', 'Невеликий дощ', 'Невеликий сніг', 'Серпанок', 'Мінлива хмарність', 'Дощ', 'Мокрий сніг', 'Сніг', 'Сонячно', 'Гроза', 'Невідомо', 'Вітряно'],
  ['vi', 'Quang đãng', 'Nhiều mây', 'Sương mù', 'Mưa to', 'Tuyết rơi dày', 'Mưa nhỏ', 'Tuyết rơi nhẹ', 'Sương mù nhẹ', 'Có mây rải rác', 'Mưa', 'Mưa tuyết', 'Tuyết', 'Nắng', 'Dông', 'Không xác định', 'Có gió'],
  ['zh_CN', '晴朗', '多云', '雾', '大雨', '大雪', '小雨', '小雪', '薄雾', '局部多云', '雨', '雨夹雪', '雪', '晴', '雷雨', '未知', '有风'],
  ['zh_HK', '天朗', '多雲', '霧', '大雨', '大雪', '微雨', '小雪', '薄霧', '局部多雲', '雨', '雨夾雪', '雪', '天晴', '雷暴', '不明', '有風'],
  ['zh_TW', '晴朗', '多雲', '霧', '大雨', '大雪', '小雨', '小雪', '薄霧', '局部多雲', '雨', '雨夾雪', '雪', '晴天', '雷雨', '未知', '有風'],
]

/** The names of the weather's conditions. */
export const PredefinedWeatherStringData = makeTextTable(TEXT_IDS, ROWS.map(fillRow))

/**
 * Turns a row of `ROWS` into one with a text for each Text ID. As a function declaration it is
 * hoisted, so the export above can already use it, but the constants that it reads must be set
 * before that call runs, as they are here. `map` also hands over an index and the array, which the
 * single parameter ignores. The rest pattern makes a new array of translations, so taking items
 * from it leaves `ROWS` as it was. Rows with just a language key, such as "default" and "en_GB",
 * come out wholly in English.
 */
function fillRow([language, ...translations]: TextRow): TextRow {
  // Walks through the conditions and takes the next translation only for those not in
  // `UNTRANSLATED`. For "de", clear takes "Klar" and cloudy "Bewölkt", dust stays "Dust" and takes
  // nothing, so fog still gets "Nebel". The set compares whole names, hence "thunder" stays
  // English while "thunderstorm" is translated. When the translations run out, `shift` gives
  // undefined and the English name steps in. A name left out in the middle of a row is not
  // noticed: the later ones move up by one and windy, the last, turns English. Surplus names at
  // the end are dropped.
  const texts = Object.entries(ENGLISH).map(([id, english]) =>
    UNTRANSLATED.has(id.replace('weather_condition_', '')) ? english : (translations.shift() ?? english),
  )
  // The language key goes back to the front, where `makeTextTable` expects it. The row now has 24
  // items, the key and 23 texts, so the empty text that `makeTextTable` puts in for a missing one
  // does not come up here. An empty string in `ROWS` would be kept, however, because `??` replaces
  // only null and undefined.
  return [language, ...texts]
}
