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
