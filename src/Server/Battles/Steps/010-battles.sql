-- Battles between people that run just now, as they stand: whoever earned something has it even when the server falls.
-- Share: of a whole battle that the player has flown so far.
CREATE TABLE match (
    room INTEGER NOT NULL,
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    plane INTEGER NOT NULL,
    ranked INTEGER NOT NULL,
    kills INTEGER NOT NULL,
    seconds INTEGER NOT NULL,
    share REAL NOT NULL,
    points INTEGER NOT NULL,
    PRIMARY KEY (room, player)
) STRICT, WITHOUT ROWID;

-- The battle that a player is in, or was in last. Stage 0 is none.
CREATE TABLE battle (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    stage INTEGER NOT NULL,
    begun INTEGER NOT NULL,
    ended INTEGER NOT NULL,
    revives INTEGER NOT NULL
) STRICT;

-- Battles that will pay double because the pilot is rested, as it was on that day, and what his planes learned in matches then.
CREATE TABLE rest (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    day INTEGER NOT NULL,
    battles INTEGER NOT NULL,
    plane_exp INTEGER NOT NULL
) STRICT;
