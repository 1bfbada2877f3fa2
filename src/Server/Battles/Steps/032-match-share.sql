-- Of a whole battle that somebody has flown so far.
ALTER TABLE match ADD COLUMN share REAL NOT NULL DEFAULT 1;
