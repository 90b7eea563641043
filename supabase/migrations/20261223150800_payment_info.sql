-- Fees and deposits are charged to the card that clients give when they book. So none can be switched on as long as they
-- need give no card, and that stays required while one is on. Two screens may each be right by what they have read:
-- here one waits for the other. What was stored before stays as it is.
create function private.guard_payment_info() returns trigger
language plpgsql set search_path = '' as $$
begin
  if current_user <> 'authenticated' then
    return null;
  end if;
  perform pg_catalog.pg_advisory_xact_lock(pg_catalog.hashtext('payment info ' || new.user_id));
  if exists (
    select from api.policies
    where user_id = new.user_id and (cancellation_enabled or noshow_enabled or deposit_enabled)
  ) and not exists (
    select from api.booking_preferences where user_id = new.user_id and require_payment_info
  ) then
    raise exception 'A fee or a deposit needs the payment info of clients' using errcode = 'check_violation';
  end if;
  return null;
end
$$;
create trigger guard_payment_info after update on api.booking_preferences
  for each row when (old.require_payment_info and not new.require_payment_info)
  execute function private.guard_payment_info();
create trigger guard_payment_info after update on api.policies
  for each row when (
    new.cancellation_enabled and not old.cancellation_enabled
    or new.noshow_enabled and not old.noshow_enabled
    or new.deposit_enabled and not old.deposit_enabled
  )
  execute function private.guard_payment_info();
create trigger guard_payment_info_of_first after insert on api.policies
  for each row when (new.cancellation_enabled or new.noshow_enabled or new.deposit_enabled)
  execute function private.guard_payment_info();
