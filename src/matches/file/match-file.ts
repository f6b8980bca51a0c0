import { newQueue } from "@/common/in-turn";
import { Shown } from "@/common/shown";
import type { Annotation } from "@/engine/types";
import { fetchLogs } from "@/store/logs/fetch-logs";
import { missingLogs } from "@/store/logs/missing-logs";
import { deleteMatchPhoto, persistMatchPhoto, resolveMatchPhoto } from "@/store/match-photos";
import { appendValidated } from "@/store/match-service";
import { getMatch, onMatchesChange, updateMatch } from "@/store/matches";
import { withNotedPatch } from "@/store/noted-patch";
import { syncPeopleFromPatch } from "@/store/people";
import { getTournament } from "@/store/tournaments";
import type { MatchRow, RatingSystemId } from "@/store/types";
import { firstRestoreEnded } from "@/sync/first-restore";
import { finalizeMatch } from "@/sync/push";
import { evaluationOf, type LocalRecordEvaluation, werteLokaleAus } from "./resolve";

/** The own tournament that a match belongs to. */
export interface OwnTournament {
  name: string;
  ratingSystem: RatingSystemId | null;
}

export interface MatchFileView {
  state: "loading" | "ready" | "error" | "gone";
  match: MatchRow | null;
  /** What the match's log says. */
  record: LocalRecordEvaluation | null;
  tournament: OwnTournament | null;
  /** Where the photo can be shown from. */
  photo: string | null;
  backup: "idle" | "running" | "failed";
}

async function tournamentOf({ tournament_id, tournament_event_id }: MatchRow): Promise<OwnTournament | null> {
  const tournament = tournament_id ? await getTournament(tournament_id).catch(() => null) : null;
  if (!tournament) return null;
  const event = tournament.events.find(({ id }) => id === tournament_event_id);
  return { name: tournament.name, ratingSystem: event?.rating_system ?? null };
}

/**
 * One recorded match as it is read and corrected afterwards. What reads or writes it runs one after another, each on
 * the match as stored just then, and goes on when the screen has gone. A change that cannot be stored is an error.
 */
export class MatchFile extends Shown<MatchFileView> {
  private readonly inTurn = newQueue();

  constructor(private readonly id: string) {
    super({ state: "loading", match: null, record: null, tournament: null, photo: null, backup: "idle" });
  }

  load(): Promise<void> {
    return this.inTurn(() => this.read());
  }

  /** Reads the match, and hears of its backup in the background until the returned function is called. */
  readonly follow = (): (() => void) => {
    void this.load();
    return onMatchesChange(() => void this.inTurn(() => this.catchUp()).catch(() => {}));
  };

  patch(patch: Partial<MatchRow>): Promise<void> {
    const store = async () => {
      const match = await this.write(patch);
      if (match) await syncPeopleFromPatch(match.players, patch);
    };
    return withNotedPatch(this.id, patch, () => this.inTurn(store));
  }

  /** Describes the shot of a point more closely. */
  annotate(annotation: Annotation): Promise<void> {
    return this.inTurn(async () => {
      const match = await getMatch(this.id);
      if (match && !(await appendValidated(match, () => annotation))) throw new Error("Not stored");
      await this.write({});
      await this.read();
    });
  }

  /** Gives the match another photo, or none. A picture is deleted only once no stored match names it. */
  async setPhoto(picture: string | null): Promise<void> {
    const photo = picture && (await persistMatchPhoto(picture, this.id));
    await this.inTurn(async () => {
      const previous = (await getMatch(this.id))?.photo_uri;
      let isStored = false;
      try {
        isStored = (await this.write({ photo_uri: photo })) !== null;
      } finally {
        await deleteMatchPhoto(isStored ? previous : photo);
      }
      this.show({ photo: await resolveMatchPhoto(photo) });
    });
  }

  async backUp(): Promise<void> {
    if (this.current().backup === "running") return;
    this.show({ backup: "running" });
    try {
      const match = await this.inTurn(() => getMatch(this.id));
      const isDone = match === null || (await finalizeMatch(match));
      await this.inTurn(async () => this.showRow(await getMatch(this.id)));
      this.show({ backup: isDone ? "idle" : "failed" });
    } catch {
      this.show({ backup: "failed" });
    }
  }

  /** Null when the match is gone. */
  private async write(patch: Partial<MatchRow>): Promise<MatchRow | null> {
    return this.showRow(await updateMatch(this.id, (stored) => ({ ...stored, ...patch, synced: false })));
  }

  private showRow(match: MatchRow | null): MatchRow | null {
    this.show(match ? { match } : { match, state: "gone" });
    return match;
  }

  private async read(): Promise<void> {
    try {
      const match = this.showRow((await getMatch(this.id)) ?? (await this.restored()));
      if (!match) return;
      const pointsFollow = await this.pointsFollow();
      const [record, tournament, photo] = await Promise.all([
        pointsFollow ? evaluationOf(match, null) : werteLokaleAus(match),
        tournamentOf(match),
        resolveMatchPhoto(match.photo_uri),
      ]);
      this.show({ state: "ready", record, tournament, photo });
      if (pointsFollow) void this.fetchPoints().catch(() => {});
    } catch {
      this.show({ state: "error" });
    }
  }

  private async catchUp(): Promise<void> {
    const { match } = this.current();
    const stored = match && (await getMatch(this.id));
    // With its backup may have come what another device has corrected.
    if (stored && stored.backed_up_at !== match.backed_up_at) await this.read();
    else if (stored && stored.synced !== match.synced) this.showRow(stored);
  }

  private async pointsFollow(): Promise<boolean> {
    return (await missingLogs()).has(this.id);
  }

  /** Beside everything else: on a bad line it can take long, and the rest of the match can be read and changed. */
  private async fetchPoints(): Promise<void> {
    await fetchLogs([this.id]);
    if (!(await this.pointsFollow())) await this.load();
  }

  private async restored(): Promise<MatchRow | null> {
    const isComplete = await firstRestoreEnded("matches");
    const match = await getMatch(this.id);
    if (!match && !isComplete) throw new Error("The account's matches could not be fetched");
    return match;
  }
}
