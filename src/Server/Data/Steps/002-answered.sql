-- Answers to a player's last numbered requests. A game that lost the connection repeats its requests and gets these answers again.
CREATE TABLE answered (
    player INTEGER NOT NULL REFERENCES account ON DELETE CASCADE,
    number INTEGER NOT NULL,
    frames BLOB NOT NULL,
    PRIMARY KEY (player, number)
) STRICT;
