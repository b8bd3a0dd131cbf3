import isEqual from "fast-deep-equal";
import { Signal } from "#shared/signal/signal.ts";

export interface FormChange<Form> {
  form: Form;
  /** The values differ from those at the start. */
  changed: boolean;
  /** The names of the updated fields, joined by ",". */
  reason: string;
}

/** The values of an editing screen, and whether they differ from what it started with. */
export class FormModel<Form extends object> {
  readonly onChange = new Signal<FormChange<Form>>();
  readonly #initial: Form;
  #form: Form;
  #isDirty = false;
  #isAccepted = false;
  #isChanged = false;

  constructor(initial: Form) {
    this.#initial = initial;
    this.#form = initial;
  }

  get form(): Form {
    return this.#form;
  }

  /** Some update was not silent. */
  get dirty(): boolean {
    return this.#isDirty;
  }

  /** Set by the screen, for instance after saving. */
  get accepted(): boolean {
    return this.#isAccepted;
  }

  get changed(): boolean {
    return this.#isChanged;
  }

  setAccepted(isAccepted: boolean): void {
    this.#isAccepted = isAccepted;
  }

  update<Key extends keyof Form>(key: Key, value: Form[Key], silent?: boolean): void {
    this.updateAll({ [key]: value } as unknown as Partial<Form>, silent);
  }

  updateAll(values: Partial<Form>, silent = false): void {
    if (!silent) this.#isDirty = true;
    this.#form = { ...this.#form, ...values };
    this.#isChanged = !isEqual(this.#form, this.#initial);
    this.onChange.dispatch({ form: this.#form, changed: this.#isChanged, reason: Object.keys(values).join(",") });
  }
}
