-- An I in a name counts as an i, too. Players who have such names already keep them.
UPDATE player SET look = look(name);
