-- New rows get consecutive numbers as ids. Whoever took the next ones would make everybody's inserts fail, so only the
-- server, which is nobody here, may choose an id that hasn't been given out yet.
create function private.guard_next_ids() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  id text := to_jsonb(new) ->> tg_argv[0];
  ids regclass := pg_get_serial_sequence(format('%I.%I', tg_table_schema, tg_table_name), tg_argv[0]);
begin
  if auth.jwt()->>'sub' is not null
    and id is distinct from to_jsonb(old) ->> tg_argv[0]
    and id::bigint > coalesce(pg_sequence_last_value(ids), 0) then
    raise exception 'The database chooses the ids of new rows' using errcode = 'insufficient_privilege';
  end if;
  return new;
end
$$;

-- For all tables that there are, so this file comes last.
do $$
declare
  numbered record;
begin
  for numbered in
    select table_name, column_name from information_schema.columns
    where table_schema = 'api' and is_identity = 'YES'
  loop
    execute format(
      'create trigger guard_next_ids before insert or update on api.%I
       for each row execute function private.guard_next_ids(%L)',
      numbered.table_name, numbered.column_name
    );
  end loop;
end
$$;
