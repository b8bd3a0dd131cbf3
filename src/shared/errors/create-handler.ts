/** One entry point per code: `createHandler({ BANNED: 3 }, maker).BANNED(callback)` gives the visitor for that code. */
export function createHandler<Code extends string, Callback, Visitor>(
  codes: Readonly<Record<Code, unknown>>,
  makeVisitor: (callback: Callback, code: Code) => Visitor,
): Record<Code, (callback: Callback) => Visitor> {
  const handlers = {} as Record<Code, (callback: Callback) => Visitor>;
  for (const code of Object.keys(codes) as Code[]) {
    handlers[code] = callback => makeVisitor(callback, code);
  }
  return handlers;
}
