create table public.profiles (
  id uuid primary key references auth.users on delete cascade,
  display_name text,
  named_at timestamptz not null default now(),
  avatar_url text,
  home_club text,
  bio text,
  setup_completed_at timestamptz,
  oetv_player_id text,
  glta_player_ref text unique,
  glta_player_name text,
  glta_seed jsonb,
  home_widgets jsonb,
  stat_scope_oetv boolean,
  stat_scope_glta boolean,
  stat_scope_fun boolean,
  notify_glta_continents text[],
  mm_push boolean
);
create index on public.profiles (oetv_player_id);
create index on public.profiles using gin (display_name extensions.gin_trgm_ops);

alter table public.profiles enable row level security;
create policy "signed-in accounts see each other" on public.profiles
  for select to authenticated using (true);
create policy "owners change their profile" on public.profiles
  for update to authenticated using (id = (select auth.uid())) with check (id = (select auth.uid()));

-- Federation identities are proven elsewhere, so their owner can drop the GLTA one but never set it.
revoke insert, update, delete on public.profiles from anon, authenticated;
grant update (
  display_name, avatar_url, home_club, bio, setup_completed_at, home_widgets, stat_scope_oetv, stat_scope_glta,
  stat_scope_fun, notify_glta_continents, mm_push, glta_player_ref, glta_player_name
) on public.profiles to authenticated;

create trigger refuse before insert or update of display_name, avatar_url, home_club, bio, home_widgets
  on public.profiles for each row
  -- A name that comes along with a sign-in may be longer than the field for it.
  when (length(new.display_name) > 100 or length(new.avatar_url) > 500 or length(new.home_club) > 80
    or length(new.bio) > 280 or length(new.home_widgets::text) > 5000)
  execute function private.refuse();

create function private.guard_profile() returns trigger language plpgsql as $$
begin
  -- Procedures run with their owner's rights and are let through.
  if current_user = 'authenticated' and (
    (new.glta_player_ref is not null and new.glta_player_ref is distinct from old.glta_player_ref)
    or (new.glta_player_name is not null and new.glta_player_name is distinct from old.glta_player_name)
  ) then
    perform private.reject('memberNumberNeeded', '42501');
  end if;
  if public.fold(new.display_name) is distinct from public.fold(old.display_name) then
    new.named_at := now();
  end if;
  new.setup_completed_at := coalesce(old.setup_completed_at, new.setup_completed_at);
  return new;
end $$;
create trigger guard_profile before update on public.profiles
  for each row execute function private.guard_profile();

create table public.administrators (
  profile_id uuid primary key references public.profiles on delete cascade
);
alter table public.administrators enable row level security;

create function public.is_admin() returns boolean language sql stable security definer set search_path = '' as
$$ select exists (select from public.administrators where profile_id = auth.uid()) $$;

create function private.require_admin() returns void language plpgsql stable as $$
begin
  if not public.is_admin() then
    perform private.reject('administratorsOnly', '42501');
  end if;
end $$;

create table public.notifications (
  id uuid primary key default gen_random_uuid(),
  profile_id uuid not null references public.profiles on delete cascade,
  kind text not null,
  title text not null,
  body text not null,
  data jsonb,
  read_at timestamptz,
  created_at timestamptz not null default now()
);
create index on public.notifications (profile_id, created_at desc);

alter table public.notifications enable row level security;
create policy "own notifications" on public.notifications
  for select to authenticated using (profile_id = (select auth.uid()));
create policy "marking own notifications as read" on public.notifications
  for update to authenticated using (profile_id = (select auth.uid())) with check (profile_id = (select auth.uid()));
revoke insert, update, delete on public.notifications from anon, authenticated;
grant update (read_at) on public.notifications to authenticated;

create function private.notify(p_profile uuid, p_kind text, p_title text, p_body text, p_data jsonb default '{}')
returns void language sql security definer set search_path = '' as $$
  insert into public.notifications (profile_id, kind, title, body, data)
  select id, p_kind, p_title, coalesce(p_body, ''), p_data from public.profiles where id = p_profile
$$;

-- For what can be done and undone at will: the same message comes once a day. What makes it the same may be less
-- than all of its data. One that always brings something new is silent only until the last one is read.
create function private.notify_once(
  p_profile uuid, p_kind text, p_title text, p_body text, p_data jsonb, p_same jsonb default null,
  p_is_always_new boolean default false
) returns void language sql security definer set search_path = '' as $$
  select private.notify(p_profile, p_kind, p_title, p_body, p_data)
  where not exists (
    select from public.notifications where profile_id = p_profile and kind = p_kind
      and data @> coalesce(p_same, p_data) and created_at > now() - interval '1 day'
      and (read_at is null or not p_is_always_new))
$$;

create function private.name_of(p_profile uuid) returns text
language sql stable security definer set search_path = '' as $$
  select coalesce((select nullif(btrim(display_name), '') from public.profiles where id = p_profile), 'Spieler')
$$;

create table public.push_tokens (
  expo_token text primary key,
  profile_id uuid not null references public.profiles on delete cascade,
  platform text,
  updated_at timestamptz not null default now()
);
create index on public.push_tokens (profile_id);
alter table public.push_tokens enable row level security;
create policy "own devices" on public.push_tokens
  for select to authenticated using (profile_id = (select auth.uid()));
create policy "removing own devices" on public.push_tokens
  for delete to authenticated using (profile_id = (select auth.uid()));
revoke insert, update on public.push_tokens from anon, authenticated;

-- A device changes hands: its token leaves the account that used it before.
create function public.claim_push_token(p_token text, p_platform text) returns void
language sql security definer set search_path = '' as $$
  insert into public.push_tokens (expo_token, profile_id, platform)
  values (p_token, private.require_account(), p_platform)
  on conflict (expo_token) do update
    set profile_id = excluded.profile_id, platform = excluded.platform, updated_at = now()
$$;

create table public.presence (
  profile_id uuid primary key references public.profiles on delete cascade,
  last_beat timestamptz not null default now(),
  version text,
  platform text
);
alter table public.presence enable row level security;

create function public.heartbeat(p_version text, p_platform text) returns void
language sql security definer set search_path = '' as $$
  insert into public.presence (profile_id, version, platform)
  values (private.require_account(), left(p_version, 50), left(p_platform, 50))
  on conflict (profile_id) do update
    set last_beat = now(), version = excluded.version, platform = excluded.platform
$$;

create table public.verband_interesse (
  user_id uuid not null references public.profiles on delete cascade,
  verband text not null,
  primary key (user_id, verband)
);
create trigger refuse before insert or update on public.verband_interesse for each row
  when (length(new.verband) > 20) execute function private.refuse();
alter table public.verband_interesse enable row level security;
create policy "own interests" on public.verband_interesse
  for all to authenticated using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

create function public.mein_profil_links() returns setof public.profiles rows 1
language sql stable set search_path = '' as
$$ select * from public.profiles where id = auth.uid() $$;
