// The matches that live screens hold, with what lets such a screen read its match again. What comes from another device
// may continue a recording, but not replace it under the finger of whoever records.

const held = new Map<string, () => void>();

/** Holds a match until the returned function is called. */
export function holdRecording(matchId: string, readAgain: () => void): () => void {
  held.set(matchId, readAgain);
  return () => {
    if (held.get(matchId) === readAgain) held.delete(matchId);
  };
}

export const isBeingRecorded = (matchId: string): boolean => held.has(matchId);

export const tellRecorder = (matchId: string): void => held.get(matchId)?.();
