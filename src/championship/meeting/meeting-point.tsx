/*
 * Shows one team's meeting point for a meeting, lets a captain edit it, and lists the rides below
 * it. The parent owns the travel data: a change writes to the backend, loads point and rides again
 * and hands them up through `onChange`, and they come back down as the `travel` prop. The edit
 * form keeps the point it was opened with, so that it sends only the fields that differ. The write
 * compares those with what is stored, and a conflict leaves the form open.
 */
import { useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { useAction } from "@/loading/use-action";
import { GTxt } from "@/ui/glass/glass-text";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { LoadError } from "@/ui/loading/load-error";
import { InfoNote } from "@/ui/view-kit/info-note";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import { SectionRow } from "@/ui/view-kit/section-header";
import type { MeetingId, TeamId } from "../league/rows";
import { Rides } from "./ride-list";
import {
  begegnungInfoSetzen,
  hasPoint,
  loadTravel,
  type MeetingPoint,
  POINT_FIELDS,
  type Travel,
} from "./rides";

export interface MeetingPointProps {
  meetingId: MeetingId;
  teamId: TeamId;
  kapitaen: boolean;
  /** The user is on the team's list. */
  aufListe: boolean;
  /** Null when it could not be read. */
  travel: Travel | null;
  /** Hears of what is stored after a change. */
  onChange: (travel: Travel | null) => void;
  reload: () => Promise<unknown>;
}

/** Changes how a team gets to a meeting, and loads it again. */
function useTravelChange({ meetingId, teamId, onChange }: MeetingPointProps) {
  const { run, ...action } = useAction();
  // Runs `work`, then loads point and rides together, whichever of the two was changed. `run`
  // covers both steps, so the action lasts until the new data has been handed to `onChange`.
  const change = (work: () => Promise<unknown>) =>
    run(async () => {
      const loadAgain = () => loadTravel(meetingId, teamId);
      try {
        await work();
      } catch (failure) {
        // It may be stored all the same, when only the answer got lost.
        loadAgain().then(onChange, () => undefined);
        // Thrown again so that `run` learns of the failure. The reload above is not waited for,
        // and its own failure is dropped because the first one matters more.
        throw failure;
      }
      // The change is stored by now, so a failed reload must not look like a failed save. It hands
      // up null instead, and `Treffpunkt` then shows the load error with its retry button.
      onChange(await loadAgain().catch(() => null));
    });
  return { ...action, change };
}

/** Where a team meets before a meeting, and who drives whom. */
export function Treffpunkt(props: MeetingPointProps) {
  const t = useT();
  const { meetingId, teamId, kapitaen, aufListe, travel, reload } = props;
  // Two separate actions: saving the point neither disables the ride buttons nor puts its error
  // below the rides, and the other way round.
  const ofPoint = useTravelChange(props);
  const ofRides = useTravelChange(props);
  return (
    <View>
      <SectionRow title={t("mm.treffpunkt.titel")} />
      {travel ? (
        <View className="gap-3">
          <Point
            point={travel.point}
            mayChange={kapitaen}
            busy={ofPoint.busy}
            onCancel={() => ofPoint.setError(null)}
            save={(changed, close) =>
              ofPoint.change(async () => {
                // False means that another captain changed the same field. The form then stays
                // open, while `change` still loads the newer point. Example: the place was "A"
                // when read, "B" is stored by now, and "C" is typed: "B" is neither, so nothing is
                // written. After the reload `travel.point` holds "B", and saving once more stores
                // "C".
                if (await begegnungInfoSetzen(meetingId, teamId, changed, travel.point)) close();
                else ofPoint.setError(t("mm.treffpunkt.inzwischen"));
              })
            }
          />
          {ofPoint.error ? <InfoNote tone="error" text={ofPoint.error} /> : null}
          <Rides
            meetingId={meetingId}
            teamId={teamId}
            rides={travel.rides}
            mayRide={aufListe}
            busy={ofRides.busy}
            change={ofRides.change}
          />
          {ofRides.error ? <InfoNote tone="error" text={ofRides.error} /> : null}
        </View>
      ) : (
        <LoadError inline title={t("va.gemeinsam.fehler")} onRetry={reload} />
      )}
    </View>
  );
}

interface PointProps {
  point: MeetingPoint | null;
  mayChange: boolean;
  busy: boolean;
  /** Calls `close` once it is stored. */
  save: (changed: Partial<MeetingPoint>, close: () => void) => unknown;
  onCancel: () => void;
}

function Point({ point, mayChange, busy, save, onCancel }: PointProps) {
  const t = useT();
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  // The form is mounted only while open, so closing it drops what was typed, and opening it again
  // starts from the current point.
  if (isOpen) {
    // The error of a save is shown by `Treffpunkt`, outside the form, so closing the form alone
    // would leave it standing.
    const cancel = () => {
      close();
      onCancel();
    };
    return <PointForm point={point} busy={busy} onSave={(typed) => save(typed, close)} onCancel={cancel} />;
  }
  // This also covers a stored row whose three fields are all empty, not just a missing row. Those
  // who may not change it then see nothing at all.
  if (!hasPoint(point)) {
    return mayChange ? (
      <View className="flex-row">
        <SecondaryButton
          icon="map-marker-outline"
          label={t("mm.treffpunkt.setzen")}
          onPress={() => setOpen(true)}
        />
      </View>
    ) : null;
  }
  return (
    <Panel className="gap-2">
      <PointText point={point} />
      {mayChange ? (
        <View className="flex-row">
          <SecondaryButton label={t("mm.treffpunkt.aendern")} onPress={() => setOpen(true)} />
        </View>
      ) : null}
    </Panel>
  );
}

export function PointText({ point: { treffzeit, treffpunkt, notiz } }: { point: MeetingPoint }) {
  // A point may consist of a note alone, so this line and the note are checked separately.
  const place = dotted(treffzeit, treffpunkt);
  return (
    <View className="gap-2">
      {place ? <GTxt variant="vaRow">{place}</GTxt> : null}
      {notiz ? <GTxt variant="vaSub">{notiz}</GTxt> : null}
    </View>
  );
}

/**
 * In characters. The time is free text like the place and shares its limit.
 */
const LIMITS = { place: 200, note: 1000 };

interface PointFormProps {
  point: MeetingPoint | null;
  busy: boolean;
  /** Hears of the fields that are other than before. */
  onSave: (changed: Partial<MeetingPoint>) => unknown;
  onCancel: () => void;
}

function PointForm({ point, busy, onSave, onCancel }: PointFormProps) {
  const t = useT();
  // State without a setter holds on to the first value. A reload changes `point` but not `before`,
  // and the difference between them reveals somebody else's change.
  const [before] = useState(point);
  // Another captain has written something else while the form is open.
  const isOvertaken = POINT_FIELDS.some((field) => point?.[field] !== before?.[field]);
  // Only the starting value comes from the point. A reload during editing does not overwrite what
  // the user has typed.
  const [place, setPlace] = useState(before?.treffpunkt ?? "");
  const [time, setTime] = useState(before?.treffzeit ?? "");
  const [note, setNote] = useState(before?.notiz ?? "");
  const save = () => {
    const typed = { treffpunkt: place, treffzeit: time, notiz: note };
    // An empty input equals a stored null, and outer spaces do not count. Example: with "Club" and
    // no time stored, typing "Club " and "8:15" leaves only `treffzeit` as changed.
    const changed = POINT_FIELDS.filter((field) => typed[field].trim() !== (before?.[field] ?? ""));
    // A cleared field is sent as null, which deletes its text. A field left out means "not
    // touched", and `begegnungInfoSetzen` relies on that difference.
    onSave(Object.fromEntries(changed.map((field) => [field, typed[field].trim() || null])));
  };
  return (
    <Panel className="gap-3">
      {isOvertaken && hasPoint(point) ? <PointText point={point} /> : null}
      <FormField label={t("mm.treffpunkt.ort")}>
        <Input
          autoFocus
          value={place}
          onChangeText={setPlace}
          placeholder={t("mm.treffpunkt.ortBeispiel")}
          maxLength={LIMITS.place}
        />
      </FormField>
      <FormField label={t("mm.treffpunkt.zeit")}>
        <Input value={time} onChangeText={setTime} placeholder="8:15" maxLength={LIMITS.place} />
      </FormField>
      <FormField label={t("mm.treffpunkt.notiz")}>
        <Input value={note} onChangeText={setNote} multiline maxLength={LIMITS.note} />
      </FormField>
      <View className="flex-row gap-2">
        <SecondaryButton label={t("common.save")} disabled={busy} onPress={save} />
        <SecondaryButton label={t("common.cancel")} disabled={busy} onPress={onCancel} />
      </View>
    </Panel>
  );
}
