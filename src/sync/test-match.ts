import { newId } from "@/platform/ids";
import type { NewMatchInput } from "@/store/match-service";
import type { MatchRules } from "@/store/types";

// For tests: what the setup of a match hands over.

export const RULES: MatchRules = {
  match_kind: "fun",
  best_of: 3,
  games_per_set: 6,
  tiebreak_at: null,
  tiebreak_points: 7,
  final_set_mode: "tiebreak",
  match_tiebreak_points: null,
  scoring_mode: "ad",
  whistle_mode: false,
  whistle_countdown_min: null,
  advanced_stats: true,
  first_server: "A",
};

export const matchInput = (account: string | null, fields: Partial<NewMatchInput> = {}): NewMatchInput => ({
  config: RULES,
  trackerProfileId: account,
  trackerSide: "A",
  players: [
    { side: "A", player_id: newId(), display_name: "Anna", is_guest: false },
    { side: "B", player_id: newId(), display_name: "Berta", is_guest: true },
  ],
  ...fields,
});
