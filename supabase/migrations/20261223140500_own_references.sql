-- Her rows point at her own rows: else she could hang an add-on on the service of another. Services and packages of her
-- school are hers too. The arguments are the pointing column, its table and, where it has another name, the key there.
-- A row that is gone is left to the foreign key, and so is everything that the server writes, which is nobody here.
create function private.guard_reference() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  key text := to_jsonb(new) ->> tg_argv[0];
  target jsonb;
begin
  if key is distinct from to_jsonb(old) ->> tg_argv[0] then
    execute format(
      'select to_jsonb(t) from api.%I t where %I = %L', tg_argv[1], coalesce(tg_argv[2], tg_argv[0]), key
    ) into target;
    if target->>'user_id' <> auth.jwt()->>'sub' and (target->>'school' = private.my_school()) is not true then
      raise exception 'What % of % names is not yours', tg_argv[0], tg_table_name
        using errcode = 'insufficient_privilege';
    end if;
  end if;
  return new;
end
$$;

create trigger guard_section before insert or update on api.services
  for each row execute function private.guard_reference('menu_id', 'service_sections');
create trigger guard_section before insert or update on api.packages
  for each row execute function private.guard_reference('menu_id', 'service_sections');
create trigger guard_service before insert or update on api.package_services
  for each row execute function private.guard_reference('service_id', 'services');
create trigger guard_service before insert or update on api.service_add_ons
  for each row execute function private.guard_reference('service_id', 'services');
create trigger guard_service before insert or update on api.subscription_membership_services
  for each row execute function private.guard_reference('service_id', 'services');
create trigger guard_service before insert or update on api.appointment_services
  for each row execute function private.guard_reference('service_id', 'services');
create trigger guard_package before insert or update on api.appointment_services
  for each row execute function private.guard_reference('package_id', 'packages');
create trigger guard_service before insert or update on api.appointment_add_ons
  for each row execute function private.guard_reference('service_id', 'services');
create trigger guard_add_on before insert or update on api.appointment_add_ons
  for each row execute function private.guard_reference('add_on_id', 'add_ons', 'id');
create trigger guard_form before insert or update on api.form_questions
  for each row execute function private.guard_reference('forms_id', 'forms', 'form_id');
create trigger guard_service before insert or update on api.portfolio_images
  for each row execute function private.guard_reference('service_id', 'services');
create trigger guard_link before insert or update on api.portfolio_images
  for each row execute function private.guard_reference('link_id', 'links', 'id');
create trigger guard_appointment before insert or update on api.client_reports
  for each row execute function private.guard_reference('appointment_id', 'appointments');
