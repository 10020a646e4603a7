/*
 * Builds one table of the editor's own names by language. The Text IDs are gathered in one list,
 * which serves both as the column order for `makeTextTable` and as the set that
 * `isSystemStringResourceId` searches. `makeTextTable` pairs texts with IDs by position alone, so
 * a row reads: language key, colour, style option, style setting.
 */
import { makeTextTable, type TextRow } from './textTable'

/** Text IDs of the built-in names. */
export const THEME_COLOR_STRING_RESOURCE_ID = 'ID_SYSTEM_COLOR'
/**
 * The text is a template that still needs its number. With 1, the Hungarian "%1$s. lehetőség"
 * becomes "1. lehetőség", while English has no suffix of its own and needs "1st" to give "1st
 * option".
 */
export const STYLE_OPTION_STRING_RESOURCE_ID = 'ID_SYSTEM_STYLE_OPTION'
export const STYLE_SET_STRING_RESOURCE_ID = 'ID_SYSTEM_STYLE_SET'

/**
 * The order here is the order of the texts in `ROWS`. Swapping two IDs would swap their texts in
 * all languages without a type error, and a new ID without a new column gets empty texts.
 */
const SYSTEM_TEXT_IDS = [
  THEME_COLOR_STRING_RESOURCE_ID,
  STYLE_OPTION_STRING_RESOURCE_ID,
  STYLE_SET_STRING_RESOURCE_ID,
] as const

/**
 * Compares the whole ID with regard to case, so "id_system_color" or an ID that merely begins with
 * "ID_SYSTEM_" is not a system one.
 */
export function isSystemStringResourceId(id: string): boolean {
  // `as const` narrows the list to its three literals, and `includes` would then refuse a plain
  // string. The cast widens the type only.
  return (SYSTEM_TEXT_IDS as readonly string[]).includes(id)
}

// "%1$s" is the place of the number, which is an ordinal in English and Korean ("1st option").
// biome-ignore format: one row for each language
const ROWS: readonly TextRow[] = [
  ['default', 'Color', '%1$s option', '%1$s setting'],
  ['ar', 'اللون', 'الخيار %1$s', 'الإعداد %1$s'],
  ['be', 'Колер', 'Варыянт %1$s', 'Налада %1$s'],
  ['bg', 'Цвят', 'Опция %1$s', 'Настройка %1$s'],
  ['cs', 'Barva', 'Možnost %1$s', 'Nastavení %1$s'],
  ['da', 'Farve', 'Valgmulighed %1$s', 'Indstilling %1$s'],
  ['de', 'Farbe', '%1$s\u00a0Option', '%1$s\u00a0Einstellung'],
  ['el', 'Χρώμα', 'Επιλογή %1$s', 'Ρύθμιση %1$s'],
  ['en', 'Color', '%1$s option', '%1$s setting'],
  ['en_GB', 'Colour', '%1$s option', '%1$s setting'],
  ['en_IE', 'Colour', '%1$s option', '%1$s setting'],
  ['es_US', 'Color', 'Opción %1$s', 'Configuración %1$s'],
  ['es', 'Color', 'Opción %1$s', 'Ajuste %1$s'],
  ['et', 'Värv', 'Valik %1$s', 'Seadistus %1$s'],
  ['fi', 'Väri', 'Vaihtoehto %1$s', 'Asetus %1$s'],
  ['fr_CA', 'Couleur', 'Option\u00a0%1$s', 'Paramètre\u00a0%1$s'],
  ['fr', 'Couleur', 'Option\u00a0%1$s', 'Réglage\u00a0%1$s'],
  ['hi', 'रंग', 'विकल्प %1$s', 'सेटिंग %1$s'],
  ['hr', 'Boja', 'Opcija %1$s', 'Postavka %1$s'],
  ['hu', 'Szín', '%1$s. lehetőség', '%1$s. beállítás'],
  ['in', 'Warna', 'Opsi %1$s', 'Setelan %1$s'],
  ['is', 'Litur', 'Valkostur %1$s', 'Stilling %1$s'],
  ['it', 'Colore', 'Opzione %1$s', 'Impostazione %1$s'],
  ['ja', 'カラー', 'オプション %1$s', '設定 %1$s'],
  ['ko', '색상', '%1$s 옵션', '%1$s 설정'],
  ['lv', 'Krāsa', '%1$s.\u00a0opcija', '%1$s.\u00a0iestatījums'],
  ['mk', 'Боја', 'Опција %1$s', 'Поставка %1$s'],
  ['ms', 'Warna', 'Pilihan %1$s', 'Tetapan %1$s'],
  ['nl', 'Kleur', 'Optie %1$s', 'Instelling %1$s'],
  ['pl', 'Kolor', 'Opcja\u00a0%1$s', 'Ustawienie\u00a0%1$s'],
  ['pt_BR', 'Cor', 'Opção %1$s', 'Configuração %1$s'],
  ['pt_PT', 'Cor', 'Opção %1$s', 'Definição %1$s'],
  ['ro', 'Culoare', 'Opțiunea %1$s', 'Setarea %1$s'],
  ['ru', 'Цвет', 'Вариант %1$s', 'Настройка %1$s'],
  ['sk', 'Farba', 'Možnosť\u00a0%1$s', 'Nastavenie\u00a0%1$s'],
  ['sl', 'Barva', 'Možnost %1$s', 'Nastavitev %1$s'],
  ['sq', 'Ngjyra', 'Opsioni %1$s', 'Cilësimi %1$s'],
  ['sr', 'Боја', 'Опција %1$s', 'Подешавање %1$s'],
  ['sv', 'Färg', 'Alternativ %1$s', 'Inställning %1$s'],
  ['th', 'สี', 'ตัวเลือก %1$s', 'การตั้งค่า %1$s'],
  ['tr', 'Renk', '%1$s. seçenek', '%1$s. ayar'],
  ['uk', 'Колір', 'Варіант %1$s', 'Налаштування %1$s'],
  ['vi', 'Màu', 'Tùy chọn %1$s', 'Cài đặt %1$s'],
  ['zh_CN', '颜色', '选项 %1$s', '设置 %1$s'],
  ['zh_HK', '顏色', '選項 %1$s', '設定 %1$s'],
  ['zh_TW', '顏色', '選項 %1$s', '設定 %1$s'],
]

/** The editor's own names for colours, styles and their options. */
export const systemTexts = makeTextTable(SYSTEM_TEXT_IDS, ROWS)
