-- Removes an account with everything personal. A match that somebody else played in under an account of
-- their own stays, because its statistics are theirs too; only the name in it goes. The server function of this name
-- has made sure who asks, and removed the files.
create function public.delete_account(p_profile uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.matches m where m.tracker_profile_id = p_profile and not exists (
    select from public.match_players mp join public.players p on p.id = mp.player_id
    where mp.match_id = m.id and p.profile_id <> p_profile);
  delete from public.players p where p.created_by = p_profile and p.profile_id is null
    and not exists (select from public.match_players mp where mp.player_id = p.id);
  update public.players set display_name = 'Spieler' where profile_id = p_profile;
  -- What names the account to others tells its id as well.
  delete from public.notifications where strpos(data::text, p_profile::text) > 0;
  delete from public.player_favorites where ref_type = 'user' and ref_key = p_profile::text;
  delete from auth.users where id = p_profile;
end $$;
revoke execute on function public.delete_account from public, anon, authenticated;
grant execute on function public.delete_account to service_role;

create table public.waechter_laeufe (
  id bigint generated always as identity primary key,
  zuletzt timestamptz not null default now(),
  lauf text
);
create table public.push_receipts (
  id bigint generated always as identity primary key,
  expo_token text not null,
  sent_at timestamptz not null default now(),
  status text not null default 'offen' check (status in ('offen', 'ok', 'fehler')),
  grund text
);
alter table public.waechter_laeufe enable row level security;
alter table public.push_receipts enable row level security;

create function public.admin_cockpit() returns jsonb language plpgsql stable security definer set search_path = '' as $$
declare
  accounts jsonb;
begin
  perform private.require_admin();
  select coalesce(jsonb_agg(a order by a.herzschlag desc nulls last, a.angelegt desc), '[]') into accounts from (
    select p.id, coalesce(p.display_name, '—') as name, coalesce(b.last_beat > now() - interval '5 minutes', false) as online,
      b.last_beat as herzschlag, nullif(concat_ws(' ', l.firstname, l.lastname), '') as oetv_name, p.oetv_player_id as oetv,
      l.club_name as oetv_verein, p.glta_player_name as glta_name, p.glta_player_ref as glta, b.platform as plattform,
      b.version, u.raw_app_meta_data ->> 'provider' as anbieter, u.email, u.created_at as angelegt,
      u.last_sign_in_at as anmeldung, (select count(*) from public.posts where author_id = p.id) as posts
    from public.profiles p join auth.users u on u.id = p.id left join public.presence b on b.profile_id = p.id
      left join public.oetv_links l on l.user_id = p.id
  ) a;
  return jsonb_build_object(
    'summen', (
      select jsonb_build_object(
        'online', count(*) filter (where (a ->> 'online')::boolean),
        'heute', count(*) filter (where private.vienna_day((a ->> 'herzschlag')::timestamptz) = private.today()),
        'aktiv7', count(*) filter (where (a ->> 'herzschlag')::timestamptz > now() - interval '7 days'),
        'konten', count(*),
        'neu7', count(*) filter (where (a ->> 'angelegt')::timestamptz > now() - interval '7 days'),
        'oetv', count(*) filter (where a ->> 'oetv' is not null),
        'glta', count(*) filter (where a ->> 'glta' is not null),
        'test', count(*) filter (where a ->> 'email' ~ '[@.]example(\.[a-z]+)?$'),
        -- Every start leaves a report too, which is no fault.
        'meldungen24h', (select count(*) from public.crash_reports
          where source <> 'boot-js' and created_at > now() - interval '1 day'),
        'push', (select count(*) from public.push_tokens),
        'matches', (select count(*) from public.matches),
        'posts', (select count(*) from public.posts))
      from jsonb_array_elements(accounts) a),
    'waechter', (select to_jsonb(w) - 'id' from public.waechter_laeufe w order by zuletzt desc limit 1),
    'pushstand', (
      select jsonb_build_object(
        'geraete', (select count(*) from public.push_tokens),
        'ok', count(distinct expo_token) filter (where status = 'ok'),
        'fehler', count(*) filter (where status = 'fehler'),
        'offen', count(*) filter (where status = 'offen'),
        'gruende', (select coalesce(jsonb_agg(g order by g.n desc), '[]') from (
          select coalesce(grund, 'unbekannt') as grund, count(*) as n from public.push_receipts
          where status = 'fehler' and sent_at > now() - interval '7 days' group by 1) g))
      from public.push_receipts where sent_at > now() - interval '7 days'),
    'verbandswuensche', (select coalesce(jsonb_agg(v order by v.n desc), '[]') from (
      select verband, count(*) as n from public.verband_interesse group by verband) v),
    'konten', accounts,
    'stand', now());
end $$;
