create table public.friendships (
  requester_id uuid not null references public.profiles on delete cascade,
  addressee_id uuid not null references public.profiles on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'accepted', 'blocked')),
  responded_at timestamptz,
  created_at timestamptz not null default now(),
  primary key (requester_id, addressee_id),
  check (requester_id <> addressee_id)
);
create unique index friendships_one_per_pair on public.friendships
  (least(requester_id, addressee_id), greatest(requester_id, addressee_id));
create index on public.friendships (addressee_id);

create table public.user_blocks (
  blocker_id uuid not null references public.profiles on delete cascade,
  blocked_id uuid not null references public.profiles on delete cascade,
  primary key (blocker_id, blocked_id)
);
create index on public.user_blocks (blocked_id);

create table public.courts (
  id uuid primary key default gen_random_uuid(),
  name text not null check (btrim(name) <> ''),
  surface text,
  created_by uuid references public.profiles on delete set null
);
create trigger refuse before insert on public.courts for each row
  when (length(new.name) > 80 or length(new.surface) > 80) execute function private.refuse();

create table public.posts (
  id uuid primary key default gen_random_uuid(),
  author_id uuid not null references public.profiles on delete cascade,
  kind text not null default 'post' check (kind in ('post', 'result')),
  result_key text,
  source text check (source in ('local', 'oetv', 'glta')),
  played_on date,
  won boolean,
  opponent_name text,
  result_line text,
  event_name text,
  tracker_name text,
  match_id uuid,
  oetv_tournament_id text,
  oetv_draw_key text,
  stats_snapshot jsonb,
  has_stats boolean generated always as (stats_snapshot is not null) stored,
  visibility text not null default 'friends' check (visibility in ('private', 'friends', 'public')),
  caption text,
  mentions jsonb not null default '[]',
  image_path text,
  court_id uuid references public.courts on delete set null,
  hidden_at timestamptz,
  created_at timestamptz not null default now(),
  like_count int not null default 0,
  comment_count int not null default 0,
  unique (author_id, result_key)
);
create index on public.posts (created_at desc, id desc);
create index on public.posts (match_id);

-- A text with the people it names: where the name stands in it, how long it is, and whose it is.
create function private.are_mentions(p_mentions jsonb) returns boolean language sql immutable parallel safe as $$
  select private.holds_only(p_mentions,
    '$[*] ? (@.i.type() == "number" && @.n.type() == "number" && @.p.type() == "string")')
    and length(p_mentions::text) <= 50000
$$;

create trigger refuse before insert or update of
    result_key, played_on, opponent_name, result_line, event_name, tracker_name, oetv_tournament_id, oetv_draw_key,
    stats_snapshot, caption, mentions, image_path, hidden_at, created_at
  on public.posts for each row
  when (length(new.caption) > 2000 or not private.are_mentions(new.mentions)
    or greatest(length(new.result_key), length(new.opponent_name), length(new.result_line), length(new.event_name),
      length(new.tracker_name), length(new.oetv_tournament_id), length(new.oetv_draw_key), length(new.image_path)) > 500
    or jsonb_typeof(new.stats_snapshot) <> 'object' or length(new.stats_snapshot::text) > 100000
    or not private.is_current(new.created_at) or not isfinite(new.hidden_at) or not isfinite(new.played_on))
  execute function private.refuse();

-- A match counts as synced once its backup exists, so a post may name a match that has no row yet.
create function public.matches(public.posts) returns setof public.matches rows 1 language sql stable as
$$ select * from public.matches where id = $1.match_id $$;

create table public.post_likes (
  post_id uuid not null references public.posts on delete cascade,
  profile_id uuid not null references public.profiles on delete cascade,
  primary key (post_id, profile_id)
);
create table public.post_tags (
  post_id uuid not null references public.posts on delete cascade,
  profile_id uuid not null references public.profiles on delete cascade,
  primary key (post_id, profile_id)
);
create table public.post_side_members (
  post_id uuid not null references public.posts on delete cascade,
  profile_id uuid not null references public.profiles on delete cascade,
  primary key (post_id, profile_id)
);
create index on public.post_likes (profile_id);
create index on public.post_tags (profile_id);
create index on public.post_side_members (profile_id);

create table public.post_comments (
  id uuid primary key default gen_random_uuid(),
  post_id uuid not null references public.posts on delete cascade,
  author_id uuid not null references public.profiles on delete cascade,
  body text not null check (body <> '' and length(body) <= 500),
  mentions jsonb not null default '[]',
  created_at timestamptz not null default now()
);
create index on public.post_comments (post_id, created_at);
create index on public.post_comments (author_id);
create trigger refuse before insert on public.post_comments for each row
  when (not private.are_mentions(new.mentions)) execute function private.refuse();

create table public.post_contributions (
  id uuid primary key default gen_random_uuid(),
  post_id uuid not null references public.posts on delete cascade,
  author_id uuid not null references public.profiles on delete cascade,
  body text,
  image_path text,
  mentions jsonb not null default '[]',
  created_at timestamptz not null default now(),
  updated_at timestamptz,
  unique (post_id, author_id),
  check (body is not null or image_path is not null)
);
create index on public.post_contributions (author_id);
create trigger refuse before insert or update on public.post_contributions for each row
  when (length(new.body) > 1000 or length(new.image_path) > 500 or not private.are_mentions(new.mentions))
  execute function private.refuse();

create table public.abuse_reports (
  id uuid primary key default gen_random_uuid(),
  created_at timestamptz not null default now(),
  reporter_profile_id uuid not null references public.profiles on delete cascade,
  post_id uuid references public.posts on delete set null,
  comment_id uuid references public.post_comments on delete set null,
  reported_profile_id uuid references public.profiles on delete set null,
  reason text not null check (length(reason) <= 500),
  reported_text text
);

-- What somebody is reported for can be deleted or changed by its author at any time.
create function private.keep_reported_text() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.reported_text := case when new.comment_id is null
    then (select caption from public.posts where id = new.post_id)
    else (select body from public.post_comments where id = new.comment_id) end;
  return new;
end $$;
create trigger keep_reported_text before insert on public.abuse_reports
  for each row execute function private.keep_reported_text();

-- Who may see and write what ------------------------------------------------------------------------------

create function private.is_friend(p_profile uuid, p_other uuid default auth.uid()) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.friendships where status = 'accepted'
      and (requester_id, addressee_id) in ((p_profile, p_other), (p_other, p_profile)))
$$;

create function private.has_blocked(p_profile uuid, p_other uuid) returns boolean
language sql stable security definer set search_path = '' as
$$ select exists (select from public.user_blocks where blocker_id = p_profile and blocked_id = p_other) $$;

create function private.is_side_member(p_post uuid, p_profile uuid default auth.uid()) returns boolean
language sql stable security definer set search_path = '' as
$$ select exists (select from public.post_side_members where post_id = p_post and profile_id = p_profile) $$;

create function private.wrote_post(p_post uuid) returns boolean
language sql stable security definer set search_path = '' as
$$ select exists (select from public.posts where id = p_post and author_id = auth.uid()) $$;

-- Players of a card see it also while it is hidden from everybody else.
create function private.may_see_post(
  p_id uuid, p_author uuid, p_visibility text, p_hidden_at timestamptz, p_viewer uuid default auth.uid()
) returns boolean language sql stable set search_path = '' as $$
  select coalesce(p_author = p_viewer, false) or (
    p_visibility <> 'private' and not private.has_blocked(p_author, p_viewer) and (
      (p_hidden_at is null and (p_visibility = 'public' or private.is_friend(p_author, p_viewer)))
      or private.is_side_member(p_id, p_viewer)))
$$;

create function private.sees_post(p_post uuid, p_viewer uuid default auth.uid()) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.posts
    where id = p_post and private.may_see_post(id, author_id, visibility, hidden_at, p_viewer))
$$;

-- What somebody wrote under a post is hidden from all its readers while the post's author has blocked them.
create function private.sees_words(p_post uuid, p_writer uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.posts
    where id = p_post and private.may_see_post(id, author_id, visibility, hidden_at)
      and not exists (select from public.user_blocks where blocker_id = author_id and blocked_id = p_writer))
$$;

-- Whose posts for friends the viewer may see, and the cards that they played on.
create function private.friends() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select case requester_id when auth.uid() then addressee_id else requester_id end
  from public.friendships where status = 'accepted' and auth.uid() in (requester_id, addressee_id)
$$;

create function private.played_cards() returns setof uuid
language sql stable security definer set search_path = '' as
$$ select post_id from public.post_side_members where profile_id = auth.uid() $$;

-- Only who recorded or played a match can show it to others.
create function private.sees_post_of_match(p_match uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.posts p where match_id = p_match and private.may_see_post(id, author_id, visibility, hidden_at)
      and (exists (select from public.matches where id = p_match and tracker_profile_id = p.author_id)
        or private.played(p_match, p.author_id)))
$$;

create policy "shown with a post" on public.matches
  for select to anon, authenticated using (private.sees_post_of_match(id));

alter table public.friendships enable row level security;
create policy "both sides see it" on public.friendships
  for select to authenticated using ((select auth.uid()) in (requester_id, addressee_id));
create policy "asking" on public.friendships for insert to authenticated with check (
  requester_id = (select auth.uid()) and status = 'pending' and not private.has_blocked(addressee_id, requester_id));
-- A request can be accepted after it was declined, but not once its sender has blocked whom they asked.
create policy "answering" on public.friendships for update to authenticated
  using (addressee_id = (select auth.uid())) with check (
    addressee_id = (select auth.uid()) and (status <> 'accepted' or not private.has_blocked(requester_id, addressee_id)));
revoke insert, update, delete on public.friendships from anon, authenticated;
grant insert (requester_id, addressee_id, status), update (status, responded_at) on public.friendships to authenticated;

create function private.ask_for_friendship() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Whoever asks in another one's name is refused without a word about those two.
  if new.requester_id <> auth.uid() then
    return new;
  end if;
  -- Whoever declined a request can still ask in turn.
  delete from public.friendships
  where requester_id = new.addressee_id and addressee_id = new.requester_id and status = 'blocked';
  -- Whoever missed the answer asks again; the request stands as it is.
  if exists (
    select from public.friendships
    where requester_id = new.requester_id and addressee_id = new.addressee_id and status <> 'blocked')
  then
    return null;
  end if;
  -- Both have looked each other up at the same time.
  if exists (
    select from public.friendships
    where requester_id = new.addressee_id and addressee_id = new.requester_id and status = 'pending')
  then
    perform private.reject('askedYou', '42501');
  end if;
  if private.has_blocked(new.addressee_id, new.requester_id) or exists (
    select from public.friendships
    where (requester_id, addressee_id) in (
      (new.requester_id, new.addressee_id), (new.addressee_id, new.requester_id)))
  then
    perform private.reject('noRequestNow', '42501');
  end if;
  -- The other one could not accept it.
  if private.has_blocked(new.requester_id, new.addressee_id) then
    perform private.reject('youBlocked', '42501');
  end if;
  return new;
end $$;
create trigger ask_for_friendship before insert on public.friendships
  for each row execute function private.ask_for_friendship();

alter table public.user_blocks enable row level security;
create policy "own blocks" on public.user_blocks for all to authenticated
  using (blocker_id = (select auth.uid())) with check (blocker_id = (select auth.uid()));

-- Otherwise the other one could still become a friend.
create function private.end_requests() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.friendships
  where status = 'pending' and (requester_id, addressee_id) in (
    (new.blocker_id, new.blocked_id), (new.blocked_id, new.blocker_id));
  return null;
end $$;
create trigger end_requests after insert on public.user_blocks
  for each row execute function private.end_requests();

create view public.my_blocked_ids with (security_invoker = true) as
  select blocked_id from public.user_blocks where blocker_id = auth.uid();

alter table public.courts enable row level security;
create policy "known to all accounts" on public.courts for select to authenticated using (true);
create policy "entered by accounts" on public.courts
  for insert to authenticated with check (created_by = (select auth.uid()));

alter table public.posts enable row level security;
-- Most posts are for the friends of strangers. Those are passed over without asking about each of them.
create policy "by visibility" on public.posts for select to anon, authenticated using (
  (visibility = 'public' or author_id = (select auth.uid()) or author_id in (select private.friends())
    or id in (select private.played_cards()))
  and private.may_see_post(id, author_id, visibility, hidden_at));
create policy "writing as oneself" on public.posts
  for insert to authenticated with check (author_id = (select auth.uid()));
create policy "changing own posts" on public.posts for update to authenticated
  using (author_id = (select auth.uid())) with check (author_id = (select auth.uid()));
create policy "deleting own posts" on public.posts
  for delete to authenticated using (author_id = (select auth.uid()));
-- Counters belong to the triggers below.
revoke insert, update on public.posts from anon, authenticated;
grant insert (
  id, author_id, kind, result_key, source, played_on, won, opponent_name, result_line, event_name, tracker_name, match_id,
  oetv_tournament_id, oetv_draw_key, stats_snapshot, visibility, caption, mentions, image_path, court_id, hidden_at,
  created_at
), update (
  id, author_id, kind, result_key, source, played_on, won, opponent_name, result_line, event_name, tracker_name, match_id,
  oetv_tournament_id, oetv_draw_key, stats_snapshot, visibility, caption, mentions, image_path, court_id, hidden_at,
  created_at
) on public.posts to authenticated;

alter table public.post_likes enable row level security;
create policy "seen with the post" on public.post_likes
  for select to anon, authenticated using (private.sees_post(post_id));
create policy "liking as oneself" on public.post_likes for insert to authenticated
  with check (profile_id = (select auth.uid()) and private.sees_post(post_id));
create policy "taking back own likes" on public.post_likes
  for delete to authenticated using (profile_id = (select auth.uid()));

alter table public.post_tags enable row level security;
create policy "seen with the post" on public.post_tags
  for select to anon, authenticated using (private.sees_post(post_id));
-- Only friends can be tagged or mentioned, so that nobody is called by strangers.
create policy "written by the post's author" on public.post_tags for all to authenticated
  using (private.wrote_post(post_id)) with check (private.wrote_post(post_id) and private.is_friend(profile_id));

alter table public.post_side_members enable row level security;
create policy "seen with the post" on public.post_side_members
  for select to anon, authenticated using (private.sees_post(post_id));
-- They see the post also while it is hidden, so strangers can't be named here either.
create policy "named by the post's author" on public.post_side_members for insert to authenticated with check (
  private.wrote_post(post_id) and (profile_id = (select auth.uid()) or private.is_friend(profile_id)));

-- Passed over, not refused: the others are named all the same, and nobody hears who has blocked them.
create function private.pass_over_blocked() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if private.has_blocked(new.profile_id, auth.uid()) or private.has_blocked(auth.uid(), new.profile_id) then
    return null;
  end if;
  return new;
end $$;
create trigger pass_over_blocked before insert on public.post_tags
  for each row execute function private.pass_over_blocked();
create trigger pass_over_blocked before insert on public.post_side_members
  for each row execute function private.pass_over_blocked();

alter table public.post_comments enable row level security;
create policy "seen with the post" on public.post_comments
  for select to anon, authenticated using (private.sees_words(post_id, author_id));
create policy "writing as oneself" on public.post_comments for insert to authenticated
  with check (author_id = (select auth.uid()) and private.sees_post(post_id));
revoke insert, update on public.post_comments from anon, authenticated;
grant insert (id, post_id, author_id, body, mentions) on public.post_comments to authenticated;
create policy "deleted by its author or the post's" on public.post_comments
  for delete to authenticated using (author_id = (select auth.uid()) or private.wrote_post(post_id));

alter table public.post_contributions enable row level security;
create policy "seen with the post" on public.post_contributions
  for select to anon, authenticated using (private.sees_words(post_id, author_id));
create policy "written by the players of a card" on public.post_contributions for all to authenticated
  using (author_id = (select auth.uid()))
  with check (author_id = (select auth.uid()) and private.is_side_member(post_id) and private.sees_post(post_id));

-- A post that somebody has open may be deleted or closed to them meanwhile.
create function private.require_post() returns trigger language plpgsql as $$
begin
  if current_user = 'authenticated' and not private.sees_post(new.post_id) then
    perform private.reject('postGone', '42501');
  end if;
  return new;
end $$;
create trigger require_post before insert on public.post_likes
  for each row execute function private.require_post();
create trigger require_post before insert on public.post_comments
  for each row execute function private.require_post();
create trigger require_post before insert on public.post_contributions
  for each row execute function private.require_post();

alter table public.abuse_reports enable row level security;
create policy "reporting as oneself" on public.abuse_reports
  for insert to authenticated with check (reporter_profile_id = (select auth.uid()));

-- Counters and notifications -------------------------------------------------------------------------------

create function private.tell_about_post(
  p_actor uuid, p_profile uuid, p_post uuid, p_kind text, p_title text, p_body text, p_data jsonb default '{}'
) returns void language sql security definer set search_path = '' as $$
  select private.notify_once(p_profile, p_kind, p_title, format(p_body, private.name_of(p_actor)),
    p_data || jsonb_build_object('post_id', p_post, 'actor_id', p_actor, 'actor_name', private.name_of(p_actor)),
    p_data || jsonb_build_object('post_id', p_post, 'actor_id', p_actor),
    p_kind = 'mention' or p_data @> '{"event": "comment"}')
  -- Nobody hears of a post that they cannot open.
  where p_profile <> p_actor and not private.has_blocked(p_profile, p_actor) and private.sees_post(p_post, p_profile)
$$;

create function private.mentioned(p_mentions jsonb) returns setof text language sql immutable as $$
  select m ->> 'p' from jsonb_array_elements(case jsonb_typeof(p_mentions) when 'array' then p_mentions else '[]' end) m
$$;

create function private.tell_mentioned() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.tell_about_post(
    new.author_id, p.id, coalesce((to_jsonb(new) ->> 'post_id')::uuid, new.id),
    'mention', 'Du wurdest erwähnt', '%s hat dich erwähnt.')
  from public.profiles p join public.friendships f
    on f.status = 'accepted' and (f.requester_id, f.addressee_id) in ((p.id, new.author_id), (new.author_id, p.id))
  where p.id::text in (
    select private.mentioned(new.mentions)
    except select private.mentioned(case tg_op when 'UPDATE' then old.mentions end)
    -- A post's author hears of the comment.
    except select author_id::text from public.posts
    where tg_table_name = 'post_comments' and id = (to_jsonb(new) ->> 'post_id')::uuid);
  return null;
end $$;
create trigger tell_mentioned after insert or update of mentions on public.posts
  for each row execute function private.tell_mentioned();
create trigger tell_mentioned after insert on public.post_comments
  for each row execute function private.tell_mentioned();
create trigger tell_mentioned after insert or update of mentions on public.post_contributions
  for each row execute function private.tell_mentioned();

create function private.count_like() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'DELETE' then
    update public.posts set like_count = like_count - 1 where id = old.post_id;
    return null;
  end if;
  update public.posts set like_count = like_count + 1 where id = new.post_id;
  perform private.tell_about_post(
    new.profile_id, author_id, id, 'match_shared', 'Neues Like', '%s gefällt dein Beitrag.', '{"event": "like"}')
  from public.posts where id = new.post_id;
  return null;
end $$;
create trigger count_like after insert or delete on public.post_likes
  for each row execute function private.count_like();

create function private.count_comment() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'DELETE' then
    update public.posts set comment_count = comment_count - 1 where id = old.post_id;
    return null;
  end if;
  update public.posts set comment_count = comment_count + 1 where id = new.post_id;
  perform private.tell_about_post(
    new.author_id, author_id, id, 'match_shared', 'Neuer Kommentar', '%s hat deinen Beitrag kommentiert.',
    '{"event": "comment"}')
  from public.posts where id = new.post_id;
  return null;
end $$;
create trigger count_comment after insert or delete on public.post_comments
  for each row execute function private.count_comment();

create function private.tell_tagged() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.tell_about_post(
    author_id, new.profile_id, id, 'participation_invite', 'Du wurdest markiert',
    '%s hat dich in einem Beitrag markiert.')
  -- Who is mentioned there as well has heard of it.
  from public.posts
  where id = new.post_id and not mentions @> jsonb_build_array(jsonb_build_object('p', new.profile_id));
  return null;
end $$;
create trigger tell_tagged after insert on public.post_tags
  for each row execute function private.tell_tagged();

create function private.tell_friend() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'INSERT' then
    -- Blocking somebody takes a request back, so it can be sent again and again.
    perform private.notify_once(new.addressee_id, 'friend_request', 'Neue Freundschaftsanfrage',
      format('%s möchte mit dir befreundet sein.', private.name_of(new.requester_id)),
      jsonb_build_object('actor_name', private.name_of(new.requester_id), 'requester_id', new.requester_id),
      jsonb_build_object('requester_id', new.requester_id));
  elsif new.status = 'accepted' and old.status <> 'accepted' then
    perform private.notify_once(new.requester_id, 'friend_accepted', 'Anfrage angenommen',
      format('%s hat deine Anfrage angenommen.', private.name_of(new.addressee_id)),
      jsonb_build_object('actor_name', private.name_of(new.addressee_id), 'friend_id', new.addressee_id),
      jsonb_build_object('friend_id', new.addressee_id));
  end if;
  return null;
end $$;
create trigger tell_friend after insert or update of status on public.friendships
  for each row execute function private.tell_friend();

-- Pictures -------------------------------------------------------------------------------------------------

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types) values
  ('match-photos', 'match-photos', true, 15728640,
    '{image/jpeg,image/jpg,image/png,image/webp,image/heic,image/heif,image/gif}'),
  ('site', 'site', true, null, null);

create policy "own pictures" on storage.objects for select to authenticated
  using (bucket_id = 'match-photos' and (storage.foldername(name))[1] = (select auth.uid())::text);
create policy "storing own pictures" on storage.objects for insert to authenticated
  with check (bucket_id = 'match-photos' and (storage.foldername(name))[1] = (select auth.uid())::text);
create policy "removing own pictures" on storage.objects for delete to authenticated
  using (bucket_id = 'match-photos' and (storage.foldername(name))[1] = (select auth.uid())::text);
