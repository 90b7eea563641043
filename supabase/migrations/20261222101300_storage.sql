-- Everybody reads these files by their address; each professional writes in the folder named after her.
insert into storage.buckets (id, name, public, allowed_mime_types) values
  ('avatars', 'avatars', true, array['image/png']),
  ('portfolios', 'portfolios', true, array['image/jpeg']);

-- An upload that may replace a file needs all three of these.
create policy "read own images" on storage.objects for select to authenticated
  using (bucket_id in ('avatars', 'portfolios') and (storage.foldername(name))[1] = (select auth.jwt()->>'sub'));
create policy "add own images" on storage.objects for insert to authenticated
  with check (bucket_id in ('avatars', 'portfolios') and (storage.foldername(name))[1] = (select auth.jwt()->>'sub'));
create policy "replace own images" on storage.objects for update to authenticated
  using (bucket_id in ('avatars', 'portfolios') and (storage.foldername(name))[1] = (select auth.jwt()->>'sub'));
create policy "remove own portfolio images" on storage.objects for delete to authenticated
  using (bucket_id = 'portfolios' and (storage.foldername(name))[1] = (select auth.jwt()->>'sub'));
