/*
 * Lists the rides to a meeting and lets the user offer one, delete it, take a seat or give it
 * back. It keeps no copy of the rides: each button passes its backend call to `change`, and the
 * parent delivers the new list through `rides`. What is held here is only whether the offer form
 * is open, what is typed in it, and the id of an offer not yet confirmed.
 */
import { useRef, useState } from "react";
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import { useT } from "@/i18n/provider";
import { newId } from "@/platform/ids";
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { FormField } from "@/ui/kit/form-field";
import { Input } from "@/ui/kit/input";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";
import type { MeetingId, TeamId } from "../league/rows";
import { fahrtAnbieten, fahrtLoeschen, freeSeats, mitfahren, type Ride, typedSeats } from "./rides";

export interface RidesProps {
  meetingId: MeetingId;
  teamId: TeamId;
  rides: readonly Ride[];
  /** The user may offer a ride and take a seat. */
  mayRide: boolean;
  busy: boolean;
  /**
   * Expected to run the work and then load the rides again. Without that reload a row would keep
   * its old button and seat count.
   */
  change: (work: () => Promise<unknown>) => unknown;
}

/** Who drives to a meeting, and with whom. */
export function Rides({ meetingId, teamId, rides, mayRide, busy, change }: RidesProps) {
  const t = useT();
  const [isOffering, setOffering] = useState(false);
  /** One that is sent again because no answer came may have arrived. */
  const offerId = useRef("");
  const offer = (ride: Pick<Ride, "abfahrt" | "plaetze">) =>
    change(async () => {
      // The id is made at the first attempt and kept if that fails, since the throw skips the
      // lines after the call. A second press of save then sends the same id, and the upsert writes
      // the same ride instead of adding another.
      offerId.current ||= newId();
      await fahrtAnbieten(meetingId, teamId, ride, offerId.current);
      // Reached only after success. If the id stayed, the next offer would overwrite this ride.
      offerId.current = "";
      // The form closes only once the ride is stored, so a failed attempt keeps the typed text.
      setOffering(false);
    });
  // Whoever already drives is not offered a second ride. Deleting the own one brings the button
  // back after the reload.
  const drives = rides.some(({ bin_fahrer }) => bin_fahrer);
  return (
    <>
      {rides.length > 0 ? (
        <Panel className="py-1">
          {rides.map((ride, i) => (
            <Row key={ride.id} ride={ride} isFirst={i === 0} mayRide={mayRide} busy={busy} change={change} />
          ))}
        </Panel>
      ) : null}
      {isOffering ? (
        <OfferForm busy={busy} onSave={offer} onCancel={() => setOffering(false)} />
      ) : mayRide && !drives ? (
        <View className="flex-row">
          <SecondaryButton
            icon="car-outline"
            label={t("mm.treffpunkt.fahrtAnbieten")}
            onPress={() => setOffering(true)}
          />
        </View>
      ) : null}
    </>
  );
}

type RowProps = Pick<RidesProps, "mayRide" | "busy" | "change"> & { ride: Ride; isFirst: boolean };

function Row({ ride, isFirst, mayRide, busy, change }: RowProps) {
  const t = useT();
  const { id, bin_fahrer, fahre_mit, fahrer_name } = ride;
  // Several rows carry the same label, so the spoken one also gets the driver's name, except on
  // the user's own ride.
  const button = (key: "fahrtWeg" | "dochNicht" | "mitfahren", work: () => Promise<unknown>) => (
    <View className="flex-row">
      <SecondaryButton
        label={t(`mm.treffpunkt.${key}`)}
        accessibilityLabel={vorlese(t(`mm.treffpunkt.${key}`), !bin_fahrer && fahrer_name)}
        disabled={busy}
        onPress={() => change(work)}
      />
    </View>
  );
  // The order matters. The driver is checked before `mayRide`, so a driver who is no longer on the
  // list can still delete the ride. A passenger is checked before the free seats, so a seat in a
  // full car can be given back.
  const action = () => {
    if (bin_fahrer) return button("fahrtWeg", () => fahrtLoeschen(id));
    if (!mayRide) return null;
    if (fahre_mit) return button("dochNicht", () => mitfahren(id, false));
    return freeSeats(ride) > 0 ? button("mitfahren", () => mitfahren(id, true)) : null;
  };
  return (
    <View className={`gap-2 py-3 ${isFirst ? "" : "border-gline-hair border-t"}`}>
      <RideText ride={ride} />
      {action()}
    </View>
  );
}

export function RideText({ ride }: { ride: Ride }) {
  const t = useT();
  const { fahrer_name, abfahrt, start, mitfahrer } = ride;
  const free = freeSeats(ride);
  // `freeSeats` does not go below zero, so a car with 1 seat and 2 passengers reads as full.
  const seats = free > 0 ? t("mm.treffpunkt.frei", { n: free }) : t("mm.treffpunkt.voll");
  return (
    <View className="gap-0.5">
      <GTxt variant="vaRow">{dotted(fahrer_name, abfahrt, start)}</GTxt>
      <GTxt variant="vaSub">{dotted(seats, mitfahrer.join(", "))}</GTxt>
    </View>
  );
}

interface OfferFormProps {
  busy: boolean;
  onSave: (ride: Pick<Ride, "abfahrt" | "plaetze">) => unknown;
  onCancel: () => void;
}

function OfferForm({ busy, onSave, onCancel }: OfferFormProps) {
  const t = useT();
  const [departure, setDeparture] = useState("");
  // Kept as text while typing, so that the field can be emptied for a moment. It becomes a number
  // only on saving.
  const [seats, setSeats] = useState("3");
  // A blank departure is stored as null. `typedSeats` keeps the number within 0 to 8: "12" becomes
  // 8, and an empty field 0.
  const save = () => onSave({ abfahrt: departure.trim() || null, plaetze: typedSeats(seats) });
  return (
    <Panel className="gap-3">
      <FormField label={t("mm.treffpunkt.abfahrt")}>
        <Input autoFocus value={departure} onChangeText={setDeparture} placeholder="8:00" maxLength={200} />
      </FormField>
      <FormField label={t("mm.treffpunkt.plaetze")}>
        <Input tabular value={seats} onChangeText={setSeats} keyboardType="number-pad" maxLength={2} />
      </FormField>
      <View className="flex-row gap-2">
        <SecondaryButton label={t("common.save")} disabled={busy} onPress={save} />
        <SecondaryButton label={t("common.cancel")} onPress={onCancel} />
      </View>
    </Panel>
  );
}
