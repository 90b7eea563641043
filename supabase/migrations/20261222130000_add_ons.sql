-- An add-on and the services that it is offered with are saved together. Without `p_add_on_id` it is a new one; with
-- an `id` among its fields the call can be repeated when its answer was lost. Columns that `p_fields` leaves out keep
-- their value, services in neither list their assignment, and those that are gone by now are passed over.
create function api.save_add_on(
  p_fields jsonb,
  p_offer_with integer[] default '{}',
  p_withdraw_from integer[] default '{}',
  p_add_on_id uuid default null
) returns api.add_ons
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  saved api.add_ons;
begin
  if p_add_on_id is null then
    p_add_on_id := coalesce((p_fields->>'id')::uuid, gen_random_uuid());
    insert into api.add_ons (id, user_id, name) values (p_add_on_id, me, p_fields->>'name') on conflict do nothing;
  end if;
  update api.add_ons a
  set (name, description, price_cents, duration_minutes, active, max_quantity) = (
    select name, description, price_cents, duration_minutes, active, max_quantity
    from jsonb_populate_record(a, p_fields)
  )
  where id = p_add_on_id and user_id = me
  returning * into saved;
  if not found then
    raise exception 'This add-on is not yours' using errcode = 'insufficient_privilege';
  end if;

  delete from api.service_add_ons where add_on_id = saved.id and service_id = any (p_withdraw_from);
  insert into api.service_add_ons (service_id, add_on_id, user_id)
  select service_id, saved.id, me from api.services where service_id = any (p_offer_with)
  on conflict do nothing;
  return saved;
end
$$;
revoke execute on function api.save_add_on from public;
