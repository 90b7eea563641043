-- The weekdays that she has changed: {"Monday": null, "Friday": {"start_time", "end_time", "breaks": [...]}}. Null closes
-- a day. All of it is saved or nothing, so that no day ever stands without its breaks: clients could book into them.
create function api.save_business_hours(p_days jsonb) returns void
language plpgsql set search_path = '' as $$
declare
  weekday text;
  hours jsonb;
  saved integer;
begin
  for weekday, hours in select key, value from jsonb_each(p_days) loop
    if hours = 'null' then
      delete from api.business_hours where user_id = auth.jwt()->>'sub' and day_of_week = weekday;
      continue;
    end if;

    insert into api.business_hours (user_id, day_of_week, start_time, end_time)
    values (auth.jwt()->>'sub', weekday, (hours->>'start_time')::time, (hours->>'end_time')::time)
    on conflict (user_id, day_of_week) do update
    set (start_time, end_time, updated_at) = (excluded.start_time, excluded.end_time, now())
    returning id into saved;

    delete from api.break_hours where business_hour_id = saved;
    insert into api.break_hours (business_hour_id, start_time, end_time)
    select saved, start_time, end_time
    from jsonb_populate_recordset(null::api.break_hours, hours->'breaks');
  end loop;
end
$$;
revoke execute on function api.save_business_hours from public;
