-- Adds contacts of her phone to her book, each as `find_or_create_client` would, and tells in the order given which
-- client each of them is there. A name that her book has already is taken for the same person: without a number there
-- is nothing else to know a contact by, and an import may be repeated.
create function api.import_clients(p_contacts jsonb) returns integer[]
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  contact jsonb;
  place integer;
  client_id integer;
  client_ids integer[] := '{}';
begin
  -- Everybody takes shared clients in the same order, so that two imports at once never wait for each other.
  for contact, place in
    select * from jsonb_array_elements(p_contacts) with ordinality order by value->>'phone_number', ordinality
  loop
    select client into client_id from api.client_beautician
    where user_id = me and full_name = contact->>'full_name'
    limit 1;
    if not found then
      client_id := api.find_or_create_client(contact->>'phone_number', null, contact->>'email');
      insert into api.client_beautician (user_id, client, full_name)
      values (me, client_id, contact->>'full_name')
      on conflict (user_id, client) do nothing;
    end if;
    client_ids[place] := client_id;
  end loop;
  return client_ids;
end
$$;
revoke execute on function api.import_clients from public;
