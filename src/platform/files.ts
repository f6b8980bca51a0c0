import { File, Paths } from "expo-file-system";

const inDocuments = (name: string): File => new File(Paths.document, name);

/** Copies the file at an address into the document folder, under a plain name. */
export const keepFile = (uri: string, name: string): Promise<void> => new File(uri).copy(inDocuments(name));

/** An address under which the kept file can be shown, or null when there is none of that name. */
export async function fileUri(name: string): Promise<string | null> {
  const file = inDocuments(name);
  return file.exists ? file.uri : null;
}

export async function removeFile(name: string): Promise<void> {
  const file = inDocuments(name);
  if (file.exists) file.delete();
}

/** The content of a picture or file at an address on the device or the web. */
export async function readBytes(address: string): Promise<Uint8Array<ArrayBuffer>> {
  if (/^(file|content):/.test(address)) return new File(address).bytes();
  return new Uint8Array(await (await fetch(address)).arrayBuffer());
}
