-- What is shown of the name that a player has proven: its first character.
ALTER TABLE player ADD COLUMN proven_name TEXT NOT NULL DEFAULT '';
