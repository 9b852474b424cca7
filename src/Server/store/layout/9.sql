-- A client's id speaks for its player, so only its SHA-256 is kept, and answers don't name it any more.
PRAGMA secure_delete = ON;
UPDATE session SET client = digest(client);
UPDATE answer SET client = digest(client), frame = content_of(frame);
PRAGMA secure_delete = OFF;
CREATE INDEX session_since ON session (since);

-- The devices with which somebody has given the right password, as digests.
CREATE TABLE known_device (
    player INTEGER NOT NULL REFERENCES player,
    device TEXT NOT NULL,
    PRIMARY KEY (player, device)
) WITHOUT ROWID;
CREATE INDEX account_player ON account (player);

-- Who looks for players finds those first who fought last, and needs nothing else to choose among them.
CREATE INDEX player_last_battle ON player (last_battle DESC, id DESC, name, level);
