-- Times are seconds since 1970, days are days since 1970, both UTC.

CREATE TABLE player (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT NOT NULL UNIQUE COLLATE NOCASE,
    is_named INTEGER NOT NULL DEFAULT 0,
    image TEXT NOT NULL DEFAULT '',
    level INTEGER NOT NULL DEFAULT 1,
    experience INTEGER NOT NULL DEFAULT 0,
    diamonds INTEGER NOT NULL DEFAULT 0 CHECK (diamonds >= 0),
    spirit_souls INTEGER NOT NULL DEFAULT 0 CHECK (spirit_souls >= 0),
    purchased_diamonds INTEGER NOT NULL DEFAULT 0,
    power INTEGER NOT NULL DEFAULT 0,
    wins INTEGER NOT NULL DEFAULT 0,
    losses INTEGER NOT NULL DEFAULT 0,
    escapes INTEGER NOT NULL DEFAULT 0,
    has_novice_goods INTEGER NOT NULL DEFAULT 0,
    last_battle INTEGER NOT NULL DEFAULT 0,
    registered INTEGER NOT NULL
);

-- How a player logs in. Guests have no password: their name is a hash of a secret that their device keeps.
CREATE TABLE account (
    name TEXT PRIMARY KEY COLLATE NOCASE,
    player INTEGER NOT NULL REFERENCES player,
    salt BLOB,
    hash BLOB,
    iterations INTEGER
) WITHOUT ROWID;

-- Which running client speaks for which player. A client's id is its secret.
CREATE TABLE session (
    client TEXT PRIMARY KEY,
    player INTEGER NOT NULL REFERENCES player,
    since INTEGER NOT NULL
) WITHOUT ROWID;
CREATE INDEX session_player ON session (player);

-- Answers to commands that changed something: who asks again gets the same answer, also from a server that was started anew.
CREATE TABLE answer (
    client TEXT NOT NULL,
    command INTEGER NOT NULL,
    tag INTEGER NOT NULL,
    frame BLOB,
    time INTEGER NOT NULL,
    PRIMARY KEY (client, command, tag)
);
CREATE INDEX answer_time ON answer (time);

CREATE TABLE goods (
    player INTEGER NOT NULL REFERENCES player,
    type INTEGER NOT NULL,
    id INTEGER NOT NULL,
    quantity INTEGER NOT NULL CHECK (quantity > 0),
    PRIMARY KEY (player, type, id)
) WITHOUT ROWID;

CREATE TABLE hero (
    player INTEGER NOT NULL REFERENCES player,
    name TEXT NOT NULL,
    helmet INTEGER NOT NULL DEFAULT 0,
    necklace INTEGER NOT NULL DEFAULT 0,
    weapon INTEGER NOT NULL DEFAULT 0,
    armor INTEGER NOT NULL DEFAULT 0,
    belt INTEGER NOT NULL DEFAULT 0,
    caliga INTEGER NOT NULL DEFAULT 0,
    since INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (player, name)
) WITHOUT ROWID;

CREATE TABLE slot (
    player INTEGER NOT NULL REFERENCES player,
    position INTEGER NOT NULL,
    star INTEGER NOT NULL,
    level INTEGER NOT NULL,
    stones INTEGER NOT NULL,
    PRIMARY KEY (player, position)
) WITHOUT ROWID;

CREATE TABLE fighter (
    player INTEGER NOT NULL REFERENCES player,
    kind INTEGER NOT NULL,
    PRIMARY KEY (player, kind)
) WITHOUT ROWID;

-- What happens once: a reward that was paid, a day that was signed.
CREATE TABLE mark (
    player INTEGER NOT NULL REFERENCES player,
    kind TEXT NOT NULL,
    number INTEGER NOT NULL,
    PRIMARY KEY (player, kind, number)
) WITHOUT ROWID;

-- What is counted, for a day or, under day 0, for ever.
CREATE TABLE tally (
    player INTEGER NOT NULL REFERENCES player,
    kind TEXT NOT NULL,
    day INTEGER NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (player, kind, day)
) WITHOUT ROWID;

CREATE TABLE mail (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    player INTEGER NOT NULL REFERENCES player,
    sender TEXT NOT NULL,
    title TEXT NOT NULL,
    text TEXT NOT NULL,
    time INTEGER NOT NULL,
    is_read INTEGER NOT NULL DEFAULT 0,
    is_cashed INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX mail_player ON mail (player);

CREATE TABLE mail_goods (
    mail INTEGER NOT NULL REFERENCES mail ON DELETE CASCADE,
    type INTEGER NOT NULL,
    id INTEGER NOT NULL,
    quantity INTEGER NOT NULL,
    PRIMARY KEY (mail, type, id)
) WITHOUT ROWID;

-- Both directions have a row.
CREATE TABLE friend (
    player INTEGER NOT NULL REFERENCES player,
    friend INTEGER NOT NULL REFERENCES player,
    PRIMARY KEY (player, friend)
) WITHOUT ROWID;

CREATE TABLE friend_application (
    player INTEGER NOT NULL REFERENCES player,
    applicant INTEGER NOT NULL REFERENCES player,
    message TEXT NOT NULL,
    time INTEGER NOT NULL,
    PRIMARY KEY (player, applicant)
) WITHOUT ROWID;

-- Lines that their receiver hasn't acknowledged. Their time, in milliseconds, is unique.
CREATE TABLE friend_chat (
    time INTEGER PRIMARY KEY,
    sender INTEGER NOT NULL REFERENCES player,
    receiver INTEGER NOT NULL REFERENCES player,
    type INTEGER NOT NULL,
    text TEXT,
    audio BLOB
);
CREATE INDEX friend_chat_receiver ON friend_chat (receiver);

-- Ids below this one have a meaning of their own in clients.
INSERT INTO sqlite_sequence (name, seq) VALUES ('player', 200000);
