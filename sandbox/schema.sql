-- The sandbox's own tables, beside the app's data. Runs at every start.
create schema if not exists sandbox;

create table if not exists sandbox.accounts (
  user_id text primary key,
  email text not null,
  full_name text,
  created_at timestamptz not null default now()
);
create unique index if not exists accounts_email_key on sandbox.accounts (lower(email));

-- Salted and hashed. Accounts made with Google or Apple have none.
create table if not exists sandbox.passwords (
  user_id text primary key references sandbox.accounts on delete cascade,
  hash text not null
);

-- Sign-ins. Each belongs to one browser, whose cookie holds the client token.
create table if not exists sandbox.sessions (
  session_id text primary key,
  client_token text not null,
  user_id text not null references sandbox.accounts on delete cascade,
  is_active boolean not null default false,
  checked_at timestamptz not null
);

-- What a browser is in the middle of: a sign-up, or a sign-in with a code.
create table if not exists sandbox.attempts (
  client_token text primary key,
  strategy text not null,
  email text not null,
  password_hash text,
  is_verified boolean not null default false
);

create table if not exists sandbox.codes (
  purpose text primary key,
  recipient text not null,
  code text not null,
  earlier text[] not null default '{}',
  sent_at timestamptz not null
);

create table if not exists sandbox.phone_numbers (
  id text primary key,
  user_id text not null references sandbox.accounts on delete cascade,
  phone_number text not null,
  is_verified boolean not null default false,
  is_primary boolean not null default false,
  created_at timestamptz not null default now(),
  unique (user_id, phone_number)
);
-- Anybody may try a number; it belongs to whoever verifies it first.
create unique index if not exists phone_numbers_owner_key on sandbox.phone_numbers (phone_number) where is_verified;

-- Values that replace those of the remote configuration; null removes one.
create table if not exists sandbox.configuration (
  key text primary key,
  value jsonb not null
);

-- Written when a seed is complete, so that an interrupted one is repeated at the next start.
create table if not exists sandbox.laid_seeds (
  seed text primary key,
  at timestamptz not null default now()
);

create table if not exists sandbox.outbox (
  id bigint primary key generated always as identity,
  at timestamptz not null default now(),
  kind text not null check (kind in ('email', 'text', 'code')),
  recipient text not null,
  subject text,
  body text not null,
  code text,
  links text[] not null default '{}',
  user_id text,
  appointment_id integer,
  log_id uuid
);

-- What Stripe charges each member: the plan's terms when they joined, or those that she has passed on since.
create table if not exists sandbox.member_terms (
  subscription_id uuid primary key references api.membership_subscriptions on delete cascade,
  price numeric not null,
  cycle text not null
);

create or replace function sandbox.note_member_terms() returns trigger language plpgsql security definer as $$
begin
  insert into sandbox.member_terms
  select new.id, price, interval_count || ' ' || "interval"
  from api.subscription_memberships where membership_id = new.membership_id;
  return null;
end $$;
create or replace trigger note_member_terms after insert on api.membership_subscriptions
  for each row execute function sandbox.note_member_terms();

-- What she has sent from her balance to her bank. Refused requests are kept, too: if one is repeated, it gets the
-- same answer.
create table if not exists sandbox.payouts (
  id text primary key,
  user_id text not null references sandbox.accounts on delete cascade,
  request_id text,
  method text not null check (method in ('standard', 'instant')),
  amount integer not null,
  status text not null check (status in ('pending', 'paid', 'refused')),
  refusal text,
  created_at timestamptz not null,
  arrives_at timestamptz not null,
  unique (user_id, request_id)
);

-- What somebody is asked to pay by card, in the app's payment sheet or with a link. The amounts are as in
-- api.payments.
create table if not exists sandbox.intents (
  id text primary key,
  -- Whoever knows it may pay: the client secret of a payment sheet, or the last part of a link.
  secret text not null unique,
  is_link boolean not null,
  user_id text not null references sandbox.accounts on delete cascade,
  type text not null,
  appointment_id integer,
  client_id integer,
  -- The same for every try at one quick payment.
  request_id text,
  name text not null,
  amount integer not null,
  tip_amount integer not null default 0,
  total_amount integer not null,
  status text not null default 'open' check (status in ('open', 'paid', 'void')),
  created_at timestamptz not null
);
create index if not exists intents_appointment_id_idx on sandbox.intents (appointment_id);
-- The visit as it was when somebody was asked to pay for it, as read_visit tells it.
alter table sandbox.intents add column if not exists seen jsonb;

-- Everything that decides what is due for a visit. Amounts are cents.
create or replace function sandbox.read_visit(visit integer) returns jsonb language sql stable as $$
  select jsonb_build_object(
    'date', date,
    'start_time', left(start_time::text, 5),
    'status', case when status_step = 'declined' then 'cancelled' else status end,
    'paid', paid,
    -- The ids of the lines, which are written anew whenever something else is booked.
    'booked', (
      select jsonb_agg(line order by line) from (
        select 'service ' || id as line from api.appointment_services where appointment_id = visit
        union all select 'add-on ' || id from api.appointment_add_ons where appointment_id = visit
      )
    ),
    'price', (
      select coalesce(sum(price * 100), 0) from api.appointment_services where appointment_id = visit
    ) + (
      select coalesce(sum(price_cents * quantity), 0) from api.appointment_add_ons where appointment_id = visit
    ),
    -- What counts towards the price: no tips and no fees. An old deposit has no payment of its own.
    'received', (
      select coalesce(sum(coalesce(nullif(amount, 0), total_amount - coalesce(tip_amount, 0), 0)), 0)
      from api.payments
      where appointment_id = visit and paid
        and coalesce(type, '') not in ('tip', 'no-show', 'late-cancellation')
    ) + (
      select coalesce(sum(coalesce(p.amount, d.amount)), 0)
      from api.deposits d left join api.payments p on p.id = payment_id
      where d.appointment_id = visit and lower(status) in ('paid', 'completed') and not exists (
        select from api.payments where appointment_id = visit and paid and type = 'deposit'
      )
    ),
    'has_paid_fee', exists (
      select from api.payments where appointment_id = visit and paid and type in ('no-show', 'late-cancellation')
    )
  )
  from api.appointments where appointment_id = visit
$$;

-- Why a client is not to pay this for a visit; null if it is due. Asked before anything is charged, whenever a link
-- opens, and again at the payment.
create or replace function sandbox.why_not_due(type text, visit integer, seen jsonb) returns text
language sql stable as $$
  select case
    when now is null then 'This appointment no longer exists.'
    when (now->>'paid')::boolean then 'This appointment has already been paid.'
    when type in ('appointment', 'deposit') then case
      when now->>'status' = 'cancelled' then 'This appointment was cancelled.'
      when now->>'status' = 'no-show' then 'This appointment was marked as a no-show.'
      when (now->>'received')::integer > (seen->>'received')::integer
        then 'The client has paid a part of this in the meantime.'
      when now->'has_paid_fee' <> seen->'has_paid_fee' then 'A fee was paid for this appointment instead.'
      -- A deposit still fits a visit that has grown.
      when now->'booked' <> seen->'booked'
        and (type = 'appointment' or (now->>'price')::numeric < (seen->>'price')::numeric)
        then 'Something else has been booked in the meantime.'
    end
    when (now->>'has_paid_fee')::boolean then 'A fee for this appointment has already been paid.'
    when now->>'date' <> seen->>'date' or now->>'start_time' <> left(seen->>'start_time', 5)
      then 'This appointment was moved to '
        || to_char((now->>'date')::date + (now->>'start_time')::time, 'FMMonth FMDD "at" FMHH12:MI AM') || '.'
    when now->>'status' = 'active' and seen->>'status' <> 'active' then 'This appointment takes place after all.'
    when now->>'status' in ('active', seen->>'status') then null
    when now->>'status' = 'cancelled' and type <> 'late-cancellation' then 'This appointment was cancelled.'
    when now->>'status' = 'no-show' and type <> 'no-show' then 'This appointment was marked as a no-show.'
  end
  from sandbox.read_visit(visit) now
$$;

-- Ends the links and payment sheets for whatever is no longer due.
create or replace function sandbox.end_what_is_not_due(visit integer) returns void language sql as $$
  with ended as (
    update sandbox.intents set status = 'void'
    where appointment_id = visit and status = 'open' and sandbox.why_not_due(type, visit, seen) is not null
    returning id
  ), unpaid as (
    select id from api.payments where payment_intent_id in (select id from ended) and not paid
  ), deposits as (
    delete from api.deposits where payment_id in (select id from unpaid)
  )
  delete from api.payments where id in (select id from unpaid)
$$;

create or replace function sandbox.follow_visit() returns trigger language plpgsql security definer as $$
begin
  -- A fee is asked for before the visit is marked, and no longer due if the visit is active again after that.
  if old.status <> 'active' then
    update sandbox.intents set seen = jsonb_set(seen, '{status}', to_jsonb(old.status))
    where appointment_id = old.appointment_id and status = 'open';
  end if;
  perform sandbox.end_what_is_not_due(old.appointment_id);
  return null;
end $$;
drop trigger if exists follow_visit on api.appointments;
-- At the end of the transaction, since the services are written after the appointment.
create constraint trigger follow_visit after update or delete on api.appointments
  deferrable initially deferred for each row execute function sandbox.follow_visit();

-- The card with which each client last paid her, and her own card for buying texts, which has no client.
create table if not exists sandbox.cards (
  user_id text not null references sandbox.accounts on delete cascade,
  client_id integer,
  number text not null,
  unique nulls not distinct (user_id, client_id)
);

-- Live updates. A payload holds only keys: with more than 8,000 bytes the write itself would fail, and the row is
-- read again with the rights of each listener anyway.
create or replace function sandbox.announce_change() returns trigger language plpgsql as $$
declare
  changed jsonb := to_jsonb(case when tg_op = 'DELETE' then old else new end);
begin
  perform pg_notify('row_changes', json_build_object(
    'schema', tg_table_schema,
    'table', tg_table_name,
    'type', tg_op,
    'key', (select jsonb_object_agg(key_column, changed -> key_column) from unnest(tg_argv) key_column),
    'commit_timestamp', now()
  )::text);
  return null;
end $$;

do $$
declare
  published record;
begin
  for published in
    select t.schemaname, t.tablename, string_agg(quote_literal(k.attname), ', ') as key_columns
    from pg_publication_tables t
    join pg_index i on i.indrelid = format('%I.%I', t.schemaname, t.tablename)::regclass and i.indisprimary
    join pg_attribute k on k.attrelid = i.indrelid and k.attnum = any (i.indkey)
    where t.pubname = 'supabase_realtime'
    group by t.schemaname, t.tablename
  loop
    execute format(
      'create or replace trigger announce_change after insert or update or delete on %I.%I
       for each row execute function sandbox.announce_change(%s)',
      published.schemaname, published.tablename, published.key_columns
    );
  end loop;
end $$;
