-- More characters count as the letters that they look like. Players who have such names already keep them.
UPDATE player SET look = look(name);
