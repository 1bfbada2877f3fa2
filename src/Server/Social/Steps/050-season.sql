-- Where a player stands in ranked play. Best: in this season; reached: ever, for what is given once.
CREATE TABLE season (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    season INTEGER NOT NULL,
    level INTEGER NOT NULL,
    points INTEGER NOT NULL,
    best INTEGER NOT NULL,
    reached INTEGER NOT NULL,
    streak INTEGER NOT NULL,
    fights INTEGER NOT NULL
) STRICT;

-- How a player's ranked seasons ended. Only those in which he has fought.
CREATE TABLE past_season (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    season INTEGER NOT NULL,
    level INTEGER NOT NULL,
    points INTEGER NOT NULL,
    best INTEGER NOT NULL,
    fights INTEGER NOT NULL,
    PRIMARY KEY (player, season)
) STRICT, WITHOUT ROWID;
