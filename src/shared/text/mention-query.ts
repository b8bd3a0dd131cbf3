export const letterClass = "[\\p{Letter}\\d-]";

/** At most two words: a first and a last name. */
export const wordsPattern = (characterClass: string): string => `${characterClass}+(?: ${characterClass}*)?`;

export const mentionQueryRegExp = new RegExp(wordsPattern(letterClass), "u");
