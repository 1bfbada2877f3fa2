-- Every plane has three chip pages: one for missions, one against pilots, and one to try things with.
INSERT OR IGNORE INTO chip_page (player, plane, page) SELECT player, id, 1 FROM plane;
INSERT OR IGNORE INTO chip_page (player, plane, page) SELECT player, id, 2 FROM plane;
