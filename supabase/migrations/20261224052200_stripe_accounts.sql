-- The app writes this id itself, and the server goes by its own records. If it were unique, whoever stored another
-- professional's id first would keep her from setting up payments.
alter table api.stripe_accounts drop constraint stripe_accounts_account_id_key;
