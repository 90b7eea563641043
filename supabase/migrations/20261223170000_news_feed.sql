-- What she sees of the maker's news, and what is new to her. The list holds one condition for both.
create function api.list_news_feed_for_user(p_limit integer default 50, p_offset integer default 0)
returns table (
  id integer,
  title text,
  subtitle text,
  summary text,
  body text,
  image_url text,
  accent_hex text,
  category text,
  cta_label text,
  cta_route text,
  is_published boolean,
  starts_at timestamptz,
  ends_at timestamptz,
  priority integer,
  published_at timestamptz,
  created_at timestamptz,
  is_new boolean
)
language sql stable security definer set search_path = '' as $$
  select
    n.id, n.title, n.subtitle, n.summary, n.body, n.image_url, n.accent_hex, n.category, n.cta_label, n.cta_route,
    n.is_published, n.starts_at, n.ends_at, n.priority, n.published_at, n.created_at,
    not exists (select from api.news_reads r where r.news_item_id = n.id and r.user_id = auth.jwt()->>'sub')
  from api.news_items n
  where n.is_published
    and coalesce(n.starts_at <= now(), true)
    and coalesce(n.ends_at > now(), true)
  order by n.priority desc nulls last, coalesce(n.published_at, n.created_at) desc, n.id desc
  limit p_limit offset p_offset
$$;
revoke execute on function api.list_news_feed_for_user from public;

create or replace function api.news_feed_unread_count() returns integer
language sql stable security definer set search_path = '' as $$
  select count(*)::integer from api.list_news_feed_for_user(null) where is_new
$$;

create function api.track_news_view_and_read(p_news_item_id integer, p_platform text, p_app_version text)
returns void
language sql security definer set search_path = '' as $$
  insert into api.news_reads (news_item_id, user_id, platform, app_version)
  values (p_news_item_id, auth.jwt()->>'sub', p_platform, p_app_version)
  on conflict do nothing
$$;
revoke execute on function api.track_news_view_and_read from public;
