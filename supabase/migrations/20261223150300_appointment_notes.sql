-- Saves what she has written, and gives the notes as they stand now; no row when the appointment is gone. Whatever
-- others have added since she began, such as the reason of a cancellation, stays below her words. The same call again
-- changes nothing.
create function api.save_appointment_notes(p_appointment_id integer, p_before text, p_notes text)
returns table (notes text)
language sql set search_path = '' as $$
  update api.appointments a
  set notes = nullif(case
    when coalesce(a.notes, '') = p_before then p_notes
    when a.notes = p_notes or starts_with(a.notes, p_notes || e'\n') then a.notes
    when starts_with(a.notes, p_before || e'\n')
      then btrim(p_notes || substr(a.notes, length(p_before) + 1), e'\n')
    -- An earlier try came through, and she or somebody else has written on.
    when starts_with(p_notes, a.notes) then p_notes
    when p_notes <> '' and starts_with(a.notes, p_notes) then a.notes
    else btrim(concat(p_notes, e'\n', a.notes), e'\n')
  end, '')
  where a.appointment_id = p_appointment_id and a.user_id = auth.jwt()->>'sub'
  returning a.notes
$$;
revoke execute on function api.save_appointment_notes from public;
