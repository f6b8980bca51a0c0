import { getDb } from "@/store/database";

/** Lets everything that is to be stored wait, as a backup does, until the returned function is called. */
export async function keepStoreBusy(): Promise<() => Promise<void>> {
  let release = () => {};
  const busy = new Promise<void>((resolve) => {
    release = resolve;
  });
  const ended = (await getDb()).transaction(() => busy);
  return () => {
    release();
    return ended;
  };
}
