/*
 * Builds the four configurations of the desktop app, public and internal, each for production and
 * development. Each is a flat object spread together from a common base and smaller sets of
 * overrides, where the later spread wins. Names in braces inside the strings are left as they are
 * here and have to be filled in by whoever uses the address.
 */
import { operatorHosts } from "./layers/hosts.ts";

const account = `https://${operatorHosts.account}`;
/**
 * A plain string, so its braces stay. Where it is spliced into the base's oauth_url, the
 * redirect_uri is added behind it.
 */
const authorize = "{idgate_url_origin}/authorize?response_type=token&display=popup&client_id={clientId}";

const desktopAppBaseConfig = {
  app_id: "ru.tamrix.vesk",
  product_name: "Messenger",
  company_name: "Messenger",
  title: "Messenger",
  service: "vesk",
  account: "vesk",
  updater_host: operatorHosts.updates as string,
  updater_url: "https://{updater_host}/messenger/desktop/update",
  version_url: "https://{updater_host}/messenger/desktop/versions",
  installer_url: "https://{updater_host}/messenger/desktop/latest?platform={platform}",
  idgate_url_origin: account,
  idgate_url: "{idgate_url_origin}/auth?origin={origin}&retpath={retPath}",
  idgate_origin: "messenger_desktop",
  oauth_client_id: "5f0c1d2e3b4a59687786950413223140",
  oauth_url: `${authorize}&redirect_uri={protocol}%3A%2F%2Fopen-url`,
  oauth_header: "OAuth {token}",
  support_url: "https://messenger.test/support",
  feedback_url: "{support_url}/feedback.html",
  supported_langs: ["ru", "en"],
  protocol: "zwchat",
  crash_report_url: `https://${operatorHosts.counters}/crash`,
  file_host: operatorHosts.storage as string,
  spellcheck_languages: ["en-US", "ru-RU"],
  spellcheck_dictionaries_url: `https://${operatorHosts.updates}/dictionaries/`,
};

/**
 * Replaces the base's address with one that has no redirect_uri back to the app's own protocol.
 */
const developmentOauthUrl = { oauth_url: authorize };

const teamAppConfig = {
  app_id: "ru.tamrix-team.vux",
  product_name: "Messenger Internal",
  title: "Messenger Internal",
  account: "vux-internal",
  oauth_client_id: "a1b2c3d4e5f60718293a4b5c6d7e8f90",
  oauth_url: authorize,
  oauth_header: "OAuthTeam {token}",
  support_url: "https://messenger.test/support/internal",
};

/**
 * Must be spread after teamAppConfig, which sets account too. The internal production set goes
 * without it and so keeps the base's service, "vesk".
 */
const teamDevelopmentAccount = { service: "vux-internal_dev", account: "vux-internal_dev" };

export const desktopAppConfig = { env: "production", ...desktopAppBaseConfig };

export const desktopDevelopmentAppConfig = {
  env: "development",
  ...desktopAppBaseConfig,
  ...developmentOauthUrl,
};

export const desktopAppConfigInternal = { env: "production", ...desktopAppBaseConfig, ...teamAppConfig };

export const desktopDevelopmentAppConfigInternal = {
  env: "development",
  ...desktopAppBaseConfig,
  ...developmentOauthUrl,
  ...teamAppConfig,
  ...teamDevelopmentAccount,
};

/**
 * Taken from the public production set, so a key added to an override alone is missing from this
 * type.
 */
export type AppConfig = typeof desktopAppConfig;
