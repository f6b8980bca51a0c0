/*
 * Keeps files in a temporary folder on disk, for running on Node. The folder is made at first use
 * and shared by the functions that keep, find and remove files by name.
 */
import { copyFile, mkdir, mkdtemp, readFile, rm, stat } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath, pathToFileURL } from "node:url";

async function makeFolder(): Promise<string> {
  const made = join(await mkdtemp(join(tmpdir(), "lobbit-files-")), "documents");
  await mkdir(made);
  return made;
}

let folder: Promise<string> | null = null;

/** The folder that stands for the app's document folder. What surrounds it belongs to the test as well. */
export function documentFolder(): Promise<string> {
  // The promise is stored and not its result, so that overlapping first calls get the same folder.
  folder ??= makeFolder();
  return folder;
}

const path = async (name: string): Promise<string> => join(await documentFolder(), name);

export async function keepFile(uri: string, name: string): Promise<void> {
  await copyFile(fileURLToPath(uri), await path(name));
}

export async function fileUri(name: string): Promise<string | null> {
  const file = await path(name);
  // A missing file makes stat reject, which counts as not found, as does a folder of that name.
  const found = await stat(file).catch(() => null);
  return found?.isFile() ? pathToFileURL(file).href : null;
}

/**
 * With force a missing file is no error.
 */
export const removeFile = async (name: string): Promise<void> => rm(await path(name), { force: true });

export async function readBytes(address: string): Promise<Uint8Array<ArrayBuffer>> {
  // Node's fetch does not read file: addresses.
  if (address.startsWith("file:")) return new Uint8Array(await readFile(fileURLToPath(address)));
  return new Uint8Array(await (await fetch(address)).arrayBuffer());
}
