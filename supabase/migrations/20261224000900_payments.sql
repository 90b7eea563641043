-- Money records outlive the account until the server removes them, so `user_id` is no foreign key here.

-- The app writes `account_id` itself, and the server goes by its own records. If it were unique, whoever stored another
-- professional's id first would keep her from setting up payments.
create table api.stripe_accounts (
  user_id text primary key,
  account_id text,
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
  -- Whose visit or payment it is for, so that an index finds hers. One that has lost both is nobody's.
  user_id text,
  appointment_id integer unique references api.appointments on delete set null,
  payment_id uuid references api.payments on delete set null,
  amount integer,
  status text not null default 'requested',
  created_at timestamptz not null default now()
);
create index on api.deposits (payment_id);
create index on api.deposits (user_id, created_at desc);
alter table api.deposits enable row level security;
create policy read on api.deposits for select to authenticated using (user_id = (select auth.jwt()->>'sub'));

create function private.name_owner_of_deposit() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.user_id := coalesce(
    (select user_id from api.appointments where appointment_id = new.appointment_id),
    (select user_id from api.payments where id = new.payment_id)
  );
  return new;
end
$$;
create trigger name_owner before insert or update on api.deposits
  for each row execute function private.name_owner_of_deposit();
