-- A name that one professional gives would be read by every other who knows the number, and by the client. So what she
-- calls a client stands in her own book alone, and the shared row has only the name that the client has entered.
drop function api.find_or_create_client;
create function api.find_or_create_client(p_phone_number text) returns integer
language plpgsql security definer set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  found_id integer;
begin
  insert into api.client_info as known (phone_number)
  values (nullif(p_phone_number, ''))
  on conflict (phone_number) do update set phone_number = known.phone_number
  returning client_id into found_id;

  insert into api.client_lookups (user_id, client_id) values (me, found_id) on conflict do nothing;
  if found and 2000 < (
    select count(*) from api.client_lookups where user_id = me and created_at > now() - interval '24 hours'
  ) then
    -- The app knows the refusal by this name.
    raise exception 'client_lookups_per_day' using errcode = 'program_limit_exceeded';
  end if;
  return found_id;
end
$$;
revoke execute on function api.find_or_create_client from public;

create or replace function api.add_client(
  p_draft_key uuid,
  p_phone_number text,
  p_full_name text,
  p_email text,
  p_notes text
) returns table (client_id integer, is_new boolean)
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
begin
  client_id := api.find_or_create_client(p_phone_number);
  delete from api.client_beautician where user_id = me and draft_key = p_draft_key and client <> client_id;
  insert into api.client_beautician as link (user_id, client, draft_key, full_name, email, notes)
  values (me, client_id, p_draft_key, p_full_name, nullif(p_email, ''), p_notes)
  on conflict (user_id, client) do update
  set full_name = excluded.full_name, email = excluded.email, notes = excluded.notes
  where link.draft_key = excluded.draft_key;
  is_new := found;
  return next;
end
$$;

create or replace function api.import_clients(p_contacts jsonb) returns integer[]
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  contact jsonb;
  place integer;
  client_id integer;
  client_ids integer[] := '{}';
begin
  if jsonb_array_length(p_contacts) > 1000 then
    raise exception 'At most 1,000 contacts can be imported at once' using errcode = 'program_limit_exceeded';
  end if;

  -- Everybody takes shared clients in the same order, so that two imports at once never wait for each other.
  for contact, place in
    select * from jsonb_array_elements(p_contacts) with ordinality order by value->>'phone_number', ordinality
  loop
    select client into client_id from api.client_beautician
    where user_id = me and full_name = contact->>'full_name'
    limit 1;
    if not found then
      client_id := api.find_or_create_client(contact->>'phone_number');
      insert into api.client_beautician (user_id, client, full_name, email)
      values (me, client_id, contact->>'full_name', nullif(contact->>'email', ''))
      on conflict (user_id, client) do nothing;
    end if;
    client_ids[place] := client_id;
  end loop;
  return client_ids;
end
$$;
