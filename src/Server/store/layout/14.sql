-- All lines of each player that nobody has fetched.
CREATE INDEX friend_chat_sender ON friend_chat (sender);
