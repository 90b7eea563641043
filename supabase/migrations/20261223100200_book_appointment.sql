-- A booking that is repeated may be for another client by then: like a new one, it has to be hers.
drop trigger guard_columns on api.appointments;
create trigger guard_columns before update on api.appointments for each row execute function private.guard_columns(
  'client', 'date', 'start_time', 'end_time', 'type', 'price', 'notes', 'confirmed', 'paid', 'status', 'status_step',
  'has_user_read'
);
alter policy edit on api.appointments
  with check (user_id = (select auth.jwt()->>'sub') and client in (select private.my_client_ids()));

-- An appointment and what was booked are saved together: one without services would block its time unseen. The same
-- key again brings the appointment to what is sent now.
drop function api.book_appointment;
create function api.book_appointment(
  p_client integer,
  p_date date,
  p_start_time time,
  p_end_time time,
  p_price numeric,
  p_notes text default null,
  p_service_ids integer[] default '{}',
  p_package_id integer default null,
  p_add_ons jsonb default '[]',
  p_draft_key uuid default null
) returns api.appointments
language plpgsql set search_path = '' as $$
declare
  booked api.appointments;
begin
  if p_package_id is null and coalesce(cardinality(p_service_ids), 0) = 0 then
    raise exception 'An appointment needs a service or a package' using errcode = 'invalid_parameter_value';
  end if;

  insert into api.appointments
    (user_id, draft_key, client, date, start_time, end_time, price, notes, type, confirmed, status_step)
  values (
    auth.jwt()->>'sub', p_draft_key, p_client, p_date, p_start_time, p_end_time, p_price, p_notes,
    case when p_package_id is null then 'Service' else 'Package' end, true, 'confirmed'
  )
  on conflict (user_id, draft_key) do update
  set (client, date, start_time, end_time, price, notes, type, confirmed, status, status_step) = (
    excluded.client, excluded.date, excluded.start_time, excluded.end_time, excluded.price, excluded.notes,
    excluded.type, excluded.confirmed, excluded.status, excluded.status_step
  )
  returning * into booked;

  delete from api.appointment_services where appointment_id = booked.appointment_id;
  if p_package_id is null then
    insert into api.appointment_services (appointment_id, service_id)
    select booked.appointment_id, service_id
    from unnest(p_service_ids) with ordinality as chosen (service_id, place)
    order by place;
  else
    insert into api.appointment_services (appointment_id, package_id) values (booked.appointment_id, p_package_id);
  end if;

  delete from api.appointment_add_ons where appointment_id = booked.appointment_id;
  insert into api.appointment_add_ons
    (appointment_id, service_id, add_on_id, quantity, price_cents, duration_minutes)
  select booked.appointment_id, service_id, add_on_id, quantity, price_cents, duration_minutes
  from jsonb_populate_recordset(null::api.appointment_add_ons, p_add_ons);
  return booked;
end
$$;
revoke execute on function api.book_appointment from public;
