-- Battles between people that run just now, as they stand: whoever earned something has it even when the server falls.
CREATE TABLE match (
    room INTEGER NOT NULL,
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    plane INTEGER NOT NULL,
    ranked INTEGER NOT NULL,
    kills INTEGER NOT NULL,
    deaths INTEGER NOT NULL,
    assists INTEGER NOT NULL,
    seconds INTEGER NOT NULL,
    PRIMARY KEY (room, player)
) STRICT, WITHOUT ROWID;
