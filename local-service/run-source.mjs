// Starts the services from their sources, without a build.
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";

await runnerImport(fileURLToPath(new URL("server.ts", import.meta.url)), { configFile: false });
