import { useEffect, useState } from "react";
import { federation, unpublish } from "./live-publication";
import { LivePublisher, type PublishedMatch } from "./live-publisher";

/** Publishes the score of the match on the screen to its draw match. */
export function useLivePublish(match: PublishedMatch) {
  const [matched, setMatched] = useState(false);
  const [publisher] = useState(() => new LivePublisher(federation, () => setMatched(true)));

  useEffect(() => publisher.update(match));
  useEffect(() => () => publisher.leave(), [publisher]);

  /** For a match that is about to be deleted: nothing of it is published any more, and what was is taken back. */
  async function withdraw(matchId: string): Promise<void> {
    await publisher.stop();
    const target = await publisher.found();
    if (target) await unpublish(target, matchId).catch(() => {});
  }

  return { matched, withdraw };
}
