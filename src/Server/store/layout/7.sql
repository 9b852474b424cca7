-- What a player bought for an activity, in the run of it that began on that day.
CREATE TABLE activity_purchase (
    player INTEGER NOT NULL REFERENCES player,
    activity INTEGER NOT NULL,
    start INTEGER NOT NULL,
    product INTEGER NOT NULL,
    day INTEGER NOT NULL,
    PRIMARY KEY (player, activity, start)
) WITHOUT ROWID;

-- The diamonds that wait for the winners of a lottery, and those who won some of them.
CREATE TABLE lottery_pot (
    activity INTEGER PRIMARY KEY,
    diamonds INTEGER NOT NULL
);

CREATE TABLE lottery_win (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    activity INTEGER NOT NULL,
    player INTEGER NOT NULL REFERENCES player,
    rank INTEGER NOT NULL,
    diamonds INTEGER NOT NULL
);
CREATE INDEX lottery_win_activity ON lottery_win (activity, id);

-- A packet's id is the time at which it was announced, in milliseconds.
CREATE TABLE red_packet (
    id INTEGER PRIMARY KEY,
    activity INTEGER NOT NULL,
    sender INTEGER NOT NULL REFERENCES player,
    shares INTEGER NOT NULL
);

CREATE TABLE red_packet_share (
    packet INTEGER NOT NULL REFERENCES red_packet ON DELETE CASCADE,
    player INTEGER NOT NULL REFERENCES player,
    diamonds INTEGER NOT NULL,
    place INTEGER NOT NULL,
    PRIMARY KEY (packet, player)
) WITHOUT ROWID;
