CREATE TABLE race_team (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT NOT NULL UNIQUE COLLATE NOCASE,
    badge TEXT NOT NULL,
    area INTEGER NOT NULL,
    creator INTEGER NOT NULL REFERENCES player,
    created INTEGER NOT NULL,
    -- The month that the figures below belong to, such as 202612.
    season INTEGER NOT NULL,
    score INTEGER NOT NULL DEFAULT 0,
    best_score INTEGER NOT NULL DEFAULT 0,
    best_time INTEGER NOT NULL DEFAULT 0,
    wins INTEGER NOT NULL DEFAULT 0,
    losses INTEGER NOT NULL DEFAULT 0,
    streak INTEGER NOT NULL DEFAULT 0,
    races INTEGER NOT NULL DEFAULT 0,
    race_day INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX race_team_score ON race_team (area, score DESC, id);

CREATE TABLE race_member (
    player INTEGER PRIMARY KEY REFERENCES player,
    team INTEGER NOT NULL REFERENCES race_team ON DELETE CASCADE,
    joined INTEGER NOT NULL
);
CREATE INDEX race_member_team ON race_member (team);

-- Who accepts must know the token.
CREATE TABLE race_invitation (
    player INTEGER NOT NULL REFERENCES player,
    team INTEGER NOT NULL REFERENCES race_team ON DELETE CASCADE,
    token BLOB NOT NULL,
    PRIMARY KEY (player, team)
) WITHOUT ROWID;
