-- Helpers of the access rules live here, out of reach of requests. Those that look into protected tables
-- run with their owner's rights, because a rule that asks another protected table would ask itself again.
create schema private;
grant usage on schema private to anon, authenticated, service_role;

-- Names are compared folded: without accents, case or typographic differences.
create function public.fold(p_text text) returns text language sql immutable parallel safe as $$
  select btrim(regexp_replace(
    translate(
      replace(replace(replace(replace(
        lower(regexp_replace(normalize(p_text, nfd), '[\u0300-\u036f]', '', 'g')),
        'æ', 'ae'), 'œ', 'oe'), 'ß', 'ss'), 'þ', 'th'),
      'łøđðħŧı‘’‚‛′`´“”„‟″', 'loddhti''''''''''''''"""""'),
    '\s+', ' ', 'g'))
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
