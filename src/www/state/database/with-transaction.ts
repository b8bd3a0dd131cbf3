/*
 * Provides the decorators that give a repository method its transaction. A call on the plain
 * repository opens one and runs the method on a view, an object that inherits from the repository
 * and carries the transaction. Calls that the method makes on `this` find that transaction and
 * join it, so only the outermost call opens, completes or aborts.
 */
import type { IdbError } from "./idb-error.ts";
import type { IdbRepository } from "./idb-repository.ts";
import type { IdbTransaction } from "./idb-transaction.ts";

type Operation<Self extends IdbRepository, Args extends unknown[], Result> = (
  this: Self,
  ...args: Args
) => Promise<Result>;

const hasTransaction = (repository: object): boolean => Object.hasOwn(repository, "transaction");

async function runInTransaction<Self extends IdbRepository, Args extends unknown[], Result>(
  repository: Self,
  transaction: IdbTransaction,
  operation: Operation<Self, Args, Result>,
  args: Args,
): Promise<Result> {
  // The repository itself stays untouched, so calls that overlap each keep their own transaction.
  const view: Self = Object.create(repository, { transaction: { value: transaction } });
  try {
    const result = await operation.apply(view, args);
    // The result is held back until the transaction has completed, so a caller that gets it knows
    // the writes are stored.
    await transaction.done;
    return result;
  } catch (error) {
    transaction.abort();
    // The transaction knows more of a failed request than the request itself, and where it happened.
    const failure = await transaction.done.then(
      () => undefined,
      (reason: IdbError) => reason,
    );
    throw failure?.cause ? failure : error;
  }
}

/** Methods under the decorator run in one transaction over the named stores, and settle with it. */
const withTransaction =
  (mode: IDBTransactionMode) =>
  (...storeNames: string[]) =>
  <Self extends IdbRepository, Args extends unknown[], Result>(operation: Operation<Self, Args, Result>) => {
    if (typeof operation !== "function") throw new TypeError("withTransaction target should be function");
    return async function (this: Self, ...args: Args): Promise<Result> {
      // The stores and mode named for the inner method are not used here: those of the outer one
      // must cover them.
      if (hasTransaction(this)) return operation.apply(this, args);
      const createTransaction = await this.createTransactionFactory(storeNames, mode);
      return runInTransaction(this, await createTransaction(), operation, args);
    };
  };

export const read = withTransaction("readonly");
export const readwrite = withTransaction("readwrite");
