-- What she asks clients when they book.

create table api.forms (
  form_id uuid primary key default gen_random_uuid(),
  user_id text not null references api.users on delete cascade,
  name text not null,
  description text,
  -- No services means all of them.
  service_ids jsonb not null default '[]',
  is_active boolean not null default true,
  order_number integer not null default 0
);
create index on api.forms (user_id);
alter table api.forms enable row level security;
create policy own on api.forms to authenticated using (user_id = (select auth.jwt()->>'sub'));

-- A question without an owner is for everybody.
create table api.form_questions (
  id uuid primary key default gen_random_uuid(),
  user_id text references api.users on delete cascade,
  forms_id uuid references api.forms on delete set null,
  question_text text not null,
  question_type text not null,
  options text[],
  required boolean not null default true,
  order_number integer not null default 0,
  is_active boolean not null default true,
  created_at timestamptz not null default now()
);
create index on api.form_questions (user_id);
create index on api.form_questions (forms_id);
alter table api.form_questions enable row level security;
create policy own on api.form_questions to authenticated using (user_id = (select auth.jwt()->>'sub'));
create policy general on api.form_questions for select to authenticated using (user_id is null);
create trigger guard_form before insert or update on api.form_questions
  for each row execute function private.guard_reference('forms_id', 'forms', 'form_id');

-- An answered question cannot be deleted, only retired.
create table api.form_answers (
  id uuid primary key default gen_random_uuid(),
  question_id uuid not null references api.form_questions,
  appointment_id integer not null references api.appointments on delete cascade,
  answer text,
  question_text text,
  created_at timestamptz not null default now()
);
create index on api.form_answers (appointment_id);
create index on api.form_answers (question_id);
alter table api.form_answers enable row level security;
create policy read on api.form_answers for select to authenticated using (exists (
  select from api.appointments a
  where a.appointment_id = form_answers.appointment_id and a.user_id = (select auth.jwt()->>'sub')
));

-- She may reword a question later, and an old answer must not become one to the new words.
create function private.keep_asked_question() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.question_text := (select question_text from api.form_questions where id = new.question_id);
  return new;
end
$$;
create trigger keep_asked_question before insert on api.form_answers
  for each row execute function private.keep_asked_question();

-- Otherwise her own answered questions would keep her account from being deleted, and her push token would stay.
create function private.delete_rows_of_user() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from api.appointments where user_id = old.user_id;
  delete from api.push_tokens where user_id = old.user_id;
  return old;
end
$$;
create trigger delete_rows_of_user before delete on api.users
  for each row execute function private.delete_rows_of_user();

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

  -- Every call locks the questions in the same order, so that two at once never wait for each other.
  perform from api.form_questions
  where (forms_id = p_form_id or id = any (p_added_ids)) and user_id = me
  order by id for no key update;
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
  -- Locks the form and then its questions, as `save_form` does, so that the two never wait for each other.
  perform from api.forms where form_id = p_form_id and user_id = me for update;
  perform from api.form_questions where forms_id = p_form_id and user_id = me order by id for update;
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
