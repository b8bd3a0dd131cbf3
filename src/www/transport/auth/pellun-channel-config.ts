/*
 * Holds the identity of a push connection (session, workspace, services, user and signature) and
 * turns it into the socket address. Starting values come from page parameters, configuration and
 * flags; `setCredentials` then replaces the user fields together, and `clearCredentials` empties
 * them together. `getUrl` reads the fields when it is called, so a service or a user set later
 * only appears in an address built afterwards.
 */
import { generateRandomId } from "#shared/random/random-id.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import type { ChannelConfig, Credentials } from "#www/transport/proxy/channel-service.ts";
import { clearFakeUserCredentials } from "./fake-user-cache.ts";
import { getPushClientUserAgent } from "./push-client-user-agent.ts";
import { getPushSocketUrl } from "./push-socket-url.ts";

const protocolTag = "version5";

/** Who connects to the push service, and to which of its services. */
export class PellunChannelConfig implements ChannelConfig {
  readonly id = "pellun";
  readonly isPrimary = false;
  readonly fakeUser = false;
  /**
   * Generated once for each config object, so addresses built from the same object share one
   * session.
   */
  readonly session = generateRandomId();
  readonly services: string[] = [];
  readonly name = String(appConfig.get("pellunServiceName"));
  readonly workspaceId = getGlobalParam("workspaceId", "main");
  readonly userAgent = getPushClientUserAgent(getGlobalParam("page"), getGlobalParam("version"));
  /**
   * Settled when the object is built: true if the `waitToken` flag is set, or if a page outside
   * the team build has no logged-in user. `setCredentials` leaves it as it is.
   */
  secretSignNeeded = Boolean(getStaticFlag("waitToken")) || (!getGlobalParam("loggedIn") && !isTeamBuild);
  kuid = getInitialKuid();
  uid: string | undefined;
  secretSign: Credentials["secretSign"];
  #credentials: Credentials | undefined;

  get tags(): string {
    // For the workspace `main` this gives `version5*common+version5*main`.
    return `${protocolTag}*common+${protocolTag}*${this.workspaceId}`;
  }

  get client(): string {
    return `${getGlobalParam("device") === "touch" ? "touch" : "web"}_${this.workspaceId}`;
  }

  get guid(): string | undefined {
    return this.#credentials?.user.guid;
  }

  get hasCredentials(): boolean {
    return Boolean(this.kuid || this.secretSign);
  }

  setServices(channelName: string): number {
    // `push` returns the new length, so the result is the index of the added name: 0 for the
    // first. A repeated name is stored again under a new index.
    return this.services.push(channelName) - 1;
  }

  setCredentials(credentials: Credentials): void {
    const { uid, guid } = credentials.user;
    this.#credentials = credentials;
    this.kuid = uid === undefined ? undefined : String(uid);
    // Without a `uid` the guid takes its place while `kuid` stays undefined, and `getUrl` then
    // sends the guid as `user`.
    this.uid = this.kuid ?? guid;
    this.secretSign = credentials.secretSign;
  }

  getCredentials(): Credentials | undefined {
    return this.#credentials;
  }

  clearCredentials(): void {
    this.#credentials = undefined;
    this.uid = undefined;
    this.secretSign = undefined;
    this.kuid = undefined;
    if (this.fakeUser) clearFakeUserCredentials();
  }

  getUrl(): string {
    const query = new URLSearchParams({
      service: this.services.join(","),
      session: this.session,
      client: this.client,
    });
    // `set` replaces a parameter of the same name, so a signature field would win over `service`,
    // `session` or `client`, while `user`, set below, wins over the signature.
    for (const [name, value] of Object.entries(this.secretSign ?? {})) query.set(name, String(value));
    const user = this.kuid ?? this.uid;
    if (user) query.set("user", user);
    return getPushSocketUrl(`?${query}`);
  }
}

function getInitialKuid(): string | undefined {
  const kuid = getStaticFlag("waitToken") ? undefined : getGlobalParam("kuid");
  // The string "0" is truthy, so it needs its own test to count as no user.
  return kuid && kuid !== "0" ? kuid : undefined;
}
