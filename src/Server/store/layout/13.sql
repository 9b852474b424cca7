-- How often two players have met on opposite sides on a day. Their numbers stand in order, with a blank between them.
CREATE TABLE meeting (
    day INTEGER NOT NULL,
    players TEXT NOT NULL,
    count INTEGER NOT NULL,
    PRIMARY KEY (day, players)
) WITHOUT ROWID;

-- The voices of each player that nobody has fetched.
CREATE INDEX friend_chat_voice ON friend_chat (sender) WHERE length(audio) > 0;
