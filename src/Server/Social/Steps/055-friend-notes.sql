-- What somebody who wants to be a friend has to say.
ALTER TABLE friend_wish ADD COLUMN note TEXT NOT NULL DEFAULT '';
