-- Which texts her clients get. Each account has its row from the start.
create table api.sms_settings (
  user_id text primary key references api.users on delete cascade,
  enabled boolean not null default true,
  appointment_reminders boolean not null default true,
  appointment_confirmations boolean not null default true,
  appointment_cancellations boolean not null default true,
  appointment_reschedules boolean not null default true,
  fee_payments boolean default true,
  deposit_charged boolean default true,
  rebooking_text boolean default true,
  fee_charged boolean default true,
  marketing_messages boolean not null default false,
  reminder_hours_before integer not null default 24,
  appointment_reminder_text text not null
    default 'Hi {{their_name}}, this is a reminder that your appointment with {{your_name}} is in 24 hours at {{time}}.',
  appointment_confirmation_text text not null
    default 'Hi {{their_name}}, your appointment has been confirmed for {{date}} at {{time}} with {{your_name}}.',
  appointment_cancellation_text text not null
    default 'Hi {{their_name}}, your appointment scheduled for {{date}} at {{time}} with {{your_name}} has been cancelled.',
  appointment_reschedule_text text not null
    default 'Hi {{their_name}}, your appointment has been rescheduled to {{date}} at {{time}} with {{your_name}}.',
  updated_at timestamptz not null default now()
);
alter table api.sms_settings enable row level security;
create policy own on api.sms_settings to authenticated using (user_id = (select auth.jwt()->>'sub'));
create trigger guard_amounts before insert or update on api.sms_settings
  for each row execute function private.guard_amounts('reminder_hours_before');

create function private.add_sms_settings() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into api.sms_settings (user_id) values (new.user_id);
  return new;
end
$$;
create trigger add_sms_settings after insert on api.users
  for each row execute function private.add_sms_settings();

-- Her prepaid money for texts, in cents. She opens an empty account; only the server moves money.
create table api.user_balances (
  user_id text primary key,
  balance integer not null default 0,
  auto_reload_enabled boolean,
  auto_reload_amount integer,
  updated_at timestamptz not null default now()
);
alter table api.user_balances enable row level security;
create policy read on api.user_balances for select to authenticated using (user_id = (select auth.jwt()->>'sub'));
create policy add on api.user_balances for insert to authenticated with check (
  user_id = (select auth.jwt()->>'sub') and balance = 0 and auto_reload_enabled is null and auto_reload_amount is null
);
create policy edit on api.user_balances for update to authenticated using (user_id = (select auth.jwt()->>'sub'));
create trigger guard_columns before update on api.user_balances
  for each row execute function private.guard_columns('auto_reload_enabled', 'auto_reload_amount', 'updated_at');
create trigger guard_amounts before insert or update on api.user_balances
  for each row execute function private.guard_amounts('auto_reload_amount');

create table api.balance_transactions (
  id uuid primary key default gen_random_uuid(),
  user_id text not null,
  transaction_type text not null,
  -- Cents, but the number of texts for a "deduction".
  amount integer not null,
  -- Stripe may report one payment more than once; it is credited once.
  payment_intent_id text unique,
  created_at timestamptz not null default now()
);
create index on api.balance_transactions (user_id, created_at desc);
alter table api.balance_transactions enable row level security;
create policy read on api.balance_transactions for select to authenticated
  using (user_id = (select auth.jwt()->>'sub'));

create table api.text_texts (
  id uuid primary key default gen_random_uuid(),
  user_id text not null,
  status text not null,
  created_at timestamptz not null default now()
);
create index on api.text_texts (user_id, status);
alter table api.text_texts enable row level security;
create policy read on api.text_texts for select to authenticated using (user_id = (select auth.jwt()->>'sub'));

-- What was sent or planned to her clients. The order needs the index down to the last column: she reads page by page.
create table api.notification_delivery_logs (
  id uuid primary key default gen_random_uuid(),
  user_id text not null,
  channel text not null default 'email',
  status text,
  notification_type text,
  subject text,
  recipient text,
  error_message text,
  provider_id text,
  appointment_id integer,
  metadata jsonb,
  has_user_read boolean not null default false,
  created_at timestamptz not null default now()
);
create index on api.notification_delivery_logs (user_id, created_at desc, id);
create index on api.notification_delivery_logs (appointment_id);
-- The server asks each minute which reminders are due.
create index on api.notification_delivery_logs ((metadata->>'sendAt')) where status = 'scheduled';
alter table api.notification_delivery_logs enable row level security;
create policy read on api.notification_delivery_logs for select to authenticated
  using (user_id = (select auth.jwt()->>'sub'));
create policy edit on api.notification_delivery_logs for update to authenticated
  using (user_id = (select auth.jwt()->>'sub'));
create trigger guard_columns before update on api.notification_delivery_logs
  for each row execute function private.guard_columns('has_user_read');

-- Newest first. A filter that is null filters nothing.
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
