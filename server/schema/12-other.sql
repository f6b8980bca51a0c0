-- Written with the publishable key alone: a crash may come before any sign-in.
create table public.crash_reports (
  id bigint generated always as identity primary key,
  source text not null check (length(source) <= 100),
  report text not null check (length(report) <= 39000),
  created_at timestamptz not null default now()
);
alter table public.crash_reports enable row level security;
create policy "everybody can report" on public.crash_reports for insert to anon, authenticated with check (true);
create index on public.crash_reports (created_at);

-- Every start leaves one too.
create function private.forget_old_reports() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.crash_reports where created_at < now() - interval '30 days';
  return null;
end $$;
create trigger forget_old_reports after insert on public.crash_reports
  for each statement execute function private.forget_old_reports();

create table public.pro_matches (
  id text primary key,
  tour text,
  tournament text,
  round text,
  status text not null,
  scheduled_at timestamptz,
  is_doubles boolean not null default false,
  is_qualifying boolean not null default false,
  stale boolean not null default false,
  p1_name text,
  p2_name text,
  p1_country text,
  p2_country text,
  p1_ranking int,
  p2_ranking int,
  score_line text,
  sets_p1 int,
  sets_p2 int,
  server int
);
select private.open_for_reading('anon, authenticated', 'pro_matches');
