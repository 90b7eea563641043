-- Cancels one of her appointments: the reason stands below its notes, and membership credits go back, unless the client
-- missed the visit. One that is cancelled already stays as it is. Tells how many credits those were; null when there is no
-- such appointment.
create function api.cancel_appointment(p_appointment_id integer, p_reason text) returns numeric
language plpgsql set search_path = '' as $$
declare
  held api.appointments;
begin
  select * into held from api.appointments
  where appointment_id = p_appointment_id and user_id = auth.jwt()->>'sub'
  for update;
  if not found then
    return null;
  end if;
  if held.status = 'cancelled' then
    return 0;
  end if;
  update api.appointments
  set status = 'cancelled', status_step = 'cancelled',
    notes = concat_ws(e'\n\n', nullif(notes, ''), 'Cancellation reason: ' || p_reason)
  where appointment_id = p_appointment_id;
  if held.status = 'no-show' then
    return 0;
  end if;
  return api.refund_membership_credits_for_appointment(held.user_id, p_appointment_id);
end
$$;
revoke execute on function api.cancel_appointment from public;
