-- Removes an account with everything personal. A match that somebody else played in under an account of
-- their own stays, because its statistics are theirs too; only the name in it goes.
create function private.delete_account(p_profile uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.matches m where m.tracker_profile_id = p_profile and not exists (
    select from public.match_players mp join public.players p on p.id = mp.player_id
    where mp.match_id = m.id and p.profile_id <> p_profile);
  delete from public.players p where p.created_by = p_profile and p.profile_id is null
    and not exists (select from public.match_players mp where mp.player_id = p.id);
  update public.players set display_name = 'Spieler' where profile_id = p_profile;
  delete from storage.objects where (storage.foldername(name))[1] = p_profile::text;
  delete from auth.users where id = p_profile;
end $$;
revoke execute on function private.delete_account from public, anon, authenticated;
