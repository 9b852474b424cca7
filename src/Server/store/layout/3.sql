CREATE TABLE guild (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT NOT NULL UNIQUE COLLATE NOCASE,
    badge TEXT NOT NULL,
    slogan TEXT NOT NULL DEFAULT '',
    join_level INTEGER NOT NULL DEFAULT 1,
    level INTEGER NOT NULL DEFAULT 1,
    experience INTEGER NOT NULL DEFAULT 0,
    -- What the members did together on that day.
    score INTEGER NOT NULL DEFAULT 0,
    score_day INTEGER NOT NULL DEFAULT 0,
    -- Both follow the members by themselves.
    power INTEGER NOT NULL DEFAULT 0,
    members INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX guild_by_power ON guild (power DESC, id);

-- Rank 1 leads the guild, 2 is a general, 3 a soldier.
CREATE TABLE guild_member (
    player INTEGER PRIMARY KEY REFERENCES player,
    guild INTEGER NOT NULL REFERENCES guild ON DELETE CASCADE,
    rank INTEGER NOT NULL,
    contribution INTEGER NOT NULL DEFAULT 0,
    joined INTEGER NOT NULL
);
CREATE INDEX guild_member_guild ON guild_member (guild, rank);

CREATE TRIGGER guild_joined AFTER INSERT ON guild_member BEGIN
    UPDATE guild SET members = members + 1, power = power + (SELECT power FROM player WHERE id = NEW.player) WHERE id = NEW.guild;
END;
CREATE TRIGGER guild_left AFTER DELETE ON guild_member BEGIN
    UPDATE guild SET members = members - 1, power = power - (SELECT power FROM player WHERE id = OLD.player) WHERE id = OLD.guild;
END;
CREATE TRIGGER guild_power AFTER UPDATE OF power ON player WHEN NEW.power <> OLD.power BEGIN
    UPDATE guild SET power = power + NEW.power - OLD.power WHERE id = (SELECT guild FROM guild_member WHERE player = NEW.id);
END;

-- Who wants to join, and who was asked to.
CREATE TABLE guild_application (
    player INTEGER NOT NULL REFERENCES player,
    guild INTEGER NOT NULL REFERENCES guild ON DELETE CASCADE,
    time INTEGER NOT NULL,
    PRIMARY KEY (player, guild)
) WITHOUT ROWID;
CREATE INDEX guild_application_guild ON guild_application (guild);

CREATE TABLE guild_invitation (
    player INTEGER NOT NULL REFERENCES player,
    guild INTEGER NOT NULL REFERENCES guild ON DELETE CASCADE,
    inviter INTEGER NOT NULL REFERENCES player,
    PRIMARY KEY (player, guild)
) WITHOUT ROWID;

CREATE TABLE guild_log (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    guild INTEGER NOT NULL REFERENCES guild ON DELETE CASCADE,
    kind INTEGER NOT NULL,
    who TEXT NOT NULL,
    whom TEXT NOT NULL,
    time INTEGER NOT NULL
);
CREATE INDEX guild_log_guild ON guild_log (guild, id);

-- An upgrade under way counts from the second "ready" on.
CREATE TABLE guild_tech (
    guild INTEGER NOT NULL REFERENCES guild ON DELETE CASCADE,
    type INTEGER NOT NULL,
    level INTEGER NOT NULL,
    ready INTEGER NOT NULL,
    PRIMARY KEY (guild, type)
) WITHOUT ROWID;

ALTER TABLE player ADD COLUMN guild_points INTEGER NOT NULL DEFAULT 0 CHECK (guild_points >= 0);
