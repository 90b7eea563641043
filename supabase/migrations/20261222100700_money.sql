-- Money records outlive the account until the server removes them, so `user_id` is no foreign key here.

create table api.stripe_accounts (
  user_id text primary key,
  -- The app writes this id itself; nobody may claim another professional's account.
  account_id text unique,
  details_submitted boolean not null default false,
  charges_enabled boolean not null default false,
  payouts_enabled boolean not null default false,
  location_id text
);
alter table api.stripe_accounts enable row level security;
create policy read on api.stripe_accounts for select to authenticated using (user_id = (select auth.jwt()->>'sub'));
create policy add on api.stripe_accounts for insert to authenticated with check (
  user_id = (select auth.jwt()->>'sub') and not (details_submitted or charges_enabled or payouts_enabled)
);
create policy edit on api.stripe_accounts for update to authenticated using (user_id = (select auth.jwt()->>'sub'));
create trigger guard_columns before update on api.stripe_accounts
  for each row execute function private.guard_columns('location_id');

-- One payment, or an attempt as long as `paid` is false. Amounts are cents, `amount` without the tip.
create table api.payments (
  id uuid primary key default gen_random_uuid(),
  user_id text not null,
  client_id integer references api.client_info on delete set null,
  appointment_id integer constraint payments_appointment_id_fkey references api.appointments on delete set null,
  amount integer not null default 0,
  total_amount integer,
  tip_amount integer,
  paid boolean not null default false,
  payment_intent_id text,
  payment_link text,
  name text,
  type text,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);
create index on api.payments (user_id, updated_at desc);
create index on api.payments (appointment_id);
alter table api.payments enable row level security;
create policy read on api.payments for select to authenticated using (user_id = (select auth.jwt()->>'sub'));

create table api.deposits (
  id uuid primary key default gen_random_uuid(),
  appointment_id integer unique references api.appointments on delete set null,
  payment_id uuid references api.payments on delete set null,
  amount integer,
  status text not null default 'requested',
  created_at timestamptz not null default now()
);
create index on api.deposits (payment_id);
alter table api.deposits enable row level security;
create policy read on api.deposits for select to authenticated using (
  exists (
    select from api.appointments a
    where a.appointment_id = deposits.appointment_id and a.user_id = (select auth.jwt()->>'sub')
  )
  or exists (
    select from api.payments p
    where p.id = deposits.payment_id and p.user_id = (select auth.jwt()->>'sub')
  )
);

-- What Stripe reports of a client's subscription to one of her plans.
create table api.membership_subscriptions (
  id uuid primary key default gen_random_uuid(),
  provider_user_id text not null,
  membership_id uuid references api.subscription_memberships on delete set null,
  client_id integer references api.client_info,
  stripe_subscription_id text unique,
  stripe_customer_id text,
  status text not null,
  cancel_at_period_end boolean not null default false,
  canceled_at timestamptz,
  current_period_start timestamptz,
  current_period_end timestamptz,
  created_at timestamptz not null default now()
);
create index on api.membership_subscriptions (membership_id);
create index on api.membership_subscriptions (provider_user_id);
alter table api.membership_subscriptions enable row level security;
create policy read on api.membership_subscriptions for select to authenticated
  using (provider_user_id = (select auth.jwt()->>'sub'));
create policy edit on api.membership_subscriptions for update to authenticated
  using (provider_user_id = (select auth.jwt()->>'sub'));
create trigger guard_columns before update on api.membership_subscriptions
  for each row execute function private.guard_columns('status', 'cancel_at_period_end', 'canceled_at');

create table api.membership_customers (
  provider_user_id text,
  stripe_customer_id text,
  client_id integer references api.client_info,
  primary key (provider_user_id, stripe_customer_id)
);
alter table api.membership_customers enable row level security;
create policy read on api.membership_customers for select to authenticated
  using (provider_user_id = (select auth.jwt()->>'sub'));

create table api.membership_credit_balance (
  subscription_id uuid primary key references api.membership_subscriptions,
  balance numeric not null default 0
);
alter table api.membership_credit_balance enable row level security;
create policy read on api.membership_credit_balance for select to authenticated using (exists (
  select from api.membership_subscriptions s
  where s.id = membership_credit_balance.subscription_id and s.provider_user_id = (select auth.jwt()->>'sub')
));

-- Every movement of credits. Entries are never changed: a reversal is an entry of its own, once for each.
create table api.membership_credit_ledger (
  id uuid primary key default gen_random_uuid(),
  subscription_id uuid not null references api.membership_subscriptions,
  appointment_id integer,
  delta numeric not null,
  reason text not null,
  metadata jsonb,
  created_at timestamptz not null default now()
);
create unique index membership_credit_ledger_reversal_key
  on api.membership_credit_ledger ((metadata->>'reversed_ledger_id'))
  where reason = 'reversal';
create index on api.membership_credit_ledger (subscription_id, created_at desc);
create index on api.membership_credit_ledger (appointment_id);
alter table api.membership_credit_ledger enable row level security;
create policy read on api.membership_credit_ledger for select to authenticated using (exists (
  select from api.membership_subscriptions s
  where s.id = membership_credit_ledger.subscription_id and s.provider_user_id = (select auth.jwt()->>'sub')
));
