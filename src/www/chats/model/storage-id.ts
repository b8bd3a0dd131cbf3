const leadsElsewhere = /[\\?#%\s\p{Cc}]|(?:^|\/)\.{0,2}(?:\/|$)/u;

/** The id becomes a path on hosts where the reader is signed in: a stranger's must not lead to anything but a file. */
export const asStorageId = (id: string | undefined): string | undefined =>
  typeof id === "string" && !leadsElsewhere.test(id) ? id : undefined;
