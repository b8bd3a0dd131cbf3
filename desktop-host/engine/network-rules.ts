/*
 * Turns two of the app's browser switches into lookups for connections: host mapping rules and a
 * list of accepted public keys. Both switches are read once, when the module loads, so a switch
 * added later has no effect here. The first rule that matches a host name wins, and a host without
 * a rule keeps its name and port.
 */
import { createHash, X509Certificate } from "node:crypto";
import type { PeerCertificate } from "node:tls";
import { app } from "#host/app.ts";

const switchValue = (name: string) =>
  app.browserSwitches.find(value => value.startsWith(`--${name}=`))?.slice(name.length + 3) ?? "";

interface Rule {
  pattern: RegExp;
  host: string;
  port?: number;
}

/** The engine's own rules, "MAP *.example 127.0.0.1:8443": requests of the main process follow them too. */
const rules: Rule[] = switchValue("host-resolver-rules")
  .split(",")
  .map(rule => rule.trim().split(/\s+/))
  .filter(([verb, from, to]) => verb === "MAP" && from && to)
  .map(([, from = "", to = ""]) => {
    const [host = "", port] = to.split(":");
    // "*.example" becomes ^.*\.example$, which matches a.example but not example alone. Dots are
    // escaped before the star is replaced, or the dot of ".*" would be escaped as well.
    const pattern = new RegExp(`^${from.replace(/[.]/g, "\\.").replaceAll("*", ".*")}$`);
    return { pattern, host, ...(port && { port: Number(port) }) };
  });

const trustedKeys = new Set(switchValue("ignore-certificate-errors-spki-list").split(",").filter(Boolean));

/** Services on this machine answer without a network. */
export const hasRules = rules.length > 0;

export function resolveHost(hostname: string, port: number): { host: string; port: number } {
  const rule = rules.find(({ pattern }) => pattern.test(hostname));
  return rule ? { host: rule.host, port: rule.port ?? port } : { host: hostname, port };
}

export function isTrustedKey({ raw }: PeerCertificate): boolean {
  // An empty list ends the check before the certificate is parsed.
  if (trustedKeys.size === 0) return false;
  const key = new X509Certificate(raw).publicKey.export({ type: "spki", format: "der" });
  return trustedKeys.has(createHash("sha256").update(key).digest("base64"));
}
