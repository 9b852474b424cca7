-- Up to which place the prizes of a day or month that is over have been sent.
CREATE TABLE prizes_sent (
    ranking TEXT PRIMARY KEY,
    period INTEGER NOT NULL,
    place INTEGER NOT NULL
) WITHOUT ROWID;

-- When a month ends its teams begin anew, the best first.
CREATE INDEX race_team_season ON race_team (season, score DESC);

-- Who never answers isn't asked for ever.
ALTER TABLE guild_invitation ADD COLUMN time INTEGER NOT NULL DEFAULT 0;
UPDATE guild_invitation SET time = unixepoch();
