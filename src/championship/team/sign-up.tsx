/*
 * Reads what the user has stored about playing one competition for a club in one season, and lets
 * them sign up, sign off or leave a note. All three actions go through store, which writes status
 * and note together and then brings the loaded value up to date.
 */
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { bewerbText } from "../league/competition";
import type { CompetitionKey } from "../league/rows";
import { saisonAnzeige } from "../league/seasons/season-names";
import type { TeamRow } from "../league/teams";
import {
  type Interest,
  type InterestStatus,
  interesseSchluessel,
  interesseSetzen,
  interestKey,
  meinInteresse,
} from "../tab/interest";
import { AnmeldeKarte } from "../tab/sign-up-card";

interface SignUpProps {
  team: TeamRow;
  bewerb: CompetitionKey;
  /** The season to sign up for. */
  season: string;
}

/** Lets the user tell a club's captains that they want to play a competition. */
export function SignUp({ team: { fed, club_nr, name }, bewerb, season }: SignUpProps) {
  const t = useT();
  // interestKey builds the key of a stored row, and both have to agree or the user's entry is not
  // found. The same key also names the load and the running action.
  const key = interesseSchluessel(fed, club_nr, bewerb, season);
  const { data, failed, change, reload } = useLoad<Pick<Interest, "status" | "notiz"> | null>(
    ["mm.interest", key],
    async () => (await meinInteresse()).find((row) => interestKey(row) === key) ?? null,
    "once",
  );
  const { busy, run } = useOneAction();
  // undefined means nothing has been loaded, null means loaded without an entry. Only the second
  // may show the card.
  if (data === undefined) {
    // Whoever signs up without having read the note would delete it.
    return failed ? null : (
      <Skelett>
        <SkelettKarte hoehe={290} radius="panel" />
      </Skelett>
    );
  }

  // Each caller passes along the half it does not change. A note saved before any status exists
  // signs the user up as "dabei".
  const store = async (status: InterestStatus, notiz: string | null) => {
    const isStored = await run(key, () => interesseSetzen(fed, club_nr, bewerb, season, status, notiz));
    // After a successful write the value is replaced without another read, with the note trimmed
    // and a blank one turned into null. Otherwise the stored state is read again.
    if (isStored) change(() => ({ status, notiz: notiz?.trim() || null }));
    else await reload();
  };
  const status = data?.status ?? null;
  const notiz = data?.notiz ?? null;
  const competition = bewerbText(bewerb);
  return (
    <AnmeldeKarte
      saisonTitel={saisonAnzeige(season).titel}
      bewerb={competition ? t(competition.schluessel, competition.werte) : name}
      status={status}
      laeuft={busy !== null}
      ohneListe
      onAnmelden={() => void store("dabei", notiz)}
      onAbmelden={() => void store("nicht_dabei", notiz)}
      notiz={notiz}
      notizLaeuft={busy !== null}
      onNotiz={(text) => void store(status ?? "dabei", text)}
    />
  );
}
