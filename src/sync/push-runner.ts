import type { PushResult } from "./push";

let running: Promise<PushResult> | null = null;

async function push(): Promise<PushResult> {
  try {
    const { pushAll } = await import("./push");
    return await pushAll();
  } finally {
    running = null;
  }
}

/** Starts a push of everything unsynced; null while another one runs. */
export function startPush(): Promise<PushResult> | null {
  if (running) return null;
  running = push();
  return running;
}

/** Pushes what the running push may have missed: the last chance before a sign-out. */
export async function pushRest(): Promise<void> {
  await running?.catch(() => undefined);
  await (startPush() ?? running);
}
