-- The credits that a client has spent on an appointment go back into the membership, each entry once.
create function api.refund_membership_credits_for_appointment(p_user_id text, p_appointment_id integer) returns numeric
language sql security definer set search_path = '' as $$
  select private.require_me(p_user_id);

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
revoke execute on function api.refund_membership_credits_for_appointment from public;
