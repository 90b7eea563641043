-- A plan that she sells: credits for some of her services, paid again every cycle.
create table api.subscription_memberships (
  membership_id uuid primary key default gen_random_uuid(),
  user_id text not null references api.users on delete cascade,
  name text not null,
  description text,
  price numeric not null default 0,
  interval text not null default 'month',
  interval_count integer not null default 1,
  credits_per_cycle integer not null default 1,
  active boolean not null default true,
  order_number bigint,
  created_at timestamptz not null default now(),
  -- New terms are saved before the members are told. Until each of them has been, this has the old ones.
  terms_members_know jsonb
);
create index on api.subscription_memberships (user_id);
alter table api.subscription_memberships enable row level security;
create policy own on api.subscription_memberships to authenticated using (user_id = (select auth.jwt()->>'sub'));
create trigger guard_amounts before insert or update on api.subscription_memberships
  for each row execute function private.guard_amounts('price', 'credits_per_cycle', 'interval_count');

create table api.subscription_membership_services (
  membership_id uuid references api.subscription_memberships on delete cascade,
  service_id integer references api.services on delete cascade,
  credit_cost numeric,
  primary key (membership_id, service_id)
);
create index on api.subscription_membership_services (service_id);
alter table api.subscription_membership_services enable row level security;
create policy own on api.subscription_membership_services to authenticated using (exists (
  select from api.subscription_memberships m
  where m.membership_id = subscription_membership_services.membership_id and m.user_id = (select auth.jwt()->>'sub')
));
create trigger guard_service before insert or update on api.subscription_membership_services
  for each row execute function private.guard_reference('service_id', 'services');
create trigger guard_amounts before insert or update on api.subscription_membership_services
  for each row execute function private.guard_amounts('credit_cost');

-- What Stripe reports of a client's subscription to one of her plans. Like all money records, it outlives the account
-- until the server removes it, so `provider_user_id` is no foreign key.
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

-- A plan and the services that it covers are saved together, so that none is ever sold that covers nothing. Without an
-- id it is a new one, with its `membership_id` among the fields; columns that `p_fields` leaves out keep their value.
-- An older one covers what it holds by now, whoever changed it since she opened it, with the added, and without the
-- removed and those of a school that she has left. A service costs as many credits as its price was when it came into
-- the plan, or when she last changed the credits of a cycle.
create function api.save_membership(
  p_fields jsonb,
  p_added_ids integer[],
  p_membership_id uuid default null,
  p_removed_ids integer[] default '{}'
) returns api.subscription_memberships
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  is_new boolean := p_membership_id is null;
  saved api.subscription_memberships;
  agreed_credits integer;
  chosen integer[];
  covered integer;
begin
  if is_new then
    p_membership_id := coalesce((p_fields->>'membership_id')::uuid, gen_random_uuid());
    insert into api.subscription_memberships (membership_id, user_id, name, order_number)
    select p_membership_id, me, p_fields->>'name', greatest(coalesce(max(order_number), 0), 0) + 1
    from api.subscription_memberships where user_id = me
    on conflict do nothing;
  end if;
  select credits_per_cycle into agreed_credits from api.subscription_memberships
  where membership_id = p_membership_id for update;
  update api.subscription_memberships m
  set (name, description, price, interval, interval_count, credits_per_cycle, terms_members_know) = (
    select name, description, price, "interval", interval_count, credits_per_cycle, terms_members_know
    from jsonb_populate_record(m, p_fields)
  )
  where membership_id = p_membership_id and user_id = me
  returning * into saved;
  if not found then
    raise exception 'This membership no longer exists.' using errcode = 'insufficient_privilege';
  end if;

  -- Another try for a new one may come with other services.
  chosen := array(
    select service_id from api.subscription_membership_services join api.services using (service_id)
    where membership_id = saved.membership_id and not is_new and service_id <> all (p_removed_ids)
      and (user_id = me or school = private.my_school())
    union
    select unnest(p_added_ids)
  );
  delete from api.subscription_membership_services
  where membership_id = saved.membership_id and (service_id <> all (chosen) or saved.credits_per_cycle <> agreed_credits);
  insert into api.subscription_membership_services (membership_id, service_id, credit_cost)
  select saved.membership_id, service_id, coalesce(price, 0) from api.services
  where service_id = any (chosen) and (user_id = me or school = private.my_school())
  on conflict do nothing;
  select count(*) into covered from api.subscription_membership_services where membership_id = saved.membership_id;
  if covered = 0 or covered < cardinality(chosen) then
    raise exception 'Some selected services are no longer available.' using errcode = 'invalid_parameter_value';
  end if;
  return saved;
end
$$;
revoke execute on function api.save_membership from public;

-- The credits that a client has spent on an appointment go back into the membership, each entry once.
create function private.return_credits(p_user_id text, p_appointment_id integer) returns numeric
language sql set search_path = '' as $$
  with reversal as (
    insert into api.membership_credit_ledger (subscription_id, appointment_id, delta, reason, metadata)
    select l.subscription_id, l.appointment_id, -l.delta, 'reversal', jsonb_build_object('reversed_ledger_id', l.id)
    from api.membership_credit_ledger l
    join api.membership_subscriptions s on s.id = l.subscription_id
    where l.appointment_id = p_appointment_id and l.reason = 'service_redeem' and s.provider_user_id = p_user_id
    on conflict ((metadata->>'reversed_ledger_id')) where reason = 'reversal' do nothing
    returning subscription_id, delta
  ), refund as (
    insert into api.membership_credit_balance as b (subscription_id, balance)
    select subscription_id, sum(delta) from reversal group by subscription_id
    on conflict (subscription_id) do update set balance = b.balance + excluded.balance
  )
  select coalesce(sum(delta), 0) from reversal;
$$;

create function api.refund_membership_credits_for_appointment(p_user_id text, p_appointment_id integer) returns numeric
language sql security definer set search_path = '' as $$
  select private.require_me(p_user_id);
  select private.return_credits(p_user_id, p_appointment_id);
$$;
revoke execute on function api.refund_membership_credits_for_appointment from public;
