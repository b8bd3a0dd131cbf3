import { execFileSync } from "node:child_process";
import { createHash, X509Certificate } from "node:crypto";
import { existsSync, readFileSync, writeFileSync } from "node:fs";

const request = [
  ...["req", "-x509", "-newkey", "ec", "-pkeyopt", "ec_paramgen_curve:prime256v1", "-nodes", "-days", "3650"],
  ...[
    "-subj",
    "/CN=Local messenger services",
    "-addext",
    "subjectAltName=DNS:*.messenger.test,DNS:localhost,IP:127.0.0.1",
  ],
  ...["-keyout", "-", "-out", "-"],
];

/** Key and certificate of this machine in one text, made at the first start. */
export function loadCertificate(path: string | undefined): string {
  if (path && existsSync(path)) return readFileSync(path, "utf8");
  const pem = execFileSync("openssl", request, { encoding: "utf8", stdio: ["ignore", "pipe", "ignore"] });
  if (path) writeFileSync(path, pem, { mode: 0o600 });
  return pem;
}

/** What a browser takes to trust exactly this certificate. */
export function spkiHash(pem: string): string {
  const key = new X509Certificate(pem).publicKey.export({ type: "spki", format: "der" });
  return createHash("sha256").update(key).digest("base64");
}
