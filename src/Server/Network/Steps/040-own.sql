-- What the server itself must not lose: its key, by which games know it again.
CREATE TABLE own (
    name TEXT PRIMARY KEY,
    value BLOB NOT NULL
) STRICT, WITHOUT ROWID;
