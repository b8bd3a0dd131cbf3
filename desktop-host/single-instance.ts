import {
  mkdirSync,
  readdirSync,
  readFileSync,
  readlinkSync,
  renameSync,
  rmSync,
  symlinkSync,
  watch,
  writeFileSync,
} from "node:fs";
import { join } from "node:path";

function isAlive(pid: number): boolean {
  try {
    process.kill(pid, 0);
    // A process id may belong to somebody else by now.
    return readFileSync(`/proc/${pid}/cmdline`, "utf8").includes("node");
  } catch {
    return false;
  }
}

/** The first client on a folder holds it; later ones leave their command line there and end. */
export function lockFolder(folder: string, onLaunch: (argv: string[], workingDirectory: string) => void): boolean {
  const lock = join(folder, "instance.lock");
  const launches = join(folder, "launches");
  mkdirSync(launches, { recursive: true });
  for (;;) {
    try {
      symlinkSync(String(process.pid), lock);
      break;
    } catch {
      const holder = readHolder(lock);
      if (holder !== undefined && isAlive(holder)) {
        const path = join(launches, `${process.pid}`);
        writeFileSync(`${path}.part`, JSON.stringify({ argv: process.argv, cwd: process.cwd() }));
        renameSync(`${path}.part`, `${path}.json`);
        return false;
      }
      rmSync(lock, { force: true });
    }
  }
  process.once("exit", () => rmSync(lock, { force: true }));
  const take = () => {
    for (const name of readdirSync(launches).filter(file => file.endsWith(".json"))) {
      const path = join(launches, name);
      try {
        const { argv, cwd } = JSON.parse(readFileSync(path, "utf8")) as { argv: string[]; cwd: string };
        rmSync(path);
        onLaunch(argv, cwd);
      } catch {
        rmSync(path, { force: true });
      }
    }
  };
  rmSync(launches, { recursive: true, force: true });
  mkdirSync(launches);
  watch(launches, take).unref();
  return true;
}

function readHolder(lock: string): number | undefined {
  try {
    return Number(readlinkSync(lock));
  } catch {
    return undefined;
  }
}
