-- Things that come once a day and wait for whoever was away: the day from which on the next one is counted.
CREATE TABLE daily (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    what TEXT NOT NULL,
    next INTEGER NOT NULL,
    PRIMARY KEY (player, what)
) STRICT, WITHOUT ROWID;

CREATE TABLE sign_in (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    signed INTEGER NOT NULL
) STRICT;

-- Draws since the last present for ten.
CREATE TABLE draw (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    drawn INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

-- The slots won in the present round of a wheel; rounds that are over only count.
CREATE TABLE wheel (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    round INTEGER NOT NULL,
    won INTEGER NOT NULL,
    other INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

-- The last day on which a monthly card pays.
CREATE TABLE card (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    last INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

-- What a player has done ever. Detail tells missions apart; 0 is all of them.
CREATE TABLE deed (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    deed INTEGER NOT NULL,
    detail INTEGER NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (player, deed, detail)
) STRICT, WITHOUT ROWID;

-- Rewards taken, and for daily tasks and weekly boxes what was counted since they began.
CREATE TABLE task (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    count INTEGER NOT NULL DEFAULT 0,
    taken INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;
