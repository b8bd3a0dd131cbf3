/*
 * Draws the name and description inputs shared by the dialogs that create and edit chats. Values
 * live in the caller's `FormModel`: each input reads its field through `useFormField` and writes
 * every keystroke back, so the caller sees the texts without callbacks.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Input } from "#www/uikit/kit/input/input.tsx";
import type { FormModel } from "#www/uikit/services/forms/form-model.ts";
import { useFormField } from "#www/uikit/services/forms/use-form-model.ts";
import "./chat-text-fields.css";

const maxNameLength = 100;
const maxDescriptionLength = 500;

/**
 * The least a form must hold to use these inputs; a larger form extends it and passes its own
 * model.
 */
export interface ChatTexts {
  name: string;
  description: string;
}

interface ChatTextFieldsProps<Form extends ChatTexts> {
  model: FormModel<Form>;
  isChannel: boolean;
}

/** What a group or channel is called, and what it is about. */
export function ChatTextFields<Form extends ChatTexts>({ model, isChannel }: ChatTextFieldsProps<Form>) {
  // Texts are stored as typed, spaces included, so whoever sends them has to trim.
  const name = useFormField(model, "name");
  const description = useFormField(model, "description");
  // The label serves as placeholder and as `aria-label`, because a placeholder vanishes once text
  // is typed.
  const nameLabel = i18n(isChannel ? "channel.name" : "common.name");
  const descriptionLabel = i18n(isChannel ? "channel.description" : "common.description");
  return (
    <>
      <Input
        value={name.value}
        placeholder={nameLabel}
        aria-label={nameLabel}
        maxLength={maxNameLength}
        onTextChange={text => name.update(text)}
      />
      <textarea
        className={`ui-input ${appBlock("chat-description")()}`}
        value={description.value}
        placeholder={descriptionLabel}
        aria-label={descriptionLabel}
        maxLength={maxDescriptionLength}
        onChange={({ target }) => description.update(target.value)}
      />
    </>
  );
}
