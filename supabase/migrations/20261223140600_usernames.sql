-- A username is the last part of an address on the public site, so the site's own pages keep theirs.
create function private.is_reserved_username(p_username text) returns boolean
language sql immutable set search_path = '' as $$
  select lower(p_username) in ('app', 'terms', 'privacy-policy', 'store')
$$;

-- Looked at when it changes, so that whoever has another one from before can go on editing her profile. A reserved name
-- counts as taken.
create function private.guard_username() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.username is not distinct from old.username then
    return new;
  end if;
  if new.username !~ '^[A-Za-z0-9-]*$' then
    raise exception 'A username has only letters, numbers and hyphens'
      using errcode = 'check_violation', constraint = 'users_username_check';
  end if;
  if private.is_reserved_username(new.username) then
    raise exception 'This username is reserved'
      using errcode = 'unique_violation', constraint = 'users_username_key';
  end if;
  return new;
end
$$;
create trigger guard_username before insert or update on api.users
  for each row execute function private.guard_username();

-- True when the name is neither reserved nor another user's; whose it is stays unsaid.
create or replace function api.is_username_available(p_username text) returns boolean
language sql stable security definer set search_path = '' as $$
  select coalesce(trim(p_username), '') <> '' and not private.is_reserved_username(p_username) and not exists (
    select from api.users
    where username <> '' and lower(username) = lower(p_username) and user_id <> auth.jwt()->>'sub'
  )
$$;
