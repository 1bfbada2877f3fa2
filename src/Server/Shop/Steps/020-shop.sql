-- Things that players get once a day. next: the oldest day that has not been collected.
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

-- drawn: number of draws since the last extra prize, which comes with every tenth.
CREATE TABLE draw (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    drawn INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

-- round: number of complete rounds of a wheel. won, other: one bit for each slot that was won in the current round.
CREATE TABLE wheel (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    round INTEGER NOT NULL,
    won INTEGER NOT NULL,
    other INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

-- last: the last day on which a monthly card pays.
CREATE TABLE card (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    last INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

-- Everything that a player has ever done, by kind. detail: a mission, or 0 for all missions together.
CREATE TABLE deed (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    deed INTEGER NOT NULL,
    detail INTEGER NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (player, deed, detail)
) STRICT, WITHOUT ROWID;

-- taken: whether the reward was collected. count: progress of a daily task or weekly box since it began.
CREATE TABLE task (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    count INTEGER NOT NULL DEFAULT 0,
    taken INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;
