CREATE TABLE field (
    player INTEGER NOT NULL REFERENCES player,
    number INTEGER NOT NULL,
    seed INTEGER NOT NULL DEFAULT 0,
    harvests INTEGER NOT NULL DEFAULT 0,
    ripe INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (player, number)
) WITHOUT ROWID;

CREATE INDEX player_power ON player (power DESC, id);
CREATE INDEX player_level ON player (level DESC, experience DESC, id);
