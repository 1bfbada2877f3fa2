-- What everybody gained and spent, in the order in which it happened. Reason is the request that did it; 0 is the server itself.
CREATE TABLE ledger (
    id INTEGER PRIMARY KEY,
    at INTEGER NOT NULL,
    player INTEGER NOT NULL,
    item INTEGER NOT NULL,
    change INTEGER NOT NULL,
    reason INTEGER NOT NULL
) STRICT;
