-- Client ids are consecutive numbers: whoever could link or book any of them could read every client's phone
-- number and e-mail address. So she sees the clients she has dealt with, and adds only those whose phone number
-- she named.

create function private.my_client_ids() returns setof integer
language sql stable security definer set search_path = '' as $$
  select client from api.client_beautician where user_id = auth.jwt()->>'sub'
  union select client from api.appointments where user_id = auth.jwt()->>'sub'
  union select client_id from api.payments where user_id = auth.jwt()->>'sub'
  union select client_id from api.membership_subscriptions where provider_user_id = auth.jwt()->>'sub'
  union select client_id from api.membership_customers where provider_user_id = auth.jwt()->>'sub'
$$;

create function private.may_add_client(p_client_id integer) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from api.client_lookups where user_id = auth.jwt()->>'sub' and client_id = p_client_id)
    or p_client_id in (select private.my_client_ids())
$$;

alter table api.client_info enable row level security;
create policy read on api.client_info for select to authenticated using (client_id in (select private.my_client_ids()));
create policy edit on api.client_info for update to authenticated using (client_id in (select private.my_client_ids()));
create trigger guard_columns before update on api.client_info
  for each row execute function private.guard_columns('email');

alter table api.client_beautician enable row level security;
create policy read on api.client_beautician for select to authenticated using (user_id = (select auth.jwt()->>'sub'));
create policy add on api.client_beautician for insert to authenticated
  with check (user_id = (select auth.jwt()->>'sub') and private.may_add_client(client));
create policy edit on api.client_beautician for update to authenticated using (user_id = (select auth.jwt()->>'sub'));
create policy remove on api.client_beautician for delete to authenticated using (user_id = (select auth.jwt()->>'sub'));
create trigger guard_columns before update on api.client_beautician
  for each row execute function private.guard_columns('full_name', 'notes', 'blocked');

create policy add on api.appointments for insert to authenticated
  with check (user_id = (select auth.jwt()->>'sub') and client in (select private.my_client_ids()));

alter table api.client_lookups enable row level security;

-- Answers with the id alone, so that nobody can ask whose number it is. One statement, so that two calls at once
-- make one client.
create function api.find_or_create_client(p_phone_number text, p_full_name text, p_email text) returns integer
language sql security definer set search_path = '' as $$
  with client as (
    insert into api.client_info as known (phone_number, full_name, email)
    values (nullif(p_phone_number, ''), p_full_name, nullif(p_email, ''))
    on conflict (phone_number) do update set email = coalesce(nullif(known.email, ''), excluded.email)
    returning client_id
  ), lookup as (
    insert into api.client_lookups (user_id, client_id)
    select auth.jwt()->>'sub', client_id from client
    on conflict do nothing
  )
  select client_id from client
$$;
revoke execute on function api.find_or_create_client from public;
