-- A player logs in with a secret, of which only the hash is stored.
CREATE TABLE account (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    secret BLOB NOT NULL UNIQUE,
    created INTEGER NOT NULL
) STRICT;
INSERT INTO sqlite_sequence (name, seq) VALUES ('account', 100000);

-- look: simplified form of the name. Names that look alike have the same one.
CREATE TABLE player (
    id INTEGER PRIMARY KEY REFERENCES account ON DELETE CASCADE,
    name TEXT NOT NULL UNIQUE COLLATE NOCASE,
    level INTEGER NOT NULL DEFAULT 1,
    exp INTEGER NOT NULL DEFAULT 0,
    gold INTEGER NOT NULL DEFAULT 0 CHECK (gold >= 0),
    diamonds INTEGER NOT NULL DEFAULT 0 CHECK (diamonds >= 0),
    icon INTEGER NOT NULL DEFAULT 0,
    created INTEGER NOT NULL,
    look TEXT NOT NULL DEFAULT ''
) STRICT;
CREATE INDEX player_look ON player (look);

-- count: -1 for an item that never runs out.
CREATE TABLE item (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    count INTEGER NOT NULL CHECK (count >= -1),
    since INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

CREATE TABLE plane (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    level INTEGER NOT NULL DEFAULT 1,
    exp INTEGER NOT NULL DEFAULT 0,
    skin INTEGER NOT NULL,
    since INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

CREATE TABLE part (
    player INTEGER NOT NULL,
    plane INTEGER NOT NULL,
    part INTEGER NOT NULL CHECK (part BETWEEN 0 AND 6),
    level INTEGER NOT NULL DEFAULT 0,
    refit INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (player, plane, part),
    FOREIGN KEY (player, plane) REFERENCES plane ON DELETE CASCADE
) STRICT, WITHOUT ROWID;

-- chips: 21 ids, separated by commas, for seven parts with three places each.
CREATE TABLE chip_page (
    player INTEGER NOT NULL,
    plane INTEGER NOT NULL,
    page INTEGER NOT NULL,
    name TEXT NOT NULL DEFAULT '',
    chips TEXT NOT NULL DEFAULT '',
    PRIMARY KEY (player, plane, page),
    FOREIGN KEY (player, plane) REFERENCES plane ON DELETE CASCADE
) STRICT, WITHOUT ROWID;

CREATE TABLE loadout (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    position INTEGER NOT NULL,
    name TEXT NOT NULL,
    active INTEGER NOT NULL,
    plane INTEGER NOT NULL,
    missile INTEGER NOT NULL,
    cannon INTEGER NOT NULL,
    special0 INTEGER NOT NULL,
    special1 INTEGER NOT NULL,
    manoeuvre0 INTEGER NOT NULL,
    manoeuvre1 INTEGER NOT NULL,
    manoeuvre2 INTEGER NOT NULL,
    manoeuvre3 INTEGER NOT NULL,
    page INTEGER NOT NULL,
    skin INTEGER NOT NULL,
    PRIMARY KEY (player, position)
) STRICT, WITHOUT ROWID;

CREATE TABLE stage (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    wins INTEGER NOT NULL,
    PRIMARY KEY (player, id)
) STRICT, WITHOUT ROWID;

CREATE TABLE survival (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    stage INTEGER NOT NULL,
    waves INTEGER NOT NULL,
    seconds INTEGER NOT NULL,
    runs INTEGER NOT NULL,
    PRIMARY KEY (player, stage)
) STRICT, WITHOUT ROWID;
CREATE INDEX survival_rank ON survival (stage, waves DESC, seconds);

CREATE TABLE gift (
    code TEXT PRIMARY KEY COLLATE NOCASE,
    rewards TEXT NOT NULL
) STRICT, WITHOUT ROWID;

CREATE TABLE gift_taken (
    code TEXT NOT NULL COLLATE NOCASE REFERENCES gift ON DELETE CASCADE,
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    PRIMARY KEY (code, player)
) STRICT, WITHOUT ROWID;
