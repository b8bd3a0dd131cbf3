// One line an icon: only what stands here ends in the bundle.
import brandAppleFilled from "@tabler/icons/filled/brand-apple.svg?raw";
import brandWindowsFilled from "@tabler/icons/filled/brand-windows.svg?raw";
import circleXFilled from "@tabler/icons/filled/circle-x.svg?raw";
import heartFilled from "@tabler/icons/filled/heart.svg?raw";
import messagesFilled from "@tabler/icons/filled/messages.svg?raw";
import microphoneFilled from "@tabler/icons/filled/microphone.svg?raw";
import phoneFilled from "@tabler/icons/filled/phone.svg?raw";
import playerPauseFilled from "@tabler/icons/filled/player-pause.svg?raw";
import playerPlayFilled from "@tabler/icons/filled/player-play.svg?raw";
import playerStopFilled from "@tabler/icons/filled/player-stop.svg?raw";
import rosetteDiscountCheckFilled from "@tabler/icons/filled/rosette-discount-check.svg?raw";
import send2Filled from "@tabler/icons/filled/send-2.svg?raw";
import settingsFilled from "@tabler/icons/filled/settings.svg?raw";
import starFilled from "@tabler/icons/filled/star.svg?raw";
import thumbUpFilled from "@tabler/icons/filled/thumb-up.svg?raw";
import videoFilled from "@tabler/icons/filled/video.svg?raw";
import alertCircle from "@tabler/icons/outline/alert-circle.svg?raw";
import alertTriangle from "@tabler/icons/outline/alert-triangle.svg?raw";
import arrowBackUp from "@tabler/icons/outline/arrow-back-up.svg?raw";
import arrowForwardUp from "@tabler/icons/outline/arrow-forward-up.svg?raw";
import arrowLeft from "@tabler/icons/outline/arrow-left.svg?raw";
import at from "@tabler/icons/outline/at.svg?raw";
import ban from "@tabler/icons/outline/ban.svg?raw";
import bell from "@tabler/icons/outline/bell.svg?raw";
import bellOff from "@tabler/icons/outline/bell-off.svg?raw";
import bellRinging from "@tabler/icons/outline/bell-ringing.svg?raw";
import briefcase from "@tabler/icons/outline/briefcase.svg?raw";
import broadcast from "@tabler/icons/outline/broadcast.svg?raw";
import buildingSkyscraper from "@tabler/icons/outline/building-skyscraper.svg?raw";
import calendar from "@tabler/icons/outline/calendar.svg?raw";
import calendarOff from "@tabler/icons/outline/calendar-off.svg?raw";
import chartBar from "@tabler/icons/outline/chart-bar.svg?raw";
import check from "@tabler/icons/outline/check.svg?raw";
import checks from "@tabler/icons/outline/checks.svg?raw";
import chevronDown from "@tabler/icons/outline/chevron-down.svg?raw";
import chevronLeft from "@tabler/icons/outline/chevron-left.svg?raw";
import chevronRight from "@tabler/icons/outline/chevron-right.svg?raw";
import chevronUp from "@tabler/icons/outline/chevron-up.svg?raw";
import circleCheck from "@tabler/icons/outline/circle-check.svg?raw";
import circleX from "@tabler/icons/outline/circle-x.svg?raw";
import clock from "@tabler/icons/outline/clock.svg?raw";
import copy from "@tabler/icons/outline/copy.svg?raw";
import deviceDesktop from "@tabler/icons/outline/device-desktop.svg?raw";
import deviceLaptop from "@tabler/icons/outline/device-laptop.svg?raw";
import deviceMobile from "@tabler/icons/outline/device-mobile.svg?raw";
import devices from "@tabler/icons/outline/devices.svg?raw";
import dots from "@tabler/icons/outline/dots.svg?raw";
import dotsVertical from "@tabler/icons/outline/dots-vertical.svg?raw";
import download from "@tabler/icons/outline/download.svg?raw";
import exclamationMark from "@tabler/icons/outline/exclamation-mark.svg?raw";
import externalLink from "@tabler/icons/outline/external-link.svg?raw";
import eye from "@tabler/icons/outline/eye.svg?raw";
import file from "@tabler/icons/outline/file.svg?raw";
import fileText from "@tabler/icons/outline/file-text.svg?raw";
import filter from "@tabler/icons/outline/filter.svg?raw";
import folder from "@tabler/icons/outline/folder.svg?raw";
import folderPlus from "@tabler/icons/outline/folder-plus.svg?raw";
import gripVertical from "@tabler/icons/outline/grip-vertical.svg?raw";
import heart from "@tabler/icons/outline/heart.svg?raw";
import helpCircle from "@tabler/icons/outline/help-circle.svg?raw";
import history from "@tabler/icons/outline/history.svg?raw";
import home from "@tabler/icons/outline/home.svg?raw";
import id from "@tabler/icons/outline/id.svg?raw";
import idBadge2 from "@tabler/icons/outline/id-badge-2.svg?raw";
import infoCircle from "@tabler/icons/outline/info-circle.svg?raw";
import language from "@tabler/icons/outline/language.svg?raw";
import letterCase from "@tabler/icons/outline/letter-case.svg?raw";
import link from "@tabler/icons/outline/link.svg?raw";
import lock from "@tabler/icons/outline/lock.svg?raw";
import lockOpen from "@tabler/icons/outline/lock-open.svg?raw";
import logout from "@tabler/icons/outline/logout.svg?raw";
import maximize from "@tabler/icons/outline/maximize.svg?raw";
import message from "@tabler/icons/outline/message.svg?raw";
import message2 from "@tabler/icons/outline/message-2.svg?raw";
import messageCheck from "@tabler/icons/outline/message-check.svg?raw";
import messagePlus from "@tabler/icons/outline/message-plus.svg?raw";
import messageShare from "@tabler/icons/outline/message-share.svg?raw";
import messageStar from "@tabler/icons/outline/message-star.svg?raw";
import messages from "@tabler/icons/outline/messages.svg?raw";
import microphone from "@tabler/icons/outline/microphone.svg?raw";
import microphoneOff from "@tabler/icons/outline/microphone-off.svg?raw";
import minimize from "@tabler/icons/outline/minimize.svg?raw";
import moodKid from "@tabler/icons/outline/mood-kid.svg?raw";
import moodPlus from "@tabler/icons/outline/mood-plus.svg?raw";
import moodSmile from "@tabler/icons/outline/mood-smile.svg?raw";
import moon from "@tabler/icons/outline/moon.svg?raw";
import movie from "@tabler/icons/outline/movie.svg?raw";
import news from "@tabler/icons/outline/news.svg?raw";
import palette from "@tabler/icons/outline/palette.svg?raw";
import paperclip from "@tabler/icons/outline/paperclip.svg?raw";
import pencil from "@tabler/icons/outline/pencil.svg?raw";
import phone from "@tabler/icons/outline/phone.svg?raw";
import photo from "@tabler/icons/outline/photo.svg?raw";
import pin from "@tabler/icons/outline/pin.svg?raw";
import plane from "@tabler/icons/outline/plane.svg?raw";
import playerPlay from "@tabler/icons/outline/player-play.svg?raw";
import plus from "@tabler/icons/outline/plus.svg?raw";
import quote from "@tabler/icons/outline/quote.svg?raw";
import refresh from "@tabler/icons/outline/refresh.svg?raw";
import robot from "@tabler/icons/outline/robot.svg?raw";
import school from "@tabler/icons/outline/school.svg?raw";
import search from "@tabler/icons/outline/search.svg?raw";
import settings from "@tabler/icons/outline/settings.svg?raw";
import shield from "@tabler/icons/outline/shield.svg?raw";
import star from "@tabler/icons/outline/star.svg?raw";
import stethoscope from "@tabler/icons/outline/stethoscope.svg?raw";
import sun from "@tabler/icons/outline/sun.svg?raw";
import trash from "@tabler/icons/outline/trash.svg?raw";
import underline from "@tabler/icons/outline/underline.svg?raw";
import user from "@tabler/icons/outline/user.svg?raw";
import userPlus from "@tabler/icons/outline/user-plus.svg?raw";
import users from "@tabler/icons/outline/users.svg?raw";
import video from "@tabler/icons/outline/video.svg?raw";
import videoOff from "@tabler/icons/outline/video-off.svg?raw";
import volume from "@tabler/icons/outline/volume.svg?raw";
import x from "@tabler/icons/outline/x.svg?raw";

export const iconDrawings = {
  "apple-solid": brandAppleFilled,
  "arrow-left-outline": arrowLeft,
  "attach-outline": paperclip,
  "block-outline": ban,
  "broadcast-outline": broadcast,
  "brush-outline": palette,
  "calendar-dayoff-outline": calendarOff,
  "calendar-outline": calendar,
  "call-end-solid": phoneFilled,
  "call-outline": phone,
  "call-solid": phoneFilled,
  "camera-off-outline": videoOff,
  "camera-off-solid": videoOff,
  "camera-outline": video,
  "camera-solid": videoFilled,
  "case-outline": briefcase,
  "chart-box-outline": chartBar,
  "chat-comment-outline": message2,
  "chat-group-outline": messages,
  "chat-in-outline": messageShare,
  "chat-mark-outline": messageStar,
  "chat-outline": message,
  "chat-quote-outline": quote,
  "chat-read-outline": messageCheck,
  "chat-thread-outline": messages,
  "chat-thread-solid": messagesFilled,
  "chevron-bottom-outline": chevronDown,
  "chevron-left-outline": chevronLeft,
  "chevron-right-outline": chevronRight,
  "chevron-top-outline": chevronUp,
  "child-outline": moodKid,
  "close-circle-outline": circleX,
  "close-circle-solid": circleXFilled,
  "close-outline": x,
  "copy-outline": copy,
  "create-outline": messagePlus,
  "devices-outline": devices,
  "doc-empty-outline": file,
  "doc-filled-outline": fileText,
  "download-outline": download,
  "drag-outline": gripVertical,
  "edit-outline": pencil,
  "emoji-add-outline": moodPlus,
  "emoji-outline": moodSmile,
  "faq-outline": helpCircle,
  "film-outline": movie,
  "filter-outline": filter,
  "folder-add-outline": folderPlus,
  "folder-outline": folder,
  "font-underline-outline": underline,
  "forward-outline": arrowForwardUp,
  "fullscreen-off-outline": minimize,
  "fullscreen-on-outline": maximize,
  heart: heartFilled,
  "heart-outline": heart,
  "history-outline": history,
  "home-outline": home,
  "image-outline": photo,
  "important-outline": exclamationMark,
  "info-outline": infoCircle,
  "laptop-outline": deviceLaptop,
  "learning-outline": school,
  like: thumbUpFilled,
  "link-outline": link,
  "lock-outline": lock,
  "mention-outline": at,
  "micro-off-outline": microphoneOff,
  "micro-off-solid": microphoneOff,
  "micro-on-outline": microphone,
  "micro-on-solid": microphoneFilled,
  "moon-outline": moon,
  "more-horizontal-outline": dots,
  "more-vertical-outline": dotsVertical,
  "new-tab-outline": externalLink,
  "newspaper-outline": news,
  "notification-alt-outline": bellRinging,
  "notification-off-outline": bellOff,
  "notification-outline": bell,
  "office-outline": buildingSkyscraper,
  party: starFilled,
  "pause-solid": playerPauseFilled,
  "pc-outline": deviceDesktop,
  "photo-outline": photo,
  "pin-outline": pin,
  "plane-outline": plane,
  "play-outline": playerPlay,
  "play-solid": playerPlayFilled,
  "plus-outline": plus,
  "profile-outline": user,
  "profile-rectangle-outline": id,
  "read-outline": checks,
  "refresh-outline": refresh,
  "reply-outline": arrowBackUp,
  "robot-outline": robot,
  "search-outline": search,
  "select-outline": circleCheck,
  "send-solid": send2Filled,
  "settings-outline": settings,
  "settings-solid": settingsFilled,
  "shield-outline": shield,
  "sign-out-outline": logout,
  "smartphone-outline": deviceMobile,
  "sound-outline": volume,
  "star-outline": star,
  "star-solid": starFilled,
  "stethoscope-outline": stethoscope,
  "stop-solid": playerStopFilled,
  "stream-outline": broadcast,
  "sun-outline": sun,
  "text-format-outline": letterCase,
  "tick-outline": check,
  "time-outline": clock,
  "translate-outline": language,
  "trash-outline": trash,
  "unlock-outline": lockOpen,
  "user-add-outline": userPlus,
  "user-group-outline": users,
  verified: rosetteDiscountCheckFilled,
  "visibility-outline": eye,
  "warning-alt-outline": alertCircle,
  "warning-outline": alertTriangle,
  "windows-solid": brandWindowsFilled,
  "zw-id-outline": idBadge2,
};

export type IconName = keyof typeof iconDrawings;
