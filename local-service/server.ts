import { createServer } from "node:http";

export const server = createServer((_, response) => response.end()).listen(Number(process.env.PORT ?? 0), "127.0.0.1");
