import { fmtItn, fmtItnDelta } from "@/federation/rating/itn";
import type { PendingItnProjection } from "@/federation/rating/pending-itn";
import { useT } from "@/i18n/provider";
import { GTxt, type GTxtProps } from "../glass/glass-text";
import { PlainText } from "../primitives/plain-text";
import { itnDeltaStil } from "../result-display";
import { useSemantik } from "../theme/theme";

/** Stands in a sentence where its change of the ITN goes. */
export const CHANGE = "{d}";

export interface ItnChangeTextProps extends Omit<GTxtProps, "children"> {
  /** With `CHANGE` in it. */
  text: string;
  delta: number;
}

/** A sentence in which only the change of the ITN has the colour of better or worse. */
export function ItnChangeText({ text, delta, variant = "vaSub", ...rest }: ItnChangeTextProps) {
  const semantik = useSemantik();
  const at = text.lastIndexOf(CHANGE);
  return (
    <GTxt {...rest} variant={variant}>
      {text.slice(0, at)}
      <PlainText style={itnDeltaStil(delta, semantik)}>{fmtItnDelta(delta)}</PlainText>
      {text.slice(at + CHANGE.length)}
    </GTxt>
  );
}

/** Where the ITN will stand once the federation has rated the latest matches. */
export function PendingItnText({ pending }: { pending: PendingItnProjection }) {
  const t = useT();
  const { matches, projiziert, delta } = pending;
  const text = t("opp.pendingItn", { n: matches, v: fmtItn(projiziert), d: CHANGE });
  return <ItnChangeText className="text-gink" text={text} delta={delta} />;
}
