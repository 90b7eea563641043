-- Changes what is booked, all of it or nothing. The fields are `duration` in minutes and `price`, the add-ons the columns
-- of their lines. What isn't given stays as it is. The length counts from the start as it is now: the appointment may have
-- been moved since she opened it. The row is written in any case, since other phones hear of nothing else.
create function api.change_booking(
  p_appointment_id integer,
  p_fields jsonb default '{}',
  p_service_ids integer[] default null,
  p_package_id integer default null,
  p_add_ons jsonb default null
) returns api.appointments
language plpgsql set search_path = '' as $$
declare
  changed api.appointments;
begin
  if p_package_id is null and cardinality(p_service_ids) = 0 then
    raise exception 'An appointment needs a service or a package' using errcode = 'invalid_parameter_value';
  end if;

  update api.appointments
  set
    end_time = coalesce(start_time + make_interval(mins => (p_fields->>'duration')::integer), end_time),
    price = coalesce((p_fields->>'price')::numeric, price),
    type = case
      when p_package_id is not null then 'Package'
      when p_service_ids is not null then 'Service'
      else type
    end
  where appointment_id = p_appointment_id and user_id = auth.jwt()->>'sub'
  returning * into changed;
  if not found then
    raise exception 'This appointment is not yours' using errcode = 'insufficient_privilege';
  end if;

  if p_package_id is not null then
    delete from api.appointment_services where appointment_id = p_appointment_id;
    insert into api.appointment_services (appointment_id, package_id) values (p_appointment_id, p_package_id);
  elsif p_service_ids is not null then
    delete from api.appointment_services where appointment_id = p_appointment_id;
    insert into api.appointment_services (appointment_id, service_id)
    select p_appointment_id, service_id
    from unnest(p_service_ids) with ordinality as chosen (service_id, place)
    order by place;
  end if;

  if p_add_ons is not null then
    delete from api.appointment_add_ons where appointment_id = p_appointment_id;
    insert into api.appointment_add_ons
      (appointment_id, service_id, add_on_id, quantity, price_cents, duration_minutes)
    select p_appointment_id, service_id, add_on_id, quantity, price_cents, duration_minutes
    from jsonb_populate_recordset(null::api.appointment_add_ons, p_add_ons);
  end if;
  return changed;
end
$$;
revoke execute on function api.change_booking from public;
