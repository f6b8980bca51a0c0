create table public.player_favorites (
  profile_id uuid not null references public.profiles on delete cascade,
  ref_type text not null check (ref_type in ('user', 'glta', 'local', 'oetv')),
  ref_key text not null,
  display_name text,
  created_at timestamptz not null,
  primary key (profile_id, ref_type, ref_key)
);
alter table public.player_favorites enable row level security;
create policy "own favourites" on public.player_favorites
  for all to authenticated using (profile_id = (select auth.uid())) with check (profile_id = (select auth.uid()));

create function private.rename_favorite() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.player_favorites set display_name = private.name_of(new.id)
  where ref_type = 'user' and ref_key = new.id::text;
  return null;
end $$;
create trigger rename_favorite after update of display_name on public.profiles
  for each row when (new.display_name is distinct from old.display_name)
  execute function private.rename_favorite();

-- No key to the tournaments: a favourite may outlive what it points to.
create table public.oetv_tournament_favorites (
  user_id uuid not null references public.profiles on delete cascade,
  tournament_id text not null,
  primary key (user_id, tournament_id)
);
alter table public.oetv_tournament_favorites enable row level security;
create policy "own favourites" on public.oetv_tournament_favorites
  for all to authenticated using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

-- A GLTA favourite is a profile; its draws know players by name only.
create view private.glta_favorite_matches with (security_invoker = true) as
  select f.ref_key, coalesce(f.display_name, r.name) as player_name, m.*,
    public.fold(coalesce(r.name, f.display_name)) = any (private.folded_names(m.side_top)) as on_top
  from public.player_favorites f
  left join lateral (
    select name from public.glta_rankings where profile_guid = f.ref_key order by pub desc limit 1) r on true
  join public.glta_draw_matches_aktuell m on m.namen_gefaltet @> array[public.fold(coalesce(r.name, f.display_name))]
  where f.profile_id = auth.uid() and f.ref_type = 'glta';
grant select on private.glta_favorite_matches to anon, authenticated;

create function private.names_of(p_side jsonb) returns text[] language sql immutable as $$
  select coalesce(array_agg(name), '{}') from jsonb_array_elements_text(
    case jsonb_typeof(p_side -> 'names') when 'array' then p_side -> 'names' else '[]' end) name
$$;

create function private.glta_score(p_sets jsonb, p_on_top boolean) returns text language sql immutable as $$
  select string_agg(
    case when p_on_top then format('%s:%s', s ->> 'top', s ->> 'bottom') else format('%s:%s', s ->> 'bottom', s ->> 'top') end,
    ' ' order by n)
  from jsonb_array_elements(p_sets) with ordinality u(s, n)
$$;

-- The tour writes "16:00", "4:00 PM" or any words instead of a time.
create function private.time_of_day(p_text text) returns time language sql stable as $$
  select case when btrim(p_text) ~* '^([01]?\d|2[0-3]):[0-5]\d$|^(0?[1-9]|1[0-2]):[0-5]\d\s*[ap]\.?\s*m\.?$'
    then regexp_replace(p_text, '[\s.]', '', 'g')::time end
$$;

create view public.favorite_recent_results with (security_invoker = true) as
  select 'oetv' as source, f.ref_key, coalesce(f.display_name, concat_ws(' ', s.firstname, s.lastname)) as player_name,
    m.event as tournament, t.location_city as venue, m.played_on, d.round_info, null::int as round_no,
    array_remove(array[m.opponent_name, m.opponent_partner_name], null) as opponents, m.won, m.result as score,
    -- A match that left the rating as it was may come without a change; one that is not rated yet has no rating.
    case when m.fed_rank is not null or m.fed_rank_delta <> 0 then coalesce(m.fed_rank_delta, 0) end as itn_delta,
    d.tournament_id as tournament_ref, d.match_key as draw_key, null::int as draw_no, m.match_key as match_ref
  from public.player_favorites f
  join public.oetv_player_matches m on m.player_id = f.ref_key
  left join public.oetv_player_stats s on s.player_id = f.ref_key
  -- The draw match of the same day against the same opponent is the same match.
  left join lateral (
    select * from public.oetv_draw_matches d
    where d.winner_side is not null
      and d.scheduled >= m.played_on::timestamp at time zone 'Europe/Vienna'
      and d.scheduled < (m.played_on + 1)::timestamp at time zone 'Europe/Vienna' and (
      (d.side1_ids @> array[m.player_id] and d.side2_ids @> array[m.opponent_id])
      or (d.side2_ids @> array[m.player_id] and d.side1_ids @> array[m.opponent_id]))
    limit 1) d on true
  left join public.oetv_tournaments t on t.tournament_id = d.tournament_id
  where f.profile_id = auth.uid() and f.ref_type = 'oetv'
  union all
  select 'glta', m.ref_key, m.player_name, t.title, t.city, coalesce(m.played_on, t.date_from), 'R' || m.round, m.round,
    private.names_of(case when m.on_top then m.side_bottom else m.side_top end),
    case
      when coalesce((m.side_top ->> 'won')::boolean, false) then m.on_top
      when coalesce((m.side_bottom ->> 'won')::boolean, false) then not m.on_top
    end,
    private.glta_score(m.sets, m.on_top), null, m.tournament_guid, null, m.draw_no,
    format('%s/%s/%s', m.draw_no, m.round, m.match_idx)
  from private.glta_favorite_matches m left join public.glta_tournaments t on t.guid = m.tournament_guid
  where private.has_glta_result(m.sets, m.side_top, m.side_bottom);

create view public.favorite_upcoming with (security_invoker = true) as
  select 'oetv' as source, f.ref_key, coalesce(f.display_name, concat_ws(' ', s.firstname, s.lastname)) as player_name,
    t.name as tournament, d.competition, d.court_name, d.scheduled as when_at, d.round_info,
    array_remove(case when d.side1_ids @> array[f.ref_key] then d.side2_names else d.side1_names end, '') as opponents,
    d.tournament_id as tournament_ref, d.match_key, null::int[] as draw_rounds
  from public.player_favorites f
  join public.oetv_draw_matches d on d.side1_ids @> array[f.ref_key] or d.side2_ids @> array[f.ref_key]
  left join public.oetv_player_stats s on s.player_id = f.ref_key
  left join public.oetv_tournaments t on t.tournament_id = d.tournament_id
  where f.profile_id = auth.uid() and f.ref_type = 'oetv' and d.superseded_at is null and d.winner_side is null
    and coalesce(btrim(d.result), '') = '' and coalesce(d.scheduled, t.end_date) >= current_date
  union all
  -- The last minute of a day stands for a day whose time is open.
  select 'glta', m.ref_key, m.player_name, t.title, m.draw_label, m.court,
    (m.played_on + coalesce(private.time_of_day(m.start_time), time '23:59')) at time zone 'Europe/Vienna', 'R' || m.round,
    private.names_of(case when m.on_top then m.side_bottom else m.side_top end), m.tournament_guid,
    format('%s/%s/%s', m.draw_no, m.round, m.match_idx),
    -- Nothing here says that a final is one of the consolation draw.
    case when m.draw_no < 100000 then m.draw_rounds end
  from private.glta_favorite_matches m join public.glta_tournaments t on t.guid = m.tournament_guid
  where m.superseded_at is null and coalesce(t.date_to, t.date_from) >= current_date
    and not private.has_glta_result(m.sets, m.side_top, m.side_bottom)
    and cardinality(private.names_of(m.side_top)) > 0 and cardinality(private.names_of(m.side_bottom)) > 0;
