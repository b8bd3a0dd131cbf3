/*
 * Declares the design system's icons as calls to makeIcon, each pairing SVG sources with the sizes
 * listed for every variant. The "?raw" suffix makes the bundler import an SVG file as a string of
 * markup instead of a URL. Two rules hold throughout the table: drawings and sizes name the same
 * variants, and the default size is listed under the default variant. Keep both when adding or
 * changing an entry.
 */
import alertCircleFilled from "@tabler/icons/filled/alert-circle.svg?raw";
import alertTriangleFilled from "@tabler/icons/filled/alert-triangle.svg?raw";
import calendarFilled from "@tabler/icons/filled/calendar.svg?raw";
import circleCheckFilled from "@tabler/icons/filled/circle-check.svg?raw";
import circleXFilled from "@tabler/icons/filled/circle-x.svg?raw";
import copyFilled from "@tabler/icons/filled/copy.svg?raw";
import flagFilled from "@tabler/icons/filled/flag.svg?raw";
import infoCircleFilled from "@tabler/icons/filled/info-circle.svg?raw";
import messagesFilled from "@tabler/icons/filled/messages.svg?raw";
import microphoneFilled from "@tabler/icons/filled/microphone.svg?raw";
import pencilFilled from "@tabler/icons/filled/pencil.svg?raw";
import playerPlayFilled from "@tabler/icons/filled/player-play.svg?raw";
import playerRecordFilled from "@tabler/icons/filled/player-record.svg?raw";
import playerStopFilled from "@tabler/icons/filled/player-stop.svg?raw";
import shieldFilled from "@tabler/icons/filled/shield.svg?raw";
import alertCircle from "@tabler/icons/outline/alert-circle.svg?raw";
import alertTriangle from "@tabler/icons/outline/alert-triangle.svg?raw";
import arrowLeft from "@tabler/icons/outline/arrow-left.svg?raw";
import calendar from "@tabler/icons/outline/calendar.svg?raw";
import check from "@tabler/icons/outline/check.svg?raw";
import chevronDown from "@tabler/icons/outline/chevron-down.svg?raw";
import chevronRight from "@tabler/icons/outline/chevron-right.svg?raw";
import chevronUp from "@tabler/icons/outline/chevron-up.svg?raw";
import circleCheck from "@tabler/icons/outline/circle-check.svg?raw";
import circleX from "@tabler/icons/outline/circle-x.svg?raw";
import copy from "@tabler/icons/outline/copy.svg?raw";
import dots from "@tabler/icons/outline/dots.svg?raw";
import download from "@tabler/icons/outline/download.svg?raw";
import flag from "@tabler/icons/outline/flag.svg?raw";
import idBadge2 from "@tabler/icons/outline/id-badge-2.svg?raw";
import infoCircle from "@tabler/icons/outline/info-circle.svg?raw";
import link from "@tabler/icons/outline/link.svg?raw";
import messages from "@tabler/icons/outline/messages.svg?raw";
import microphone from "@tabler/icons/outline/microphone.svg?raw";
import minus from "@tabler/icons/outline/minus.svg?raw";
import pencil from "@tabler/icons/outline/pencil.svg?raw";
import playerPlay from "@tabler/icons/outline/player-play.svg?raw";
import playerRecord from "@tabler/icons/outline/player-record.svg?raw";
import plus from "@tabler/icons/outline/plus.svg?raw";
import questionMark from "@tabler/icons/outline/question-mark.svg?raw";
import repeat from "@tabler/icons/outline/repeat.svg?raw";
import shield from "@tabler/icons/outline/shield.svg?raw";
import x from "@tabler/icons/outline/x.svg?raw";
import { makeIcon } from "./make-icon.tsx";

/**
 * The PURE mark on each call tells the bundler that the call has no side effects, so an icon
 * nobody imports can be dropped along with its drawing. This chevron also lists "lg" and starts
 * there, unlike the right and top ones, so swapping one for another without a size changes the
 * default.
 */
export const ChevronBottomIcon = /* @__PURE__ */ makeIcon({
  displayName: "ChevronBottom",
  drawings: { outline: chevronDown },
  sizes: { outline: ["lg", "md", "sm", "xs", "xxs"] },
  defaultSize: "lg",
  defaultVariant: "outline",
});
export const ChevronRightIcon = /* @__PURE__ */ makeIcon({
  displayName: "ChevronRight",
  drawings: { outline: chevronRight },
  sizes: { outline: ["md", "sm", "xs", "xxs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * Drawn from chevron-up, just as the bottom chevron is drawn from chevron-down; search by drawing
 * name as well when looking for a use.
 */
export const ChevronTopIcon = /* @__PURE__ */ makeIcon({
  displayName: "ChevronTop",
  drawings: { outline: chevronUp },
  sizes: { outline: ["md", "sm", "xs", "xxs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
export const MoreHorizontalIcon = /* @__PURE__ */ makeIcon({
  displayName: "MoreHorizontal",
  drawings: { outline: dots },
  sizes: { outline: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * An exclamation mark in a circle, whereas WarningIcon uses the triangle. Size "xs" is listed for
 * the solid variant only.
 */
export const WarningAltIcon = /* @__PURE__ */ makeIcon({
  displayName: "WarningAlt",
  drawings: { outline: alertCircle, solid: alertCircleFilled },
  sizes: { outline: ["md", "sm"], solid: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * Starts solid at "lg", a size the outline variant does not list. Making outline the default would
 * therefore mean lowering the default size to "md" too.
 */
export const EditIcon = /* @__PURE__ */ makeIcon({
  displayName: "Edit",
  drawings: { outline: pencil, solid: pencilFilled },
  sizes: { outline: ["md", "sm", "xs"], solid: ["lg", "md", "sm", "xs"] },
  defaultSize: "lg",
  defaultVariant: "solid",
});
/**
 * The outline variant stops at "md" and "sm", so a caller who switches to it should also pass a
 * size, because the default "lg" belongs to solid.
 */
export const MicroOnIcon = /* @__PURE__ */ makeIcon({
  displayName: "MicroOn",
  drawings: { outline: microphone, solid: microphoneFilled },
  sizes: { outline: ["md", "sm"], solid: ["lg", "md", "sm", "xs"] },
  defaultSize: "lg",
  defaultVariant: "solid",
});
export const PlayIcon = /* @__PURE__ */ makeIcon({
  displayName: "Play",
  drawings: { outline: playerPlay, solid: playerPlayFilled },
  sizes: { outline: ["md", "sm"], solid: ["lg", "md", "sm"] },
  defaultSize: "lg",
  defaultVariant: "solid",
});
/**
 * Both variants list the same sizes, so the default variant could change here without touching the
 * default size.
 */
export const RecordIcon = /* @__PURE__ */ makeIcon({
  displayName: "Record",
  drawings: { outline: playerRecord, solid: playerRecordFilled },
  sizes: { outline: ["lg", "md", "sm"], solid: ["lg", "md", "sm"] },
  defaultSize: "lg",
  defaultVariant: "solid",
});
/**
 * The solid variant goes one step smaller than the outline one, down to "xs".
 */
export const ShieldIcon = /* @__PURE__ */ makeIcon({
  displayName: "Shield",
  drawings: { outline: shield, solid: shieldFilled },
  sizes: { outline: ["md", "sm"], solid: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * The only icon here with a solid variant and no outline, which is why its default variant differs
 * from that of the other single-variant icons.
 */
export const StopIcon = /* @__PURE__ */ makeIcon({
  displayName: "Stop",
  drawings: { solid: playerStopFilled },
  sizes: { solid: ["md", "sm"] },
  defaultSize: "md",
  defaultVariant: "solid",
});
/**
 * Starts as an outline at "lg", which both variants list, so switching the variant alone keeps a
 * listed size.
 */
export const CalendarIcon = /* @__PURE__ */ makeIcon({
  displayName: "Calendar",
  drawings: { outline: calendar, solid: calendarFilled },
  sizes: { outline: ["lg", "md", "sm"], solid: ["lg", "md", "sm"] },
  defaultSize: "lg",
  defaultVariant: "outline",
});
/**
 * Here "lg" is listed for solid only; asking for the outline calls for "md" or "sm" as well.
 */
export const ChatGroupIcon = /* @__PURE__ */ makeIcon({
  displayName: "ChatGroup",
  drawings: { outline: messages, solid: messagesFilled },
  sizes: { outline: ["md", "sm"], solid: ["lg", "md", "sm"] },
  defaultSize: "lg",
  defaultVariant: "solid",
});
export const CopyIcon = /* @__PURE__ */ makeIcon({
  displayName: "Copy",
  drawings: { outline: copy, solid: copyFilled },
  sizes: { outline: ["md", "sm", "xs"], solid: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * Solid is listed at "sm" alone, while the default size is "md", so a solid flag needs its size
 * passed explicitly.
 */
export const FlagIcon = /* @__PURE__ */ makeIcon({
  displayName: "Flag",
  drawings: { outline: flag, solid: flagFilled },
  sizes: { outline: ["md", "sm"], solid: ["sm"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
export const LinkIcon = /* @__PURE__ */ makeIcon({
  displayName: "Link",
  drawings: { outline: link },
  sizes: { outline: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
export const RepeatIcon = /* @__PURE__ */ makeIcon({
  displayName: "Repeat",
  drawings: { outline: repeat },
  sizes: { outline: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * Lists nothing above "sm", so it starts one step smaller than the icons that default to "md".
 */
export const QuestionIcon = /* @__PURE__ */ makeIcon({
  displayName: "Question",
  drawings: { outline: questionMark },
  sizes: { outline: ["sm", "xs", "xxs"] },
  defaultSize: "sm",
  defaultVariant: "outline",
});
/**
 * ButtonClose shows this one when its back prop is set and CloseIcon otherwise; the two list the
 * same sizes, so the swap does not affect sizing.
 */
export const ArrowLeftIcon = /* @__PURE__ */ makeIcon({
  displayName: "ArrowLeft",
  drawings: { outline: arrowLeft },
  sizes: { outline: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * ButtonClear draws the solid variant at "xs" or "sm", so both sizes have to stay in the solid
 * list.
 */
export const CloseCircleIcon = /* @__PURE__ */ makeIcon({
  displayName: "CloseCircle",
  drawings: { outline: circleX, solid: circleXFilled },
  sizes: { outline: ["md", "sm", "xs"], solid: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
export const DownloadIcon = /* @__PURE__ */ makeIcon({
  displayName: "Download",
  drawings: { outline: download },
  sizes: { outline: ["md", "sm", "xs", "xxs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
export const InfoIcon = /* @__PURE__ */ makeIcon({
  displayName: "Info",
  drawings: { outline: infoCircle, solid: infoCircleFilled },
  sizes: { outline: ["md", "sm", "xs"], solid: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
export const MinusIcon = /* @__PURE__ */ makeIcon({
  displayName: "Minus",
  drawings: { outline: minus },
  sizes: { outline: ["md", "sm", "xs", "xxs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * A tick inside a circle; TickIcon is the bare tick and has no solid variant, but goes down to
 * "xxs".
 */
export const SuccessIcon = /* @__PURE__ */ makeIcon({
  displayName: "Success",
  drawings: { outline: circleCheck, solid: circleCheckFilled },
  sizes: { outline: ["md", "sm", "xs"], solid: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
export const TickIcon = /* @__PURE__ */ makeIcon({
  displayName: "Tick",
  drawings: { outline: check },
  sizes: { outline: ["md", "sm", "xs", "xxs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * The solid triangle has no "xs", although the outline does; WarningAltIcon has it the other way
 * round.
 */
export const WarningIcon = /* @__PURE__ */ makeIcon({
  displayName: "Warning",
  drawings: { outline: alertTriangle, solid: alertTriangleFilled },
  sizes: { outline: ["md", "sm", "xs"], solid: ["md", "sm"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * Both variants share one outline drawing, so choosing solid changes the listed sizes but not the
 * source picture. The display name also differs from the export name, so a search for one will not
 * find the other.
 */
export const AccountIdIcon = /* @__PURE__ */ makeIcon({
  displayName: "ZwId",
  drawings: { outline: idBadge2, solid: idBadge2 },
  sizes: { outline: ["md", "sm"], solid: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * The bare cross, as opposed to the circled one of CloseCircleIcon, and without a solid variant.
 */
export const CloseIcon = /* @__PURE__ */ makeIcon({
  displayName: "Close",
  drawings: { outline: x },
  sizes: { outline: ["md", "sm", "xs"] },
  defaultSize: "md",
  defaultVariant: "outline",
});
/**
 * Starts at "lg", while MinusIcon starts at "md" and does not list "lg"; a plus and minus pair
 * needs an explicit common size to match.
 */
export const PlusIcon = /* @__PURE__ */ makeIcon({
  displayName: "Plus",
  drawings: { outline: plus },
  sizes: { outline: ["lg", "md", "sm", "xs", "xxs"] },
  defaultSize: "lg",
  defaultVariant: "outline",
});
