-- A player's standing in ranked play. best: highest level in this season. reached: highest level ever, because the reward for a level is given once.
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

-- How a player's past ranked seasons ended. Seasons without a battle are left out.
CREATE TABLE past_season (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    season INTEGER NOT NULL,
    level INTEGER NOT NULL,
    points INTEGER NOT NULL,
    best INTEGER NOT NULL,
    fights INTEGER NOT NULL,
    PRIMARY KEY (player, season)
) STRICT, WITHOUT ROWID;
