-- Money, lengths and counts are finite and not negative. Looked at when they change, so that a row from before that has
-- such an amount can still be changed elsewhere.
create function private.guard_amounts() returns trigger
language plpgsql set search_path = '' as $$
declare
  name text;
  amount numeric;
begin
  foreach name in array tg_argv loop
    amount := to_jsonb(new) ->> name;
    if not (amount >= 0 and amount < 'Infinity')
      and amount is distinct from (to_jsonb(old) ->> name)::numeric then
      raise exception 'The % has to be a number that is not negative', replace(name, '_', ' ')
        using errcode = 'check_violation', constraint = tg_table_name || '_' || name || '_check';
    end if;
  end loop;
  return new;
end
$$;

create trigger guard_amounts before insert or update on api.services
  for each row execute function private.guard_amounts('price', 'duration', 'padding');
create trigger guard_amounts before insert or update on api.packages
  for each row execute function private.guard_amounts('price', 'duration');
create trigger guard_amounts before insert or update on api.add_ons
  for each row execute function private.guard_amounts('price_cents', 'duration_minutes', 'max_quantity');
create trigger guard_amounts before insert or update on api.subscription_memberships
  for each row execute function private.guard_amounts('price', 'credits_per_cycle', 'interval_count');
create trigger guard_amounts before insert or update on api.subscription_membership_services
  for each row execute function private.guard_amounts('credit_cost');
create trigger guard_amounts before insert or update on api.appointments
  for each row execute function private.guard_amounts('price');
create trigger guard_amounts before insert or update on api.appointment_add_ons
  for each row execute function private.guard_amounts('price_cents', 'duration_minutes', 'quantity');
create trigger guard_amounts before insert or update on api.booking_preferences
  for each row execute function private.guard_amounts('advance_booking_months', 'advance_booking_time');
create trigger guard_amounts before insert or update on api.policies
  for each row execute function private.guard_amounts(
    'cancellation_time_period', 'cancellation_fee_amount', 'noshow_fee_amount', 'deposit_fee_amount'
  );
create trigger guard_amounts before insert or update on api.tipping_settings
  for each row execute function private.guard_amounts('min_tip_amount', 'max_tip_amount', 'link_sent_time');
create trigger guard_amounts before insert or update on api.sms_settings
  for each row execute function private.guard_amounts('reminder_hours_before');
create trigger guard_amounts before insert or update on api.user_balances
  for each row execute function private.guard_amounts('auto_reload_amount');
