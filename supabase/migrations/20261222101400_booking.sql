-- The add-on that a line was made from, for as long as it is on her list. No foreign key, because the line stays
-- when the add-on goes; a read of appointments names it like any other related table.
create function api.add_on(line api.appointment_add_ons) returns setof api.add_ons rows 1
language sql stable as $$
  select * from api.add_ons where id = line.add_on_id
$$;
revoke execute on function api.add_on from public;

-- An appointment and what was booked are saved together: one without services would block its time unseen.
create function api.book_appointment(
  p_client integer,
  p_date date,
  p_start_time time,
  p_end_time time,
  p_price numeric,
  p_notes text default null,
  p_service_ids integer[] default '{}',
  p_package_id integer default null
) returns api.appointments
language plpgsql set search_path = '' as $$
declare
  booked api.appointments;
begin
  insert into api.appointments
    (user_id, client, date, start_time, end_time, price, notes, type, confirmed, status_step)
  values (
    auth.jwt()->>'sub', p_client, p_date, p_start_time, p_end_time, p_price, p_notes,
    case when p_package_id is null then 'Service' else 'Package' end, true, 'confirmed'
  )
  returning * into booked;

  if p_package_id is null then
    insert into api.appointment_services (appointment_id, service_id)
    select booked.appointment_id, service_id
    from unnest(p_service_ids) with ordinality as chosen (service_id, place)
    order by place;
  else
    insert into api.appointment_services (appointment_id, package_id) values (booked.appointment_id, p_package_id);
  end if;
  return booked;
end
$$;
revoke execute on function api.book_appointment from public;

-- The list of everybody she has dealt with takes longer with each appointment. Nearly every client stands in her
-- book, so that is looked at first, and the list is made only for somebody who doesn't.
alter policy read on api.client_info using (
  client_id in (select client from api.client_beautician where user_id = (select auth.jwt()->>'sub'))
  or client_id in (select private.my_client_ids())
);
