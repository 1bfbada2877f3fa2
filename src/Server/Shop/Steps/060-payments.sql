-- Payments that the store has reported. They are kept when a player deletes the account, because the owner of the store may have to look them up.
CREATE TABLE payment (
    number TEXT PRIMARY KEY,
    player INTEGER NOT NULL,
    product INTEGER NOT NULL,
    at INTEGER NOT NULL
) STRICT, WITHOUT ROWID;
CREATE INDEX payment_of_player ON payment (player);
