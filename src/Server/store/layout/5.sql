-- Battles that can be watched again. Lists of kinds are numbers with commas between them; the battle is stored as it travels.
CREATE TABLE record (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES player,
    rule INTEGER NOT NULL,
    round INTEGER NOT NULL,
    step INTEGER NOT NULL,
    seconds INTEGER NOT NULL,
    fighters TEXT NOT NULL,
    creeps TEXT NOT NULL,
    logic_version INTEGER NOT NULL,
    record_version INTEGER NOT NULL,
    time INTEGER NOT NULL,
    downloads INTEGER NOT NULL DEFAULT 0,
    battle BLOB NOT NULL
);
CREATE INDEX record_rule ON record (rule, record_version, logic_version, id);
