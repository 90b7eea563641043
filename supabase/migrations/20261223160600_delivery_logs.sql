-- What was sent or planned to her clients, newest first. The order needs the index down to the last column: she reads
-- page by page. A filter that is null filters nothing.
drop index api.notification_delivery_logs_user_id_created_at_idx;
create index on api.notification_delivery_logs (user_id, created_at desc, id);
create index on api.notification_delivery_logs (appointment_id);

create function api.fetch_notification_delivery_logs_v1(
  p_user_id text,
  p_limit integer default 50,
  p_offset integer default 0,
  p_channel text default null,
  p_status text default null,
  p_notification_type text default null,
  p_appointment_id integer default null
)
returns setof api.notification_delivery_logs
language sql stable set search_path = '' as $$
  select private.require_me(p_user_id);

  select * from api.notification_delivery_logs
  where user_id = p_user_id
    and (p_channel is null or channel = p_channel)
    and (p_status is null or status = p_status)
    and (p_notification_type is null or notification_type = p_notification_type)
    and (p_appointment_id is null or appointment_id = p_appointment_id)
  order by created_at desc, id
  limit p_limit offset p_offset
$$;
revoke execute on function api.fetch_notification_delivery_logs_v1 from public;
