-- Databases of the game's first days lack some columns of these tables, or have others. The inner queries read a column that the old table has, and otherwise
-- the value from "usual".
ALTER TABLE match RENAME TO old;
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
INSERT INTO match SELECT room, player, plane, ranked, kills, seconds,
    (SELECT share FROM old WHERE (old.room, old.player) = (one.room, one.player)),
    (SELECT points FROM old WHERE (old.room, old.player) = (one.room, one.player))
    FROM old AS one, (SELECT 1.0 AS share, 0 AS points) AS usual;
DROP TABLE old;

ALTER TABLE penalty RENAME TO old;
CREATE TABLE penalty (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    until INTEGER NOT NULL,
    cost INTEGER NOT NULL,
    old_level INTEGER NOT NULL,
    new_level INTEGER NOT NULL
) STRICT;
INSERT INTO penalty SELECT player, until,
    (SELECT cost FROM old WHERE old.player = one.player),
    (SELECT old_level FROM old WHERE old.player = one.player),
    (SELECT new_level FROM old WHERE old.player = one.player)
    FROM old AS one, (SELECT 0 AS cost, 0 AS old_level, 0 AS new_level) AS usual;
DROP TABLE old;

ALTER TABLE friend_wish RENAME TO old;
CREATE TABLE friend_wish (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    asker INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    note TEXT NOT NULL DEFAULT '',
    PRIMARY KEY (player, asker)
) STRICT, WITHOUT ROWID;
INSERT INTO friend_wish SELECT player, asker, (SELECT note FROM old WHERE (old.player, old.asker) = (one.player, one.asker))
    FROM old AS one, (SELECT '' AS note) AS usual;
DROP TABLE old;
