/**
 * Builds the address of a support form with the given fields as its query. Undefined fields are
 * skipped, and without any field the base address is returned as it is.
 */
interface SupportFormOptions {
  baseUrl: string;
  prefix?: string;
  isTeam?: boolean;
}
type Fields = Readonly<Record<string, string | number | boolean | undefined>>;

/** The internal feedback form expects a few answers under names of its own. */
const teamAnswers = ({ reqid, error, login }: Fields): Fields => ({
  answer_request_id: reqid,
  answer_error: error,
  answer_login: login,
});

export function buildSupportFormUrl(fields: Fields, { baseUrl, prefix, isTeam = true }: SupportFormOptions): string {
  const query = new URLSearchParams();
  // The caller's fields are spread last, so one named `answer_login` replaces the derived answer.
  for (const [key, value] of Object.entries({ ...(isTeam && teamAnswers(fields)), ...fields })) {
    if (value !== undefined) query.set(prefix ? `${prefix}-${key}` : key, String(value));
  }
  const text = query.toString();
  return text ? `${baseUrl}?${text}` : baseUrl;
}
