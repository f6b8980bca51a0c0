// Written by "npm run types" from server/schema/.

interface Table<Row, Optional extends keyof Row, Relationships> {
  /**
   * The column types as a read returns them. A column with `| null` has to be checked before use,
   * while a column typed `unknown` gives no hint about null at all, because `unknown` already
   * includes it.
   */
  Row: Row;
  /**
   * Columns listed in `Optional` may be left out, and the rest must be given. For `courts` that
   * makes `{ name: "Centre" }` a complete insert, since `id`, `surface` and `created_by` are
   * optional. Optional is not the same as nullable: `id` may be absent there but may not be null.
   * An upsert is checked against this type too, so it needs the same required columns even if the
   * row exists.
   */
  Insert: Omit<Row, Optional> & Partial<Pick<Row, Optional>>;
  /**
   * Each column may be left out, so a change names just what it changes. This includes the columns
   * that identify the row and `created_at`: the compiler accepts a new value for them as readily
   * as for any other.
   */
  Update: Partial<Row>;
  /**
   * Holds the literal tuple of foreign keys, not a general array type. The client's types read it
   * to work out what an embedded table in a `select` yields, so a key that is absent here cannot
   * be followed in a typed embed.
   */
  Relationships: Relationships;
}

/**
 * A view has neither `Insert` nor `Update`, so the client's types leave no value that could be
 * passed to a write on it. Whoever wants to change what a view shows writes to a table or calls a
 * procedure instead.
 */
interface View<Row> {
  Row: Row;
  /**
   * Empty because a view carries no foreign keys of its own. To combine a view with a table, take
   * the ids from its rows and ask for the other rows separately.
   */
  Relationships: [];
}

/**
 * The type parameter of the `PostgrestClient` in `client.ts`. It exists at compile time only:
 * answers are not checked against it when they arrive, so a column that differs on the server
 * shows up as a wrong value and not as an error.
 */
export interface Database {
  /**
   * The key has to match the `schema: "public"` option with which the client is built, since
   * table, view and procedure names are looked up beneath it.
   */
  public: {
    /**
     * What `backend.from(...)` may read and write. Where a table names another in its foreign
     * keys, the other row has to exist before an insert can refer to it, so related rows are
     * written from the referenced table outwards.
     */
    Tables: {
      /**
       * An insert needs just `reporter_profile_id` and `reason`. The post, the comment and the
       * profile that a report may point to are three separate nullable columns, and the type
       * accepts a report with none or with several of them set. Two of the keys lead to
       * `profiles`, so an embed of a profile has to say which one it means.
       */
      abuse_reports: Table<{
        id: string;
        created_at: string;
        reporter_profile_id: string;
        post_id: string | null;
        comment_id: string | null;
        reported_profile_id: string | null;
        reason: string;
        reported_text: string | null;
      }, "id" | "created_at" | "post_id" | "comment_id" | "reported_profile_id" | "reported_text", [
        { foreignKeyName: "abuse_reports_comment_id_fkey"; columns: ["comment_id"]; isOneToOne: false; referencedRelation: "post_comments"; referencedColumns: ["id"] },
        { foreignKeyName: "abuse_reports_post_id_fkey"; columns: ["post_id"]; isOneToOne: false; referencedRelation: "posts"; referencedColumns: ["id"] },
        { foreignKeyName: "abuse_reports_reported_profile_id_fkey"; columns: ["reported_profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "abuse_reports_reporter_profile_id_fkey"; columns: ["reporter_profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * `never` as the optional columns means that nothing may be left out on insert. The key is
       * one to one, so a profile has at most one row here, and embedding this table from
       * `profiles` gives a single object or null instead of an array.
       */
      administrators: Table<{
        profile_id: string;
      }, never, [
        { foreignKeyName: "administrators_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: true; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Both `claiming_profile_id` and `tracker_profile_id` refer to `profiles`. An embed that
       * only says `profiles` is ambiguous and gets refused, so it has to name the column or the
       * foreign key.
       */
      claim_requests: Table<{
        id: string;
        ghost_player_id: string;
        claiming_profile_id: string;
        tracker_profile_id: string;
        /**
         * May be left out on insert although it is never null in a row, so the database supplies
         * the first value. Which of the three that is cannot be told from the type.
         */
        status: "pending_tracker_confirmation" | "confirmed" | "rejected";
        created_at: string;
      }, "id" | "status" | "created_at", [
        { foreignKeyName: "claim_requests_claiming_profile_id_fkey"; columns: ["claiming_profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "claim_requests_ghost_player_id_fkey"; columns: ["ghost_player_id"]; isOneToOne: false; referencedRelation: "players"; referencedColumns: ["id"] },
        { foreignKeyName: "claim_requests_tracker_profile_id_fkey"; columns: ["tracker_profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * The table takes `token_hash`, while `preview_claim` and `request_claim` take a `p_token`.
       * A hash read from here is a plain string to the compiler, so nothing stops it from being
       * passed as the token by mistake.
       */
      claim_tokens: Table<{
        id: string;
        ghost_player_id: string;
        channel: string;
        token_hash: string;
        /**
         * Optional on insert but not null, so the database sets an expiry when the caller gives
         * none. `shared_tournament_invites` differs: there the caller has to state it.
         */
        expires_at: string;
        created_at: string;
        used_at: string | null;
      }, "id" | "expires_at" | "created_at" | "used_at", [
        { foreignKeyName: "claim_tokens_ghost_player_id_fkey"; columns: ["ghost_player_id"]; isOneToOne: false; referencedRelation: "players"; referencedColumns: ["id"] },
      ]>;
      /**
       * Only `name` is required. `posts.court_id` refers to this table, so a court has to be
       * stored before a post can point to it.
       */
      courts: Table<{
        id: string;
        name: string;
        surface: string | null;
        created_by: string | null;
      }, "id" | "surface" | "created_by", [
        { foreignKeyName: "courts_created_by_fkey"; columns: ["created_by"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Has no foreign key, so a report is not tied to a profile. The numeric `id` comes from the
       * database; a plain insert is sent once and not repeated by `fetchTables`, because a second
       * arrival would add another row.
       */
      crash_reports: Table<{
        id: number;
        source: string;
        report: string;
        created_at: string;
      }, "id" | "created_at", [
      ]>;
      /**
       * The pair has a direction: the same two people can be found with either of them as
       * `requester_id`, so a search for someone's friendships has to look at both columns. Both
       * lead to `profiles`, and an embed has to name the one it wants.
       */
      friendships: Table<{
        requester_id: string;
        addressee_id: string;
        /**
         * Contains "blocked", although `user_blocks` holds blocks as well. Code that asks whether
         * two people are apart should know that these are two separate places, which the types do
         * not link.
         */
        status: "pending" | "accepted" | "blocked";
        responded_at: string | null;
        created_at: string;
      }, "status" | "responded_at" | "created_at", [
        { foreignKeyName: "friendships_addressee_id_fkey"; columns: ["addressee_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "friendships_requester_id_fkey"; columns: ["requester_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Refers to no other table, so the tournament cannot be embedded and has to be fetched by
       * `tournament_guid`. The view `glta_draw_matches_aktuell` has the same columns and adds
       * `draw_rounds`.
       */
      glta_draw_matches: Table<{
        tournament_guid: string;
        draw_no: number;
        draw_label: string | null;
        round: number;
        match_idx: number;
        /**
         * Required on insert, while `side_bottom` may be left out. Both are `unknown`, so the
         * reader has to narrow the value before using it, and null has to be expected in either.
         */
        side_top: unknown;
        side_bottom: unknown;
        sets: unknown;
        status: string | null;
        played_on: string | null;
        start_time: string | null;
        court: string | null;
        superseded_at: string | null;
        namen_gefaltet: string[] | null;
      }, "draw_label" | "side_bottom" | "sets" | "status" | "played_on" | "start_time" | "court" | "superseded_at" | "namen_gefaltet", [
      ]>;
      /**
       * The foreign key spans two columns: `tournament_guid` and `event_href` together must match
       * `tournament_guid` and `href` of one row in `glta_events`. An `href` that exists under
       * another tournament does not satisfy it.
       */
      glta_entries: Table<{
        tournament_guid: string;
        /**
         * Corresponds to `glta_events.href`, although the columns are named differently. A filter
         * written by hand has to compare it together with `tournament_guid`.
         */
        event_href: string;
        row_idx: number;
        names: string[];
        countries: string[] | null;
        seed: number | null;
        section: string | null;
      }, "countries" | "seed" | "section", [
        { foreignKeyName: "glta_entries_tournament_guid_event_href_fkey"; columns: ["tournament_guid","event_href"]; isOneToOne: false; referencedRelation: "glta_events"; referencedColumns: ["tournament_guid","href"] },
      ]>;
      /**
       * The middle of a chain: a row needs its `glta_tournaments` row first, and `glta_entries` in
       * turn needs the row here. A load of new data therefore goes tournaments, events, entries.
       */
      glta_events: Table<{
        tournament_guid: string;
        href: string;
        label: string | null;
        draw_nos: number[] | null;
      }, "label" | "draw_nos", [
        { foreignKeyName: "glta_events_tournament_guid_fkey"; columns: ["tournament_guid"]; isOneToOne: false; referencedRelation: "glta_tournaments"; referencedColumns: ["guid"] },
      ]>;
      /**
       * `member_id` and `profile_guid` are separate identifiers, and both are required.
       * `glta_link_verify` takes a `p_member_id` and returns a `profile_guid`, so the two must not
       * be swapped although both are strings.
       */
      glta_members: Table<{
        member_id: string;
        name: string;
        profile_guid: string;
        country: string | null;
      }, "country", [
      ]>;
      /**
       * Only `pub` and `category` are certain to be there. Even `name`, `rank` and `profile_guid`
       * can be null, which also holds for the rows of `glta_search_players`, since it returns this
       * very type.
       */
      glta_rankings: Table<{
        pub: number;
        category: number;
        category_label: string | null;
        level: string | null;
        points: number | null;
        rank: number | null;
        name: string | null;
        country: string | null;
        profile_guid: string | null;
        player_no: string | null;
        tournaments: number | null;
        name_gefaltet: string | null;
      }, "category_label" | "level" | "points" | "rank" | "name" | "country" | "profile_guid" | "player_no" | "tournaments" | "name_gefaltet", [
      ]>;
      /**
       * An insert needs just `guid`. The dates and deadlines are strings that may be null, so
       * sorting or comparing them has to decide what happens to tournaments without one.
       */
      glta_tournaments: Table<{
        guid: string;
        kind: string;
        title: string | null;
        date_from: string | null;
        date_to: string | null;
        city: string | null;
        country: string | null;
        entry_opens: string | null;
        closing_deadline: string | null;
        withdrawal_deadline: string | null;
      }, "kind" | "title" | "date_from" | "date_to" | "city" | "country" | "entry_opens" | "closing_deadline" | "withdrawal_deadline", [
      ]>;
      /**
       * Hangs directly on the tournament and not on `glta_events`: `event` is a nullable text
       * without a foreign key. An event's winners can therefore not be embedded from the event.
       */
      glta_winners: Table<{
        tournament_guid: string;
        row_idx: number;
        event: string | null;
        cells: string[] | null;
        players: string[] | null;
      }, "event" | "cells" | "players", [
        { foreignKeyName: "glta_winners_tournament_guid_fkey"; columns: ["tournament_guid"]; isOneToOne: false; referencedRelation: "glta_tournaments"; referencedColumns: ["guid"] },
      ]>;
      /**
       * `match_id` has no foreign key to `matches`, only `profile_id` is tied. A backup can exist
       * for a match that has no row there, so a reader must not count on finding one.
       */
      match_backups: Table<{
        match_id: string;
        profile_id: string;
        /**
         * Required by the insert, yet `undefined` passes the compiler because the type is
         * `unknown`. It would be dropped when the body is turned into JSON, and the column would
         * then be missing from the request. Give a real value.
         */
        payload: unknown;
        updated_at: string;
      }, "updated_at", [
        { foreignKeyName: "match_backups_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Links `matches` and `players`, so both rows have to exist first. The type sets no limit on
       * how many players stand on one side; singles and doubles are told apart by
       * `matches.discipline`.
       */
      match_players: Table<{
        match_id: string;
        player_id: string;
        side: "A" | "B";
        /**
         * A plain string, so the compiler does not catch a misspelt value as it does for `side`.
         * It may be left out on insert, when the database fills it.
         */
        participation_status: string;
      }, "participation_status", [
        { foreignKeyName: "match_players_match_id_fkey"; columns: ["match_id"]; isOneToOne: false; referencedRelation: "matches"; referencedColumns: ["id"] },
        { foreignKeyName: "match_players_player_id_fkey"; columns: ["player_id"]; isOneToOne: false; referencedRelation: "players"; referencedColumns: ["id"] },
      ]>;
      /**
       * `match_id` is not a foreign key, so a row can remain when the match itself is gone. `log`
       * has the same type as the `p_log` argument of `discard_match`.
       */
      match_tombstones: Table<{
        profile_id: string;
        match_id: string;
        log: string[] | null;
      }, "log", [
        { foreignKeyName: "match_tombstones_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * The caller has to supply `id` itself. That lets an upsert of the same match be sent again
       * after a lost answer and meet the same row, which is why `fetchTables` repeats a POST with
       * a `resolution=` preference but not a plain insert.
       */
      matches: Table<{
        id: string;
        tracker_profile_id: string | null;
        /**
         * Overlaps with `end_reason` without matching it. "retired" is in both, but "aborted"
         * exists only here and "abandoned" only there, and what is "finished" here has no namesake
         * in the other. One value cannot be copied to the other column; it needs a mapping.
         */
        status: "live" | "finished" | "retired" | "aborted";
        match_kind: "itn" | "fun";
        best_of: number;
        games_per_set: number;
        /**
         * Nullable, whereas `tiebreak_points` is required even for a match without a tiebreak at
         * the end of its sets. A comparison with the games played has to handle null before it
         * treats this as a number.
         */
        tiebreak_at: number | null;
        tiebreak_points: number;
        /**
         * Nullable and independent of `final_set_mode` as far as the type goes: a row with
         * "match_tiebreak" and null here compiles. Whoever computes a score has to be ready for
         * that combination.
         */
        match_tiebreak_points: number | null;
        final_set_mode: "tiebreak" | "match_tiebreak" | "no_tiebreak";
        scoring_mode: "ad" | "no_ad";
        games_start: number;
        nur_tiebreaks: boolean;
        whistle_mode: boolean;
        whistle_countdown_min: number | null;
        advanced_stats: boolean;
        /**
         * Null is a third case beside the two sides. A test such as `first_server === "A"` with B
         * as the alternative would take a match without a known first server for one that B
         * opened.
         */
        first_server: "A" | "B" | null;
        /**
         * Free-form and optional. Its shape is not described here, so it has to be checked on
         * reading and kept in step by the code that writes it.
         */
        doubles_first_servers: unknown;
        discipline: "singles" | "doubles";
        tracker_side: "A" | "B" | null;
        winner_side: "A" | "B" | null;
        score_summary: unknown;
        /**
         * A plain string with a value from the database when omitted. `posts.visibility` is a
         * closed set of three instead, so the compiler guards that column but not this one.
         */
        share_scope: string;
        started_at: string;
        finished_at: string | null;
        created_at: string;
        end_reason: "completed" | "retired" | "abandoned" | null;
      }, "tracker_profile_id" | "tiebreak_at" | "match_tiebreak_points" | "games_start" | "nur_tiebreaks" | "whistle_mode" | "whistle_countdown_min" | "advanced_stats" | "first_server" | "doubles_first_servers" | "discipline" | "tracker_side" | "winner_side" | "score_summary" | "share_scope" | "finished_at" | "created_at" | "end_reason", [
        { foreignKeyName: "matches_tracker_profile_id_fkey"; columns: ["tracker_profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Holds both the account in `user_id` and a `player_id`. Only the account is a foreign key;
       * the player id is not tied to `players`, so it must not be used to look up a row there
       * without knowing that it belongs to the same kind of id.
       */
      mm_availability: Table<{
        user_id: string;
        spieltag: string;
        status: "kann" | "doppel" | "nein";
        player_id: string;
        gesetzt_am: string;
      }, "gesetzt_am", [
        { foreignKeyName: "mm_availability_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Has no `user_id`, but a `team_id` and a `notiz` that `mm_availability` lacks. The answers
       * take the same three values in both tables, and the view `mm_antworten` has a
       * `vom_kapitaen` column to tell such answers apart.
       */
      mm_availability_kapitaen: Table<{
        player_id: string;
        spieltag: string;
        status: "kann" | "doppel" | "nein";
        team_id: string;
        notiz: string | null;
        gesetzt_am: string;
      }, "notiz" | "gesetzt_am", [
      ]>;
      /**
       * Both `meeting_id` and `team_id` are required, and the key to the meeting is not one to
       * one, so a meeting can have several rows. A lookup by meeting alone may thus return more
       * than one.
       */
      mm_begegnung_info: Table<{
        meeting_id: string;
        team_id: string;
        treffpunkt: string | null;
        treffzeit: string | null;
        notiz: string | null;
        geaendert_am: string;
      }, "treffpunkt" | "treffzeit" | "notiz" | "geaendert_am", [
        { foreignKeyName: "mm_begegnung_info_meeting_id_fkey"; columns: ["meeting_id"]; isOneToOne: false; referencedRelation: "mm_meetings"; referencedColumns: ["meeting_id"] },
      ]>;
      /**
       * A row is addressed by association, club, team name, season and player, not by a `team_id`.
       * All five are required, and leaving one out of a filter would touch the rows of other teams
       * or seasons.
       */
      mm_bereitschaft: Table<{
        fed: string;
        club_nr: string;
        mannschaft: string;
        saison: string;
        player_id: string;
        /**
         * Has no "ergaenzung", which `mm_kaderrollen.rolle` does have. A wish can therefore be
         * taken over as a role, but a role cannot be written back as a wish without handling that
         * fourth value.
         */
        wunsch: "stamm" | "aushilfe" | "ruhend";
        notiz: string | null;
        gesetzt_am: string;
      }, "notiz" | "gesetzt_am", [
      ]>;
      /**
       * Column for column the same as `mm_bereitschaft`. The compiler cannot tell rows of the two
       * apart, so a row read from one and written to the other goes through without complaint; the
       * table name is the only difference.
       */
      mm_bereitschaft_kapitaen: Table<{
        fed: string;
        club_nr: string;
        mannschaft: string;
        saison: string;
        player_id: string;
        wunsch: "stamm" | "aushilfe" | "ruhend";
        notiz: string | null;
        gesetzt_am: string;
      }, "notiz" | "gesetzt_am", [
      ]>;
      /**
       * `quelle` and `status` both have to be stated on insert, as the database is given no say in
       * them. No column is a foreign key, so neither the team nor the player can be embedded.
       */
      mm_captains: Table<{
        team_id: string;
        player_id: string;
        quelle: "beantragt" | "delegiert";
        status: "offen" | "aktiv" | "abgelehnt";
        erstellt_am: string;
      }, "erstellt_am", [
      ]>;
      /**
       * A club is named by `fed` and `club_nr` together. `name` can be null, so a display needs
       * something to fall back on, such as the number.
       */
      mm_clubs: Table<{
        fed: string;
        club_nr: string;
        name: string | null;
      }, "name", [
      ]>;
      /**
       * Records a `profile_id` together with an `anlass`, which is free text. Code that looks for
       * an earlier row has to build exactly the same text again.
       */
      mm_erinnerungen: Table<{
        profile_id: string;
        anlass: string;
        gesendet_am: string;
      }, "gesendet_am", [
        { foreignKeyName: "mm_erinnerungen_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Needs the meeting and the driver's profile to exist, while `team_id` is not tied to
       * `mm_teams`. `mm_mitfahrer` refers to the `id`, which the database gives unless the caller
       * does.
       */
      mm_fahrten: Table<{
        id: string;
        meeting_id: string;
        team_id: string;
        /**
         * Holds a profile id and not a name, as its foreign key shows. The view `mm_fahrten_voll`
         * leaves this column out and offers `bin_fahrer` and `fahrer_name` instead.
         */
        fahrer: string;
        abfahrt: string | null;
        plaetze: number;
        start: string | null;
      }, "id" | "abfahrt" | "start", [
        { foreignKeyName: "mm_fahrten_fahrer_fkey"; columns: ["fahrer"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "mm_fahrten_meeting_id_fkey"; columns: ["meeting_id"]; isOneToOne: false; referencedRelation: "mm_meetings"; referencedColumns: ["meeting_id"] },
      ]>;
      /**
       * Addressed by `fed` and `saison`; everything else may be null. A missing deadline must
       * therefore be told apart from one that has passed: `new Date(null)` would be 1970 and look
       * long over.
       */
      mm_fristen: Table<{
        fed: string;
        saison: string;
        meldeschluss: string | null;
        nachmeldefrist: string | null;
        nachmeldegebuehr: number | null;
        vorlauf_tage: number | null;
        quelle: string | null;
        gesetzt_von: string | null;
        gesetzt_am: string | null;
      }, "meldeschluss" | "nachmeldefrist" | "nachmeldegebuehr" | "vorlauf_tage" | "quelle" | "gesetzt_von" | "gesetzt_am", [
        { foreignKeyName: "mm_fristen_gesetzt_von_fkey"; columns: ["gesetzt_von"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Only `gestartet` is required, so a run can be inserted at its start and completed by a
       * later update. Until then `beendet` and `dauer_s` can be null, while the counters are
       * numbers from the outset.
       */
      mm_importlaeufe: Table<{
        id: number;
        gestartet: string;
        beendet: string | null;
        dry: boolean;
        vereine: number;
        mannschaften: number;
        dauer_s: number | null;
        leer: number;
        fehler: string | null;
      }, "id" | "beendet" | "dry" | "vereine" | "mannschaften" | "dauer_s" | "leer" | "fehler", [
      ]>;
      /**
       * `user_id` identifies the account and is left out of the view `mm_interesse_bewerb`.
       * Whoever starts from the view thus has `player_id`, but no account to filter this table by.
       */
      mm_interesse: Table<{
        user_id: string;
        fed: string;
        club_nr: string;
        bewerb: string;
        zielsaison: string;
        status: "dabei" | "nicht_dabei";
        player_id: string;
        notiz: string | null;
        angelegt: string;
        /**
         * Null stands beside three possible answers and has to be handled as its own case.
         * `antwort_notiz` and `beantwortet_am` are nullable independently of it, so neither proves
         * that an answer is there.
         */
        antwort: "aufgenommen" | "zweier" | "abgesagt" | null;
        antwort_notiz: string | null;
        beantwortet_am: string | null;
      }, "status" | "notiz" | "angelegt" | "antwort" | "antwort_notiz" | "beantwortet_am", [
        { foreignKeyName: "mm_interesse_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Addressed by the team's name within a club, with `team_id` only as a nullable extra. A
       * query by `team_id` would pass over rows where it is null. The view `mm_kaderrollen_sicht`
       * leaves out both that id and the note.
       */
      mm_kaderrollen: Table<{
        fed: string;
        club_nr: string;
        mannschaft: string;
        player_id: string;
        rolle: "stamm" | "ergaenzung" | "aushilfe" | "ruhend";
        notiz: string | null;
        team_id: string | null;
        gesetzt_am: string;
      }, "notiz" | "team_id" | "gesetzt_am", [
      ]>;
      /**
       * A row is one player in one role, so a line-up is a set of rows. Replacing it by deletes
       * and inserts from the client would be several requests with gaps between them;
       * `mm_aufstellung_ersetzen` takes the lines together in one call.
       */
      mm_lineups: Table<{
        meeting_id: string;
        team_id: string;
        player_id: string;
        rolle: "einzel" | "doppel" | "ersatz";
        /**
         * This and `doppel_brett` are both nullable numbers, and the type does not tie either to
         * `rolle`. Sorting by one of them needs a rule for null.
         */
        position: number | null;
        doppel_brett: number | null;
        gesetzt_am: string;
      }, "position" | "doppel_brett" | "gesetzt_am", [
        { foreignKeyName: "mm_lineups_meeting_id_fkey"; columns: ["meeting_id"]; isOneToOne: false; referencedRelation: "mm_meetings"; referencedColumns: ["meeting_id"] },
      ]>;
      /**
       * Separate from `mm_matches`, with the same `meeting_id` and `match_no` but no key between
       * the two. To show both together, fetch each by meeting and pair them by `match_no`.
       */
      mm_live_matches: Table<{
        meeting_id: string;
        match_no: number;
        sets: unknown;
        /**
         * The sides are the numbers 1 and 2 here, not the letters of `matches.winner_side`. Null
         * has to be asked for first: `winner_side === 1 ? home : guest` would name the guest as
         * winner when the value is null.
         */
        winner_side: 1 | 2 | null;
        erfasst_am: string;
      }, "winner_side" | "erfasst_am", [
        { foreignKeyName: "mm_live_matches_meeting_id_fkey"; columns: ["meeting_id"]; isOneToOne: false; referencedRelation: "mm_meetings"; referencedColumns: ["meeting_id"] },
      ]>;
      /**
       * Everything but `meeting_id` and `match_no` may be absent, so a match can be stored before
       * its players or its result are known.
       */
      mm_matches: Table<{
        meeting_id: string;
        match_no: number;
        game_type: string | null;
        match_name: string | null;
        position: number | null;
        /**
         * The ids and names of a side are two arrays, each nullable on its own, and the type does
         * not promise equal lengths. Pairing them by index has to allow for an entry that exists
         * in just one of them.
         */
        side1_ids: string[] | null;
        side1_names: string[] | null;
        side2_ids: string[] | null;
        side2_names: string[] | null;
        winner_side: 1 | 2 | null;
        sets: unknown;
        home_wo: boolean | null;
        guest_wo: boolean | null;
        home_penalty: boolean | null;
        guest_penalty: boolean | null;
      }, "game_type" | "match_name" | "position" | "side1_ids" | "side1_names" | "side2_ids" | "side2_names" | "winner_side" | "sets" | "home_wo" | "guest_wo" | "home_penalty" | "guest_penalty", [
        { foreignKeyName: "mm_matches_meeting_id_fkey"; columns: ["meeting_id"]; isOneToOne: false; referencedRelation: "mm_meetings"; referencedColumns: ["meeting_id"] },
      ]>;
      /**
       * Only the id is required. The group and both teams are plain nullable columns without
       * foreign keys, so `mm_teams` cannot be embedded here and has to be asked for with the two
       * team ids.
       */
      mm_meetings: Table<{
        meeting_id: string;
        group_id: string | null;
        group_name: string | null;
        team_home_id: string | null;
        team_guest_id: string | null;
        home: string | null;
        guest: string | null;
        /**
         * A nullable string. Meetings without a date need their own place in a list, because a
         * comparison with a date string is false for null in a filter and leaves them out.
         */
        scheduled: string | null;
        round_no: number | null;
        round_name: string | null;
        court_hall: string | null;
        /**
         * Null differs from 0: a result of 0 is a count, null is no count. A check by truthiness
         * would confuse the two and treat a side with 0 matches as if there were no result.
         */
        matches_home: number | null;
        matches_guest: number | null;
        sets_home: number | null;
        sets_guest: number | null;
        synced_at: string | null;
      }, "group_id" | "group_name" | "team_home_id" | "team_guest_id" | "home" | "guest" | "scheduled" | "round_no" | "round_name" | "court_hall" | "matches_home" | "matches_guest" | "sets_home" | "sets_guest" | "synced_at", [
      ]>;
      /**
       * Ties a profile to a club by the pair `fed` and `club_nr`. With no optional columns there
       * is nothing to update, so a change is a delete plus an insert.
       */
      mm_meine_vereine_extra: Table<{
        user_id: string;
        fed: string;
        club_nr: string;
      }, never, [
        { foreignKeyName: "mm_meine_vereine_extra_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Stored once for a club, competition and target season, with the plan itself in
       * `zuordnung`, `zugaenge` and `felder`. Those three are `unknown`, so their shape has to be
       * checked on reading. `mm_meldeplaene_mit_name` adds the editor's name.
       */
      mm_meldeplaene: Table<{
        fed: string;
        club_nr: string;
        bewerb: string;
        zielsaison: string;
        zuordnung: unknown;
        notiz: string | null;
        zugaenge: unknown;
        felder: unknown;
        geaendert_von: string | null;
        geaendert_am: string;
      }, "zuordnung" | "notiz" | "zugaenge" | "felder" | "geaendert_von" | "geaendert_am", [
        { foreignKeyName: "mm_meldeplaene_geaendert_von_fkey"; columns: ["geaendert_von"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Joins a ride to a profile. The ride has to exist first. Nothing in these types compares
       * the number of rows with `mm_fahrten.plaetze`, so the compiler offers no help with a full
       * car.
       */
      mm_mitfahrer: Table<{
        fahrt_id: string;
        user_id: string;
      }, never, [
        { foreignKeyName: "mm_mitfahrer_fahrt_id_fkey"; columns: ["fahrt_id"]; isOneToOne: false; referencedRelation: "mm_fahrten"; referencedColumns: ["id"] },
        { foreignKeyName: "mm_mitfahrer_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * One row holds one player for one opponent, so a plan of six players is six rows that share
       * the other columns. `mm_saisonplan_ersetzen` takes the same columns once and the players as
       * an array.
       */
      mm_saisonplan: Table<{
        id: number;
        fed: string;
        club_nr: string;
        mannschaft: string;
        saison: string;
        gegner_club_nr: string;
        gegner_mannschaft: string;
        player_id: string;
      }, "id", [
      ]>;
      /**
       * All four columns are required. `art` is a closed set here, but `mm_naechster_termin`
       * returns its `art` as a nullable string, so its result does not fit this type without a
       * check.
       */
      mm_saisontermine: Table<{
        fed: string;
        saison: string;
        art: "meldeschluss" | "nachmeldung" | "stichtag_itn" | "rundenstart" | "nachtrag";
        datum: string;
      }, never, [
      ]>;
      /**
       * Names the group and the team without foreign keys, so the team cannot be embedded. `rank`
       * may be null, and a table sorted by it needs a place for such teams.
       */
      mm_standings: Table<{
        group_id: string;
        team_id: string;
        team_name: string | null;
        rank: number | null;
        points: number | null;
        rise_fall_state: string | null;
      }, "team_name" | "rank" | "points" | "rise_fall_state", [
      ]>;
      /**
       * A player can appear in several teams, since both ids are needed and only the team is a
       * foreign key. The win and loss counts are nullable; adding them up has to turn null into 0
       * first.
       */
      mm_team_players: Table<{
        team_id: string;
        player_id: string;
        rank: number | null;
        firstname: string | null;
        lastname: string | null;
        fed_rank: number | null;
        single_win: number | null;
        single_lost: number | null;
        double_win: number | null;
        double_lost: number | null;
      }, "rank" | "firstname" | "lastname" | "fed_rank" | "single_win" | "single_lost" | "double_win" | "double_lost", [
        { foreignKeyName: "mm_team_players_team_id_fkey"; columns: ["team_id"]; isOneToOne: false; referencedRelation: "mm_teams"; referencedColumns: ["team_id"] },
      ]>;
      /**
       * Four columns are required: `team_id`, `fed`, `club_nr` and `name`. Tables such as
       * `mm_kaderrollen` store a `mannschaft` text beside the club instead of relying on
       * `team_id`, so there a join goes by several columns.
       */
      mm_teams: Table<{
        team_id: string;
        fed: string;
        club_nr: string;
        club_name: string | null;
        season_name: string | null;
        championship: string | null;
        name: string;
        group_id: string | null;
        group_name: string | null;
        contest_category: string | null;
        team_size: number | null;
        format_singles: number | null;
        format_doubles: number | null;
        leader_player_id: string | null;
        coleader_player_id: string | null;
        rise_fall_state: string | null;
        team_state: string | null;
      }, "club_name" | "season_name" | "championship" | "group_id" | "group_name" | "contest_category" | "team_size" | "format_singles" | "format_doubles" | "leader_player_id" | "coleader_player_id" | "rise_fall_state" | "team_state", [
      ]>;
      /**
       * `status` has the same three values as in `mm_captains`, but may be left out here. `rolle`
       * is a plain string with a database value when omitted, so a misspelt role is not caught by
       * the compiler.
       */
      mm_vereinsrollen: Table<{
        user_id: string;
        player_id: string | null;
        fed: string;
        club_nr: string;
        rolle: string;
        status: "offen" | "aktiv" | "abgelehnt";
        notiz: string | null;
        erstellt_am: string;
      }, "player_id" | "rolle" | "status" | "notiz" | "erstellt_am", [
        { foreignKeyName: "mm_vereinsrollen_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * One to one with the meeting, so a second insert for the same `meeting_id` is refused; a
       * further change has to be an update or an upsert. `alt` is required while `neu` may be
       * null.
       */
      mm_verlegungen: Table<{
        meeting_id: string;
        alt: string;
        neu: string | null;
      }, "neu", [
        { foreignKeyName: "mm_verlegungen_meeting_id_fkey"; columns: ["meeting_id"]; isOneToOne: true; referencedRelation: "mm_meetings"; referencedColumns: ["meeting_id"] },
      ]>;
      /**
       * `kind` is open text and `data` is `unknown`, so nothing links a kind to the shape of its
       * data. The reader has to check both and cope with a kind that it does not know.
       */
      notifications: Table<{
        id: string;
        profile_id: string;
        kind: string;
        title: string;
        body: string;
        data: unknown;
        read_at: string | null;
        created_at: string;
      }, "id" | "data" | "read_at" | "created_at", [
        { foreignKeyName: "notifications_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Needs its `oetv_tournaments` row first. `registration_end` exists here and on the
       * tournament, each nullable, so code that shows a deadline has to decide which of the two it
       * takes.
       */
      oetv_competitions: Table<{
        competition_id: string;
        tournament_id: string;
        name: string | null;
        category: string | null;
        age_category: string | null;
        fed_rank_from: number | null;
        fed_rank_to: number | null;
        match_condition: string | null;
        registration_end: string | null;
        draw_pdf_url: string | null;
      }, "name" | "category" | "age_category" | "fed_rank_from" | "fed_rank_to" | "match_condition" | "registration_end" | "draw_pdf_url", [
        { foreignKeyName: "oetv_competitions_tournament_id_fkey"; columns: ["tournament_id"]; isOneToOne: false; referencedRelation: "oetv_tournaments"; referencedColumns: ["tournament_id"] },
      ]>;
      /**
       * Has no foreign key, and still `oetv_tournaments` can be embedded: the function of that
       * name under `Functions` stands in for the key.
       */
      oetv_draw_matches: Table<{
        tournament_id: string;
        match_key: string;
        competition: string | null;
        field: string | null;
        round_info: string | null;
        match_nr: number | null;
        scheduled: string | null;
        court_name: string | null;
        location_name: string | null;
        side1_ids: string[] | null;
        side1_names: string[] | null;
        side2_ids: string[] | null;
        side2_names: string[] | null;
        /**
         * Uses 1 and 2 to match the `side1_` and `side2_` columns. `oetv_match_recordings` uses
         * "A" and "B" for the same idea, so a comparison between them needs a translation.
         */
        winner_side: 1 | 2 | null;
        result: string | null;
        superseded_at: string | null;
      }, "competition" | "field" | "round_info" | "match_nr" | "scheduled" | "court_name" | "location_name" | "side1_ids" | "side1_names" | "side2_ids" | "side2_names" | "winner_side" | "result" | "superseded_at", [
      ]>;
      /**
       * Tied to no other table. `player_id` and `licence_nr` are both required strings, and only
       * their order in the code keeps them apart.
       */
      oetv_licences: Table<{
        player_id: string;
        licence_nr: string;
        licence_type: string | null;
        licence_expiry: string | null;
        sex: string | null;
        birthdate: string | null;
      }, "licence_type" | "licence_expiry" | "sex" | "birthdate", [
      ]>;
      /**
       * At most one row for a profile, as the key is one to one. From `profiles` it embeds as an
       * object or null, and a second insert for the same person fails where an upsert succeeds.
       */
      oetv_links: Table<{
        user_id: string;
        nu_intern_nr: string | null;
        firstname: string | null;
        lastname: string | null;
        sex: string | null;
        birthdate: string | null;
        licence_nr: string | null;
        licence_type: string | null;
        licence_expiry: string | null;
        club_name: string | null;
        federation_short: string | null;
        /**
         * The four `show_class_` flags are nullable, unlike the `class_` flags of
         * `oetv_tournaments`. Null is a third state that a filter has to settle: a plain
         * truthiness check counts it as "do not show".
         */
        show_class_adult: boolean | null;
        show_class_senior: boolean | null;
        show_class_youth: boolean | null;
        show_class_kids: boolean | null;
        notify_new_tournaments: boolean | null;
        notify_deadlines: boolean | null;
      }, "nu_intern_nr" | "firstname" | "lastname" | "sex" | "birthdate" | "licence_nr" | "licence_type" | "licence_expiry" | "club_name" | "federation_short" | "show_class_adult" | "show_class_senior" | "show_class_youth" | "show_class_kids" | "notify_new_tournaments" | "notify_deadlines", [
        { foreignKeyName: "oetv_links_user_id_fkey"; columns: ["user_id"]; isOneToOne: true; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * `tournament_id` and `match_key` are the columns that also identify a draw match, but there
       * is no key between them. Several people can record the same match, so a search by match may
       * return more than one row.
       */
      oetv_match_recordings: Table<{
        id: string;
        tournament_id: string;
        match_key: string;
        recorded_by: string;
        recorder_name: string | null;
        score_summary: string | null;
        winner_side: "A" | "B" | null;
        payload: unknown;
        live: boolean;
        created_at: string;
        updated_at: string;
      }, "id" | "recorder_name" | "score_summary" | "winner_side" | "payload" | "live" | "created_at" | "updated_at", [
        { foreignKeyName: "oetv_match_recordings_recorded_by_fkey"; columns: ["recorded_by"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Belongs to an account through `user_id`, whereas `oetv_player_matches` is held by
       * `player_id` without a foreign key. The column names also differ: `has_won` and `itn_delta`
       * here, `won` and `fed_rank_delta` there.
       */
      oetv_matches: Table<{
        user_id: string;
        match_key: string;
        played_on: string | null;
        tournament: string | null;
        result: string | null;
        has_won: boolean | null;
        single: boolean | null;
        sets_won: number | null;
        sets_lost: number | null;
        /**
         * Typed `unknown`, although the column of the same name in `oetv_player_matches` is a
         * nullable string. It has to be narrowed before it is shown, and code for one table does
         * not carry over to the other.
         */
        opponent_name: unknown;
        opponent_double_partner: unknown;
        double_partner: unknown;
        opponent_id: string | null;
        opponent_double_partner_id: string | null;
        partner_id: string | null;
        opponent_itn: number | null;
        opponent_double_partner_itn: number | null;
        partner_itn: number | null;
        itn_before: number | null;
        itn_after: number | null;
        itn_delta: number | null;
        discarded: boolean | null;
        counted: boolean | null;
        allowed_to_discard: boolean | null;
        ranking_uuid: string | null;
      }, "played_on" | "tournament" | "result" | "has_won" | "single" | "sets_won" | "sets_lost" | "opponent_name" | "opponent_double_partner" | "double_partner" | "opponent_id" | "opponent_double_partner_id" | "partner_id" | "opponent_itn" | "opponent_double_partner_itn" | "partner_itn" | "itn_before" | "itn_after" | "itn_delta" | "discarded" | "counted" | "allowed_to_discard" | "ranking_uuid", [
        { foreignKeyName: "oetv_matches_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Contains no account, so it can hold matches of players who have none. `match_key` is a
       * string without a foreign key; the same key under another `player_id` is another row.
       */
      oetv_player_matches: Table<{
        player_id: string;
        match_key: string;
        played_on: string | null;
        event: string | null;
        result: string | null;
        won: boolean | null;
        single: boolean | null;
        discarded: boolean | null;
        fed_rank: number | null;
        fed_rank_delta: number | null;
        opponent_id: string | null;
        opponent_name: string | null;
        opponent_partner_id: string | null;
        opponent_partner_name: string | null;
        partner_name: string | null;
        opponent_rank: number | null;
        opponent_partner_rank: number | null;
        partner_rank: number | null;
      }, "played_on" | "event" | "result" | "won" | "single" | "discarded" | "fed_rank" | "fed_rank_delta" | "opponent_id" | "opponent_name" | "opponent_partner_id" | "opponent_partner_name" | "partner_name" | "opponent_rank" | "opponent_partner_rank" | "partner_rank", [
      ]>;
      /**
       * One line of figures for a `player_id`. A win rate is `single_win / single_count`, with
       * both nullable and the count possibly 0, so both cases have to be caught before dividing.
       */
      oetv_player_stats: Table<{
        player_id: string;
        firstname: string | null;
        lastname: string | null;
        club_name: string | null;
        fed_nickname: string | null;
        fed_rank: number | null;
        nat_rank: number | null;
        birthyear: number | null;
        age: number | null;
        single_count: number | null;
        single_win: number | null;
        double_count: number | null;
        double_win: number | null;
        synced_at: string | null;
      }, "firstname" | "lastname" | "club_name" | "fed_nickname" | "fed_rank" | "nat_rank" | "birthyear" | "age" | "single_count" | "single_win" | "double_count" | "double_win" | "synced_at", [
      ]>;
      /**
       * Holds the tournament as text and not as an id, so `oetv_tournaments` cannot be reached
       * from here by key.
       */
      oetv_registrations: Table<{
        user_id: string;
        request_nr: string;
        tournament: string | null;
        competition: string | null;
        partner: string | null;
        city: string | null;
        federation: string | null;
        start_date: string | null;
        end_date: string | null;
        registration_end: string | null;
        active: boolean | null;
        age_classes: string[] | null;
      }, "tournament" | "competition" | "partner" | "city" | "federation" | "start_date" | "end_date" | "registration_end" | "active" | "age_classes", [
        { foreignKeyName: "oetv_registrations_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * `captured_on` is required, so a profile can have a row for each date and not just a latest
       * one. To get the current standing, sort by it in descending order and take the first.
       */
      oetv_standings: Table<{
        user_id: string;
        captured_on: string;
        itn: number | null;
        nat_rank: number | null;
        nat_rank_junior: number | null;
        nat_rank_senior: number | null;
      }, "itn" | "nat_rank" | "nat_rank_junior" | "nat_rank_senior", [
        { foreignKeyName: "oetv_standings_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Only the profile is a foreign key. A favourite can name a `tournament_id` that
       * `oetv_tournaments` does not hold, so a list built from both has to accept a missing
       * partner.
       */
      oetv_tournament_favorites: Table<{
        user_id: string;
        tournament_id: string;
      }, never, [
        { foreignKeyName: "oetv_tournament_favorites_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * The tournament can be embedded through the `oetv_tournaments` function. `competition_id`
       * is nullable and without a key, so filtering by competition can pass over entries where
       * only the text is set.
       */
      oetv_tournament_registrations: Table<{
        tournament_id: string;
        competition: string | null;
        competition_id: string | null;
        player_id: string;
        firstname: string | null;
        lastname: string | null;
        club_name: string | null;
        fed_nickname: string | null;
        fed_rank: number | null;
        nat_rank: number | null;
        partner_id: string | null;
        partner_name: string | null;
        synced_at: string | null;
      }, "competition" | "competition_id" | "firstname" | "lastname" | "club_name" | "fed_nickname" | "fed_rank" | "nat_rank" | "partner_id" | "partner_name" | "synced_at", [
      ]>;
      /**
       * The text columns for fees and prizes are strings, so they can be shown but not added up.
       * An insert needs just `tournament_id`, and the four class flags then get their value from
       * the database.
       */
      oetv_tournaments: Table<{
        tournament_id: string;
        name: string | null;
        start_date: string | null;
        end_date: string | null;
        registration_end: string | null;
        first_seen_at: string | null;
        class_adult: boolean;
        class_senior: boolean;
        class_youth: boolean;
        class_kids: boolean;
        federation: string | null;
        host_name: string | null;
        location_name: string | null;
        location_city: string | null;
        location_zip: string | null;
        street: string | null;
        online_registration: boolean | null;
        tournament_nr: string | null;
        permission_criteria: string | null;
        website: string | null;
        contact_name: string | null;
        contact_phone: string | null;
        contact_email: string | null;
        court_type: string | null;
        court_surface: string | null;
        court_count: number | null;
        entry_fee: string | null;
        entry_fee_remarks: string | null;
        prize_money: string | null;
        prize_info: string | null;
        ballbrand: string | null;
        schedule_of_draw: string | null;
        remarks: string | null;
        general_conditions: string | null;
      }, "name" | "start_date" | "end_date" | "registration_end" | "first_seen_at" | "class_adult" | "class_senior" | "class_youth" | "class_kids" | "federation" | "host_name" | "location_name" | "location_city" | "location_zip" | "street" | "online_registration" | "tournament_nr" | "permission_criteria" | "website" | "contact_name" | "contact_phone" | "contact_email" | "court_type" | "court_surface" | "court_count" | "entry_fee" | "entry_fee_remarks" | "prize_money" | "prize_info" | "ballbrand" | "schedule_of_draw" | "remarks" | "general_conditions", [
      ]>;
      /**
       * `created_at` has to be given by the caller here, unlike in tables such as `friendships`
       * where the database may set it.
       */
      player_favorites: Table<{
        profile_id: string;
        /**
         * Decides how `ref_key` is to be read, so the two belong together in a filter: the same
         * text under another type is another favourite. `posts.source` knows only three of these
         * values and lacks "user".
         */
        ref_type: "user" | "glta" | "local" | "oetv";
        ref_key: string;
        display_name: string | null;
        created_at: string;
      }, "display_name", [
        { foreignKeyName: "player_favorites_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Two foreign keys lead to `profiles`: `created_by` and `profile_id`. They can be different
       * people, and an embed has to name the one it wants. The caller supplies the `id`.
       */
      players: Table<{
        id: string;
        display_name: string;
        created_by: string | null;
        claim_status: "unclaimed" | "claimed";
        profile_id: string | null;
        /**
         * Refers to another row of this same table. The type allows that row to have been merged
         * as well, so following it once need not reach the end; a loop needs a guard against
         * coming back to where it started.
         */
        merged_into: string | null;
      }, "created_by" | "claim_status" | "profile_id" | "merged_into", [
        { foreignKeyName: "players_created_by_fkey"; columns: ["created_by"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "players_merged_into_fkey"; columns: ["merged_into"]; isOneToOne: false; referencedRelation: "players"; referencedColumns: ["id"] },
        { foreignKeyName: "players_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * The caller supplies `id`, `seq` and `occurred_at`; the database fills in none of them. The
       * match has to be stored before its events.
       */
      point_events: Table<{
        id: string;
        match_id: string;
        /**
         * Gives the order within a match. Because it is required, the writer numbers the events
         * itself, and a reader should sort by it, since rows arrive in no promised order without a
         * sort.
         */
        seq: number;
        event_type: string;
        actor_side: "A" | "B" | null;
        server_side: "A" | "B" | null;
        serve_number: 1 | 2 | null;
        error_subtype: string | null;
        set_no: number | null;
        game_no: number | null;
        is_tiebreak: boolean;
        /**
         * Names another event but is not a foreign key. The target may thus be absent from the
         * rows that were read, and following it has to allow for that.
         */
        target_event_id: string | null;
        annotation_kind: string | null;
        annotation_value: string | null;
        payload: unknown;
        occurred_at: string;
      }, "actor_side" | "server_side" | "serve_number" | "error_subtype" | "set_no" | "game_no" | "is_tiebreak" | "target_event_id" | "annotation_kind" | "annotation_value" | "payload", [
        { foreignKeyName: "point_events_match_id_fkey"; columns: ["match_id"]; isOneToOne: false; referencedRelation: "matches"; referencedColumns: ["id"] },
      ]>;
      /**
       * `mentions` is `unknown` and may be left out. Both the post and the author need their rows
       * first, and the author embeds through `author_id`.
       */
      post_comments: Table<{
        id: string;
        post_id: string;
        author_id: string;
        body: string;
        mentions: unknown;
        created_at: string;
      }, "id" | "mentions" | "created_at", [
        { foreignKeyName: "post_comments_author_id_fkey"; columns: ["author_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "post_comments_post_id_fkey"; columns: ["post_id"]; isOneToOne: false; referencedRelation: "posts"; referencedColumns: ["id"] },
      ]>;
      /**
       * `body` and `image_path` are each nullable, and the type lets both be null at once. An
       * empty contribution is for the calling code to prevent and for a display to survive.
       */
      post_contributions: Table<{
        id: string;
        post_id: string;
        author_id: string;
        body: string | null;
        image_path: string | null;
        mentions: unknown;
        created_at: string;
        updated_at: string | null;
      }, "id" | "body" | "image_path" | "mentions" | "created_at" | "updated_at", [
        { foreignKeyName: "post_contributions_author_id_fkey"; columns: ["author_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "post_contributions_post_id_fkey"; columns: ["post_id"]; isOneToOne: false; referencedRelation: "posts"; referencedColumns: ["id"] },
      ]>;
      /**
       * The two ids are the whole row, so a like is added by an insert and taken back by a delete.
       * A plain insert is not repeated by `fetchTables`; an upsert is.
       */
      post_likes: Table<{
        post_id: string;
        profile_id: string;
      }, never, [
        { foreignKeyName: "post_likes_post_id_fkey"; columns: ["post_id"]; isOneToOne: false; referencedRelation: "posts"; referencedColumns: ["id"] },
        { foreignKeyName: "post_likes_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * Shaped exactly like `post_likes` and `post_tags`. The compiler would accept a row of one
       * for another, so the table name carries the whole meaning.
       */
      post_side_members: Table<{
        post_id: string;
        profile_id: string;
      }, never, [
        { foreignKeyName: "post_side_members_post_id_fkey"; columns: ["post_id"]; isOneToOne: false; referencedRelation: "posts"; referencedColumns: ["id"] },
        { foreignKeyName: "post_side_members_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * One more link between posts and profiles beside `posts.author_id`. Naming the foreign key
       * in an embed keeps tagged people and the author apart.
       */
      post_tags: Table<{
        post_id: string;
        profile_id: string;
      }, never, [
        { foreignKeyName: "post_tags_post_id_fkey"; columns: ["post_id"]; isOneToOne: false; referencedRelation: "posts"; referencedColumns: ["id"] },
        { foreignKeyName: "post_tags_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * An insert needs just `author_id`; `kind`, `visibility` and the counters then come from the
       * database. The columns for a result may all be null even when `kind` is "result", because
       * the type does not tie them to it.
       */
      posts: Table<{
        id: string;
        author_id: string;
        kind: "post" | "result";
        result_key: string | null;
        source: "local" | "oetv" | "glta" | null;
        played_on: string | null;
        won: boolean | null;
        opponent_name: string | null;
        result_line: string | null;
        event_name: string | null;
        tracker_name: string | null;
        /**
         * Not a foreign key, so a post can outlive its match. The `matches` function under
         * `Functions` makes the match available for embedding all the same, and the embedded value
         * can be null.
         */
        match_id: string | null;
        /**
         * Neither a foreign key nor covered by an `oetv_tournaments` function for posts. The
         * tournament needs a request of its own, unlike the match.
         */
        oetv_tournament_id: string | null;
        oetv_draw_key: string | null;
        stats_snapshot: unknown;
        has_stats: boolean | null;
        visibility: "private" | "friends" | "public";
        caption: string | null;
        mentions: unknown;
        image_path: string | null;
        court_id: string | null;
        hidden_at: string | null;
        created_at: string;
        /**
         * Stored in the post beside the rows of `post_likes`. An update may set it as far as the
         * type goes, but a number computed on the device would overwrite likes that came in
         * meanwhile.
         */
        like_count: number;
        comment_count: number;
      }, "id" | "kind" | "result_key" | "source" | "played_on" | "won" | "opponent_name" | "result_line" | "event_name" | "tracker_name" | "match_id" | "oetv_tournament_id" | "oetv_draw_key" | "stats_snapshot" | "has_stats" | "visibility" | "caption" | "mentions" | "image_path" | "court_id" | "hidden_at" | "created_at" | "like_count" | "comment_count", [
        { foreignKeyName: "posts_author_id_fkey"; columns: ["author_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "posts_court_id_fkey"; columns: ["court_id"]; isOneToOne: false; referencedRelation: "courts"; referencedColumns: ["id"] },
      ]>;
      /**
       * One row at most for a profile. `heartbeat` takes a version and a platform, the same two
       * nullable columns as here, and no profile id.
       */
      presence: Table<{
        profile_id: string;
        last_beat: string;
        version: string | null;
        platform: string | null;
      }, "last_beat" | "version" | "platform", [
        { foreignKeyName: "presence_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: true; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * The two players are spread over columns with the prefixes `p1_` and `p2_` and do not refer
       * to `players`. `sets_p1` and `sets_p2` put the number at the end instead, which matters
       * when names are put together in code.
       */
      pro_matches: Table<{
        id: string;
        tour: string | null;
        tournament: string | null;
        round: string | null;
        status: string;
        scheduled_at: string | null;
        is_doubles: boolean;
        is_qualifying: boolean;
        stale: boolean;
        p1_name: string | null;
        p2_name: string | null;
        p1_country: string | null;
        p2_country: string | null;
        p1_ranking: number | null;
        p2_ranking: number | null;
        score_line: string | null;
        sets_p1: number | null;
        sets_p2: number | null;
        /**
         * A plain number and not `1 | 2`, so the compiler does not rule out other values. Compare
         * with both sides explicitly and treat the rest as unknown.
         */
        server: number | null;
      }, "tour" | "tournament" | "round" | "scheduled_at" | "is_doubles" | "is_qualifying" | "stale" | "p1_name" | "p2_name" | "p1_country" | "p2_country" | "p1_ranking" | "p2_ranking" | "score_line" | "sets_p1" | "sets_p2" | "server", [
      ]>;
      /**
       * The table that most accounts' data refers to, so a profile comes before anything that
       * names it. Only `id` is required on insert, and even `display_name` can be null, so a
       * display needs a substitute.
       */
      profiles: Table<{
        id: string;
        display_name: string | null;
        named_at: string;
        avatar_url: string | null;
        home_club: string | null;
        bio: string | null;
        setup_completed_at: string | null;
        oetv_player_id: string | null;
        glta_player_ref: string | null;
        glta_player_name: string | null;
        /**
         * This and `home_widgets` are `unknown`. Stored values can come from an older state of the
         * app, so they are best checked on reading rather than cast.
         */
        glta_seed: unknown;
        home_widgets: unknown;
        stat_scope_oetv: boolean | null;
        stat_scope_glta: boolean | null;
        stat_scope_fun: boolean | null;
        notify_glta_continents: string[] | null;
        mm_push: boolean | null;
      }, "display_name" | "named_at" | "avatar_url" | "home_club" | "bio" | "setup_completed_at" | "oetv_player_id" | "glta_player_ref" | "glta_player_name" | "glta_seed" | "home_widgets" | "stat_scope_oetv" | "stat_scope_glta" | "stat_scope_fun" | "notify_glta_continents" | "mm_push", [
      ]>;
      /**
       * `expo_token` is not a foreign key to `push_tokens`, so a receipt can remain after its
       * token has gone and cannot be traced to a profile by an embed.
       */
      push_receipts: Table<{
        id: number;
        expo_token: string;
        sent_at: string;
        status: "offen" | "ok" | "fehler";
        grund: string | null;
      }, "id" | "sent_at" | "status" | "grund", [
      ]>;
      /**
       * A profile can have several tokens, since the key is not one to one. `claim_push_token`
       * takes the token and the platform but no profile id, so a client does not choose there whom
       * the token belongs to.
       */
      push_tokens: Table<{
        expo_token: string;
        profile_id: string;
        platform: string | null;
        updated_at: string;
      }, "platform" | "updated_at", [
        { foreignKeyName: "push_tokens_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * All three columns are required, including the expiry. It is `code_hash` that is stored,
       * while `join_shared_tournament` takes a `p_code`; the two are not interchangeable.
       */
      shared_tournament_invites: Table<{
        code_hash: string;
        tournament_id: string;
        expires_at: string;
      }, never, [
        { foreignKeyName: "shared_tournament_invites_tournament_id_fkey"; columns: ["tournament_id"]; isOneToOne: false; referencedRelation: "shared_tournaments"; referencedColumns: ["id"] },
      ]>;
      /**
       * The membership is the pair of ids. The owner is held separately in
       * `shared_tournaments.owner_profile_id`, so the type does not promise that the owner is also
       * listed here.
       */
      shared_tournament_members: Table<{
        tournament_id: string;
        profile_id: string;
      }, never, [
        { foreignKeyName: "shared_tournament_members_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "shared_tournament_members_tournament_id_fkey"; columns: ["tournament_id"]; isOneToOne: false; referencedRelation: "shared_tournaments"; referencedColumns: ["id"] },
      ]>;
      /**
       * The caller gives `id`, `recorded_by` and `recorded_at`. `recorded_by` has no foreign key,
       * so the person cannot be embedded and has to be looked up in `profiles`.
       */
      shared_tournament_results: Table<{
        id: string;
        tournament_id: string;
        event_id: string;
        round: string;
        /**
         * Null is possible beside true and false, so a result without a winner must not be counted
         * as a loss. Compare with `false` instead of negating.
         */
        won: boolean | null;
        opponent: string | null;
        score: string | null;
        payload: unknown;
        recorded_by: string;
        recorded_at: string;
      }, "won" | "opponent" | "score" | "payload", [
        { foreignKeyName: "shared_tournament_results_tournament_id_fkey"; columns: ["tournament_id"]; isOneToOne: false; referencedRelation: "shared_tournaments"; referencedColumns: ["id"] },
      ]>;
      /**
       * The whole tournament is one `structure` value, so a write replaces it entirely. Two
       * devices that each read, change and write it would overwrite one another unless the write
       * takes account of what was read.
       */
      shared_tournaments: Table<{
        id: string;
        owner_profile_id: string;
        structure: unknown;
        rev: number;
      }, "rev", [
        { foreignKeyName: "shared_tournaments_owner_profile_id_fkey"; columns: ["owner_profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * `tournament_id` is not tied to `shared_tournaments`, so a backup does not depend on the
       * tournament being shared. Like `match_backups`, it keeps its content in an `unknown`
       * payload that needs checking.
       */
      tournament_backups: Table<{
        tournament_id: string;
        profile_id: string;
        payload: unknown;
        updated_at: string;
      }, "updated_at", [
        { foreignKeyName: "tournament_backups_profile_id_fkey"; columns: ["profile_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * The pair has a direction, and both columns refer to `profiles`. The view `my_blocked_ids`
       * gives only the `blocked_id` side.
       */
      user_blocks: Table<{
        blocker_id: string;
        blocked_id: string;
      }, never, [
        { foreignKeyName: "user_blocks_blocked_id_fkey"; columns: ["blocked_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
        { foreignKeyName: "user_blocks_blocker_id_fkey"; columns: ["blocker_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * One row for one profile and one `verband`, which is free text without a foreign key.
       * Removing an interest is a delete by both columns.
       */
      verband_interesse: Table<{
        user_id: string;
        verband: string;
      }, never, [
        { foreignKeyName: "verband_interesse_user_id_fkey"; columns: ["user_id"]; isOneToOne: false; referencedRelation: "profiles"; referencedColumns: ["id"] },
      ]>;
      /**
       * All columns are optional on insert, so even an empty object compiles. The key is a number
       * and there is no link to other tables.
       */
      waechter_laeufe: Table<{
        id: number;
        zuletzt: string;
        lauf: string | null;
      }, "id" | "zuletzt" | "lauf", [
      ]>;
    };
    /**
     * Read-only in these types. Many columns are nullable here although the table beneath requires
     * them, so code moved from a table to its view may need extra null checks.
     */
    Views: {
      /**
       * `source` and `ref_key` can be null and are plain strings, so they do not fit
       * `player_favorites.ref_type` and `ref_key` without a check. `won` null is neither a win nor
       * a loss.
       */
      favorite_recent_results: View<{
        source: string | null;
        ref_key: string | null;
        player_name: string | null;
        tournament: string | null;
        venue: string | null;
        played_on: string | null;
        round_info: string | null;
        round_no: number | null;
        opponents: string[] | null;
        won: boolean | null;
        score: string | null;
        itn_delta: number | null;
        tournament_ref: string | null;
        draw_key: string | null;
        draw_no: number | null;
        match_ref: string | null;
      }>;
      /**
       * Close to `favorite_recent_results` but not the same: this one has `when_at` and
       * `match_key`, the other `played_on`, `draw_key` and `match_ref`. A component for both has
       * to map the columns first.
       */
      favorite_upcoming: View<{
        source: string | null;
        ref_key: string | null;
        player_name: string | null;
        tournament: string | null;
        competition: string | null;
        court_name: string | null;
        when_at: string | null;
        round_info: string | null;
        opponents: string[] | null;
        tournament_ref: string | null;
        match_key: string | null;
        draw_rounds: number[] | null;
      }>;
      /**
       * The row type that `glta_h2h` and `glta_matches_for_name` return, so a column changed here
       * changes the results of both. `draw_rounds` is the one column that the table does not have.
       */
      glta_draw_matches_aktuell: View<{
        tournament_guid: string;
        draw_no: number;
        draw_label: string | null;
        round: number;
        match_idx: number;
        side_top: unknown;
        side_bottom: unknown;
        sets: unknown;
        status: string | null;
        played_on: string | null;
        start_time: string | null;
        court: string | null;
        superseded_at: string | null;
        namen_gefaltet: string[] | null;
        draw_rounds: number[] | null;
      }>;
      /**
       * All columns are nullable, and `status` is a plain string although both availability tables
       * use a closed set of three. Narrow it before passing it on to code that expects one of
       * them.
       */
      mm_antworten: View<{
        player_id: string | null;
        spieltag: string | null;
        status: string | null;
        gesetzt_am: string | null;
        vom_kapitaen: boolean | null;
        kapitaens_notiz: string | null;
      }>;
      /**
       * Adds the day, the team and the club to the columns of `mm_lineups` and drops `gesetzt_am`.
       * One request by day can thus find a player in several teams without reading the meetings.
       */
      mm_aufstellungen_tag: View<{
        meeting_id: string;
        team_id: string;
        player_id: string;
        rolle: "einzel" | "doppel" | "ersatz";
        position: number | null;
        doppel_brett: number | null;
        spieltag: string | null;
        mannschaft: string | null;
        club_nr: string | null;
        contest_category: string | null;
      }>;
      /**
       * `belegt` can be null, so the free places are `plaetze - (belegt ?? 0)`: with 4 places and
       * null that gives 4, with 3 taken it gives 1.
       */
      mm_fahrten_voll: View<{
        id: string;
        meeting_id: string;
        team_id: string;
        start: string | null;
        abfahrt: string | null;
        plaetze: number;
        bin_fahrer: boolean | null;
        fahrer_name: string | null;
        belegt: number | null;
        fahre_mit: boolean | null;
        mitfahrer: string[] | null;
      }>;
      /**
       * The columns of `mm_interesse` without `user_id`, joined by the player's name, ranking and
       * current team. These additions are all nullable, so an entry may come without a name.
       */
      mm_interesse_bewerb: View<{
        fed: string;
        club_nr: string;
        bewerb: string;
        zielsaison: string;
        status: "dabei" | "nicht_dabei";
        player_id: string;
        notiz: string | null;
        angelegt: string;
        antwort: "aufgenommen" | "zweier" | "abgesagt" | null;
        antwort_notiz: string | null;
        beantwortet_am: string | null;
        firstname: string | null;
        lastname: string | null;
        fed_rank: number | null;
        itn_saison: number | null;
        itn_stand: string | null;
        aktueller_verein: string | null;
        aktuelle_mannschaft: string | null;
      }>;
      /**
       * Without `notiz` and `team_id`, so the row is not enough to write a complete
       * `mm_kaderrollen` entry back; the note would have to come from the table.
       */
      mm_kaderrollen_sicht: View<{
        fed: string;
        club_nr: string;
        mannschaft: string;
        player_id: string;
        rolle: "stamm" | "ergaenzung" | "aushilfe" | "ruhend";
        gesetzt_am: string;
      }>;
      /**
       * The columns of `mm_teams` plus `auf_liste` and `ist_kapitaen`. Here `team_id` can be null,
       * although the table requires it, so check it before using it as a key or in a filter.
       */
      mm_meine_mannschaften: View<{
        team_id: string | null;
        fed: string;
        club_nr: string;
        club_name: string | null;
        season_name: string | null;
        championship: string | null;
        name: string;
        group_id: string | null;
        group_name: string | null;
        contest_category: string | null;
        team_size: number | null;
        format_singles: number | null;
        format_doubles: number | null;
        leader_player_id: string | null;
        coleader_player_id: string | null;
        rise_fall_state: string | null;
        team_state: string | null;
        auf_liste: boolean | null;
        ist_kapitaen: boolean | null;
      }>;
      /**
       * One row for a day, with the meetings spread over several arrays. Each array can be null
       * and the type does not promise equal lengths, so reading `gegner[i]` beside `heim[i]` needs
       * a check for a missing entry.
       */
      mm_meine_spieltage: View<{
        spieltag: string | null;
        meeting_ids: string[] | null;
        team_ids: string[] | null;
        gegner: string[] | null;
        vereine: string[] | null;
        mannschaften: string[] | null;
        anstoesse: string[] | null;
        heim: boolean[] | null;
        erster_anstoss: string | null;
        antwort: string | null;
        antwort_am: string | null;
        kollision: boolean | null;
      }>;
      /**
       * For reading only; a save goes to `mm_meldeplaene`, which has no `geaendert_name`, so that
       * column has to be removed before the row is written back.
       */
      mm_meldeplaene_mit_name: View<{
        fed: string;
        club_nr: string;
        bewerb: string;
        zielsaison: string;
        zuordnung: unknown;
        notiz: string | null;
        zugaenge: unknown;
        felder: unknown;
        geaendert_von: string | null;
        geaendert_am: string;
        geaendert_name: string | null;
      }>;
      /**
       * Contains ids without names. It does not say who blocked them, so it serves to leave people
       * out of a list and not to explain why.
       */
      my_blocked_ids: View<{
        blocked_id: string;
      }>;
      /**
       * The columns of `oetv_match_recordings`, except that `live` may be null here. Treat null as
       * not live by comparing with `true`.
       */
      oetv_recordings: View<{
        id: string;
        tournament_id: string;
        match_key: string;
        recorded_by: string;
        recorder_name: string | null;
        score_summary: string | null;
        winner_side: "A" | "B" | null;
        payload: unknown;
        live: boolean | null;
        created_at: string;
        updated_at: string;
      }>;
      /**
       * `entries` is nullable, and a tournament may have no row at all. Both cases have to be
       * settled before a number is shown.
       */
      oetv_registration_counts: View<{
        tournament_id: string;
        entries: number | null;
      }>;
    };
    /**
     * Called through `backend.rpc(...)`, which sends a POST. `fetchTables` may send such a call up
     * to four times, once before each of the three pauses and once after the last, when answers
     * fail to arrive. A procedure added here therefore has to bear being carried out twice with
     * the same arguments.
     */
    Functions: {
      /**
       * `Args: never` means that it is called by name alone. `Returns: unknown` leaves the shape
       * open, so the caller has to check the value before reading from it.
       */
      admin_cockpit: { Args: never; Returns: unknown };
      /**
       * `Returns: undefined` means that success is seen from the absence of an error and not from
       * data. `fetchRows` lets an empty answer to a procedure pass only with status 204; an empty
       * 200 counts as broken off.
       */
      claim_push_token: { Args: { p_token: string | null; p_platform: string | null }; Returns: undefined };
      /**
       * Takes the id of a row in `claim_requests`, not the token with which the claim began.
       * `reject_claim` takes the same id, while `preview_claim` and `request_claim` take the
       * token.
       */
      confirm_claim: { Args: { p_request_id: string | null }; Returns: undefined };
      /**
       * The caller chooses the id, so a call that is sent again names the same tournament as the
       * first. `p_structure` is `unknown` and goes to the server unchecked by the compiler.
       */
      create_shared_tournament: { Args: { p_id: string | null; p_structure: unknown }; Returns: undefined };
      /**
       * The two arguments with a question mark may be left out, and null is accepted as well.
       * `p_match_id` has to be present, though the type lets it be null. The boolean is a result
       * to look at: a call without an error can still return false.
       */
      discard_match: { Args: { p_match_id: string | null; p_log?: string[] | null; p_backed_up_at?: string | null }; Returns: boolean };
      fold: { Args: { p_text: string | null }; Returns: string };
      /**
       * Returns an array, which is empty when there is nothing to show. The rows come from the
       * view and not the table, so `draw_rounds` is included.
       */
      glta_h2h: { Args: { p_a: string | null; p_b: string | null }; Returns: Database["public"]["Views"]["glta_draw_matches_aktuell"]["Row"][] };
      /**
       * Takes the same arguments as `glta_verknuepfen` but returns the name and country too, where
       * the other gives only `profile_guid`. Both return arrays, so no match has to be read from
       * the length and not from null.
       */
      glta_link_verify: { Args: { p_name: string | null; p_member_id: string | null }; Returns: { profile_guid: string | null; name: string | null; country: string | null }[] };
      glta_matches_for_name: { Args: { p_name: string | null }; Returns: Database["public"]["Views"]["glta_draw_matches_aktuell"]["Row"][] };
      glta_namen_fuer: { Args: { p_ids: string[] | null }; Returns: { id: string | null; glta_player_name: string | null }[] };
      glta_profile_for_name: { Args: { p_name: string | null }; Returns: { profile_guid: string | null; name: string | null; country: string | null; points: number | null; rank: number | null }[] };
      /**
       * Returns complete ranking rows. They are not unique by person as far as the type shows,
       * since `category` and `pub` are part of a row, so a list of people may have to merge them
       * by `profile_guid`.
       */
      glta_search_players: { Args: { p_q: string | null }; Returns: Database["public"]["Tables"]["glta_rankings"]["Row"][] };
      glta_titles_for_name: { Args: { p_name: string | null }; Returns: { tournament_guid: string | null; doubles: boolean | null; partner: string | null; tournament_name: string | null; date_from: string | null; date_to: string | null; city: string | null; country: string | null }[] };
      glta_verknuepfen: { Args: { p_name: string | null; p_member_id: string | null }; Returns: { profile_guid: string | null }[] };
      glta_verknuepfte_profile: { Args: never; Returns: { id: string | null; display_name: string | null; avatar_url: string | null; glta_player_ref: string | null; glta_player_name: string | null }[] };
      glta_verknuepfung_loesen: { Args: never; Returns: undefined };
      heartbeat: { Args: { p_version: string | null; p_platform: string | null }; Returns: undefined };
      is_admin: { Args: never; Returns: boolean };
      join_shared_tournament: { Args: { p_code: string | null }; Returns: unknown };
      /**
       * An array although the name suggests one profile. Take the first element and handle an
       * empty result.
       */
      mein_profil_links: { Args: never; Returns: Database["public"]["Tables"]["profiles"]["Row"][] };
      /**
       * Returns a number, so 0 is a valid answer and must not be taken for a failure by a
       * truthiness check.
       */
      mm_antwort_einholen: { Args: { p_team_id: string | null; p_spieltag: string | null }; Returns: number };
      /**
       * `p_zeilen` is `unknown`, so neither its rows nor their column names are checked against
       * `mm_lineups` by the compiler. `p_gesehen` may be left out, as in `mm_saisonplan_ersetzen`.
       */
      mm_aufstellung_ersetzen: { Args: { p_meeting_id: string | null; p_team_id: string | null; p_zeilen: unknown; p_gesehen?: unknown }; Returns: undefined };
      mm_bereitschaft_einholen: { Args: { p_fed: string | null; p_club_nr: string | null; p_mannschaft: string | null; p_saison: string | null }; Returns: number };
      mm_bereitschaft_stand: { Args: { p_fed: string | null; p_club_nr: string | null; p_mannschaft: string | null; p_saison: string | null }; Returns: unknown };
      /**
       * Passes five values, whereas `mm_fristen` has further columns such as `nachmeldegebuehr`
       * and `vorlauf_tage`. Those cannot be set by this call.
       */
      mm_frist_setzen: { Args: { p_fed: string | null; p_saison: string | null; p_meldeschluss: string | null; p_nachmeldefrist: string | null; p_quelle: string | null }; Returns: undefined };
      mm_kapitaen_freigeben: { Args: { p_team_id: string | null; p_player_id: string | null; p_aktiv: boolean | null }; Returns: undefined };
      mm_kapitaens_antraege: { Args: never; Returns: { team_id: string | null; player_id: string | null; name: string | null; platz: number | null; verein: string | null; mannschaft: string | null; saison: string | null; seit: string | null }[] };
      mm_konten_der_mannschaft: { Args: { p_team_id: string | null }; Returns: string[] };
      /**
       * `tage` comes from the server, so it does not depend on the device's clock. Each column may
       * be null, and the array may be empty when there is no date.
       */
      mm_naechster_termin: { Args: { p_fed: string | null }; Returns: { saison: string | null; art: string | null; datum: string | null; tage: number | null }[] };
      /**
       * The players go in as one array, while `mm_saisonplan` stores them as single rows. Leaving
       * `p_gesehen` out compiles, as does null; the other arguments have to be present even when
       * null.
       */
      mm_saisonplan_ersetzen: { Args: { p_fed: string | null; p_club_nr: string | null; p_mannschaft: string | null; p_saison: string | null; p_gegner_club_nr: string | null; p_gegner_mannschaft: string | null; p_spieler: string[] | null; p_gesehen?: string[] | null }; Returns: undefined };
      mm_spiegel_stand: { Args: never; Returns: unknown };
      mm_vereinsrolle_freigeben: { Args: { p_user_id: string | null; p_fed: string | null; p_club_nr: string | null; p_rolle: string | null; p_aktiv: boolean | null }; Returns: undefined };
      mm_vereinsrollen_offen: { Args: never; Returns: { user_id: string | null; fed: string | null; club_nr: string | null; rolle: string | null; name: string | null; player_id: string | null; verein: string | null; notiz: string | null; seit: string | null }[] };
      mm_verlegung_offen: { Args: { p_meeting_id: string | null }; Returns: unknown };
      oetv_match_fingerprint: { Args: never; Returns: string };
      /**
       * Yields an array, not an object, so read its first element and expect that there may be
       * none. `ghost_player_id` can be null as well.
       */
      preview_claim: { Args: { p_token: string | null }; Returns: { ghost_name: string | null; tracker_name: string | null; match_count: number | null; ghost_player_id: string | null }[] };
      reject_claim: { Args: { p_request_id: string | null }; Returns: undefined };
      /**
       * Returns the status as a nullable string and not as the closed set of
       * `claim_requests.status`, and without the id that `confirm_claim` and `reject_claim` ask
       * for.
       */
      request_claim: { Args: { p_token: string | null }; Returns: { status: string | null }[] };
      /**
       * Searches by name alone, and several people can share one. The result is an array for that
       * reason too: code that takes the first element without looking at the length may pick the
       * wrong person.
       */
      resolve_player_identity: { Args: { p_name: string | null }; Returns: { profile_id: string | null; display_name: string | null; oetv_player_id: string | null; glta_guid: string | null; glta_name: string | null }[] };
      /**
       * Returns a string, while the table of invites holds only a `code_hash` and an expiry. The
       * returned value should be kept by the caller, as it cannot be read back from there.
       */
      rotate_tournament_invite: { Args: { p_tid: string | null }; Returns: string };
      /**
       * A computed relationship and not a procedure to call by hand: the unnamed argument is a
       * whole `posts` row. It lets a `select` on posts embed `matches` as if there were a foreign
       * key, and `isOneToOne` makes the result one object instead of an array.
       */
      matches: { Args: { "": Database["public"]["Tables"]["posts"]["Row"] }; Returns: Database["public"]["Tables"]["matches"]["Row"][]; SetofOptions: { from: "posts"; to: "matches"; isOneToOne: true; isSetofReturn: true } };
      /**
       * The same for two tables that carry a `tournament_id` without a foreign key. The union has
       * one member for each source, told apart by `from`, so a further table that should embed its
       * tournament needs a member of its own.
       */
      oetv_tournaments: { Args: { "": Database["public"]["Tables"]["oetv_draw_matches"]["Row"] }; Returns: Database["public"]["Tables"]["oetv_tournaments"]["Row"][]; SetofOptions: { from: "oetv_draw_matches"; to: "oetv_tournaments"; isOneToOne: true; isSetofReturn: true } } | { Args: { "": Database["public"]["Tables"]["oetv_tournament_registrations"]["Row"] }; Returns: Database["public"]["Tables"]["oetv_tournaments"]["Row"][]; SetofOptions: { from: "oetv_tournament_registrations"; to: "oetv_tournaments"; isOneToOne: true; isSetofReturn: true } };
    };
  };
}
