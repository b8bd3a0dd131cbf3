/**
 * Keeps values in order of use as a doubly linked list, where `left` leads to the newer neighbour
 * and `right` to the older one. Callers hold on to the node that `insert` returns and hand it back
 * to `bubble` or `remove`, which therefore need no search.
 */
export interface RecencyNode<T> {
  readonly value: T;
  left: RecencyNode<T> | undefined;
  right: RecencyNode<T> | undefined;
}

/** A linked list with the most recent value first. */
export class RecencyList<T> {
  first: RecencyNode<T> | undefined;
  last: RecencyNode<T> | undefined;

  isEmpty(): boolean {
    return this.first === undefined;
  }

  insert(value: T): RecencyNode<T> {
    const node: RecencyNode<T> = { value, left: undefined, right: undefined };
    this.#putFirst(node);
    return node;
  }

  bubble(node: RecencyNode<T>): void {
    if (node === this.first) return;
    this.remove(node);
    this.#putFirst(node);
  }

  remove(node: RecencyNode<T>): void {
    // The node must be in the list: one without neighbours counts as the sole entry, so removing
    // it twice would drop both ends of a filled list.
    if (node.left) node.left.right = node.right;
    else this.first = node.right;
    if (node.right) node.right.left = node.left;
    else this.last = node.left;
    node.left = undefined;
    node.right = undefined;
  }

  getMin(): RecencyNode<T> | undefined {
    return this.last;
  }

  removeMin(): T | undefined {
    const min = this.last;
    if (min) this.remove(min);
    return min?.value;
  }

  /** Takes the first n values away. */
  shift(n: number): T[] {
    const values: T[] = [];
    while (this.first && values.length < n) {
      values.push(this.first.value);
      this.remove(this.first);
    }
    return values;
  }

  #putFirst(node: RecencyNode<T>): void {
    node.right = this.first;
    if (this.first) this.first.left = node;
    else this.last = node;
    this.first = node;
  }
}
