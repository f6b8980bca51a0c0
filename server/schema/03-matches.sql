create table public.players (
  id uuid primary key,
  display_name text not null,
  created_by uuid references public.profiles on delete set null,
  claim_status text not null default 'unclaimed' check (claim_status in ('unclaimed', 'claimed')),
  profile_id uuid references public.profiles on delete set null,
  merged_into uuid references public.players on delete set null
);
create unique index on public.players (profile_id) where merged_into is null;
create index on public.players (profile_id);
create trigger refuse before insert or update of display_name on public.players for each row
  when (length(new.display_name) > 200) execute function private.refuse();
create index on public.players (created_by);

create table public.matches (
  id uuid primary key,
  tracker_profile_id uuid references public.profiles on delete set null,
  status text not null check (status in ('live', 'finished', 'retired', 'aborted')),
  match_kind text not null check (match_kind in ('itn', 'fun')),
  best_of int not null,
  games_per_set int not null,
  tiebreak_at int,
  tiebreak_points int not null,
  match_tiebreak_points int,
  final_set_mode text not null check (final_set_mode in ('tiebreak', 'match_tiebreak', 'no_tiebreak')),
  scoring_mode text not null check (scoring_mode in ('ad', 'no_ad')),
  games_start int not null default 0,
  nur_tiebreaks boolean not null default false,
  whistle_mode boolean not null default false,
  whistle_countdown_min int,
  advanced_stats boolean not null default false,
  first_server text check (first_server in ('A', 'B')),
  doubles_first_servers jsonb,
  discipline text not null default 'singles' check (discipline in ('singles', 'doubles')),
  tracker_side text check (tracker_side in ('A', 'B')),
  winner_side text check (winner_side in ('A', 'B')),
  score_summary jsonb,
  share_scope text not null default 'private',
  started_at timestamptz not null,
  finished_at timestamptz,
  created_at timestamptz not null default now(),
  end_reason text check (end_reason in ('completed', 'retired', 'abandoned'))
);
create index on public.matches (tracker_profile_id);
create trigger refuse before insert or update of score_summary, started_at, finished_at on public.matches for each row
  when (not private.has_texts(new.score_summary, 'text') or length(new.score_summary::text) > 300
    or not isfinite(new.started_at) or not isfinite(new.finished_at))
  execute function private.refuse();

create table public.match_players (
  match_id uuid not null references public.matches on delete cascade,
  player_id uuid not null references public.players on delete cascade,
  side text not null check (side in ('A', 'B')),
  participation_status text not null default 'confirmed',
  primary key (match_id, player_id)
);
create index on public.match_players (player_id);

create table public.point_events (
  id uuid primary key,
  match_id uuid not null references public.matches on delete cascade,
  seq int not null,
  event_type text not null,
  actor_side text check (actor_side in ('A', 'B')),
  server_side text check (server_side in ('A', 'B')),
  serve_number int check (serve_number in (1, 2)),
  error_subtype text,
  set_no int,
  game_no int,
  is_tiebreak boolean not null default false,
  target_event_id uuid,
  annotation_kind text,
  annotation_value text,
  payload jsonb not null default '{}',
  occurred_at timestamptz not null
);
create index on public.point_events (match_id);

create table public.match_backups (
  match_id uuid primary key,
  profile_id uuid not null references public.profiles on delete cascade,
  payload jsonb not null,
  updated_at timestamptz not null default now()
);
create index on public.match_backups (profile_id);
create trigger stamp before insert or update on public.match_backups
  for each row execute function private.stamp('updated_at');

create table public.match_tombstones (
  profile_id uuid not null references public.profiles on delete cascade,
  match_id uuid not null,
  -- The ids of its points as they were known then. A recording that ends with another one goes on.
  log text[],
  primary key (profile_id, match_id)
);

create table public.claim_tokens (
  id uuid primary key default gen_random_uuid(),
  ghost_player_id uuid not null references public.players on delete cascade,
  channel text not null,
  token_hash text not null unique,
  expires_at timestamptz not null default now(),
  created_at timestamptz not null default now(),
  used_at timestamptz
);
create index on public.claim_tokens (ghost_player_id);

-- Somebody who stands there scans a code at once. One that is sent may be read days later.
create function private.limit_invite() returns trigger language plpgsql as $$
begin
  if exists (select from public.players where id = new.ghost_player_id and profile_id is not null) then
    perform private.reject('guestTaken', 'P0001');
  end if;
  new.expires_at := now() + case new.channel when 'qr' then interval '24 hours' else interval '7 days' end;
  return new;
end $$;
create trigger limit_invite before insert on public.claim_tokens for each row execute function private.limit_invite();

create table public.claim_requests (
  id uuid primary key default gen_random_uuid(),
  ghost_player_id uuid not null references public.players on delete cascade,
  claiming_profile_id uuid not null references public.profiles on delete cascade,
  tracker_profile_id uuid not null references public.profiles on delete cascade,
  status text not null default 'pending_tracker_confirmation'
    check (status in ('pending_tracker_confirmation', 'confirmed', 'rejected')),
  created_at timestamptz not null default now()
);
create index on public.claim_requests (tracker_profile_id);
create index on public.claim_requests (claiming_profile_id);
create unique index on public.claim_requests (ghost_player_id, claiming_profile_id)
  where status = 'pending_tracker_confirmation';

-- Who may see and write what ------------------------------------------------------------------------------

create function private.tracks_match(p_match uuid) returns boolean
language sql stable security definer set search_path = '' as
$$ select exists (select from public.matches where id = p_match and tracker_profile_id = auth.uid()) $$;

create function private.played(p_match uuid, p_profile uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.match_players m join public.players p on p.id = m.player_id
    where m.match_id = p_match and p.profile_id = p_profile)
$$;

create function private.plays_in_match(p_match uuid) returns boolean language sql stable as
$$ select private.played(p_match, auth.uid()) $$;

create function private.created_player(p_player uuid) returns boolean
language sql stable security definer set search_path = '' as
$$ select exists (select from public.players where id = p_player and created_by = auth.uid()) $$;

-- Whoever played in a match or asks for a guest's results may know the names in it.
create function private.knows_guest(p_player uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.claim_requests where ghost_player_id = p_player and claiming_profile_id = auth.uid())
  or exists (
    select from public.match_players theirs
      join public.match_players mine on mine.match_id = theirs.match_id
      join public.players p on p.id = mine.player_id
    where theirs.player_id = p_player and p.profile_id = auth.uid())
$$;

alter table public.players enable row level security;
create policy "players with an account are known to all" on public.players
  for select to authenticated using (profile_id is not null and merged_into is null);
create policy "guests are known to whoever met them" on public.players
  for select to authenticated using (created_by = (select auth.uid()) or private.knows_guest(id));
create policy "guests are entered by whoever records them" on public.players
  for insert to authenticated with check (
    created_by = (select auth.uid()) and profile_id is null and claim_status = 'unclaimed' and merged_into is null);

create function private.is_foreign_match(p_match uuid) returns boolean
language sql stable security definer set search_path = '' as
$$ select exists (select from public.match_backups where match_id = p_match and profile_id <> auth.uid()) $$;

alter table public.matches enable row level security;
create policy "own recordings" on public.matches
  for all to authenticated using (tracker_profile_id = (select auth.uid()))
  with check (tracker_profile_id = (select auth.uid()) and not private.is_foreign_match(id));
create policy "players see their matches" on public.matches
  for select to authenticated using (private.plays_in_match(id));

alter table public.match_players enable row level security;
create policy "written by the recorder" on public.match_players
  for all to authenticated using (private.tracks_match(match_id)) with check (private.tracks_match(match_id));
create policy "seen by the players" on public.match_players
  for select to authenticated using (private.plays_in_match(match_id));

alter table public.point_events enable row level security;
create policy "written by the recorder" on public.point_events
  for all to authenticated using (private.tracks_match(match_id)) with check (private.tracks_match(match_id));
create policy "seen by the players" on public.point_events
  for select to authenticated using (private.plays_in_match(match_id));

alter table public.match_backups enable row level security;
create policy "own backups" on public.match_backups
  for all to authenticated using (profile_id = (select auth.uid())) with check (profile_id = (select auth.uid()));

-- Told even to those who would leave an existing row alone: they would take the match for backed up.
create function private.refuse_foreign_backup() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if exists (select from public.match_backups where match_id = new.match_id and profile_id <> new.profile_id) then
    perform private.reject('foreignMatch', '42501');
  end if;
  return new;
end $$;
create trigger refuse_foreign_backup before insert on public.match_backups
  for each row execute function private.refuse_foreign_backup();

alter table public.match_tombstones enable row level security;
create policy "own deletions" on public.match_tombstones
  for all to authenticated using (profile_id = (select auth.uid())) with check (profile_id = (select auth.uid()));

-- Discards a match with all that is kept of it, unless another device has recorded on in it: then its backup ends with a
-- point that is not in the log of whoever discarded it. A log that was not at hand is told by the time of its backup. What
-- was handed over has changed by its recorder's corrections alone.
create function public.discard_match(p_match_id uuid, p_log text[] default null, p_backed_up_at timestamptz default null)
returns boolean language plpgsql set search_path = '' as $$
declare
  me uuid := private.require_account();
  backup public.match_backups;
  last_point text;
begin
  select * into backup from public.match_backups where match_id = p_match_id for update;
  last_point := jsonb_path_query_array(backup.payload, '$.events[*] ? (@.event.type != "annotation").id') ->> -1;
  if last_point is not null and last_point <> all (p_log) and backup.updated_at is distinct from p_backed_up_at
    and not backup.payload ? 'handed_over' then
    return false;
  end if;
  insert into public.match_tombstones (profile_id, match_id, log) values (me, p_match_id, p_log)
  on conflict (profile_id, match_id) do update set log = excluded.log;
  delete from public.match_backups where match_id = p_match_id;
  delete from public.matches where id = p_match_id;
  delete from public.posts
  where author_id = me and (match_id = p_match_id or result_key = 'match:' || p_match_id);
  delete from public.oetv_match_recordings
  where recorded_by = me and payload -> 'match' ->> 'id' = p_match_id::text;
  return true;
end $$;

-- Whoever backs up a discarded match anew has recorded on in it.
create function private.take_back_discard() returns trigger language plpgsql set search_path = '' as $$
begin
  delete from public.match_tombstones where profile_id = new.profile_id and match_id = new.match_id;
  return null;
end $$;
create trigger take_back_discard after insert on public.match_backups
  for each row execute function private.take_back_discard();

alter table public.claim_tokens enable row level security;
create policy "invites for own guests" on public.claim_tokens
  for insert to authenticated with check (private.created_player(ghost_player_id));

alter table public.claim_requests enable row level security;
create policy "the recorder decides" on public.claim_requests
  for select to authenticated using (tracker_profile_id = (select auth.uid()));

-- New accounts ---------------------------------------------------------------------------------------------

create function private.welcome_account() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  given_name text := nullif(left(btrim(coalesce(
    new.raw_user_meta_data ->> 'display_name', new.raw_user_meta_data ->> 'full_name', new.raw_user_meta_data ->> 'name'
  )), 100), '');
begin
  insert into public.profiles (id, display_name) values (new.id, given_name) on conflict do nothing;
  if not found then
    return new;
  end if;
  insert into public.players (id, display_name, created_by, profile_id, claim_status)
  values (gen_random_uuid(), coalesce(given_name, 'Spieler'), new.id, new.id, 'claimed');
  perform private.notify(
    profile_id, 'admin_neues_konto', 'Neues Konto', coalesce(given_name, new.email, 'Ohne Namen'),
    jsonb_build_object(
      'actor_id', new.id, 'name', coalesce(given_name, new.email), 'anbieter', new.raw_app_meta_data ->> 'provider'))
  from public.administrators;
  return new;
end $$;
-- Asking for a code makes an account already, and anybody can ask for any address.
create trigger welcome_account after insert or update of email_confirmed_at on auth.users
  for each row when (new.email_confirmed_at is not null) execute function private.welcome_account();

create function private.rename_own_player() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.players set display_name = private.name_of(new.id)
  where profile_id = new.id and merged_into is null;
  return new;
end $$;
create trigger rename_own_player after update of display_name on public.profiles
  for each row when (new.display_name is distinct from old.display_name)
  execute function private.rename_own_player();

-- Guests who turn out to have an account -------------------------------------------------------------------

create function private.invite_with(p_code text) returns public.claim_tokens
language sql stable security definer set search_path = '' as $$
  select * from public.claim_tokens
  where token_hash = encode(sha256(convert_to(upper(btrim(p_code)), 'UTF8')), 'hex')
$$;

create function private.open_invite(p_code text) returns public.claim_tokens
language sql stable security definer set search_path = '' as $$
  select t.* from private.invite_with(p_code) t join public.players p on p.id = t.ghost_player_id
  where t.expires_at > now() and t.used_at is null and p.profile_id is null
$$;

-- What an account has got with a code already; nothing when somebody else used it.
create function private.earlier_claim(p_code text, p_profile uuid) returns text
language sql stable security definer set search_path = '' as $$
  select case when p.profile_id = p_profile then 'confirmed' else r.status end
  from private.invite_with(p_code) t join public.players p on p.id = t.ghost_player_id
  left join public.claim_requests r on r.ghost_player_id = p.id and r.claiming_profile_id = p_profile
    and r.status = 'pending_tracker_confirmation'
  where t.used_at is not null and (p.profile_id = p_profile or r.id is not null)
$$;

-- An invite covers every match its sender recorded against that person, and each match has a guest of its own.
-- Once the sender's account is gone, nothing tells any more which guests belong together. Whoever was claimed by an account
-- that is gone has lost their name with it.
create function private.guests_alike(p_guest uuid) returns setof uuid
language sql stable security definer set search_path = '' as $$
  select other.id from public.players guest join public.players other on other.id = guest.id
    or (other.created_by = guest.created_by and public.fold(other.display_name) = public.fold(guest.display_name)
      and 'claimed' not in (guest.claim_status, other.claim_status))
  where guest.id = p_guest and other.profile_id is null
$$;

create function public.preview_claim(p_token text)
returns table (ghost_name text, tracker_name text, match_count int, ghost_player_id uuid)
language sql stable security definer set search_path = '' as $$
  select p.display_name, private.name_of(p.created_by),
    (select count(distinct match_id)::int from public.match_players
      where player_id in (select private.guests_alike(p.id))),
    p.id
  from private.open_invite(p_token) t join public.players p on p.id = t.ghost_player_id
$$;

-- What tells the matches of an account apart, as the account sees them. Working it out takes longer than comparing it.
create function private.traits_of(p_match jsonb) returns jsonb language sql immutable as $$
  select jsonb_build_object(
    'recorder', p_match -> 'recorder_name',
    'opponents', (
      select jsonb_agg(name order by name) from (
        select public.fold(p ->> 'display_name') as name from jsonb_path_query(p_match, '$.players[*]') p
        where p ->> 'side' <> p_match ->> 'tracker_side') opponents),
    'result', left(p_match ->> 'finished_at', 10) || ' ' || regexp_replace(
      regexp_replace(p_match ->> 'score_summary', '\([^)]*\)', '', 'g'), '(\d+):(\d+)',
      case p_match ->> 'tracker_side' when 'B' then '\2:\1' else '\1:\2' end, 'g'),
    'from', p_match -> 'started_at',
    'to', p_match -> 'finished_at')
$$;

-- Whether these are traits of one match. Names are typed, a slip changes the result, and what is entered later tells another
-- time: two of the three have to agree. Nobody records one match twice.
create function private.is_same_match(p_one jsonb, p_other jsonb) returns boolean language sql immutable as $$
  select p_one -> 'recorder' <> p_other -> 'recorder'
    and 2 <= coalesce(p_one ->> 'opponents' = p_other ->> 'opponents', false)::int
    + coalesce(p_one ->> 'result' = p_other ->> 'result', false)::int
    + coalesce(p_one ->> 'from' <= p_other ->> 'to' and p_other ->> 'from' <= p_one ->> 'to', false)::int
$$;

-- A log after the two players of a side have changed places. By those it tells whose shot it was.
create function private.with_places_changed(p_log jsonb, p_slot text) returns jsonb language sql immutable as $$
  select coalesce(jsonb_agg(case
      when coalesce(target, entry) #>> '{event,actor}' is distinct from p_slot then entry
      when entry #>> '{event,annotationKind}' = 'actor_player'
        then jsonb_set(entry, '{event,value}', to_jsonb(1 - (entry #>> '{event,value}')::int))
      when entry -> 'event' ? 'actorPlayerRef'
        then jsonb_set(entry, '{event,actorPlayerRef}', to_jsonb(1 - (entry #>> '{event,actorPlayerRef}')::int))
      else entry end order by n), '[]')
  from jsonb_path_query(p_log, '$[*]') with ordinality log (entry, n)
    left join jsonb_path_query(p_log, '$[*]') target on target ->> 'id' = entry #>> '{event,targetEventId}'
$$;

-- A backed-up match as the record of somebody who played in it as a guest. It is theirs alone: all ids in it are others. What
-- else the recorder typed stays behind, and so does the match's place in a draw.
create function private.record_for(p_profile uuid, p_guest uuid, p_backup jsonb, p_recorder text) returns jsonb
language plpgsql stable set search_path = '' as $$
declare
  head text := left(md5(p_profile::text || p_guest), 8);
  own jsonb := regexp_replace(
    p_backup::text, '"[0-9a-f]{8}(?=(-[0-9a-f]{4}){3}-[0-9a-f]{12}")', '"' || head, 'g');
  match jsonb := own -> 'match';
  log jsonb := own -> 'events';
  me text := head || substr(p_guest::text, 9);
  side text;
  is_second boolean;
  players jsonb;
begin
  select p ->> 'side' into side from jsonb_path_query(match, '$.players[*]') p where p ->> 'player_id' = me;
  -- An account always comes first on its side.
  select jsonb_agg(
      case p ->> 'player_id' when me
        then p || jsonb_build_object('player_id', p_guest, 'display_name', private.name_of(p_profile), 'is_guest', false)
        else p end
      order by p ->> 'side', p ->> 'player_id' <> me, n),
    min(n) filter (where p ->> 'side' = side) <> min(n) filter (where p ->> 'player_id' = me)
  into players, is_second from jsonb_path_query(match, '$.players[*]') with ordinality u (p, n);
  if is_second then
    log := private.with_places_changed(log, case side when 'A' then 'P1' else 'P2' end);
    -- A result that was typed in tells nothing of who served.
    match := jsonb_set_lax(match, array['first_servers', side],
      to_jsonb(1 - (match #>> array['first_servers', side])::int), true, 'return_target');
  end if;
  select jsonb_object_agg(key, value) into match from jsonb_each(match) where key in (
    'id', 'status', 'discipline', 'winner_side', 'score_summary', 'started_at', 'finished_at', 'played_on', 'created_at',
    'location_name', 'oetv_tournament_name', 'rating_system', 'match_kind', 'best_of', 'games_per_set', 'tiebreak_at',
    'tiebreak_points', 'final_set_mode', 'match_tiebreak_points', 'scoring_mode', 'games_start', 'nur_tiebreaks',
    'whistle_mode', 'whistle_countdown_min', 'advanced_stats', 'first_server', 'first_servers');
  return jsonb_build_object('handed_over', true, 'events', log, 'match', match || jsonb_build_object(
    'tracker_profile_id', p_profile, 'tracker_side', side, 'players', players, 'share_scope', 'private',
    'recorder_name', p_recorder));
end $$;

-- Gives an account the matches that it played as these guests, but for those that it has recorded itself. What it has got
-- follows the recorder's corrections until it is changed: the account's devices write it without the mark.
create function private.hand_over(p_profile uuid, p_guests uuid[]) returns void
language plpgsql security definer set search_path = '' as $$
declare
  known jsonb[];
  played record;
  own jsonb;
  own_id uuid;
  traits jsonb;
begin
  for played in
    -- Anybody can name a guest in a match; only those of the guest's own recorder count.
    select p.id as guest, b.payload, private.name_of(b.profile_id) as recorder
    from public.players p join public.match_players m on m.player_id = p.id
      join public.match_backups b on b.match_id = m.match_id and b.profile_id = p.created_by
    where p.id = any (p_guests) and b.payload #>> '{match,status}' in ('finished', 'retired', 'aborted')
  loop
    begin
      own := private.record_for(p_profile, played.guest, played.payload, played.recorder);
      own_id := own #>> '{match,id}';
      continue when own #>> '{match,tracker_side}' is null or not private.has_texts(own -> 'match', 'score_summary',
        'started_at', 'finished_at', 'played_on', 'created_at', 'location_name', 'oetv_tournament_name');
      update public.match_backups set payload = own
      where match_id = own_id and profile_id = p_profile and payload ? 'handed_over' and payload <> own;
      continue when exists (select from public.match_backups where match_id = own_id)
        or exists (select from public.match_tombstones where profile_id = p_profile and match_id = own_id);
      known := coalesce(known, array(
        select private.traits_of(payload -> 'match') from public.match_backups where profile_id = p_profile));
      traits := private.traits_of(own -> 'match');
      if exists (select from unnest(known) k where private.is_same_match(k, traits)) then
        -- A later correction must not make it look like another match.
        insert into public.match_tombstones (match_id, profile_id) values (own_id, p_profile);
      else
        insert into public.match_backups (match_id, profile_id, payload) values (own_id, p_profile, own);
        known := array_append(known, traits);
      end if;
    exception when others then
      -- The other matches don't suffer from it.
    end;
  end loop;
end $$;

-- An invite may be taken up while the match is still on, and a match may be corrected after its end. This runs within the
-- recorder's own write, which neither fails nor waits for long because of it.
create function private.hand_over_at_end() returns trigger
language plpgsql security definer set search_path = '' set lock_timeout = '2s' as $$
begin
  -- A project stops a statement after 8 seconds, but only once: its other rows must not take as long again.
  if clock_timestamp() > statement_timestamp() + interval '5 seconds' then
    return null;
  end if;
  -- Somebody may be claiming one of them at this moment.
  perform from public.players where id in (select player_id from public.match_players where match_id = new.match_id)
  order by id for key share;
  perform private.hand_over(p.profile_id, array[p.id])
  from public.match_players m join public.players p on p.id = m.player_id
  where m.match_id = new.match_id and p.merged_into is not null and p.profile_id is not null
    and not private.has_blocked(p.profile_id, p.created_by);
  return null;
exception when others or query_canceled then
  return null;
end $$;
-- What somebody is given goes no further by itself: one write would set off others without end.
create trigger hand_over_at_end after insert or update on public.match_backups for each row
  when (new.payload #>> '{match,status}' <> 'live' and not new.payload ? 'handed_over')
  execute function private.hand_over_at_end();
-- Who played in it may be told later than how it ended.
create trigger hand_over_at_end after insert on public.match_players for each row
  execute function private.hand_over_at_end();

create function private.transfer_guest(p_guest uuid, p_profile uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  own_player uuid := (select id from public.players where profile_id = p_profile and merged_into is null);
  guests uuid[];
begin
  -- Somebody else may be getting them at this moment.
  perform from public.players where id in (select private.guests_alike(p_guest)) order by id for update;
  if not exists (select from public.players where id = p_guest and profile_id is null) then
    perform private.reject('guestTaken', 'P0001');
  end if;
  with claimed as (
    update public.players set profile_id = p_profile, claim_status = 'claimed', merged_into = own_player
    where id in (select private.guests_alike(p_guest)) returning id)
  select array_agg(id) into guests from claimed;
  perform private.hand_over(p_profile, guests);
end $$;

create function public.request_claim(p_token text) returns table (status text)
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.require_account();
  invite public.claim_tokens := private.open_invite(p_token);
  earlier text := private.earlier_claim(p_token, me);
  guest public.players;
  request uuid;
begin
  -- Whoever missed the answer asks again.
  if earlier is not null then
    return query select earlier;
    return;
  end if;
  if invite.id is null then
    perform private.reject('invalidCode', 'P0001');
  end if;
  select * into guest from public.players where id = invite.ghost_player_id;
  if guest.created_by = me then
    perform private.reject('ownCode', 'P0001');
  end if;
  update public.claim_tokens set used_at = now() where id = invite.id;
  -- Code and name together are proof enough, unless the name was taken once the code was known. Otherwise the
  -- recorder has a look.
  if guest.created_by is null or exists (
    select from public.profiles where id = me and named_at < invite.created_at
      and public.fold(display_name) = public.fold(guest.display_name))
  then
    perform private.transfer_guest(guest.id, me);
    return query select 'confirmed';
    return;
  end if;
  insert into public.claim_requests (ghost_player_id, claiming_profile_id, tracker_profile_id)
  values (guest.id, me, guest.created_by)
  on conflict do nothing returning id into request;
  if request is not null then
    perform private.notify(guest.created_by, 'claim_request', 'Anfrage zu deinem Gast',
      format('%s möchte die Stats von „%s“ übernehmen.', private.name_of(me), guest.display_name),
      jsonb_build_object('request_id', request, 'actor_id', me));
  end if;
  return query select 'pending_tracker_confirmation';
end $$;

-- Gives nothing when the recorder has decided so already, and only missed the answer.
create function private.decide_claim(p_request uuid, p_status text) returns public.claim_requests
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.require_account();
  request public.claim_requests;
begin
  update public.claim_requests set status = p_status
  where id = p_request and tracker_profile_id = me and status = 'pending_tracker_confirmation'
  returning * into request;
  if request.id is null and not exists (
    select from public.claim_requests where id = p_request and tracker_profile_id = me and status = p_status)
  then
    perform private.reject('requestGone', 'P0001');
  end if;
  return request;
end $$;

create function public.confirm_claim(p_request_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  request public.claim_requests := private.decide_claim(p_request_id, 'confirmed');
begin
  if request.id is null then
    return;
  end if;
  perform private.transfer_guest(request.ghost_player_id, request.claiming_profile_id);
  perform private.notify(request.claiming_profile_id, 'claim_confirmed', 'Stats übernommen',
    format('%s hat deine Anfrage bestätigt.', private.name_of(request.tracker_profile_id)),
    jsonb_build_object('actor_id', request.tracker_profile_id));
end $$;

create function public.reject_claim(p_request_id uuid) returns void
language sql security definer set search_path = '' as
$$ select private.decide_claim(p_request_id, 'rejected') $$;
