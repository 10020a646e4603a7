/** Standard and summer abbreviation, then the zones that have them. An indented line continues the one above. */
const ZONES_BY_ABBREVIATIONS = `
ACST ACDT Australia/Adelaide Australia/Broken_Hill Australia/Darwin
ACT ACST America/Eirunepe America/Rio_Branco
ACWST ACWDT Australia/Eucla
AEST AEDT Australia/Brisbane Australia/Currie Australia/Hobart Australia/Lindeman Australia/Melbourne Australia/Sydney
AFT AFST Asia/Kabul
AKST AKDT America/Anchorage America/Juneau America/Metlakatla America/Nome America/Sitka America/Yakutat
ALMT ALMST Asia/Almaty
AMT AMST America/Boa_Vista America/Campo_Grande America/Cuiaba America/Manaus America/Porto_Velho Asia/Yerevan
ANAT ANAST Asia/Anadyr
AQTT AQTST Asia/Aqtau Asia/Aqtobe
ART ARST America/Argentina/La_Rioja America/Argentina/Rio_Gallegos America/Argentina/Salta America/Argentina/San_Juan
  America/Argentina/San_Luis America/Argentina/Tucuman America/Argentina/Ushuaia America/Buenos_Aires
  America/Catamarca America/Cordoba America/Jujuy America/Mendoza
AST ADT America/Anguilla America/Antigua America/Aruba America/Barbados America/Blanc-Sablon America/Curacao
  America/Dominica America/Glace_Bay America/Goose_Bay America/Grenada America/Guadeloupe America/Halifax
  America/Kralendijk America/Lower_Princes America/Marigot America/Martinique America/Moncton America/Montserrat
  America/Port_of_Spain America/Puerto_Rico America/Santo_Domingo America/St_Barthelemy America/St_Kitts
  America/St_Lucia America/St_Thomas America/St_Vincent America/Thule America/Tortola Asia/Aden Asia/Baghdad
  Asia/Bahrain Asia/Kuwait Asia/Qatar Asia/Riyadh Atlantic/Bermuda
AWST AWDT Antarctica/Casey Australia/Perth
AZOT AZOST Atlantic/Azores
AZT AZST Asia/Baku
BDT BDST Asia/Dhaka
BNT BNST Asia/Brunei
BOT BOST America/La_Paz
BRT BRST America/Araguaina America/Bahia America/Belem America/Fortaleza America/Maceio America/Recife
  America/Santarem America/Sao_Paulo
BST BST Pacific/Bougainville
BTT BTST Asia/Thimphu
CAT CAST Africa/Blantyre Africa/Bujumbura Africa/Gaborone Africa/Harare Africa/Khartoum Africa/Kigali
  Africa/Lubumbashi Africa/Lusaka Africa/Maputo Africa/Windhoek
CCT CCST Indian/Cocos
CET CEST Africa/Algiers Africa/Ceuta Africa/Tunis Arctic/Longyearbyen Europe/Amsterdam Europe/Andorra Europe/Belgrade
  Europe/Berlin Europe/Bratislava Europe/Brussels Europe/Budapest Europe/Busingen Europe/Copenhagen Europe/Gibraltar
  Europe/Ljubljana Europe/Luxembourg Europe/Madrid Europe/Malta Europe/Monaco Europe/Oslo Europe/Paris
  Europe/Podgorica Europe/Prague Europe/Rome Europe/San_Marino Europe/Sarajevo Europe/Skopje Europe/Stockholm
  Europe/Tirane Europe/Vaduz Europe/Vatican Europe/Vienna Europe/Warsaw Europe/Zagreb Europe/Zurich
CHAST CHADT Pacific/Chatham
CHOT CHOST Asia/Choibalsan
ChST ChDT Pacific/Guam Pacific/Saipan
CHUT CHUST Pacific/Truk
CKT CKHST Pacific/Rarotonga
CLT CLST America/Santiago Antarctica/Palmer
COT COST America/Bogota
CST CDT America/Bahia_Banderas America/Belize America/Chicago America/Costa_Rica America/El_Salvador America/Guatemala
  America/Havana America/Indiana/Knox America/Indiana/Tell_City America/Managua America/Matamoros America/Menominee
  America/Merida America/Mexico_City America/Monterrey America/North_Dakota/Beulah America/North_Dakota/Center
  America/North_Dakota/New_Salem America/Rainy_River America/Rankin_Inlet America/Regina America/Resolute
  America/Swift_Current America/Tegucigalpa America/Winnipeg Asia/Macau Asia/Shanghai Asia/Taipei
CVT CVST Atlantic/Cape_Verde
CXT CXST Indian/Christmas
DAVT DAVST Antarctica/Davis
DDUT DDUST Antarctica/DumontDUrville
EAST EASST Pacific/Easter
EAT EAST Africa/Addis_Ababa Africa/Asmera Africa/Dar_es_Salaam Africa/Djibouti Africa/Juba Africa/Kampala
  Africa/Mogadishu Africa/Nairobi Indian/Antananarivo Indian/Comoro Indian/Mayotte
ECT ECST America/Guayaquil
EET EEST Africa/Cairo Africa/Tripoli Asia/Amman Asia/Beirut Asia/Damascus Asia/Famagusta Asia/Gaza Asia/Hebron
  Asia/Nicosia Europe/Athens Europe/Bucharest Europe/Chisinau Europe/Helsinki Europe/Kaliningrad Europe/Kiev
  Europe/Mariehamn Europe/Riga Europe/Sofia Europe/Tallinn Europe/Uzhgorod Europe/Vilnius Europe/Zaporozhye
EGT EGST America/Scoresbysund
EST EDT America/Cancun America/Cayman America/Coral_Harbour America/Detroit America/Grand_Turk America/Indiana/Marengo
  America/Indiana/Petersburg America/Indiana/Vevay America/Indiana/Vincennes America/Indiana/Winamac
  America/Indianapolis America/Iqaluit America/Jamaica America/Kentucky/Monticello America/Louisville America/Montreal
  America/Nassau America/New_York America/Nipigon America/Panama America/Pangnirtung America/Port-au-Prince
  America/Thunder_Bay America/Toronto
FJT FJST Pacific/Fiji
FKT FKST Atlantic/Stanley
FNT FNST America/Noronha
GALT GALST Pacific/Galapagos
GAMT GAMST Pacific/Gambier
GET GEST Asia/Tbilisi
GFT GFST America/Cayenne
GILT GILST Pacific/Tarawa
GMT BST Europe/Guernsey Europe/Isle_of_Man Europe/Jersey Europe/London
GMT CEST Antarctica/Troll
GMT GHST Africa/Accra
GMT GMT Africa/Abidjan Africa/Bamako Africa/Banjul Africa/Bissau Africa/Conakry Africa/Dakar Africa/Freetown
  Africa/Lome Africa/Monrovia Africa/Nouakchott Africa/Ouagadougou Africa/Sao_Tome America/Danmarkshavn
  America/Punta_Arenas Asia/Atyrau Asia/Barnaul Asia/Tomsk Atlantic/Reykjavik Atlantic/St_Helena Europe/Astrakhan
  Europe/Kirov Europe/Saratov Europe/Ulyanovsk
GMT IST Europe/Dublin
GST GDT Asia/Dubai Asia/Muscat Atlantic/South_Georgia
GYT GYST America/Guyana
HAST HADT America/Adak Pacific/Johnston
HKT HKST Asia/Hong_Kong
HOVT HOVST Asia/Hovd
HST HDT Pacific/Honolulu
ICT ICST Asia/Bangkok Asia/Phnom_Penh Asia/Saigon Asia/Vientiane
IOT IOST Indian/Chagos
IRKT IRKST Asia/Irkutsk
IRST IRDT Asia/Tehran
IST IDT Asia/Calcutta Asia/Colombo Asia/Jerusalem
JST JDT Asia/Tokyo
KGT KGST Asia/Bishkek
KOST KOSST Pacific/Kosrae
KRAT KRAST Asia/Krasnoyarsk Asia/Novokuznetsk
KST KDT Asia/Pyongyang Asia/Seoul
LHST LHDT Australia/Lord_Howe
LINT LINST Pacific/Kiritimati
MAGT MAGST Asia/Magadan
MART MARST Pacific/Marquesas
MAWT MAWST Antarctica/Mawson
MHT MHST Pacific/Kwajalein Pacific/Majuro
MIST MIDT Antarctica/Macquarie
MMT MMST Asia/Rangoon
MSK MSD Europe/Minsk Europe/Moscow Europe/Simferopol Europe/Volgograd
MST MDT America/Boise America/Cambridge_Bay America/Chihuahua America/Creston America/Dawson_Creek America/Denver
  America/Edmonton America/Fort_Nelson America/Hermosillo America/Inuvik America/Mazatlan America/Ojinaga
  America/Phoenix America/Yellowknife
MUT MUST Indian/Mauritius
MVT MVST Indian/Maldives
MYT MYST Asia/Kuala_Lumpur Asia/Kuching
NCT NCST Pacific/Noumea
NFT NFST Pacific/Norfolk
NOVT NOVST Asia/Novosibirsk
NPT NPST Asia/Katmandu
NRT NRST Pacific/Nauru
NST NDT America/St_Johns
NUT NUST Pacific/Niue
NZST NZDT Antarctica/McMurdo Pacific/Auckland
OMST OMSST Asia/Omsk
ORAT ORAST Asia/Oral
PET PEST America/Lima
PETT PETST Asia/Kamchatka
PGT PGST Pacific/Port_Moresby
PHOT PHOST Pacific/Enderbury
PKT PKST Asia/Karachi
PMST PMDT America/Miquelon
PONT PONST Pacific/Ponape
PST PDT America/Dawson America/Los_Angeles America/Santa_Isabel America/Tijuana America/Vancouver America/Whitehorse
  Asia/Manila Pacific/Pitcairn
PWT PWST Pacific/Palau
PYT PYST America/Asuncion
QOST QOSST Asia/Qostanay
QYZT QYZST Asia/Qyzylorda
RET REST Indian/Reunion
ROTT ROTST Antarctica/Rothera
SAKT SAKST Asia/Sakhalin
SAMT SAMST Europe/Samara
SAST SAST Africa/Johannesburg Africa/Maseru Africa/Mbabane
SBT SBST Pacific/Guadalcanal
SCT SCST Indian/Mahe
SGT SGST Asia/Singapore
SRET SREDT Asia/Srednekolymsk
SRT SRST America/Paramaribo
SST SDT Pacific/Midway Pacific/Pago_Pago
SYOT SYOST Antarctica/Syowa
TAHT TAHST Pacific/Tahiti
TFT TFST Indian/Kerguelen
TJT TJST Asia/Dushanbe
TKT TKST Pacific/Fakaofo
TLT TLST Asia/Dili
TMT TMST Asia/Ashgabat
TOT TOST Pacific/Tongatapu
TRT TRST Europe/Istanbul
TVT TVST Pacific/Funafuti
ULAT ULAST Asia/Ulaanbaatar
UYT UYST America/Montevideo
UZT UZST Asia/Samarkand Asia/Tashkent
VET VEST America/Caracas
VLAT VLAST Asia/Ust-Nera Asia/Vladivostok
VOST VOSST Antarctica/Vostok
VUT VUST Pacific/Efate
WAKT WAKST Pacific/Wake
WAT WAST Africa/Bangui Africa/Brazzaville Africa/Douala Africa/Kinshasa Africa/Lagos Africa/Libreville Africa/Luanda
  Africa/Malabo Africa/Ndjamena Africa/Niamey Africa/Porto-Novo
WET WEST Africa/Casablanca Africa/El_Aaiun Atlantic/Canary Atlantic/Faeroe Atlantic/Madeira Europe/Lisbon
WFT WFST Pacific/Wallis
WGT WGST America/Godthab
WIB WIST Asia/Jakarta Asia/Pontianak
WIT EIST Asia/Jayapura
WITA CIST Asia/Makassar
WSST WSDT Pacific/Apia
XJT XJDT Asia/Urumqi
YAKT YAKST Asia/Chita Asia/Khandyga Asia/Yakutsk
YEKT YEKST Asia/Yekaterinburg
`

/** The standard and the summer abbreviation of zones, by their identifiers. */
export const ABBREVIATIONS: ReadonlyMap<string, readonly [standard: string, daylight: string]> = new Map(
  ZONES_BY_ABBREVIATIONS.trim()
    .split(/\n(?! )/)
    .flatMap(row => {
      // A row may span several lines of the text, because the split before this breaks only at a
      // newline that no space follows. The newline and indentation inside a row count here as one
      // separator, so a continued row gives no empty pieces. Position alone tells abbreviations
      // from zones: "GMT IST Europe/Dublin" gives "GMT", "IST" and one zone. A row must therefore
      // name both abbreviations even when they are equal, as "SAST SAST" does, or its first zone
      // would be taken for the summer abbreviation. A continuation without its indent would
      // likewise lose its first two zones.
      const [standard = '', daylight = '', ...zones] = row.split(/\s+/)
      // Each zone becomes a key of its own, so an abbreviation may recur: "BST" is the summer one
      // of Europe/London and the standard one of Pacific/Bougainville. A zone must stand in one
      // row only, since a later entry in a Map replaces an earlier one. Keys match by exact
      // spelling: the table has Europe/Kiev and Asia/Katmandu, so Europe/Kyiv and Asia/Kathmandu
      // miss it and getTimeZoneAbbreviation goes on to the platform's long name. That function
      // reads index 0 for standard and 1 for summer time, so the order of the pair matters.
      return zones.map(zone => [zone, [standard, daylight] as const] as const)
    }),
)
