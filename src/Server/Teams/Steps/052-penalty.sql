-- Until when somebody who has left a ranked battle waits for the next, and what it cost him: nothing once he has read it.
CREATE TABLE penalty (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    until INTEGER NOT NULL,
    cost INTEGER NOT NULL,
    old_level INTEGER NOT NULL,
    new_level INTEGER NOT NULL
) STRICT;
