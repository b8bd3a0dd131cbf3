export interface Fault {
  /** Method of the socket or the registry, or the path of a plain request. */
  method: string;
  /** Milliseconds before the call is carried out. */
  delay?: number;
  /** Status of the answer in place of the call's own. */
  status?: number;
  /** Error code of a registry answer. */
  code?: string;
  /** The part of the backend that refuses: "disk", or else the registry itself. */
  source?: string;
  /** No answer at all. */
  silent?: boolean;
}

/** What goes wrong on demand: each fault meets the next call of its method. */
export class Faults {
  #planned: Fault[] = [];

  plan(fault: Fault): void {
    this.#planned.push(fault);
  }

  take(method: string): Fault | undefined {
    if (this.#planned.length === 0) return undefined;
    const fault = this.#planned.find(planned => planned.method === method);
    this.#planned = this.#planned.filter(planned => planned !== fault);
    return fault;
  }
}
