import { Shown } from "@/common/shown";
import { other } from "@/engine/player-slot";
import type { OutcomeAction, PlayerSlot } from "@/engine/types";
import { pairByFirstNames } from "@/federation/first-names";
import type { TextKey, Translate } from "@/i18n/translate";
import { sideName } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import type { Outcome } from "./live-entries";
import type { LiveMatch } from "./live-match";
import {
  asksForDetail,
  choose,
  type DetailChoice,
  isComplete,
  outcomeOf,
  type PendingDetail,
} from "./shot-detail";
import { forgetDetail, keepDetail, keptDetail } from "./unfinished-detail";

const CONFIRM_WITHIN_MS = 2500;
const DETAIL_MS = 4000;
const TOAST_MS = 2800;

const ACTION_LABEL: Record<OutcomeAction, TextKey> = {
  ace: "live.ace",
  double_fault: "live.doubleFault",
  winner: "live.winner",
  forced_error: "live.forcedError",
  unforced_error: "live.unforcedError",
};

const pointWinner = ({ actor, action }: Outcome): PlayerSlot =>
  action === "ace" || action === "winner" ? actor : other(actor);

interface EntryView {
  /** The outcome whose shot is being asked for. */
  detail: PendingDetail | null;
  toast: string | null;
  /** The toast tells of an entry that can be taken back. After any other, an undo would take back some older point. */
  isEntered: boolean;
}

type Timer = ReturnType<typeof setTimeout>;

/** Turns the taps on the live screen into entries of the match, and says of each what became of it. */
export class PointEntry extends Shown<EntryView> {
  private detailTimer?: Timer;
  private toastTimer?: Timer;
  private unconfirmed: { key: string; at: number } | null = null;
  private taps = 0;
  /** Up to this tap there is nothing more to report. */
  private reported = 0;

  constructor(
    private readonly live: LiveMatch,
    private readonly options: {
      /** Every point needs a second tap on the same key. */
      confirmMode: boolean;
      /** Lets a finger feel that its tap was taken. */
      haptic: () => void;
    },
    private readonly t: Translate,
  ) {
    super({ detail: null, toast: null, isEntered: false });
  }

  onPoint(player: PlayerSlot): void {
    if (!this.confirmed(`${player}:pt`)) return;
    this.options.haptic();
    void this.report(this.live.logPointWon(player), this.t("live.point", { name: this.nameOf(player) }));
  }

  onServeFault(player: PlayerSlot): void {
    if (this.live.current().state?.serveNumber === 2) {
      if (!this.confirmed(`${player}:df`)) return;
      this.options.haptic();
      void this.finishOutcome({ actor: player, action: "double_fault" });
      return;
    }
    this.options.haptic();
    void this.report(this.live.logFault(), `${this.t("live.fault")} ${this.nameOf(player)}`);
  }

  doOutcome(actor: PlayerSlot, action: Exclude<OutcomeAction, "double_fault">): void {
    if (this.current().detail || !this.confirmed(`${actor}:${action}`)) return;
    this.options.haptic();
    if (this.match?.advanced_stats && asksForDetail(action, this.isDoubles)) {
      this.ask({ actor, action });
    } else {
      void this.finishOutcome({ actor, action });
    }
  }

  pickDetail(choice: DetailChoice): void {
    const { detail } = this.current();
    if (!detail) return;
    const chosen = choose(detail, choice);
    this.ask(chosen);
    if (isComplete(chosen, this.isDoubles)) this.commitDetail();
  }

  /** Logs the pending outcome with what is known of its shot by now. */
  readonly commitDetail = (): void => {
    const { detail } = this.current();
    if (!detail) return;
    clearTimeout(this.detailTimer);
    this.show({ detail: null });
    this.finishDetail(detail);
  };

  /** Logs an outcome whose shot was still being asked for when the app ended. */
  async resume(): Promise<void> {
    const detail = this.match && (await keptDetail(this.match.id, this.lastSeq));
    if (detail) this.finishDetail(detail);
  }

  readonly undo = (): void => {
    this.hideToast();
    this.reported = this.taps;
    void this.safely(() => this.live.undo());
  };

  readonly showToast = (toast: string, isEntered = false): void => {
    clearTimeout(this.toastTimer);
    this.toastTimer = setTimeout(() => this.show({ toast: null }), TOAST_MS);
    this.show({ toast, isEntered });
  };

  /** For entries that no message tells of: the "undo" of the last one would take back this one. */
  readonly hideToast = (): void => {
    clearTimeout(this.toastTimer);
    this.show({ toast: null });
  };

  /** Runs something that may fail, and says so. */
  async safely(work: () => Promise<unknown>): Promise<void> {
    try {
      await work();
    } catch {
      this.showToast(this.t("common.error"));
    }
  }

  /** For the end of the screen: the last point is logged, and nothing is left running. */
  readonly leave = (): void => {
    this.commitDetail();
    clearTimeout(this.toastTimer);
  };

  private get match(): MatchRow | null {
    return this.live.current().match;
  }

  private get isDoubles(): boolean {
    return this.match?.discipline === "doubles";
  }

  private get lastSeq(): number {
    return this.live.current().events?.at(-1)?.seq ?? -1;
  }

  private nameOf(player: PlayerSlot): string {
    return this.match ? pairByFirstNames(sideName(this.match, player)) : "";
  }

  private confirmed(key: string): boolean {
    if (!this.options.confirmMode) return true;
    const before = this.unconfirmed;
    const now = Date.now();
    if (before?.key === key && now - before.at < CONFIRM_WITHIN_MS) {
      this.unconfirmed = null;
      return true;
    }
    this.unconfirmed = { key, at: now };
    this.showToast(this.t("live.tapAgain"));
    return false;
  }

  private ask(detail: PendingDetail): void {
    clearTimeout(this.detailTimer);
    this.detailTimer = setTimeout(this.commitDetail, DETAIL_MS);
    this.show({ detail });
    if (this.match) void keepDetail({ matchId: this.match.id, afterSeq: this.lastSeq, detail });
  }

  private finishDetail(detail: PendingDetail): void {
    void this.finishOutcome(outcomeOf(detail), true).then(() => {
      if (!this.current().detail) void forgetDetail();
    });
  }

  private finishOutcome(outcome: Outcome, waits = false): Promise<void> {
    const counted = this.t("live.outcomeToast", {
      action: this.t(ACTION_LABEL[outcome.action]),
      name: this.nameOf(outcome.actor),
      winner: this.nameOf(pointWinner(outcome)),
    });
    return this.report(this.live.logOutcome(outcome, waits), counted);
  }

  /**
   * Says whether an entry counted. A tap that came too early is refused at once, before the tap that it followed is
   * stored: the earlier tap's message must not cover that refusal.
   */
  private report(append: Promise<boolean>, counted: string): Promise<void> {
    const tap = ++this.taps;
    return this.safely(async () => {
      if (!(await append)) {
        this.reported = tap;
        this.showToast(this.t("live.nichtGezaehlt"));
      } else if (this.reported < tap) {
        this.showToast(counted, true);
      }
    });
  }
}
