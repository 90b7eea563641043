-- Writes the places of a dragged list at once. `p_kind` is the table; one id that is not hers refuses them all. Some
-- tables have a column `id`, so the columns of the new places need names that no table has.
create function api.set_menu_order(p_kind text, p_ids text[], p_numbers integer[]) returns void
language plpgsql set search_path = '' as $$
declare
  key text := '{
    "services": "service_id",
    "packages": "package_id",
    "add_ons": "id",
    "service_sections": "menu_id",
    "subscription_memberships": "membership_id",
    "forms": "form_id",
    "form_questions": "id",
    "links": "id"
  }'::jsonb ->> p_kind;
  place text := case p_kind when 'links' then 'order_index' else 'order_number' end;
  changed integer;
begin
  if key is null or cardinality(p_ids) <> cardinality(p_numbers) then
    raise exception 'Expected a table with an order and one number for each id' using errcode = 'invalid_parameter_value';
  end if;
  -- Every call locks the entries in the same order, so that two at once never wait for each other.
  execute format(
    'select from api.%I where %I::text = any ($1) and user_id = auth.jwt()->>''sub'' order by %2$I for no key update',
    p_kind, key
  ) using p_ids;
  execute format(
    'update api.%I set %I = place_number from unnest($1, $2) as place (entry_id, place_number)
     where %I::text = entry_id and user_id = auth.jwt()->>''sub''',
    p_kind, place, key
  ) using p_ids, p_numbers;
  get diagnostics changed = row_count;
  if changed <> cardinality(p_ids) then
    raise exception 'The list holds entries that are not yours' using errcode = 'insufficient_privilege';
  end if;
end
$$;
revoke execute on function api.set_menu_order from public;
