-- title: id of a row of the table MailText. text: the words for the gaps in its text.
CREATE TABLE mail (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    created INTEGER NOT NULL,
    until INTEGER NOT NULL,
    read INTEGER NOT NULL DEFAULT 0,
    title TEXT NOT NULL,
    text TEXT NOT NULL,
    rewards TEXT NOT NULL
) STRICT;
CREATE INDEX mail_player ON mail (player);

-- Each friendship has two rows, one for each player.
CREATE TABLE friend (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    friend INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    follows INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (player, friend)
) STRICT, WITHOUT ROWID;

-- Friend requests that the player has got. note: the asker's message.
CREATE TABLE friend_wish (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    asker INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    note TEXT NOT NULL DEFAULT '',
    PRIMARY KEY (player, asker)
) STRICT, WITHOUT ROWID;

CREATE TABLE blocked (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    other INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    PRIMARY KEY (player, other)
) STRICT, WITHOUT ROWID;

-- Private messages that their reader has not seen yet.
CREATE TABLE unread (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    sender INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    reader INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    time INTEGER NOT NULL,
    text TEXT NOT NULL
) STRICT;
CREATE INDEX unread_reader ON unread (reader, sender);

-- Results of multiplayer battles. board: the mode, or a ranked season as a negative number.
CREATE TABLE record (
    player INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    board INTEGER NOT NULL,
    fights INTEGER NOT NULL,
    wins INTEGER NOT NULL,
    kills INTEGER NOT NULL,
    deaths INTEGER NOT NULL,
    assists INTEGER NOT NULL,
    PRIMARY KEY (player, board)
) STRICT, WITHOUT ROWID;
