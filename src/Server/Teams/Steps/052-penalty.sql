-- Until when somebody who has left a ranked battle waits for the next.
CREATE TABLE penalty (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    until INTEGER NOT NULL
) STRICT;
