export interface MessageAllyIds {
  /** All parts in the order in which they are read out. */
  readonly id: string;
  readonly content: string;
  readonly footer: string;
  readonly forwards: string;
  readonly header: string;
  readonly info: string;
  readonly suggest: string;
  readonly actions: string;
}

/** Element ids of a message's parts. */
export function getMessageAllyIds(id: string | number): MessageAllyIds {
  const part = (suffix: string) => `${id}_${suffix}`;
  const [header, forwards, content, info, footer] = [part("h"), part("fr"), part("c"), part("i"), part("fo")];
  return {
    id: [header, forwards, content, info, footer].join(" "),
    content,
    footer,
    forwards,
    header,
    info,
    suggest: part("s"),
    actions: part("a"),
  };
}
