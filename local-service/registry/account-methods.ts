/*
 * Ties a phone to the calling person in two steps and gives fixed answers about organizations and
 * one-time tokens. `bind_phone` keeps the number under a random track id, and `confirm_phone`
 * needs that id and the code before it changes the person. Waiting numbers live in memory only, so
 * a restart forgets them.
 */
import { randomUUID } from "node:crypto";
import { HttpRefusal } from "#service/refusal.ts";
import { optionalText, textParam } from "./params.ts";
import type { RegistryMethods } from "./registry.ts";
import { changePerson, self } from "./user-methods.ts";

/** Phones whose owners have still to type the code that was sent. */
const waiting = new Map<string, string>();
/** Nobody sends real messages here, so everybody gets the same code. */
const confirmationCode = "1234";

export const accountMethods: RegistryMethods = {
  bind_phone: (_, params) => {
    // Spaces, brackets and hyphens go first: "+1 (555) 010-0199" becomes "+15550100199", whose 11
    // digits fit the range.
    const number = textParam(params, "number").replace(/[\s()-]/g, "");
    if (!/^\+?\d{10,13}$/.test(number)) throw new HttpRefusal(400, "bad_request", "number.invalid");
    const track = randomUUID();
    waiting.set(track, number);
    return { track_id: track };
  },
  confirm_phone: (context, params) => {
    const track = textParam(params, "track_id");
    const phone = waiting.get(track);
    // A wrong code leaves the number waiting for another try; the right one uses the track id up.
    if (!phone || optionalText(params, "code") !== confirmationCode) {
      throw new HttpRefusal(400, "bad_request", "code.invalid");
    }
    waiting.delete(track);
    const person = self(context);
    person.phone = phone;
    person.registration = "U";
    changePerson(context.world, person);
    return {};
  },
  resolve_one_time_user_token: () => {
    throw new HttpRefusal(404, "token_not_found");
  },
  get_organizations: () => organizations,
  get_chat_organizations: () => organizations,
  update_chat_organizations: () => {
    throw new HttpRefusal(422, "user_not_in_organization");
  },
};

/** Everybody belongs to the one firm. */
const organizations = [{ organization_id: 0, organization_name: "Alderway Interiors", public: true }];
