-- What her business brings. Prices are those of the appointments, so cash that she has marked as paid counts; tips and
-- fees don't. A day is one of the phone's time zone, which every caller names.

create function private.present() returns timestamptz
language sql stable set search_path = '' as 'select now()';

-- An unknown zone counts as UTC.
create function private.known_zone(p_tz text) returns text
language plpgsql stable set search_path = '' as $$
begin
  return case when private.present() at time zone p_tz is null then 'UTC' else p_tz end;
exception when invalid_parameter_value then
  return 'UTC';
end
$$;

-- The clock on her wall.
create function private.present_in(p_tz text) returns timestamp
language sql stable set search_path = '' as 'select private.present() at time zone private.known_zone(p_tz)';

-- Her appointments in the terms of all figures below.
create view private.visits with (security_invoker = true) as
select
  appointment_id, user_id, client, date, start_time, price, paid, status,
  confirmed and status = 'active' as is_booked,
  status_step = 'completed' as is_completed,
  date + start_time as starts,
  date + end_time + case
    when end_time < start_time then interval '1 day'
    when end_time = start_time then interval '1 hour'
    else interval '0'
  end as ends
from api.appointments;

-- What she was paid: `tip` in dollars, `amount` only where it is revenue that no appointment has.
create view private.receipts with (security_invoker = true) as
select
  user_id, client_id, appointment_id, updated_at,
  case
    when appointment_id is null and coalesce(type, '') not in ('tip', 'no-show', 'late-cancellation') then amount
    else 0
  end / 100.0 as amount,
  case when type = 'tip' then coalesce(total_amount, amount) else coalesce(tip_amount, 0) end / 100.0 as tip
from api.payments
where paid;
grant select on private.visits, private.receipts to authenticated;

-- Every day of a range costs work, even an empty one, so a range without end would keep everybody waiting.
create function private.require_ten_years(p_from date, p_to date) returns void
language plpgsql immutable set search_path = '' as $$
begin
  if not (isfinite(p_from) and isfinite(p_to) and p_to - p_from <= 3653) then
    raise exception 'A range has at most ten years' using errcode = 'invalid_parameter_value';
  end if;
end
$$;

create function private.daily_figures(p_user_id text, p_from date, p_to date, p_tz text)
returns table (
  day date, earned numeric, expected numeric, tips numeric,
  booked bigint, done bigint, paid bigint, cancelled bigint, cancelled_amount numeric
)
language sql stable set search_path = '' as $$
  select private.require_ten_years(p_from, p_to);

  -- Materialized, or the zone would be looked up anew for every row.
  with present as materialized (
    select zone, private.present() at time zone zone as local from private.known_zone(p_tz) zone
  ),
  visits as (
    select
      date as day,
      sum(price) filter (where is_booked and paid) as earned,
      sum(price) filter (where is_booked) as expected,
      count(*) filter (where is_booked) as booked,
      count(*) filter (where is_booked and (is_completed or ends <= local)) as done,
      count(*) filter (where is_booked and paid) as paid,
      count(*) filter (where status = 'cancelled') as cancelled,
      sum(price) filter (where status = 'cancelled') as cancelled_amount
    from private.visits, present
    where user_id = p_user_id and date between p_from and p_to
    group by date
  ),
  receipts as (
    select (updated_at at time zone zone)::date as day, sum(amount) as amount, sum(tip) as tips
    from private.receipts, present
    -- No zone is more than a day away.
    where user_id = p_user_id and updated_at between p_from - 1 and p_to + 2
    group by 1
  )
  select
    each::date,
    coalesce(v.earned, 0) + coalesce(r.amount, 0),
    coalesce(v.expected, 0) + coalesce(r.amount, 0),
    coalesce(r.tips, 0),
    coalesce(v.booked, 0), coalesce(v.done, 0), coalesce(v.paid, 0),
    coalesce(v.cancelled, 0), coalesce(v.cancelled_amount, 0)
  from generate_series(p_from, p_to, interval '1 day') each
  left join visits v on v.day = each::date
  left join receipts r on r.day = each::date
$$;

-- This week, from Sunday to Saturday. `p_today` is the phone's day: its clock may turn a little before the server's, and
-- she must not see last week's figures as this week's.
create function api.get_weekly_analytics(p_user_id text, p_tz text default 'UTC', p_today date default null)
returns table (
  actual_profit numeric, projected_profit numeric, total_tips numeric, cancelled_amount numeric,
  appointment_count_actual bigint, appointment_count_projected bigint, cancelled_count bigint
)
language sql stable set search_path = '' as $$
  select private.require_me(p_user_id);

  with week as (
    select today - extract(dow from today)::integer as sunday
    from (select coalesce(p_today, private.present_in(p_tz)::date) as today) present
  )
  select f.earned, f.expected, f.tips, f.cancelled_amount, f.done, f.booked, f.cancelled
  from week, private.daily_figures(p_user_id, sunday, sunday + 6, p_tz) f
  order by f.day
$$;

-- The month of `p_today` in four parts: three weeks, and all days from the 22nd on.
create function api.get_monthly_analytics_v2(p_user_id text, p_tz text default 'UTC', p_today date default null)
returns table (
  actual_profit numeric, projected_profit numeric,
  appointment_count_actual bigint, appointment_count_projected bigint
)
language sql stable set search_path = '' as $$
  select private.require_me(p_user_id);

  with month as (select date_trunc('month', coalesce(p_today, private.present_in(p_tz)))::date as first)
  select sum(f.earned), sum(f.expected), sum(f.done)::bigint, sum(f.booked)::bigint
  from month, private.daily_figures(p_user_id, first, (first + interval '1 month')::date - 1, p_tz) f
  group by least((f.day - first) / 7, 3)
  order by least((f.day - first) / 7, 3)
$$;

-- Which clients her business lives on.
create function api.fetch_beautician_analytics_v1(
  p_user_id text,
  p_limit integer default 50,
  p_offset integer default 0,
  p_tz text default 'UTC'
)
returns table (
  client_id integer, client_name text, total_bookings bigint, last_visit date, avg_tip numeric,
  tip_frequency numeric, tip_trend text, week_bookings bigint, month_bookings bigint, total_spent numeric
)
language sql stable set search_path = '' as $$
  select private.require_me(p_user_id);

  with present as (select private.present_in(p_tz) as local),
  week as (select local::date - extract(dow from local)::integer as sunday from present),
  tips as (
    select appointment_id, sum(tip) as tip
    from private.receipts
    where user_id = p_user_id and appointment_id is not null
    group by appointment_id
    having sum(tip) > 0
  ),
  visits as (
    select
      v.client, v.date, v.price, v.paid, t.tip,
      v.is_completed or v.ends <= local as is_done,
      row_number() over (partition by v.client, t.tip is null order by v.starts desc) as place
    from private.visits v
    cross join present
    left join tips t using (appointment_id)
    where v.user_id = p_user_id and v.is_booked
  ),
  clients as (
    select
      client,
      count(*) filter (where is_done) as visits,
      max(date) filter (where is_done) as last_visit,
      count(*) filter (where date between sunday and sunday + 6) as this_week,
      count(*) filter (where date_trunc('month', date) = date_trunc('month', local)) as this_month,
      coalesce(sum(price) filter (where paid), 0) as spent,
      count(tip) filter (where is_done) as tips,
      avg(tip) filter (where is_done) as tip,
      avg(tip) filter (where is_done and place <= 3) as latest_tips,
      avg(tip) filter (where is_done and place > 3) as earlier_tips
    from visits, present, week
    group by client
  ),
  -- Payments without an appointment.
  others as (
    select r.client_id as client, sum(r.amount) as spent
    from private.receipts r
    where r.user_id = p_user_id and r.client_id is not null and r.amount > 0
    group by r.client_id
  )
  select
    c.client_id, coalesce(link.full_name, c.full_name),
    coalesce(visits, 0), last_visit, coalesce(round(tip, 2), 0),
    coalesce(round(tips::numeric / nullif(visits, 0), 4), 0),
    case when latest_tips > earlier_tips then 'up' when latest_tips < earlier_tips then 'down' else 'stable' end,
    coalesce(this_week, 0), coalesce(this_month, 0), coalesce(clients.spent, 0) + coalesce(others.spent, 0)
  from (select client from clients union select client from others) everybody
  left join clients using (client)
  left join others using (client)
  left join api.client_info c on c.client_id = client
  left join api.client_beautician link on link.client = c.client_id and link.user_id = p_user_id
  order by 10 desc, 1
  limit p_limit offset p_offset
$$;

-- A range of days, day by day, beside as many days right before it.
create function api.fetch_beautician_revenue_insights_v1(p_user_id text, p_date_from date, p_date_to date, p_tz text)
returns jsonb
language sql stable set search_path = '' as $$
  select private.require_me(p_user_id);

  with days as (
    select *, sum(earned) over (order by day) as so_far
    from private.daily_figures(p_user_id, p_date_from, p_date_to, p_tz)
  ),
  range as (
    select
      coalesce(sum(earned), 0) as revenue, coalesce(sum(booked), 0) as booked, coalesce(sum(paid), 0) as paid,
      coalesce(jsonb_agg(jsonb_build_object(
        'date', day, 'revenue', earned, 'cumulative_revenue', so_far,
        'appointments_total', booked, 'appointments_paid', paid, 'appointments_unpaid', booked - paid
      ) order by day), '[]') as daily
    from days
  ),
  before as (
    select coalesce(sum(earned), 0) as revenue
    from private.daily_figures(p_user_id, p_date_from - (p_date_to - p_date_from + 1), p_date_from - 1, p_tz)
  ),
  tickets as (
    select avg(price) as mean, sum(price) / (sum(extract(epoch from ends - starts)) / 3600) as hourly
    from private.visits
    where user_id = p_user_id and date between p_date_from and p_date_to and is_booked and paid
  )
  select jsonb_build_object(
    'summary', jsonb_build_object(
      'total_appointments', range.booked, 'total_revenue', range.revenue,
      'hourly_rate', coalesce(round(hourly, 2), 0), 'avg_ticket', coalesce(round(mean, 2), 0),
      'paid_appointments', range.paid, 'unpaid_appointments', range.booked - range.paid
    ),
    'comparison', jsonb_build_object(
      'previous_period_revenue', before.revenue, 'current_period_revenue', range.revenue,
      'delta_revenue', range.revenue - before.revenue,
      'delta_pct', round((range.revenue - before.revenue) * 100 / nullif(before.revenue, 0), 2)
    ),
    'line_daily', daily
  )
  from range, before, tickets
$$;

-- Her bookings one by one, cancelled ones and no-shows among them; without days, all.
create function api.fetch_beautician_booking_analytics_v1(
  p_user_id text,
  p_limit integer default 50,
  p_offset integer default 0,
  p_date_from date default null,
  p_date_to date default null
)
returns table (
  appointment_id integer, appointment_date date, start_time time, end_time time, client_id integer,
  client_name text, price numeric, paid boolean, payment_state text, status text, created_at timestamptz
)
language sql stable set search_path = '' as $$
  select private.require_me(p_user_id);

  select
    a.appointment_id, a.date, a.start_time, a.end_time, a.client, coalesce(link.full_name, c.full_name),
    a.price, a.paid, case when a.paid then 'paid' else 'unpaid' end, a.status, a.created_at
  from api.appointments a
  left join api.client_info c on c.client_id = a.client
  left join api.client_beautician link on link.client = a.client and link.user_id = a.user_id
  where a.user_id = p_user_id and (a.confirmed or a.status = 'cancelled')
    and a.date >= coalesce(p_date_from, '-infinity') and a.date <= coalesce(p_date_to, 'infinity')
  order by a.date desc, a.start_time desc, a.appointment_id
  limit p_limit offset p_offset
$$;

revoke execute on function
  api.get_weekly_analytics, api.get_monthly_analytics_v2, api.fetch_beautician_analytics_v1,
  api.fetch_beautician_revenue_insights_v1, api.fetch_beautician_booking_analytics_v1
from public;
