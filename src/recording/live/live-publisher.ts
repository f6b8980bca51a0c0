import type { DrawAnchor, RecordingPublication } from "@/federation/recordings";

const INTERVAL_MS = 20_000;

export interface PublishedMatch extends Pick<RecordingPublication, "scoreSummary" | "winnerSide"> {
  enabled: boolean;
  finished: boolean;
  sideA: readonly string[];
  sideB: readonly string[];
  /** Null until the match is known. */
  payload: RecordingPublication["payload"] | null;
  /** The draw match that the match was set up with. */
  tie: DrawAnchor | null;
}

export interface Federation {
  findDrawMatch: (match: PublishedMatch) => Promise<DrawAnchor | null>;
  publish: (publication: Omit<RecordingPublication, "recorderName">) => Promise<void>;
}

const NOTHING: PublishedMatch = {
  enabled: false,
  finished: false,
  sideA: [],
  sideB: [],
  scoreSummary: null,
  winnerSide: null,
  payload: null,
  tie: null,
};

const namesKey = ({ sideA, sideB }: PublishedMatch): string => `${sideA.join("|")}##${sideB.join("|")}`;

/**
 * Keeps the score of a match that is being recorded up to date on its draw match, as far as the connection allows. What
 * cannot be sent is never repeated: the next score says more.
 */
export class LivePublisher {
  private match = NOTHING;
  private target: Promise<DrawAnchor | null> | null = null;
  private hasTarget = false;
  private published = { at: 0, score: null as string | null };
  private sending: Promise<void> = Promise.resolve();
  private timer?: ReturnType<typeof setTimeout>;
  private plans = 0;

  constructor(
    private readonly federation: Federation,
    private readonly onFound: () => void,
  ) {}

  update(match: PublishedMatch): void {
    const before = this.match;
    this.match = match;
    if (namesKey(match) !== namesKey(before)) void this.findTarget();

    const isEnd = match.enabled && match.finished;
    if (isEnd && !(before.enabled && before.finished)) this.end();
    else if (match.enabled !== before.enabled || match.finished !== before.finished) this.plan();
    else if (match.scoreSummary !== before.scoreSummary) this.plan();
  }

  /** For leaving a match that goes on: nobody keeps its score up to date any more. */
  leave(): void {
    this.cancel();
    if (!this.match.enabled || this.match.finished) return;
    void this.sending.then(() => {
      if (this.hasTarget) void this.send(false);
    });
  }

  /** Switches the publication off; resolves when nothing is on its way any more. */
  stop(): Promise<void> {
    this.cancel();
    this.match = { ...this.match, enabled: false };
    return this.sending;
  }

  /** The draw match that was found, if any. */
  async found(): Promise<DrawAnchor | null> {
    return this.hasTarget ? this.findTarget() : null;
  }

  private cancel(): void {
    clearTimeout(this.timer);
    this.plans += 1;
  }

  private end(): void {
    this.cancel();
    void this.send(false);
  }

  /** Sends the score when the interval has passed, counted from the end of what is on its way now. */
  private plan(): void {
    this.cancel();
    const plan = this.plans;
    void this.sending.then(() => {
      const { enabled, finished, scoreSummary } = this.match;
      if (plan !== this.plans || !enabled || finished || scoreSummary === this.published.score) return;
      const wait = Math.max(0, this.published.at + INTERVAL_MS - Date.now());
      this.timer = setTimeout(() => void this.send(true), wait);
    });
  }

  /** Looks for the draw match until it is found once; callers share a search that is under way. */
  private findTarget(): Promise<DrawAnchor | null> {
    this.target ??= this.federation
      .findDrawMatch(this.match)
      .catch(() => null)
      .then((target) => {
        if (!target) this.target = null;
        else {
          this.hasTarget = true;
          this.onFound();
        }
        return target;
      });
    return this.target;
  }

  private send(live: boolean): Promise<void> {
    this.sending = this.sending.then(() => this.publish(live)).catch(() => {});
    return this.sending;
  }

  private async publish(live: boolean): Promise<void> {
    const target = await this.findTarget();
    const { scoreSummary, winnerSide, payload } = this.match;
    if (!target || !payload) return;
    await this.federation.publish({ ...target, scoreSummary, winnerSide, payload, live });
    this.published = { at: Date.now(), score: scoreSummary };
  }
}
