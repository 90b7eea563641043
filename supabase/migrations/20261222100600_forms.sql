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

-- An answered question cannot be deleted, only retired.
create table api.form_answers (
  id uuid primary key default gen_random_uuid(),
  question_id uuid not null references api.form_questions,
  appointment_id integer not null references api.appointments on delete cascade,
  answer text,
  created_at timestamptz not null default now()
);
create index on api.form_answers (appointment_id);
create index on api.form_answers (question_id);
alter table api.form_answers enable row level security;
create policy read on api.form_answers for select to authenticated using (exists (
  select from api.appointments a
  where a.appointment_id = form_answers.appointment_id and a.user_id = (select auth.jwt()->>'sub')
));

-- Otherwise her own answered questions would keep her account from being deleted.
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
