-- All gains and expenses of players, in the order of time. reason: message id of the request, or 0 for the server itself.
CREATE TABLE ledger (
    id INTEGER PRIMARY KEY,
    at INTEGER NOT NULL,
    player INTEGER NOT NULL,
    item INTEGER NOT NULL,
    change INTEGER NOT NULL,
    reason INTEGER NOT NULL
) STRICT;
