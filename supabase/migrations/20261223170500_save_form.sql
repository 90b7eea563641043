-- Forms and their questions are put in order as the menu is.
create or replace function api.set_menu_order(p_kind text, p_ids text[], p_numbers integer[]) returns void
language plpgsql set search_path = '' as $$
declare
  key text := '{
    "services": "service_id",
    "packages": "package_id",
    "add_ons": "id",
    "service_sections": "menu_id",
    "subscription_memberships": "membership_id",
    "forms": "form_id",
    "form_questions": "id"
  }'::jsonb ->> p_kind;
  changed integer;
begin
  if key is null or cardinality(p_ids) <> cardinality(p_numbers) then
    raise exception 'Expected a table with an order and one number for each id' using errcode = 'invalid_parameter_value';
  end if;
  execute format(
    'update api.%I set order_number = place_number from unnest($1, $2) as place (entry_id, place_number)
     where %I::text = entry_id and user_id = auth.jwt()->>''sub''',
    p_kind, key
  ) using p_ids, p_numbers;
  get diagnostics changed = row_count;
  if changed <> cardinality(p_ids) then
    raise exception 'The list holds entries that are not yours' using errcode = 'insufficient_privilege';
  end if;
end
$$;

-- A form and its questions are saved together. Without an id it is a new one, with its `form_id` among the fields;
-- columns that `p_fields` leaves out keep their value. The questions are those that the form holds by now, whoever
-- changed them since she opened it, without those that she took out, and with those that she chose at the end. What she
-- took out is asked for every service again.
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

-- Its questions go with it or are asked for every service from now on. Answered ones are kept beside their answers.
create function api.delete_form(p_form_id uuid, p_with_questions boolean) returns void
language plpgsql set search_path = '' as $$
declare
  me text := auth.jwt()->>'sub';
begin
  if p_with_questions then
    delete from api.form_questions q
    where forms_id = p_form_id and user_id = me
      and not exists (select from api.form_answers where question_id = q.id);
    update api.form_questions set is_active = false where forms_id = p_form_id and user_id = me;
  end if;
  -- What still points to the form is set free by its key.
  delete from api.forms where form_id = p_form_id and user_id = me;
end
$$;
revoke execute on function api.delete_form from public;
