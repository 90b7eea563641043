-- Turns down one of the requests she has got, and gives the client's membership credits back: both or neither. From then on
-- it can't be confirmed any more, and only waits to be deleted. Can be repeated. Tells whether it still was a request.
create function api.decline_request(p_appointment_id integer) returns boolean
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
begin
  update api.appointments set status_step = 'declined'
  where appointment_id = p_appointment_id and user_id = me and status = 'active' and not confirmed;
  if not found then
    return false;
  end if;
  perform api.refund_membership_credits_for_appointment(me, p_appointment_id);
  return true;
end
$$;
revoke execute on function api.decline_request from public;
