import { readOptions } from "./options.ts";
import { startService } from "./service.ts";

const service = await startService(readOptions(process.argv.slice(2), process.env));
export const { server } = service;

// The first line is for the program that started this one.
console.log(JSON.stringify({ port: service.port, spkiHash: service.spkiHash }));
for (const signal of ["SIGINT", "SIGTERM"] as const) {
  process.once(signal, () => {
    service.close();
    process.exit(0);
  });
}
