/*
 * Connects React components to a form model. Values are read through `useSyncExternalStore`, and
 * the update functions write to the model, whose change signal then makes the components read
 * again.
 */
import { useCallback, useSyncExternalStore } from "react";
import type { FormChange, FormModel } from "./form-model.ts";

/** The whole form as state. */
export function useFormModel<Form extends object>(model: FormModel<Form>) {
  // Each update replaces the form object, so even one with equal values gives a new snapshot and
  // renders.
  const form = useSyncExternalStore(model.onChange.subscribe, () => model.form);
  const update = useCallback<FormModel<Form>["update"]>((...change) => model.update(...change), [model]);
  const updateAll = useCallback((values: Partial<Form>) => model.updateAll(values), [model]);
  return { form, changed: model.changed, update, updateAll };
}

/** One field as state. */
export function useFormField<Form extends object, Key extends keyof Form & string>(model: FormModel<Form>, key: Key) {
  // Kept stable between renders, because React subscribes anew whenever it gets another function.
  const subscribe = useCallback(
    (update: () => void) => {
      const listener = ({ reason }: FormChange<Form>) => {
        if (reason === key) update();
      };
      return model.onChange.subscribe(listener);
    },
    [model, key],
  );
  // The snapshot is the field's own value, so an identical value causes no render.
  const value = useSyncExternalStore(subscribe, () => model.form[key]);
  const update = useCallback((next: Form[Key], silent?: boolean) => model.update(key, next, silent), [model, key]);
  return { value, update };
}
