-- What the last numbered requests of a player were answered, for a game that asks again because it lost the link.
CREATE TABLE answered (
    player INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
    number INTEGER NOT NULL,
    frames BLOB NOT NULL,
    PRIMARY KEY (player, number)
) STRICT;
