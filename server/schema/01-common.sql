-- Helpers of the access rules live here, out of reach of requests. Those that look into protected tables
-- run with their owner's rights, because a rule that asks another protected table would ask itself again.
create schema private;
grant usage on schema private to anon, authenticated, service_role;

-- Names are compared folded: without accents, case or typographic differences. The app folds the same way,
-- letter by letter, and sends folded names to be looked up.
create function public.fold(p_text text) returns text language sql immutable parallel safe as $$
  select btrim(regexp_replace(
    translate(
      replace(replace(replace(replace(
        lower(regexp_replace(normalize(p_text, nfd), '[\u0300-\u036f]', '', 'g')),
        'æ', 'ae'), 'œ', 'oe'), 'ß', 'ss'), 'þ', 'th'),
      'łøđðħŧı‘’“”', 'loddhti''''""'),
    '[\s\u00a0\u1680\u2000-\u200a\u2028\u2029\u202f\u205f\u3000\ufeff]+', ' ', 'g'))
$$;

create function private.fold_all(p_texts text[]) returns text[] language sql immutable parallel safe as $$
  select coalesce(array_agg(public.fold(t) order by n), '{}') from unnest(p_texts) with ordinality u(t, n)
$$;

-- The account that sends the request; refuses when nobody is signed in.
create function private.require_account() returns uuid language plpgsql stable as $$
begin
  if auth.uid() is null then
    raise exception 'Dafür musst du angemeldet sein.' using errcode = '42501';
  end if;
  return auth.uid();
end $$;

-- Tables that import jobs fill and others read. Nothing but those jobs writes them.
create function private.open_for_reading(p_roles text, variadic p_tables text[]) returns void language plpgsql as $$
declare
  name text;
begin
  foreach name in array p_tables loop
    execute format('alter table public.%I enable row level security', name);
    execute format('create policy "open for reading" on public.%I for select to %s using (true)', name, p_roles);
  end loop;
end $$;
revoke execute on function private.open_for_reading from public;
