-- Medals that were won in battles, and the fighters that the player's client says he is good at.
ALTER TABLE player ADD COLUMN mvps INTEGER NOT NULL DEFAULT 0;
ALTER TABLE player ADD COLUMN spirit_medals INTEGER NOT NULL DEFAULT 0;
ALTER TABLE player ADD COLUMN lumber_medals INTEGER NOT NULL DEFAULT 0;
ALTER TABLE player ADD COLUMN kill_medals INTEGER NOT NULL DEFAULT 0;
ALTER TABLE player ADD COLUMN army_medals INTEGER NOT NULL DEFAULT 0;
ALTER TABLE player ADD COLUMN good_at TEXT NOT NULL DEFAULT '';
ALTER TABLE player ADD COLUMN fighter_statistics BLOB;

ALTER TABLE player ADD COLUMN spent_diamonds INTEGER NOT NULL DEFAULT 0;
CREATE TRIGGER diamonds_spent AFTER UPDATE OF diamonds ON player WHEN NEW.diamonds < OLD.diamonds BEGIN
    UPDATE player SET spent_diamonds = spent_diamonds + OLD.diamonds - NEW.diamonds WHERE id = NEW.id;
END;

-- What is counted now counts for ever too.
INSERT INTO tally (player, kind, day, count) SELECT player, kind, 0, sum(count) FROM tally WHERE day > 0 GROUP BY player, kind
ON CONFLICT DO UPDATE SET count = excluded.count;

-- Power won on the running day. The rows of a day that is over wait for its prizes.
CREATE TABLE power_rise (
    day INTEGER NOT NULL,
    player INTEGER NOT NULL REFERENCES player,
    rise INTEGER NOT NULL,
    PRIMARY KEY (day, player)
) WITHOUT ROWID;
CREATE INDEX power_rise_best ON power_rise (day, rise DESC, player);

-- Cards that pay diamonds each day until they run out.
CREATE TABLE card (
    player INTEGER NOT NULL REFERENCES player,
    type INTEGER NOT NULL,
    until INTEGER NOT NULL,
    PRIMARY KEY (player, type)
) WITHOUT ROWID;

-- State 0 waits for its payment, 1 is paid, 2 was given up.
CREATE TABLE product_order (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES player,
    product INTEGER NOT NULL,
    state INTEGER NOT NULL DEFAULT 0,
    time INTEGER NOT NULL
);

-- A bit for each product whose first purchase was doubled.
ALTER TABLE player ADD COLUMN doubled_products INTEGER NOT NULL DEFAULT 0;

-- Fruits that friends took from a ripe field.
CREATE TABLE field_theft (
    player INTEGER NOT NULL REFERENCES player,
    number INTEGER NOT NULL,
    thief INTEGER NOT NULL REFERENCES player,
    quantity INTEGER NOT NULL,
    time INTEGER NOT NULL,
    PRIMARY KEY (player, number, thief)
) WITHOUT ROWID;

-- Fighters to try out for a while.
CREATE TABLE trial_fighter (
    player INTEGER NOT NULL REFERENCES player,
    kind INTEGER NOT NULL,
    until INTEGER NOT NULL,
    PRIMARY KEY (player, kind)
) WITHOUT ROWID;
