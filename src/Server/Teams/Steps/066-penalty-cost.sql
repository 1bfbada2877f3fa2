-- What it cost him. Nothing once he has read it.
ALTER TABLE penalty ADD COLUMN cost INTEGER NOT NULL DEFAULT 0;
ALTER TABLE penalty ADD COLUMN old_level INTEGER NOT NULL DEFAULT 0;
ALTER TABLE penalty ADD COLUMN new_level INTEGER NOT NULL DEFAULT 0;
