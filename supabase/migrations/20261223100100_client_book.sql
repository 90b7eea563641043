-- One address for everybody would let a professional redirect the mail of another's client. So each writes her own,
-- and the one that the client entered when booking serves where she has none.
alter table api.client_beautician add column email text;
drop trigger guard_columns on api.client_beautician;
create trigger guard_columns before update on api.client_beautician
  for each row execute function private.guard_columns('full_name', 'email', 'notes', 'blocked');

drop policy edit on api.client_info;
drop trigger guard_columns on api.client_info;

-- Answers with the id alone, so that nobody can ask whose number it is, and stops who tries numbers in bulk. One
-- statement finds or makes the client, so that two calls at once make one.
drop function api.find_or_create_client;
create function api.find_or_create_client(p_phone_number text, p_full_name text) returns integer
language plpgsql security definer set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  found_id integer;
begin
  insert into api.client_info as known (phone_number, full_name)
  values (nullif(p_phone_number, ''), p_full_name)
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

-- Her new entry of a client. The same key again brings it to what is sent now, and with another number to another
-- client. Whom she had in her book before stays as they are there: then `is_new` is false.
create function api.add_client(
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
  -- Her name for the client is hers alone: others who know the number would read it.
  client_id := api.find_or_create_client(p_phone_number, null);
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
revoke execute on function api.add_client from public;

-- Adds contacts of her phone to her book, each as `find_or_create_client` would, and tells in the order given which
-- client each of them is there. A name that her book has already is taken for the same person: without a number there
-- is nothing else to know a contact by, and an import may be repeated.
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
      client_id := api.find_or_create_client(contact->>'phone_number', null);
      insert into api.client_beautician (user_id, client, full_name, email)
      values (me, client_id, contact->>'full_name', nullif(contact->>'email', ''))
      on conflict (user_id, client) do nothing;
    end if;
    client_ids[place] := client_id;
  end loop;
  return client_ids;
end
$$;

alter policy add on api.client_reports
  with check (reporter_user_id = (select auth.jwt()->>'sub') and client_id in (select private.my_client_ids()));

-- Nobody reads reports in the app, so only this can find the one that a repeated call has made.
create function api.report_client(
  p_draft_key uuid,
  p_client_id integer,
  p_reason text,
  p_note text,
  p_appointment_id integer default null
) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if not exists (select from private.my_client_ids() as mine where mine = p_client_id) then
    raise exception 'This client is not yours' using errcode = 'insufficient_privilege';
  end if;
  insert into api.client_reports
    (reporter_user_id, draft_key, client_id, appointment_id, report_reason, report_note)
  values (auth.jwt()->>'sub', p_draft_key, p_client_id, p_appointment_id, p_reason, p_note)
  on conflict (reporter_user_id, draft_key) do update
  set (client_id, appointment_id, report_reason, report_note)
    = (excluded.client_id, excluded.appointment_id, excluded.report_reason, excluded.report_note);
end
$$;
revoke execute on function api.report_client from public;
