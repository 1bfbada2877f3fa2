-- What the host's store said was paid, by the store's own numbers. It stays when a player goes: whoever took the money has to know.
CREATE TABLE payment (
    number TEXT PRIMARY KEY,
    player INTEGER NOT NULL,
    product INTEGER NOT NULL,
    at INTEGER NOT NULL
) STRICT, WITHOUT ROWID;
CREATE INDEX payment_of_player ON payment (player);
