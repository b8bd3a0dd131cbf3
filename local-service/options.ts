import { homedir } from "node:os";
import { join } from "node:path";
import parse from "yargs-parser";

export interface ServiceOptions {
  /** 0 takes a free one. */
  port: number;
  /** Where everything is kept; nothing keeps all in memory and takes the tokens `test-NAME` of the seeded people. */
  folder?: string | undefined;
  /** Takes orders at /control/ from whoever can reach the port. */
  control?: boolean | undefined;
  /** Thousands of generated chats beside the usual ones. */
  large?: boolean | undefined;
}

/** `--port`, `--user-data-dir`, `--memory`, `--large`, `--control`. */
export function readOptions(args: readonly string[], environment: NodeJS.ProcessEnv): ServiceOptions {
  const given = parse([...args], {
    boolean: ["memory", "large", "control"],
    string: ["user-data-dir"],
    number: ["port"],
  });
  const userData = (given["user-data-dir"] as string | undefined) ?? join(homedir(), ".config", "messenger-desktop");
  return {
    port: (given.port as number | undefined) ?? Number(environment.PORT ?? 0),
    folder: given.memory ? undefined : join(userData, given.large ? "local-service-large" : "local-service"),
    large: given.large as boolean | undefined,
    control: given.control as boolean | undefined,
  };
}
