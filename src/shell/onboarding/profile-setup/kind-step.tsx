/*
 * Lists the ways to play as check rows, with notes below the card for those chosen. The parent
 * holds the choice and changes it in `onToggle`.
 */
import { Fragment } from "react";
import { useT } from "@/i18n/provider";
import { Icon } from "@/ui/kit/icon";
import { Card, Divider } from "@/ui/kit/surfaces";
import { InfoNote } from "@/ui/view-kit/info-note";
import { CheckRow } from "../check-row";
import { KINDS, type KindKey } from "./kinds";
import { Question } from "./question";

export interface KindStepProps {
  kinds: readonly KindKey[];
  onToggle: (kind: KindKey) => void;
}

export function KindStep({ kinds, onToggle }: KindStepProps) {
  const t = useT();
  // `fun` and `glta` have no `note` field, so it is checked for first: with `itn` and `glta`
  // chosen, one note appears, in the order of `KINDS`, not of choosing.
  return (
    <>
      <Question title={t("psetup.q1Title")} text={t("psetup.q1Hint")} />
      <Card className="px-4 py-0">
        {KINDS.map(({ key, icon, title, caption }, i) => (
          <Fragment key={key}>
            {i > 0 ? <Divider /> : null}
            <CheckRow
              leading={<Icon name={icon} />}
              title={t(title)}
              caption={t(caption)}
              checked={kinds.includes(key)}
              onPress={() => onToggle(key)}
            />
          </Fragment>
        ))}
      </Card>
      {KINDS.map((kind) =>
        "note" in kind && kinds.includes(kind.key) ? <InfoNote key={kind.key} text={t(kind.note)} /> : null,
      )}
    </>
  );
}
