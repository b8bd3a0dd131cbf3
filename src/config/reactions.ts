const usual = [100109, 100108, 100104, 100102, 100103, 100106, 100105, 100110, 100101];
const usualTeam = [100109, 100108, 100104, 100102, 100103, 100107, 100106, 100105, 100110, 100101];

const exchange = (
  list: readonly number[],
  replacements: Readonly<Record<number, number>>,
  added: readonly number[],
) => [...list.map(id => replacements[id] ?? id), ...added];

const newYear = (list: readonly number[]) => exchange(list, { 100102: 100008, 100103: 100009 }, [127818]);
const september = (list: readonly number[]) => exchange(list, { 100104: 100004 }, [100003]);
const march = [...usual, 100132, 100133];

/** Reaction ids by the kind or the namespace of a chat; keys that begin with "__" are seasonal. */
export const reactionsByNamespace: Readonly<Record<string, readonly number[]>> = {
  default: usual,
  private: usual,
  default_team: usualTeam,
  "8": usualTeam,
  "17": [100102, 100103],
  __march8_default: march,
  __march8_private: march,
  __march8_8: march,
  __ny_default_team: newYear(usualTeam),
  __ny_default: newYear(usual),
  __ny_private: newYear(usual),
  __sept3_default_team: september(usualTeam),
  __sept3_default: september(usual),
  __sept3_private: september(usual),
};
