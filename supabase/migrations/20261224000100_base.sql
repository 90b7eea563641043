-- Everything the app reads and writes stands in the schema `api`. `private` holds what only the database itself calls.
--
-- A professional is known by `auth.jwt()->>'sub'`, the text that the sign-in service calls her; `auth.uid()` would
-- want a uuid. Policies ask for it in a `select` of its own, so that it is read once and not for every row.
--
-- The app makes a `draft_key` with the draft of a new entry. A save that is repeated, because nobody heard of the first
-- one, finds by it the row that is there already.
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

-- For procedures that are told whose data is asked for.
create function private.require_me(p_user_id text) returns void
language plpgsql stable set search_path = '' as $$
begin
  if p_user_id is distinct from auth.jwt()->>'sub' then
    raise exception 'These are not your data' using errcode = 'insufficient_privilege';
  end if;
end
$$;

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

-- Her rows point at her own rows: else she could hang an add-on on the service of another. Services and packages of her
-- school are hers too. The arguments are the pointing column, its table and, where it has another name, the key there.
-- A row that is gone is left to the foreign key, and so is everything that the server writes, which is nobody here.
create function private.guard_reference() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  key text := to_jsonb(new) ->> tg_argv[0];
  target jsonb;
begin
  if key is distinct from to_jsonb(old) ->> tg_argv[0] then
    execute format(
      'select to_jsonb(t) from api.%I t where %I = %L', tg_argv[1], coalesce(tg_argv[2], tg_argv[0]), key
    ) into target;
    if target->>'user_id' <> auth.jwt()->>'sub' and (target->>'school' = private.my_school()) is not true then
      raise exception 'What % of % names is not yours', tg_argv[0], tg_table_name
        using errcode = 'insufficient_privilege';
    end if;
  end if;
  return new;
end
$$;

-- Money, lengths and counts are finite and not negative. Looked at when they change, so that a row from before a rule
-- can still be changed elsewhere.
create function private.guard_amounts() returns trigger
language plpgsql set search_path = '' as $$
declare
  name text;
  amount numeric;
begin
  foreach name in array tg_argv loop
    amount := to_jsonb(new) ->> name;
    if not (amount >= 0 and amount < 'Infinity')
      and amount is distinct from (to_jsonb(old) ->> name)::numeric then
      raise exception 'The % has to be a number that is not negative', replace(name, '_', ' ')
        using errcode = 'check_violation', constraint = tg_table_name || '_' || name || '_check';
    end if;
  end loop;
  return new;
end
$$;
