-- A form and its questions are saved together. Without an id it is a new one, with its `form_id` among the fields;
-- columns that `p_fields` leaves out keep their value. The questions are those that the form holds by now, whoever
-- changed them since she opened it, without those that she took out, and with those that she chose at the end. What she
-- took out is asked for every service again.
drop function api.save_form(jsonb, uuid[], uuid);
create function api.save_form(
  p_fields jsonb,
  p_added_ids uuid[] default '{}',
  p_form_id uuid default null,
  p_removed_ids uuid[] default '{}'
) returns api.forms
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
  saved api.forms;
  question_ids uuid[];
  placed integer;
begin
  if p_form_id is null then
    p_form_id := coalesce((p_fields->>'form_id')::uuid, gen_random_uuid());
    insert into api.forms (form_id, user_id, name, order_number)
    select p_form_id, me, p_fields->>'name', coalesce(max(order_number), -1) + 1
    from api.forms where user_id = me
    on conflict do nothing;
  end if;
  update api.forms f
  set (name, description, service_ids, is_active) = (
    select name, description, service_ids, is_active from jsonb_populate_record(f, p_fields)
  )
  where form_id = p_form_id and user_id = me
  returning * into saved;
  if not found then
    raise exception 'This form is not yours' using errcode = 'insufficient_privilege';
  end if;

  question_ids := array(
    select id from api.form_questions
    where forms_id = p_form_id and user_id = me and is_active and id <> all (p_removed_ids || p_added_ids)
    order by order_number, created_at
  ) || p_added_ids;
  update api.form_questions set forms_id = null, order_number = 0
  where forms_id = p_form_id and user_id = me and id <> all (question_ids);
  update api.form_questions set forms_id = p_form_id, order_number = place - 1
  from unnest(question_ids) with ordinality as chosen (question_id, place)
  where id = question_id and user_id = me;
  get diagnostics placed = row_count;
  if placed < cardinality(question_ids) then
    raise exception 'The form holds questions that are not yours' using errcode = 'insufficient_privilege';
  end if;
  return saved;
end
$$;
revoke execute on function api.save_form from public;
