/*
 * Shows the accounts through which a chat can be opened and a button that starts the login. The
 * number of accounts picks one key part, and the title, description and button text are all looked
 * up under it. A click is counted first, then the login is requested.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { requestLogin } from "#www/chats/commands/request-login.ts";
import { getUserAvatarDescriptor } from "#www/chats/model/avatar-model.ts";
import type { SwitchAccountAccessError } from "#www/chats/model/chat-access-errors.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import "./change-account-error-screen.css";

const block = appBlock("change-account-error");

/**
 * The result is part of translation keys, so a new name here needs its texts as well. No accounts
 * give the login text, 1 the switch text, and 2 or more the choice.
 */
export function getChangeAccountAction(accounts: number) {
  if (accounts === 0) return "login_with_another_account";
  return accounts === 1 ? "switch_to_another_account" : "choose_from_another_accounts";
}

function signIn(): void {
  tallyxCounter.params({ event: "btn_open_idgate_from_access_denied" });
  requestLogin({ source: "web_messenger__wrong_user" });
}

/** The chat can be read, but with another account of the same person. */
export function ChangeAccountErrorScreen({ error: { users, organization } }: { error: SwitchAccountAccessError }) {
  const text = `change_account_error.${getChangeAccountAction(users.length)}`;
  // Users without an email still show their avatar; they are just missing from the line of emails.
  const emails = users.map(({ email }) => email).filter(email => email !== undefined);
  // With two emails the line reads the first, then the "or" text and the second. With none it
  // falls back to the organization's name, and stays blank if that is missing too.
  const [firstEmail, ...otherEmails] = emails;
  return (
    <section className={block()} aria-label={i18n(`${text}.title`)}>
      <div className={block("avatars")}>
        {users.toReversed().map(user => (
          <Avatar key={user.guid} {...getUserAvatarDescriptor(user)} size="xl" />
        ))}
      </div>
      <h1 className={block("title")}>{i18n(`${text}.title`)}</h1>
      <p>{i18n(`${text}.description`)}</p>
      <p className={block("accounts")}>
        {firstEmail ?? organization?.organization_name}
        {otherEmails.map(email => (
          <span key={email}>{`${i18n("change_account_error.description_or")} ${email}`}</span>
        ))}
      </p>
      <Button
        primary
        text={i18n(`${text}.action`)}
        onClick={signIn}
        tabIndex={TabIndexSlot.ACCESS_DENIED_LOGIN_BUTTON}
        uiLoggerScope="btn_open_idgate_from_access_denied"
      />
    </section>
  );
}
