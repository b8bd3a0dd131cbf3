// One line an icon: only what stands here ends in the bundle.
import messagesFilled from "@tabler/icons/filled/messages.svg?raw";
import phoneFilled from "@tabler/icons/filled/phone.svg?raw";
import playerPauseFilled from "@tabler/icons/filled/player-pause.svg?raw";
import playerPlayFilled from "@tabler/icons/filled/player-play.svg?raw";
import rosetteDiscountCheckFilled from "@tabler/icons/filled/rosette-discount-check.svg?raw";
import send2Filled from "@tabler/icons/filled/send-2.svg?raw";
import alertCircle from "@tabler/icons/outline/alert-circle.svg?raw";
import alertTriangle from "@tabler/icons/outline/alert-triangle.svg?raw";
import arrowBackUp from "@tabler/icons/outline/arrow-back-up.svg?raw";
import arrowForwardUp from "@tabler/icons/outline/arrow-forward-up.svg?raw";
import arrowLeft from "@tabler/icons/outline/arrow-left.svg?raw";
import at from "@tabler/icons/outline/at.svg?raw";
import bell from "@tabler/icons/outline/bell.svg?raw";
import bellOff from "@tabler/icons/outline/bell-off.svg?raw";
import bookmark from "@tabler/icons/outline/bookmark.svg?raw";
import chartBar from "@tabler/icons/outline/chart-bar.svg?raw";
import check from "@tabler/icons/outline/check.svg?raw";
import checks from "@tabler/icons/outline/checks.svg?raw";
import chevronDown from "@tabler/icons/outline/chevron-down.svg?raw";
import chevronLeft from "@tabler/icons/outline/chevron-left.svg?raw";
import chevronRight from "@tabler/icons/outline/chevron-right.svg?raw";
import circleCheck from "@tabler/icons/outline/circle-check.svg?raw";
import clock from "@tabler/icons/outline/clock.svg?raw";
import copy from "@tabler/icons/outline/copy.svg?raw";
import deviceDesktop from "@tabler/icons/outline/device-desktop.svg?raw";
import deviceLaptop from "@tabler/icons/outline/device-laptop.svg?raw";
import dots from "@tabler/icons/outline/dots.svg?raw";
import dotsVertical from "@tabler/icons/outline/dots-vertical.svg?raw";
import download from "@tabler/icons/outline/download.svg?raw";
import exclamationMark from "@tabler/icons/outline/exclamation-mark.svg?raw";
import eye from "@tabler/icons/outline/eye.svg?raw";
import file from "@tabler/icons/outline/file.svg?raw";
import fileText from "@tabler/icons/outline/file-text.svg?raw";
import heart from "@tabler/icons/outline/heart.svg?raw";
import helpCircle from "@tabler/icons/outline/help-circle.svg?raw";
import history from "@tabler/icons/outline/history.svg?raw";
import infoCircle from "@tabler/icons/outline/info-circle.svg?raw";
import link from "@tabler/icons/outline/link.svg?raw";
import lock from "@tabler/icons/outline/lock.svg?raw";
import lockOpen from "@tabler/icons/outline/lock-open.svg?raw";
import logout from "@tabler/icons/outline/logout.svg?raw";
import message from "@tabler/icons/outline/message.svg?raw";
import messageForward from "@tabler/icons/outline/message-forward.svg?raw";
import messagePlus from "@tabler/icons/outline/message-plus.svg?raw";
import messages from "@tabler/icons/outline/messages.svg?raw";
import microphone from "@tabler/icons/outline/microphone.svg?raw";
import moodPlus from "@tabler/icons/outline/mood-plus.svg?raw";
import moodSmile from "@tabler/icons/outline/mood-smile.svg?raw";
import moon from "@tabler/icons/outline/moon.svg?raw";
import movie from "@tabler/icons/outline/movie.svg?raw";
import news from "@tabler/icons/outline/news.svg?raw";
import palette from "@tabler/icons/outline/palette.svg?raw";
import paperclip from "@tabler/icons/outline/paperclip.svg?raw";
import pencil from "@tabler/icons/outline/pencil.svg?raw";
import photo from "@tabler/icons/outline/photo.svg?raw";
import pin from "@tabler/icons/outline/pin.svg?raw";
import quote from "@tabler/icons/outline/quote.svg?raw";
import refresh from "@tabler/icons/outline/refresh.svg?raw";
import search from "@tabler/icons/outline/search.svg?raw";
import settings from "@tabler/icons/outline/settings.svg?raw";
import shield from "@tabler/icons/outline/shield.svg?raw";
import sun from "@tabler/icons/outline/sun.svg?raw";
import trash from "@tabler/icons/outline/trash.svg?raw";
import user from "@tabler/icons/outline/user.svg?raw";
import userPlus from "@tabler/icons/outline/user-plus.svg?raw";
import usersGroup from "@tabler/icons/outline/users-group.svg?raw";
import x from "@tabler/icons/outline/x.svg?raw";

/**
 * Translates the names that the components use into drawings, so that a drawing can be exchanged
 * here without touching its users. Names and drawings need not agree: "brush-outline" is a
 * palette, "chat-mark-outline" a bookmark, and "read-outline" the double check beside the single
 * one of "tick-outline". "call-solid" and "call-end-solid" share one drawing, so a difference
 * between them has to come from where they are shown. The values are SVG source text, the form
 * that addToSprite takes. Names in "-solid" must point to the filled set, whose fill is treated
 * differently there.
 */
export const iconDrawings = {
  "arrow-left-outline": arrowLeft,
  "brush-outline": palette,
  "attach-outline": paperclip,
  "call-end-solid": phoneFilled,
  "call-solid": phoneFilled,
  "chart-box-outline": chartBar,
  "chat-group-outline": usersGroup,
  "chat-in-outline": messageForward,
  "chat-mark-outline": bookmark,
  "chat-outline": message,
  "chat-quote-outline": quote,
  "chat-thread-outline": messages,
  "chat-thread-solid": messagesFilled,
  "chevron-bottom-outline": chevronDown,
  "chevron-left-outline": chevronLeft,
  "chevron-right-outline": chevronRight,
  "close-outline": x,
  "copy-outline": copy,
  "create-outline": messagePlus,
  "doc-empty-outline": file,
  "doc-filled-outline": fileText,
  "download-outline": download,
  "edit-outline": pencil,
  "emoji-add-outline": moodPlus,
  "emoji-outline": moodSmile,
  "faq-outline": helpCircle,
  "film-outline": movie,
  "forward-outline": arrowForwardUp,
  "heart-outline": heart,
  "history-outline": history,
  "image-outline": photo,
  "important-outline": exclamationMark,
  "info-outline": infoCircle,
  "laptop-outline": deviceLaptop,
  "link-outline": link,
  "lock-outline": lock,
  "mention-outline": at,
  "micro-on-outline": microphone,
  "moon-outline": moon,
  "more-horizontal-outline": dots,
  "more-vertical-outline": dotsVertical,
  "newspaper-outline": news,
  "notification-off-outline": bellOff,
  "notification-outline": bell,
  "pause-solid": playerPauseFilled,
  "pc-outline": deviceDesktop,
  "pin-outline": pin,
  "play-solid": playerPlayFilled,
  "profile-outline": user,
  "read-outline": checks,
  "refresh-outline": refresh,
  "reply-outline": arrowBackUp,
  "search-outline": search,
  "select-outline": circleCheck,
  "send-solid": send2Filled,
  "settings-outline": settings,
  "shield-outline": shield,
  "sign-out-outline": logout,
  "sun-outline": sun,
  "tick-outline": check,
  "time-outline": clock,
  "trash-outline": trash,
  "unlock-outline": lockOpen,
  verified: rosetteDiscountCheckFilled,
  "visibility-outline": eye,
  "warning-alt-outline": alertCircle,
  "warning-outline": alertTriangle,
  "user-add-outline": userPlus,
};

/**
 * Taken from the keys above, so a misspelt name fails to compile and a removed entry shows up
 * wherever it is still used. Adding an icon takes an import and an entry in the table; the type
 * follows. Keep the table free of a wider annotation, or this becomes plain string and the check
 * is lost.
 */
export type IconName = keyof typeof iconDrawings;
