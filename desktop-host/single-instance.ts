/*
 * Lets one process hold a folder and hands it the command lines of later ones. The lock is a
 * symbolic link whose target is the holder's process id; a launch is a JSON file in a directory
 * the holder watches. A later client has left its file by the time the constructor returns, so its
 * caller only has to look at isHeld.
 */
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
    // Signal 0 delivers nothing; it throws if there is no such process, which counts as not alive.
    process.kill(pid, 0);
    // A process id may belong to somebody else by now.
    return readFileSync(`/proc/${pid}/cmdline`, "utf8").includes("node");
  } catch {
    return false;
  }
}

function readHolder(lock: string): number | undefined {
  try {
    return Number(readlinkSync(lock));
  } catch {
    return undefined;
  }
}

/** The first client on a folder holds it; later ones leave their command line there and end. */
export class InstanceLock {
  readonly isHeld: boolean;
  readonly #lock: string;
  readonly #launches: string;

  constructor(folder: string, onLaunch: (argv: string[], workingDirectory: string) => void) {
    this.#lock = join(folder, "instance.lock");
    this.#launches = join(folder, "launches");
    mkdirSync(this.#launches, { recursive: true });
    this.isHeld = this.#take();
    if (!this.isHeld) return;
    process.once("exit", () => this.release());
    for (const name of readdirSync(this.#launches)) rmSync(join(this.#launches, name), { force: true });
    watch(this.#launches, () => this.#readLaunches(onLaunch)).unref();
  }

  release(): void {
    // The link is removed only while it names this process, so a lock that somebody else has taken
    // stays.
    if (readHolder(this.#lock) === process.pid) rmSync(this.#lock, { force: true });
  }

  #take(): boolean {
    for (;;) {
      try {
        // Creating the link fails if it exists and sets the process id in the same step, so no
        // reader finds a lock without its holder.
        symlinkSync(String(process.pid), this.#lock);
        return true;
      } catch (error) {
        if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error;
      }
      const holder = readHolder(this.#lock);
      if (holder !== undefined && isAlive(holder)) {
        this.#leaveCommandLine();
        return false;
      }
      rmSync(this.#lock, { force: true });
    }
  }

  #leaveCommandLine(): void {
    const path = join(this.#launches, `${process.pid}`);
    // Readers look for ".json", so the rename shows them a finished file and never half of one.
    writeFileSync(`${path}.part`, JSON.stringify({ argv: process.argv, cwd: process.cwd() }));
    renameSync(`${path}.part`, `${path}.json`);
  }

  #readLaunches(onLaunch: (argv: string[], workingDirectory: string) => void): void {
    for (const name of readdirSync(this.#launches).filter(file => file.endsWith(".json"))) {
      const path = join(this.#launches, name);
      try {
        const { argv, cwd } = JSON.parse(readFileSync(path, "utf8")) as { argv: string[]; cwd: string };
        // Removed before the call, so a further watch event does not deliver the launch twice.
        rmSync(path);
        onLaunch(argv, cwd);
      } catch {
        rmSync(path, { force: true });
      }
    }
  }
}
