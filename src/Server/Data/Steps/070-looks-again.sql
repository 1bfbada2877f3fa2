-- Older servers did not count i and l as the same letter. Players whose names look alike because of that keep them.
UPDATE player SET look = look(name);
