create table public.tournament_backups (
  tournament_id uuid primary key,
  profile_id uuid not null references public.profiles on delete cascade,
  payload jsonb not null,
  updated_at timestamptz not null default now()
);
create index on public.tournament_backups (profile_id);
create trigger stamp before insert or update on public.tournament_backups
  for each row execute function private.stamp('updated_at');

create table public.shared_tournaments (
  id uuid primary key,
  owner_profile_id uuid not null references public.profiles on delete cascade,
  structure jsonb not null,
  rev int not null default 1
);

create trigger refuse before insert or update on public.shared_tournaments for each row
  when (not private.has_texts(new.structure, 'name', 'location_name', 'status', 'starts_on', 'ends_on')
    or jsonb_typeof(new.structure -> 'events') <> 'array' or length(new.structure::text) > 200000)
  execute function private.refuse();

create table public.shared_tournament_members (
  tournament_id uuid not null references public.shared_tournaments on delete cascade,
  profile_id uuid not null references public.profiles on delete cascade,
  primary key (tournament_id, profile_id)
);
create index on public.shared_tournament_members (profile_id);

create table public.shared_tournament_results (
  id uuid primary key,
  tournament_id uuid not null references public.shared_tournaments on delete cascade,
  event_id uuid not null,
  round text not null,
  won boolean,
  opponent text,
  score text,
  payload jsonb,
  -- Without a reference: the round stays in the tournament of the others when the account goes.
  recorded_by uuid not null,
  -- Text, because devices compare it letter by letter with their own times.
  recorded_at text not null
);
create index on public.shared_tournament_results (tournament_id);
create trigger refuse before insert on public.shared_tournament_results for each row
  when (greatest(length(new.round), length(new.opponent), length(new.score), length(new.recorded_at)) > 500
    or length(new.payload::text) > 5000)
  execute function private.refuse();

create table public.shared_tournament_invites (
  code_hash text primary key,
  tournament_id uuid not null references public.shared_tournaments on delete cascade,
  expires_at timestamptz not null
);
create index on public.shared_tournament_invites (tournament_id);

create function private.is_tournament_member(p_tournament uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.shared_tournament_members where tournament_id = p_tournament and profile_id = auth.uid())
$$;

alter table public.tournament_backups enable row level security;
create policy "own backups" on public.tournament_backups
  for all to authenticated using (profile_id = (select auth.uid())) with check (profile_id = (select auth.uid()));

alter table public.shared_tournaments enable row level security;
create policy "seen by members" on public.shared_tournaments
  for select to authenticated using (private.is_tournament_member(id));
create policy "ended by the owner" on public.shared_tournaments
  for delete to authenticated using (owner_profile_id = (select auth.uid()));

alter table public.shared_tournament_members enable row level security;
create policy "seen by members" on public.shared_tournament_members
  for select to authenticated using (private.is_tournament_member(tournament_id));
create policy "leaving" on public.shared_tournament_members
  for delete to authenticated using (profile_id = (select auth.uid()));

alter table public.shared_tournament_results enable row level security;
create policy "seen by members" on public.shared_tournament_results
  for select to authenticated using (private.is_tournament_member(tournament_id));
create policy "entered by members" on public.shared_tournament_results for insert to authenticated
  with check (recorded_by = (select auth.uid()) and private.is_tournament_member(tournament_id));
create policy "removed by whoever entered them" on public.shared_tournament_results
  for delete to authenticated using (recorded_by = (select auth.uid()));

alter table public.shared_tournament_invites enable row level security;

create function private.raise_revision() returns trigger language plpgsql as $$
begin
  new.rev := old.rev + 1;
  return new;
end $$;
create trigger raise_revision before update on public.shared_tournaments
  for each row when (new.structure is distinct from old.structure) execute function private.raise_revision();

create function public.create_shared_tournament(p_id uuid, p_structure jsonb) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.require_account();
begin
  -- Whoever missed the answer asks again, maybe while the first request still runs.
  insert into public.shared_tournaments (id, owner_profile_id, structure) values (p_id, me, p_structure)
  on conflict do nothing;
  if not exists (select from public.shared_tournaments where id = p_id and owner_profile_id = me) then
    perform private.reject('tournamentOwnerOnly', '42501');
  end if;
  -- After a new sign-in a device finds the tournaments it owns through their members.
  insert into public.shared_tournament_members (tournament_id, profile_id) values (p_id, me)
  on conflict do nothing;
end $$;

create function private.code_hash(p_code text) returns text language sql immutable set search_path = '' as
$$ select encode(sha256(convert_to(upper(btrim(p_code)), 'UTF8')), 'hex') $$;

create function public.rotate_tournament_invite(p_tid uuid) returns text
language plpgsql security definer set search_path = '' as $$
declare
  letters constant text := 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
  random bytea := sha256(convert_to(gen_random_uuid()::text || gen_random_uuid()::text, 'UTF8'));
  code text := '';
begin
  if not exists (
    select from public.shared_tournaments where id = p_tid and owner_profile_id = private.require_account()
  ) then
    perform private.reject('tournamentOwnerOnly', '42501');
  end if;
  for i in 0..7 loop
    code := code || substr(letters, get_byte(random, i) % 32 + 1, 1);
  end loop;
  delete from public.shared_tournament_invites where tournament_id = p_tid;
  insert into public.shared_tournament_invites values (private.code_hash(code), p_tid, now() + interval '72 hours');
  return code;
end $$;

create function public.join_shared_tournament(p_code text) returns jsonb
language plpgsql security definer set search_path = '' as $$
declare
  me uuid := private.require_account();
  joined public.shared_tournaments;
begin
  select t.* into joined from public.shared_tournament_invites i
    join public.shared_tournaments t on t.id = i.tournament_id
    where i.code_hash = private.code_hash(p_code) and i.expires_at > now();
  if joined.id is null then
    return null;
  end if;
  insert into public.shared_tournament_members values (joined.id, me) on conflict do nothing;
  return jsonb_build_object(
    'tournament_id', joined.id, 'structure', joined.structure, 'rev', joined.rev,
    'results', (select coalesce(jsonb_agg(r), '[]') from public.shared_tournament_results r
      where r.tournament_id = joined.id));
end $$;
