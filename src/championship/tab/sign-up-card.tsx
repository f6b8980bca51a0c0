/*
 * Shows one competition as a card on which the user answers whether they want to play it. The
 * answer comes in as `status` and a press goes out through the callbacks, so the card changes only
 * when its owner passes new props. The one thing kept here is the draft of the note, which is
 * compared with the stored note to decide whether saving is offered. The heading derives its pill
 * and its spoken label from the same status.
 */
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Spoken } from "@/ui/primitives/spoken";
import { ActionRow } from "@/ui/view-kit/action-row";
import { Panel } from "@/ui/view-kit/panel";
import { Pill } from "@/ui/view-kit/pill";
import { PrimaryButtonVA } from "@/ui/view-kit/primary-button";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import type { InterestStatus } from "./interest";

/**
 * In characters, and enforced by the input field itself while the user types.
 */
const NOTE_MAX = 280;

export interface SignUpCardProps {
  saisonTitel: string;
  /** The competition's name. */
  bewerb: string;
  unterzeile?: string | null;
  /** Null before the user has said anything. */
  status: InterestStatus | null;
  /** The status is being stored. */
  laeuft: boolean;
  /** The user is on none of the competition's lists. */
  ohneListe?: boolean;
  /** A sentence about the next deadline. */
  termin?: string | null;
  /**
   * Its fields are spread onto the row as they are, so their names must match the row's props.
   * Without it there is no row.
   */
  werkzeug?: { label: string; caption: string; onPress: () => void } | null;
  /**
   * Offered unless the status is already "dabei", as `onAbmelden` is unless it is "nicht_dabei".
   * With a null status both buttons show; after an answer only the opposite one remains.
   */
  onAnmelden: () => void;
  onAbmelden: () => void;
  /**
   * The note as stored, not the draft. Null gives an empty field.
   */
  notiz?: string | null;
  /** Lets the user write to the captain. */
  onNotiz?: (text: string) => void;
  /**
   * Disables the save button only; the text can still be edited meanwhile.
   */
  notizLaeuft?: boolean;
}

/** Whether the user wants to play a competition in the season to come. */
export function AnmeldeKarte({ notiz = null, onNotiz, notizLaeuft = false, ...card }: SignUpCardProps) {
  const t = useT();
  const { status, laeuft, saisonTitel, werkzeug } = card;
  return (
    <Panel className="gap-3">
      <Head {...card} />
      <View className="gap-1">
        <GTxt variant="vaSub">
          {status ? t("mm.anmeldung.hinweis") : t("mm.anmeldung.text", { saison: saisonTitel })}
        </GTxt>
        {card.ohneListe ? <GTxt variant="vaSub">{t("mm.anmeldung.ohneListe")}</GTxt> : null}
        {card.termin ? <GTxt variant="vaSub">{card.termin}</GTxt> : null}
      </View>
      <View className="gap-2">
        {status === "dabei" ? null : (
          <PrimaryButtonVA
            label={t("mm.anmeldung.anmelden")}
            icon="check"
            disabled={laeuft}
            onPress={card.onAnmelden}
          />
        )}
        {status === "nicht_dabei" ? null : (
          <View className="flex-row">
            <SecondaryButton
              label={t("mm.anmeldung.abmelden")}
              icon="close"
              disabled={laeuft}
              onPress={card.onAbmelden}
            />
          </View>
        )}
      </View>
      {onNotiz && status === "dabei" ? (
        // Another stored note starts the field afresh.
        <Note key={notiz} stored={notiz ?? ""} isBusy={notizLaeuft} onSave={onNotiz} />
      ) : null}
      {werkzeug ? <ActionRow icon="clipboard-list-outline" {...werkzeug} divider={false} /> : null}
    </Panel>
  );
}

/**
 * Gathers the heading into one spoken label, so that the pill's answer is heard together with the
 * competition's name.
 */
function Head({
  saisonTitel,
  bewerb,
  unterzeile,
  status,
}: Pick<SignUpCardProps, "saisonTitel" | "bewerb" | "unterzeile" | "status">) {
  const t = useT();
  const kicker = dotted(saisonTitel, t("mm.anmeldung.planung"));
  const isIn = status === "dabei";
  // Stays null while there is no status. Then the pill is left out, and the spoken label ends with
  // the question in place of an answer.
  const answer = status && t(isIn ? "mm.anmeldung.angemeldet" : "mm.anmeldung.abgemeldet");
  // Parts may be null here; they are filtered out before joining, so a missing subtitle leaves no
  // doubled full stop.
  const spoken = [kicker, bewerb, unterzeile, answer ?? t("mm.anmeldung.text", { saison: saisonTitel })];
  return (
    <Spoken label={spoken.filter(Boolean).join(". ")} className="flex-row items-start justify-between gap-3">
      <View className="min-w-0 flex-1 gap-0.5">
        <GTxt variant="vaKicker">{kicker}</GTxt>
        <GTxt variant="vaSection" numberOfLines={2}>
          {bewerb}
        </GTxt>
        {unterzeile ? <GTxt variant="vaSub">{unterzeile}</GTxt> : null}
      </View>
      {answer ? <Pill label={answer} tone={isIn ? "positive" : "neutral"} /> : null}
    </Spoken>
  );
}

interface NoteProps {
  stored: string;
  isBusy: boolean;
  /**
   * Gets the text as typed, with any spaces around it; trimming is done for the comparison only.
   */
  onSave: (text: string) => void;
}

/**
 * Offers saving only when the draft differs from the stored note by more than outer spaces: with
 * "Di" stored, "Di " shows no button and "Di, Do" does. Clearing the field counts as a change, so
 * a note can be emptied.
 */
function Note({ stored, isBusy, onSave }: NoteProps) {
  const t = useT();
  // The stored text is read on mount only. A later one reaches the field because the card gives
  // this component a new key.
  const [text, setText] = useState(stored);
  return (
    <View className="gap-2">
      <FormField label={t("mm.anmeldung.notizLabel")}>
        <Input
          multiline
          value={text}
          onChangeText={setText}
          maxLength={NOTE_MAX}
          placeholder={t("mm.anmeldung.notizPlatzhalter")}
        />
      </FormField>
      {text.trim() === stored.trim() ? null : (
        <View className="flex-row">
          <SecondaryButton
            label={t("mm.anmeldung.notizSpeichern")}
            disabled={isBusy}
            onPress={() => onSave(text)}
          />
        </View>
      )}
    </View>
  );
}
