/** Drawn by the reader's own emoji font. */
export const emojiPicture = (emoji: string, plate?: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" width="100" height="100">${
    plate
      ? `<path fill="${plate}" d="M6 14a8 8 0 0 1 8-8h56a24 24 0 0 1 24 24v40a24 24 0 0 1-24 24H14a8 8 0 0 1-8-8z"/>`
      : ""
  }<text x="50" y="52" font-size="${plate ? 56 : 84}" text-anchor="middle" dominant-baseline="central">${emoji}</text></svg>`;
