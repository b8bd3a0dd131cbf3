/** Window widths in pixels at which layouts change. */
export const breakpoints = {
  mobile: 480,
  tablet: 768,
  /** From here up the chat folders may stand beside the chat list. */
  desktop: 981,
  /** The same, in the interface that is centred on meetings. */
  wide: 1173,
} as const;
