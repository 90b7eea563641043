-- A plan's new terms are saved before its members are told. Until each of them has been, this has the old ones.
alter table api.subscription_memberships add column terms_members_know jsonb;

create or replace function api.save_membership(
  p_fields jsonb,
  p_added_ids integer[],
  p_membership_id uuid default null,
  p_removed_ids integer[] default '{}'
) returns api.subscription_memberships
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  saved api.subscription_memberships;
  chosen integer[];
  covered integer;
begin
  if p_membership_id is null then
    p_membership_id := coalesce((p_fields->>'membership_id')::uuid, gen_random_uuid());
    insert into api.subscription_memberships (membership_id, user_id, name, order_number)
    select p_membership_id, me, p_fields->>'name', greatest(coalesce(max(order_number), 0), 0) + 1
    from api.subscription_memberships where user_id = me
    on conflict do nothing;
    -- Another try may come with other services.
    delete from api.subscription_membership_services where membership_id = p_membership_id;
  end if;
  update api.subscription_memberships m
  set (name, description, price, interval, interval_count, credits_per_cycle, terms_members_know) = (
    select name, description, price, "interval", interval_count, credits_per_cycle, terms_members_know
    from jsonb_populate_record(m, p_fields)
  )
  where membership_id = p_membership_id and user_id = me
  returning * into saved;
  if not found then
    raise exception 'This membership no longer exists.' using errcode = 'insufficient_privilege';
  end if;

  chosen := array(
    select service_id from api.subscription_membership_services
    where membership_id = saved.membership_id and service_id <> all (p_removed_ids)
    union
    select unnest(p_added_ids)
  );
  delete from api.subscription_membership_services where membership_id = saved.membership_id;
  insert into api.subscription_membership_services (membership_id, service_id, credit_cost)
  select saved.membership_id, service_id, coalesce(price, 0) from api.services
  where service_id = any (chosen) and (user_id = me or school = private.my_school());
  get diagnostics covered = row_count;
  if covered = 0 or covered < cardinality(chosen) then
    raise exception 'Some selected services are no longer available.' using errcode = 'invalid_parameter_value';
  end if;
  return saved;
end
$$;
