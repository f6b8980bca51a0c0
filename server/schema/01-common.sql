-- A project gives new tables no rights. Row-level security decides about the rows, and some files take rights back, so
-- don't grant on all tables later.
alter default privileges in schema public
  grant select, insert, update, delete on tables to anon, authenticated, service_role;

-- Helpers of the access rules live here, out of reach of requests. Those that look into protected tables
-- run with their owner's rights, because a rule that asks another protected table would ask itself again.
create schema private;
grant usage on schema private to anon, authenticated, service_role;

-- Every hosted project brings it along, switched off.
create extension if not exists pg_trgm with schema extensions;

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

-- Turns a request down. The app has a text for each reason, in the reader's language.
create function private.reject(p_reason text, p_errcode text) returns void language plpgsql as $$
begin
  raise exception '%', p_reason using errcode = p_errcode, hint = p_reason;
end $$;

-- The account that sends the request; refuses when nobody is signed in.
create function private.require_account() returns uuid language plpgsql stable as $$
begin
  if auth.uid() is null then
    perform private.reject('signedOut', '42501');
  end if;
  return auth.uid();
end $$;

-- Tries at a secret are counted in sequences, because those keep their value when a request is taken back: one that
-- cannot write, or wants a single row and gets none, would leave no row behind. Each holds an hour and its tries.
-- A key counts in three of them, which it shares with other keys; the one that others used least tells its own tries.
do $$ begin
  for i in 0..191 loop
    execute format('create sequence private.tries_%s', i);
  end loop;
end $$;

create function private.may_try(p_key text) returns boolean language plpgsql as $$
declare
  this_hour bigint := extract(epoch from date_trunc('hour', now())) * 1000;
  least_used bigint;
begin
  for i in 0..2 loop
    declare
      tries regclass := format('private.tries_%s', i * 64 + (hashtextextended(p_key, i) & 63));
    begin
      if coalesce(pg_sequence_last_value(tries), 0) < this_hour then
        perform setval(tries, this_hour);
      end if;
      least_used := least(least_used, nextval(tries));
    end;
  end loop;
  return least_used <= this_hour + 30;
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

-- What harms its readers is refused where it is written: texts without end, times that stay on top for good, records
-- of another shape. Triggers do it and not checks, because a row from before a limit must still open and be counted.
create function private.refuse() returns trigger language plpgsql as $$
begin
  raise exception 'malformed' using errcode = '23514', hint = 'malformed', table = tg_table_name;
end $$;

-- Whether a record has a text, or nothing, in each of these fields.
create function private.has_texts(p_record jsonb, variadic p_fields text[]) returns boolean
language sql immutable parallel safe as $$
  select jsonb_typeof(p_record) = 'object' and not exists (
    select from unnest(p_fields) field where jsonb_typeof(p_record -> field) not in ('string', 'null'))
$$;

-- Whether a list consists of nothing but what the path lets through.
create function private.holds_only(p_list jsonb, p_path jsonpath) returns boolean language sql immutable parallel safe as
$$ select jsonb_path_query_array(p_list, p_path) = p_list $$;

create function private.is_current(p_time timestamptz) returns boolean language sql stable parallel safe as
$$ select isfinite(p_time) and p_time < now() + interval '1 day' $$;

-- Sets the column named in the trigger to the current time.
create function private.stamp() returns trigger language plpgsql as $$
begin
  return jsonb_populate_record(new, jsonb_build_object(tg_argv[0], now()));
end $$;
