-- The daily limit on looked-up numbers counts what other calls of hers have saved, so they run one after the other. Each
-- waits before it touches any client: otherwise two of them could wait for each other.
create function private.look_up_in_turn() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform pg_advisory_xact_lock(hashtextextended('client_lookups ' || (auth.jwt()->>'sub'), 0));
  return null;
end
$$;
create trigger look_up_in_turn before insert on api.client_info
  for each statement execute function private.look_up_in_turn();

-- She can delete her row in `users`. What she has looked up must still count.
alter table api.client_lookups drop constraint client_lookups_user_id_fkey;
