import { View } from "react-native";
import { type ItnMatchFormat, itnWeight } from "@/federation/rating/itn";
import { useT } from "@/i18n/provider";
import type { Discipline } from "@/store/types";
import { Txt } from "@/ui/kit/text";
import { itnForecast } from "./forecast";
import { ForecastTile } from "./forecast-tile";

/** An ITN as typed, before there is a match. */
export interface ItnDraft {
  itn: number | null;
  secure: boolean;
}

/** By the players' names. */
export type ItnDrafts = ReadonlyMap<string, ItnDraft>;

export interface ItnLivePreviewProps {
  /** Side A's players, then side B's. */
  names: readonly string[];
  drafts: ItnDrafts;
  discipline: Discipline;
  config: ItnMatchFormat;
}

/** What either winner of a match to come would do to the ITN. */
export function ItnLivePreview({ names, drafts, discipline, config }: ItnLivePreviewProps) {
  const t = useT();
  const doubles = discipline === "doubles";
  const perSide = doubles ? 2 : 1;
  const players = Array.from({ length: perSide * 2 }, (_, i) => {
    const name = names[i] ?? "";
    const { itn = null, secure = true } = drafts.get(name) ?? {};
    return { name, itn, secure };
  });
  const sides = { A: players.slice(0, perSide), B: players.slice(perSide) };
  const forecast = itnForecast(sides, itnWeight(config));
  if (!forecast) return <Txt variant="caption">{t(doubles ? "itn.enterAll" : "itn.enterBoth")}</Txt>;
  return (
    <View className="gap-2">
      <ForecastTile outcome={forecast.A} />
      <ForecastTile outcome={forecast.B} />
    </View>
  );
}
