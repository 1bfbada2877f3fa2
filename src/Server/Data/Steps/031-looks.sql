-- Names that look alike count as the same. Players who have such names already keep them.
ALTER TABLE player ADD COLUMN look TEXT NOT NULL DEFAULT '';
UPDATE player SET look = look(name);
CREATE INDEX player_look ON player (look);
