/*
 * Lists the open requests for club roles and for team captains, and offers to approve or decline
 * each. Both lists reduce their own kind of row to the same card, handing it an id, ready texts
 * and a `decision` that already knows its request. The card passes id and decision to `decide`
 * from the parent, which carries it out; `busy` comes back from there and locks the buttons.
 * Nothing is removed from a list here: a card goes when the parent passes new requests.
 */
import { View } from "react-native";
import { type ClubRoleRequest, vereinsrolleEntscheiden } from "@/championship/clubs/club-roles";
import { type CaptainRequest, kapitaenEntscheiden } from "@/championship/team/captains";
import { dotted } from "@/common/dotted";
import { fmtDate } from "@/i18n/formats";
import { useI18n, useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { Panel } from "@/ui/view-kit/panel";
import { SecondaryButton } from "@/ui/view-kit/secondary-button";

interface Deciding {
  /** The request that is being decided. */
  busy: string | null;
  /**
   * `key` names the request and `decision` does the work; it is passed as a function so that the
   * parent determines when it starts.
   */
  decide: (key: string, decision: () => Promise<void>) => Promise<void>;
}

/**
 * `deciding` gathers `busy` and `decide` and goes to each card unchanged. With no requests the
 * heading is left out too.
 */
export function ClubRoleRequests({ requests, ...deciding }: { requests: ClubRoleRequest[] } & Deciding) {
  const t = useT();
  if (requests.length === 0) return null;
  return (
    <View className="gap-2">
      <GTxt variant="label">{t("admin.vereinsrollen", { n: requests.length })}</GTxt>
      {requests.map((request) => {
        // User, federation and club together form the id, so requests of one user for two clubs
        // stay apart.
        const { user_id, fed, club_nr, name, player_id, verein, notiz, seit } = request;
        return (
          <Request
            key={[user_id, fed, club_nr].join("/")}
            id={[user_id, fed, club_nr].join("/")}
            title={name || player_id || "—"}
            text={dotted(verein || `${fed} ${club_nr}`, t("admin.sportwart"))}
            note={notiz}
            since={seit}
            decision={(approve) => vereinsrolleEntscheiden(request, approve)}
            {...deciding}
          />
        );
      })}
    </View>
  );
}

export function CaptainRequests({ requests, ...deciding }: { requests: CaptainRequest[] } & Deciding) {
  const t = useT();
  // Below, `platz` is compared with null instead of being tested for truth, so a 0 would still be
  // shown. Team and player together form the id, which keeps one player's requests for two teams
  // distinct.
  if (requests.length === 0) return null;
  return (
    <View className="gap-2">
      <GTxt variant="label">{t("admin.kapitaensantraege", { n: requests.length })}</GTxt>
      {requests.map(({ team_id, player_id, name, platz, verein, mannschaft, saison, seit }) => (
        <Request
          key={`${team_id}/${player_id}`}
          id={`${team_id}/${player_id}`}
          title={dotted(name || player_id, platz !== null && t("admin.platz", { n: platz }))}
          text={dotted(verein, mannschaft, saison)}
          since={seit}
          decision={(approve) => kapitaenEntscheiden(team_id, player_id, approve)}
          {...deciding}
        />
      ))}
    </View>
  );
}

interface RequestProps extends Deciding {
  id: string;
  title: string;
  text: string;
  /**
   * Only club role requests pass a note; the captain cards leave it out.
   */
  note?: string | null;
  since: string;
  decision: (approve: boolean) => Promise<void>;
}

function Request({ id, title, text, note, since, decision, busy, decide }: RequestProps) {
  const { t, lang } = useI18n();
  // Any running decision locks the buttons of all cards, not just those of its own, since the id
  // in `busy` is not compared.
  const isBusy = busy !== null;
  // The answer is bound here, but the request is sent only when `decide` calls the function.
  const answer = (approve: boolean) => void decide(id, () => decision(approve));
  return (
    <Panel className="gap-1">
      <GTxt variant="vaRow">{title}</GTxt>
      <GTxt variant="vaSub">{text}</GTxt>
      {note ? (
        <GTxt variant="vaSub" numberOfLines={2}>
          {note}
        </GTxt>
      ) : null}
      <GTxt variant="vaMeta">{t("admin.antragSeit", { v: fmtDate(since, lang) })}</GTxt>
      <View className="mt-2 flex-row gap-2">
        <SecondaryButton
          icon="check"
          label={t("admin.freigeben")}
          disabled={isBusy}
          onPress={() => answer(true)}
        />
        <SecondaryButton
          icon="close"
          label={t("admin.ablehnen")}
          disabled={isBusy}
          onPress={() => answer(false)}
        />
      </View>
    </Panel>
  );
}
