-- Stands for the prices that the player was told when he logged in.
ALTER TABLE session ADD COLUMN prices INTEGER NOT NULL DEFAULT 0;
