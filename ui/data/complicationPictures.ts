import battery from '../../resources/complication/complication_ic_battery.png?inline'
import notification from '../../resources/complication/complication_ic_big_noti.png?inline'
import calendar from '../../resources/complication/complication_ic_calendar.png?inline'
import heartRate from '../../resources/complication/complication_ic_heartrate.png?inline'
import placeholder from '../../resources/complication/complication_ic_placeholder.png?inline'
import sunrise from '../../resources/complication/complication_ic_sunrise.png?inline'
import sunset from '../../resources/complication/complication_ic_sunset.png?inline'
import longTextImage from '../../resources/complication/long_text_ic_small_image.png?inline'
import photo from '../../resources/complication/photo_image.png?inline'
import appShortcut from '../../resources/complication/small_image_app_shorcut.png?inline'
import contact from '../../resources/complication/small_image_contact.png?inline'
import smallImage from '../../resources/complication/small_image_image.png?inline'

/** The pictures that complications show in the editor, as data URLs, so that scripts and tests have them too. */
export const complicationPictures = {
  battery,
  notification,
  calendar,
  heartRate,
  placeholder,
  sunrise,
  sunset,
  longTextImage,
  photo,
  appShortcut,
  contact,
  smallImage,
}
