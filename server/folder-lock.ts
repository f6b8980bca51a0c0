import { createHash } from "node:crypto";
import { realpathSync, rmSync } from "node:fs";
import { connect, createServer, type Server } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";

class FolderInUse extends Error {
  constructor(folder: string) {
    super(
      `The data folder ${folder} is in use by another process. Stop that one first, or choose another folder.`,
    );
  }
}

/**
 * Holds a folder for this process; two databases on one folder lose rows that were confirmed.
 * The lock is a local socket: unlike a file, the system frees it however the process ends.
 */
export async function lockFolder(folder: string): Promise<() => void> {
  const address = lockAddress(folder);
  const lock = (await listen(address)) ?? ((await isAnswering(address)) ? null : await takeOver(address));
  if (!lock) throw new FolderInUse(folder);
  lock.unref();
  return () => lock.close();
}

function lockAddress(folder: string): string {
  const name = `lobbit-${createHash("sha256").update(realpathSync(folder)).digest("hex").slice(0, 24)}`;
  if (process.platform === "win32") return `\\\\.\\pipe\\${name}`;
  return process.platform === "linux" ? `\0${name}` : join(tmpdir(), `${name}.sock`);
}

const listen = (address: string): Promise<Server | null> =>
  new Promise((resolve, reject) => {
    const server = createServer((socket) => socket.destroy());
    server.once("error", (error: NodeJS.ErrnoException) =>
      error.code === "EADDRINUSE" ? resolve(null) : reject(error),
    );
    server.listen(address, () => resolve(server));
  });

const isAnswering = (address: string): Promise<boolean> =>
  new Promise((resolve) => {
    const socket = connect(address, () => {
      socket.destroy();
      resolve(true);
    });
    socket.once("error", () => resolve(false));
  });

/** Where the lock is a file, a killed process leaves it behind. */
function takeOver(address: string): Promise<Server | null> {
  rmSync(address, { force: true });
  return listen(address);
}
