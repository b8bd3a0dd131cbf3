/*
 * Checks on what bots send, made before their buttons and directives become client records. Two
 * schemas judge a whole button, and button-readers.ts drops one that fails. The directive
 * validator runs later, on a client directive whose payload has been parsed.
 */
import { validators } from "#shared/validation/validators.ts";

const text = () => validators.is.string;

/**
 * Payload is a string here, because on the wire it is still unparsed text; its inner shape is
 * judged by clientDirectives.
 */
const wireDirective = validators.create({ Type: text(), Name: text(), Payload: text() });

export const actionButtonSchema = validators.create({
  Id: text(),
  Title: text(),
  Icon: validators.is.shape(
    validators.create({ Type: validators.is.number.optional, Value: validators.is.number.optional }),
  ).optional,
  Directives: validators.is.arrayOfShapes(wireDirective).optional,
});

/** A button of the older kind, inside a message's custom payload. */
export const suggestButtonSchema = validators.create({
  title: text(),
  url: text().optional,
  text: text().optional,
  payload: validators.is.object.optional,
});

const clientAction = (name: string, payload: ReturnType<typeof validators.create>) =>
  validators.create({
    type: validators.is.values("client_action"),
    name: validators.is.values(name),
    payload: validators.is.shape(payload),
  });

/**
 * A parsed directive passes when one entry matches. send_bot_request is written out by hand
 * because its payload may be absent or of any type, while clientAction puts a shape around the
 * payload.
 */
const clientDirectives = [
  clientAction("send_message", validators.create({ text: text(), callback_data: validators.is.object.optional })),
  clientAction(
    "set_elements_state",
    validators.create({
      ids: validators.is.arrayOf(id => typeof id === "string"),
      state: validators.is.values("disabled", "loading"),
      timeout_seconds: validators.is.number,
    }),
  ),
  validators.create({
    type: validators.is.values("client_action"),
    name: validators.is.values("send_bot_request"),
    payload: validators.is.any.optional,
  }),
  clientAction("open_uri", validators.create({ uri: text() })),
];

/** The four directives that this client carries out. */
export const clientDirectiveValidator = {
  validate: (value: unknown): boolean => clientDirectives.some(shape => shape.validate(value)),
};
