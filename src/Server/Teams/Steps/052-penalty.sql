-- Penalty for leaving a ranked battle. until: time from which the player may search for the next one. cost: lost points; 0 when the player has been told.
CREATE TABLE penalty (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    until INTEGER NOT NULL,
    cost INTEGER NOT NULL,
    old_level INTEGER NOT NULL,
    new_level INTEGER NOT NULL
) STRICT;
