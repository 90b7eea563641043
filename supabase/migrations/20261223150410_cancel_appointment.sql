-- Cancels one of her appointments: the reason stands below its notes, and membership credits go back. One that is
-- cancelled already stays as it is. Tells how many credits those were; null when there is no such appointment.
create function api.cancel_appointment(p_appointment_id integer, p_reason text) returns numeric
language sql set search_path = '' as $$
  update api.appointments
  set status = 'cancelled', status_step = 'cancelled',
    notes = concat_ws(e'\n\n', nullif(notes, ''), 'Cancellation reason: ' || p_reason)
  where appointment_id = p_appointment_id and user_id = auth.jwt()->>'sub' and status <> 'cancelled';

  select api.refund_membership_credits_for_appointment(user_id, appointment_id)
  from api.appointments
  where appointment_id = p_appointment_id and user_id = auth.jwt()->>'sub';
$$;
revoke execute on function api.cancel_appointment from public;
