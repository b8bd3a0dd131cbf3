/*
 * Puts a switch at the end of a list row and, one level up, binds that row to a flag of a form
 * model. The value comes from the model through useFormField, and a change returns as a boolean to
 * `update`. SwitchRow also works without a form, with the caller keeping the state.
 */
import { type ReactNode, useId } from "react";
import { ListItem } from "#www/uikit/kit/list-item/list-item.tsx";
import { Switch } from "#www/uikit/kit/switch/switch.tsx";
import type { Props } from "#www/uikit/props.ts";
import type { FormModel } from "#www/uikit/services/forms/form-model.ts";
import { useFormField } from "#www/uikit/services/forms/use-form-model.ts";

type SwitchRowProps = { text: ReactNode; checked: boolean; onChange: (isOn: boolean) => void } & Props<{
  description?: ReactNode;
  name?: string;
  disabled?: boolean;
  loading?: boolean;
  uiLoggerScope?: string;
  testTag?: string;
}>;

/** A row whose text belongs to the switch at its end. */
export function SwitchRow({ text, description, checked, onChange, name, disabled, loading, ...rest }: SwitchRowProps) {
  // Ties the row to its switch through `labelFor`. The id is unique for each mounted row, so
  // several rows do not get mixed up.
  const id = useId();
  return (
    <ListItem
      {...rest}
      text={text}
      description={description}
      labelFor={id}
      disabled={disabled}
      disableTabIndex
      rightAddon={
        <Switch
          id={id}
          name={name}
          checked={checked}
          disabled={disabled}
          loading={loading}
          onChange={event => onChange(event.target.checked)}
        />
      }
    />
  );
}

/** The names of a form's fields that hold a flag. */
type FlagName<Form> = { [Key in keyof Form]: Form[Key] extends boolean ? Key : never }[keyof Form] & string;

/**
 * For a form { muted: boolean; title: string } only "muted" is accepted as `fieldName`. The
 * omitted props are supplied by the controller.
 */
type FormSwitchFieldProps<Form extends object> = Omit<SwitchRowProps, "checked" | "onChange" | "name"> & {
  controller: FormModel<Form>;
  fieldName: FlagName<Form>;
};

export function FormSwitchField<Form extends object>({ controller, fieldName, ...rest }: FormSwitchFieldProps<Form>) {
  const { value, update } = useFormField(controller, fieldName);
  // `!!` turns an unset value into false, which keeps the switch controlled. The cast is needed
  // because TypeScript cannot reduce the field's type to boolean while Form is generic.
  return (
    <SwitchRow
      {...rest}
      name={`form-control-${fieldName}`}
      checked={!!value}
      onChange={isOn => update(isOn as Form[FlagName<Form>])}
    />
  );
}
