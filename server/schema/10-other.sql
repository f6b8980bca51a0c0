-- Written with the publishable key alone: a crash may come before any sign-in.
create table public.crash_reports (
  id bigint generated always as identity primary key,
  source text not null check (length(source) <= 100),
  report text not null check (length(report) <= 39000),
  created_at timestamptz not null default now()
);
alter table public.crash_reports enable row level security;
create policy "everybody can report" on public.crash_reports for insert to anon, authenticated with check (true);
