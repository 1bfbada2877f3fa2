-- The Romanian letters with a comma count as those with a cedilla. Players who have such names already keep them.
UPDATE player SET look = look(name);
