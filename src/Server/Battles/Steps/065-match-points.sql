-- Points tell all that somebody has done, at strongholds, too.
ALTER TABLE match ADD COLUMN points INTEGER NOT NULL DEFAULT 0;
UPDATE match SET points = 2 * kills + assists - deaths;
ALTER TABLE match DROP COLUMN deaths;
ALTER TABLE match DROP COLUMN assists;
