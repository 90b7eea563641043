-- Everything the app reads and writes stands in the schema `api`. `private` holds what only policies and
-- triggers call.
--
-- A professional is known by `auth.jwt()->>'sub'`, the text that the sign-in service calls her; `auth.uid()` would
-- want a uuid. Policies ask for it in a `select` of its own, so that it is read once and not for every row.
create schema api;
create schema private;

-- For the rule that one professional's appointments do not overlap.
create extension if not exists btree_gist with schema extensions;

-- These hold for every table and procedure to come: row-level security decides, not table privileges. A new
-- procedure is open to visitors until its execute right is revoked from `public`.
grant usage on schema api to anon, authenticated, service_role;
grant usage on schema private to authenticated;
alter default privileges in schema api grant select, insert, update, delete on tables to authenticated, service_role;
alter default privileges in schema api grant execute on functions to authenticated;

-- Names the columns that she may change; all others are the server's. A column that is sent back unchanged
-- passes, because edits often return the whole row. A trigger and not column grants: the sandbox's data
-- service grants every table as a whole.
create function private.guard_columns() returns trigger
language plpgsql set search_path = '' as $$
begin
  if current_user = 'authenticated' and to_jsonb(new) - tg_argv <> to_jsonb(old) - tg_argv then
    raise exception 'Only these columns of % can be changed: %', tg_table_name, array_to_string(tg_argv, ', ')
      using errcode = 'insufficient_privilege';
  end if;
  return new;
end
$$;

-- For procedures that are told whose data is asked for.
create function private.require_me(p_user_id text) returns void
language plpgsql stable set search_path = '' as $$
begin
  if p_user_id is distinct from auth.jwt()->>'sub' then
    raise exception 'These are not your data' using errcode = 'insufficient_privilege';
  end if;
end
$$;
