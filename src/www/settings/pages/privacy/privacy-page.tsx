/*
 * Draws the privacy settings in one of three states: a login prompt for an anonymous user, a
 * loader until the privacy bucket is in the store, and otherwise the choices, a link to the
 * blacklist and, if there are contact names, the section that removes contacts. A new choice goes
 * through `setPrivacySetting`, and its row shows it once the store has it. Contacts are purged
 * only from the confirmation popup, not by the button that opens it.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { PrivacyBucketValue } from "#shared/protocol/wire-enums.ts";
import { requestLogin } from "#www/chats/commands/request-login.ts";
import { hasContactNames, isCurrentUserAnonymous } from "#www/chats/selectors/user-selectors.ts";
import { productVariantKey } from "#www/foundations/i18n/product-variant-key.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { SettingsLinkItem } from "#www/settings/controls/settings-link-item.tsx";
import { SettingsLoginPrompt } from "#www/settings/controls/settings-login-prompt.tsx";
import { SettingsPageSection, SettingsRows } from "#www/settings/controls/settings-page-section.tsx";
import { SettingsRow } from "#www/settings/controls/settings-row.tsx";
import { SettingsSelectItem } from "#www/settings/controls/settings-select-item.tsx";
import { SettingsSubpage } from "#www/settings/navigation/settings-page-ids.ts";
import { useSettingsNavigation } from "#www/settings/window/settings-navigation-context.ts";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { LoggedButton } from "#www/uikit/kit/button/logged-button.tsx";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { type PrivacyKey, purgeContacts, setPrivacySetting } from "./privacy-actions.ts";

/** Finding somebody is no matter of contacts: whoever has them as a contact has found them. */
const rows: readonly { key: PrivacyKey; offersContacts: boolean }[] = [
  { key: "private_chats", offersContacts: true },
  { key: "invites", offersContacts: true },
  { key: "calls", offersContacts: true },
  { key: "online_status", offersContacts: true },
  { key: "search", offersContacts: false },
];

/**
 * The order here is the order in each menu. `name` completes the translation key, while `value` is
 * what the bucket stores.
 */
const options = [
  { value: PrivacyBucketValue.EVERYBODY, name: "everybody" },
  { value: PrivacyBucketValue.CONTACTS, name: "contacts" },
  { value: PrivacyBucketValue.NOBODY, name: "nobody" },
];

function PrivacyRows() {
  const dispatch = useAppDispatch();
  const privacy = useShallowSelector(state => state.buckets.privacy?.data);
  const hasContacts = useShallowSelector(hasContactNames);
  return rows.map(({ key, offersContacts }) => {
    // A key missing from the bucket counts as everybody, so a choice that was not made yet still
    // shows as a selected item.
    const selected = privacy?.[key] ?? PrivacyBucketValue.EVERYBODY;
    // Contacts is offered where the row allows it and the user has contacts, but a value already
    // chosen stays in the list, or the menu would have no item for its selected key. With `calls`
    // set to nobody and no contacts, everybody and nobody are offered; with `calls` set to
    // contacts, all three remain.
    const offered = options.filter(
      ({ value }) => value !== PrivacyBucketValue.CONTACTS || value === selected || (offersContacts && hasContacts),
    );
    // Item keys are strings, so the value becomes text here and a number again in `onChange`.
    // `setPrivacySetting` compares strictly and would take the text "1" for a change from the
    // number 1.
    return (
      <SettingsSelectItem
        key={key}
        label={i18n(productVariantKey(`settings.privacy.${key}`))}
        items={offered.map(({ value, name }) => ({
          key: String(value),
          label: i18n(`settings.privacy.select.${name}`),
        }))}
        selectedKey={String(selected)}
        onChange={value => void dispatch(setPrivacySetting(key, Number(value)))}
        uiLoggerScope={`${key}_menu`}
      />
    );
  });
}

function ContactsSection() {
  const dispatch = useAppDispatch();
  const confirm = () =>
    dispatch(
      openConfirmPopup({
        head: i18n("settings.contacts.remove_confirm_title"),
        children: i18n("settings.contacts.remove_confirm_description"),
        confirmText: i18n("common.remove"),
        cancelText: i18n("settings.contacts.remove_confirm_cancel"),
        destructive: true,
        // `purgeContacts` shows its own toasts for success and failure, so its promise can be
        // dropped here.
        onConfirm: () => void dispatch(purgeContacts()),
      }),
    );
  return (
    <SettingsPageSection title={i18n("settings.sections.contacts")}>
      <SettingsRows>
        <SettingsRow label={i18n("common.synchronized_contacts")}>
          <LoggedButton uiLoggerScope="btn_remove_contacts" onPress={confirm}>
            {i18n("common.remove")}
          </LoggedButton>
        </SettingsRow>
      </SettingsRows>
    </SettingsPageSection>
  );
}

export function PrivacyPage() {
  const { openPage } = useSettingsNavigation();
  const isAnonymous = useShallowSelector(isCurrentUserAnonymous);
  const isLoaded = useShallowSelector(state => state.buckets.privacy !== undefined);
  const hasContacts = useShallowSelector(hasContactNames);
  // Tested before the loader, so an anonymous user gets the prompt whether or not the bucket has
  // loaded.
  if (isAnonymous) {
    const onLoginClick = () => requestLogin({ source: "web_messenger__settings-login" });
    return <SettingsLoginPrompt testId="privacy-settings-login-zero-screen" onLoginClick={onLoginClick} />;
  }
  // Without this wait `PrivacyRows` would show everybody in each row until the real choices
  // arrived, since that is its fallback.
  if (!isLoaded) return <Loader visible ARIALabel={i18n("common.loading")} />;
  return (
    <UiLoggerScope name="privacy_page">
      <SettingsPageSection title={i18n("chat_settings.title_privacy")}>
        <SettingsRows>
          <PrivacyRows />
          <SettingsLinkItem
            label={i18n("common.blacklist")}
            onPress={() => openPage(SettingsSubpage.BLACKLIST)}
            uiLoggerScope="btn_open_blacklist"
          />
        </SettingsRows>
      </SettingsPageSection>
      {hasContacts && <ContactsSection />}
    </UiLoggerScope>
  );
}
