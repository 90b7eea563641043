-- The app makes this key with the draft of a new entry. A save that is repeated, because nobody heard of the first one,
-- finds by it the row that is there already.
alter table api.service_sections add column draft_key uuid, add unique (user_id, draft_key);
alter table api.services add column draft_key uuid, add unique (user_id, draft_key);
alter table api.packages add column draft_key uuid, add unique (user_id, draft_key);
alter table api.client_beautician add column draft_key uuid, add unique (user_id, draft_key);
alter table api.client_reports add column draft_key uuid, add unique (reporter_user_id, draft_key);
alter table api.appointments add column draft_key uuid, add unique (user_id, draft_key);
alter table api.vacation_hours add column draft_key uuid, add unique (user_id, draft_key);
alter table api.links add column draft_key uuid, add unique (user_id, draft_key);
alter table api.portfolio_images add column draft_key uuid, add unique (user_id, draft_key);

-- A new package may have a `draft_key` among its fields; then the call can be repeated.
create or replace function api.save_package(
  p_fields jsonb,
  p_service_ids integer[],
  p_package_id integer default null
) returns integer
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  saved_id integer := p_package_id;
begin
  if coalesce(cardinality(p_service_ids), 0) = 0 then
    raise exception 'A package needs at least one service' using errcode = 'invalid_parameter_value';
  end if;

  if saved_id is null then
    insert into api.packages (user_id, name, draft_key)
    values (me, p_fields->>'name', (p_fields->>'draft_key')::uuid)
    on conflict (user_id, draft_key) do update set name = excluded.name
    returning package_id into saved_id;
  end if;
  update api.packages p
  set (
    name, description, price, price_type, duration_type, duration,
    menu_id, order_number, appointment_color, use_section_color
  ) = (
    select
      name, description, price, price_type, duration_type, duration,
      menu_id, order_number, appointment_color, use_section_color
    from jsonb_populate_record(p, p_fields)
  )
  where package_id = saved_id and user_id = me;
  if not found then
    raise exception 'This package is not yours' using errcode = 'insufficient_privilege';
  end if;

  delete from api.package_services where package_id = saved_id;
  insert into api.package_services (user_id, package_id, service_id)
  select me, saved_id, service_id
  from unnest(p_service_ids) with ordinality as chosen (service_id, place)
  order by place;
  return saved_id;
end
$$;
