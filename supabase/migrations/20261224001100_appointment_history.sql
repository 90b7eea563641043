-- All her appointments in one answer, latest first, or the one that is named. One value, because rows would be cut at a
-- thousand and the inbox takes a missing request for a withdrawn one; json, because jsonb takes twice as long to build.
-- It runs with the owner's rights, since those of the caller would be asked for every row: so whatever it names has to
-- be hers, or something that she has booked from the menu of a school.
create function api.fetch_beautician_appointments_history_v1(
  p_user_id text,
  p_offset integer default 0,
  p_appointment_id integer default null
) returns json
language sql stable security definer set search_path = '' as $$
  select private.require_me(p_user_id);

  with history as (
    select
      a.appointment_id as id, a.user_id, a.date, a.start_time, a.end_time, a.notes, a.price, a.paid, a.confirmed,
      a.has_user_read, a.created_at, a.status, a.status_step,
      case
        when a.status = 'cancelled' then 'cancelled'
        when a.status = 'active' and not a.confirmed then 'requested'
      end as bucket,
      -- The reason stands in the notes; anything but null here would hide it.
      null as cancellation_reason,
      json_build_object(
        'id', a.client, 'full_name', coalesce(link.full_name, c.full_name), 'phone', c.phone_number,
        'email', coalesce(link.email, c.email)
      ) as client,
      case when d.id is not null then json_build_object(
        'paid', lower(d.status) in ('paid', 'completed') or coalesce(p.paid, false),
        'amount', coalesce(p.amount, d.amount)
      ) end as deposit,
      payments.entries as payments,
      json_build_object('type', a.type, 'data', case a.type
        when 'Package' then coalesce(package.entry, '{"id": null, "name": null, "services": []}')
        else services.entries
      end) as service,
      add_ons.entries as "addOns"
    from api.appointments a
    left join api.client_info c on c.client_id = a.client
    left join api.client_beautician link on link.client = a.client and link.user_id = a.user_id
    left join api.deposits d on d.appointment_id = a.appointment_id
    left join api.payments p on p.id = d.payment_id
    cross join lateral (
      select coalesce(json_agg(json_build_object(
        'id', id, 'appointment_id', appointment_id, 'amount', amount, 'total_amount', total_amount,
        'tip_amount', tip_amount, 'type', type, 'paid', paid, 'created_at', created_at,
        'payment_link', payment_link, 'name', name
      ) order by created_at, id), '[]') as entries
      from api.payments
      -- "is true" keeps the index of her payments out of this. Without statistics, as in a new database, all of them
      -- would be looked through for each appointment.
      where appointment_id = a.appointment_id and (user_id = p_user_id) is true
    ) payments
    cross join lateral (
      select coalesce(json_agg(json_build_object(
        'service_id', coalesce(s.service_id, -b.id), 'name', coalesce(s.name, b.name),
        'price', b.price, 'duration', b.duration, 'menu_id', s.menu_id,
        'appointment_color', s.appointment_color, 'use_section_color', coalesce(s.use_section_color, false)
      ) order by b.id), '[]') as entries
      from api.appointment_services b
      left join api.services s on s.service_id = b.service_id and (s.user_id = p_user_id or s.school is not null)
      where b.appointment_id = a.appointment_id and coalesce(s.name, b.name) is not null
    ) services
    left join lateral (
      select json_build_object(
        'id', coalesce(k.package_id, -b.id), 'name', coalesce(k.name, b.name), 'price', b.price,
        'duration', b.duration, 'menu_id', k.menu_id,
        'appointment_color', k.appointment_color, 'use_section_color', coalesce(k.use_section_color, false),
        'services', coalesce(b.contents, '[]')
      ) as entry
      from api.appointment_services b
      left join api.packages k on k.package_id = b.package_id and (k.user_id = p_user_id or k.school is not null)
      where b.appointment_id = a.appointment_id and a.type = 'Package' and coalesce(k.name, b.name) is not null
      order by b.id
      limit 1
    ) package on true
    cross join lateral (
      select coalesce(json_agg(json_build_object(
        'id', b.id, 'appointment_id', b.appointment_id, 'service_id', b.service_id, 'add_on_id', b.add_on_id,
        'name', coalesce(o.name, b.name, 'Add-On'), 'description', o.description, 'quantity', b.quantity,
        'price_cents', b.price_cents, 'duration_minutes', b.duration_minutes
      ) order by b.id), '[]') as entries
      from api.appointment_add_ons b
      left join api.add_ons o on o.id = b.add_on_id and o.user_id = p_user_id
      where b.appointment_id = a.appointment_id and b.quantity > 0
    ) add_ons
    where a.user_id = p_user_id and a.appointment_id = coalesce(p_appointment_id, a.appointment_id)
    order by a.date desc, a.start_time desc, a.appointment_id desc
    offset p_offset
  )
  select coalesce(json_agg(history), '[]') from history
$$;
revoke execute on function api.fetch_beautician_appointments_history_v1 from public;
