-- The GLTA tour's data, copied by import jobs. Players are found by name, compared folded.

create table public.glta_tournaments (
  guid text primary key,
  kind text not null default 'tournament',
  title text,
  date_from date,
  date_to date,
  city text,
  country text,
  -- As published: a day, a time, nothing, or something no machine reads.
  entry_opens text,
  closing_deadline text,
  withdrawal_deadline text
);

create table public.glta_events (
  tournament_guid text not null references public.glta_tournaments on delete cascade,
  href text not null,
  label text,
  draw_nos int[],
  primary key (tournament_guid, href)
);

create table public.glta_entries (
  tournament_guid text not null,
  event_href text not null,
  row_idx int not null,
  names text[] not null,
  countries text[],
  seed int,
  section text,
  primary key (tournament_guid, event_href, row_idx),
  foreign key (tournament_guid, event_href) references public.glta_events on delete cascade
);
create index on public.glta_entries using gin (names) with (fastupdate = off);

create table public.glta_winners (
  tournament_guid text not null references public.glta_tournaments on delete cascade,
  row_idx int not null,
  event text,
  cells text[],
  players text[],
  primary key (tournament_guid, row_idx)
);
create index on public.glta_winners using gin (private.fold_all(players));

create function private.folded_names(p_side jsonb) returns text[] language sql immutable parallel safe as $$
  select coalesce(array_agg(public.fold(name)), '{}')
  from jsonb_array_elements_text(
    case jsonb_typeof(p_side -> 'names') when 'array' then p_side -> 'names' else '[]' end) name
  where name is not null
$$;

create table public.glta_draw_matches (
  tournament_guid text not null,
  draw_no int not null,
  draw_label text,
  round int not null,
  match_idx int not null,
  side_top jsonb not null,
  side_bottom jsonb,
  sets jsonb not null default '[]',
  status text,
  played_on date,
  start_time text,
  court text,
  superseded_at timestamptz,
  namen_gefaltet text[] generated always as
    (private.folded_names(side_top) || private.folded_names(side_bottom)) stored
);
create unique index on public.glta_draw_matches (tournament_guid, draw_no, round, match_idx)
  where superseded_at is null;
create index on public.glta_draw_matches (tournament_guid, draw_no);
create index on public.glta_draw_matches using gin (namen_gefaltet) with (fastupdate = off);

create function private.has_glta_result(p_sets jsonb, p_top jsonb, p_bottom jsonb) returns boolean
language sql immutable parallel safe as $$
  select jsonb_array_length(p_sets) > 0
    or coalesce((p_top ->> 'won')::boolean, false) or coalesce((p_bottom ->> 'won')::boolean, false)
$$;

-- A replaced row stays where it tells a result, unless the new draw tells it too. Which round is the final, only the
-- rounds of all the draw's matches tell.
create view public.glta_draw_matches_aktuell with (security_invoker = true) as
  select *, array(
    select round from public.glta_draw_matches
    where (tournament_guid, draw_no) = (m.tournament_guid, m.draw_no) and superseded_at is null) as draw_rounds
  from public.glta_draw_matches m
  where superseded_at is null or private.has_glta_result(sets, side_top, side_bottom) and not exists (
    select from public.glta_draw_matches new
    where new.superseded_at is null and (new.tournament_guid, new.draw_no, new.round) = (m.tournament_guid, m.draw_no, m.round)
      and new.namen_gefaltet @> m.namen_gefaltet and new.namen_gefaltet <@ m.namen_gefaltet
      and private.has_glta_result(new.sets, new.side_top, new.side_bottom));

create table public.glta_rankings (
  pub int not null,
  category int not null,
  category_label text,
  level text,
  points numeric,
  rank int,
  name text,
  country text,
  profile_guid text,
  player_no text,
  tournaments int,
  name_gefaltet text generated always as (public.fold(name)) stored
);
create unique index on public.glta_rankings (pub, category, profile_guid);
create index on public.glta_rankings (profile_guid);
create index on public.glta_rankings (name_gefaltet);

-- The words of a name, each after a blank.
create function private.words_of(p_name text) returns text language sql immutable parallel safe as
$$ select ' ' || replace(replace(p_name, ',', ' '), '-', ' ') $$;
create index on public.glta_rankings using gin (private.words_of(name_gefaltet) extensions.gin_trgm_ops);

-- The calendar is for everybody, who plays and wins for members.
select private.open_for_reading('anon, authenticated', 'glta_tournaments', 'glta_events');
select private.open_for_reading('authenticated', 'glta_entries', 'glta_winners', 'glta_draw_matches', 'glta_rankings');

create function public.glta_matches_for_name(p_name text) returns setof public.glta_draw_matches_aktuell
language sql stable set search_path = '' as $$
  select * from public.glta_draw_matches_aktuell where namen_gefaltet @> array[public.fold(p_name)]
  order by tournament_guid, draw_no, round, match_idx
$$;

create function public.glta_h2h(p_a text, p_b text) returns setof public.glta_draw_matches_aktuell
language sql stable set search_path = '' as $$
  select * from public.glta_draw_matches_aktuell
  where namen_gefaltet @> array[public.fold(p_a), public.fold(p_b)] and (
    (public.fold(p_a) = any (private.folded_names(side_top)) and public.fold(p_b) = any (private.folded_names(side_bottom)))
    or (public.fold(p_b) = any (private.folded_names(side_top)) and public.fold(p_a) = any (private.folded_names(side_bottom))))
  order by played_on, tournament_guid, draw_no, round, match_idx
$$;

create function public.glta_titles_for_name(p_name text)
returns table (
  tournament_guid text, doubles boolean, partner text, tournament_name text, date_from date, date_to date,
  city text, country text
) language sql stable set search_path = '' as $$
  select t.guid, cardinality(w.players) > 1,
    (select name from unnest(w.players) name where public.fold(name) <> public.fold(p_name) limit 1),
    t.title, t.date_from, t.date_to, t.city, t.country
  from public.glta_winners w join public.glta_tournaments t on t.guid = w.tournament_guid
  where w.cells[1] = '1' and private.fold_all(w.players) @> array[public.fold(p_name)]
  order by t.date_from desc nulls last, w.row_idx
$$;

create function public.glta_profile_for_name(p_name text)
returns table (profile_guid text, name text, country text, points numeric, rank int)
language sql stable set search_path = '' as $$
  select profile_guid, name, country, points, rank from public.glta_rankings
  where name_gefaltet = public.fold(p_name) and profile_guid is not null
  order by pub desc, points desc nulls last
$$;

-- Every word typed has to begin some word of the name, in any order.
create function public.glta_search_players(p_q text) returns setof public.glta_rankings
language sql stable set search_path = '' as $$
  with words as (
    select array_agg('% ' || regexp_replace(word, '([%_\\])', '\\\1', 'g') || '%' order by length(word) desc) as patterns
    from unnest(string_to_array(public.fold(p_q), ' ')) word where word <> ''
  ), found as (
    select r.profile_guid, max(r.points) as points from public.glta_rankings r, words
    -- The index finds the longest word. It knows nothing of "all".
    where private.words_of(r.name_gefaltet) like words.patterns[1]
      and private.words_of(r.name_gefaltet) like all (words.patterns)
    group by r.profile_guid order by max(r.points) desc nulls last limit 60
  )
  select r.* from public.glta_rankings r join found f using (profile_guid)
  order by f.points desc nulls last, r.profile_guid, r.pub desc, r.category
$$;

-- Linking an account with a player ---------------------------------------------------------------------------

-- Member numbers prove who somebody is, so nobody can read them.
create table public.glta_members (
  member_id text primary key,
  name text not null,
  profile_guid text not null,
  country text
);
alter table public.glta_members enable row level security;

create function private.glta_member(p_name text, p_member_id text) returns setof public.glta_members
language sql stable security definer set search_path = '' as $$
  select * from public.glta_members
  where member_id = btrim(p_member_id) and public.fold(name) = public.fold(p_name)
$$;

-- Counted per account and per player, so that neither many numbers nor many accounts help. The link form tries
-- several spellings of a name with each press.
create function public.glta_link_verify(p_name text, p_member_id text)
returns table (profile_guid text, name text, country text)
language plpgsql security definer set search_path = '' as $$
begin
  if not (private.may_try('glta:' || private.require_account()) and private.may_try('glta:' || public.fold(p_name))) then
    perform private.reject('tooManyTries', 'PT429');
  end if;
  return query select m.profile_guid, m.name, m.country from private.glta_member(p_name, p_member_id) m;
end $$;

create function public.glta_verknuepfen(p_name text, p_member_id text) returns table (profile_guid text)
language plpgsql security definer set search_path = '' as $$
declare
  confirmed record;
begin
  select * into confirmed from public.glta_link_verify(p_name, p_member_id);
  if confirmed.profile_guid is null then
    return;
  end if;
  update public.profiles set glta_player_ref = confirmed.profile_guid, glta_player_name = confirmed.name
  where id = auth.uid();
  return query select confirmed.profile_guid;
end $$;

create function public.glta_verknuepfung_loesen() returns void
language sql security definer set search_path = '' as $$
  update public.profiles set glta_player_ref = null, glta_player_name = null where id = private.require_account()
$$;

create function public.glta_verknuepfte_profile()
returns table (id uuid, display_name text, avatar_url text, glta_player_ref text, glta_player_name text)
language sql stable set search_path = '' as $$
  select id, display_name, avatar_url, glta_player_ref, glta_player_name from public.profiles
  where glta_player_ref is not null order by display_name
$$;

create function public.glta_namen_fuer(p_ids uuid[]) returns table (id uuid, glta_player_name text)
language sql stable set search_path = '' as
$$ select id, glta_player_name from public.profiles where id = any (p_ids[1:500]) $$;

create index on public.profiles (public.fold(display_name));

-- The account behind a name. Of several with the same name, one linked to a federation tells more.
create function public.resolve_player_identity(p_name text)
returns table (profile_id uuid, display_name text, oetv_player_id text, glta_guid text, glta_name text)
language sql stable set search_path = '' as $$
  select id, display_name, oetv_player_id, glta_player_ref, glta_player_name from public.profiles
  where public.fold(display_name) = public.fold(p_name) and public.fold(p_name) <> ''
  order by num_nulls(oetv_player_id, glta_player_ref), id limit 1
$$;
