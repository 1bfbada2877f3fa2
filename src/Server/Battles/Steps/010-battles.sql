-- Results so far of players in multiplayer battles that are running. If the server crashes, the players are paid by these at its next start.
-- share: the part of a whole battle that the player has flown.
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

-- stage: the single-player battle that a player is in, or 0. ended: time at which the last one ended.
CREATE TABLE battle (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    stage INTEGER NOT NULL,
    begun INTEGER NOT NULL,
    ended INTEGER NOT NULL,
    revives INTEGER NOT NULL
) STRICT;

-- A player's rest bonus, as of the stored day. battles: number of battles that pay double. plane_exp: experience that planes have gained from matches.
CREATE TABLE rest (
    player INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    day INTEGER NOT NULL,
    battles INTEGER NOT NULL,
    plane_exp INTEGER NOT NULL
) STRICT;
