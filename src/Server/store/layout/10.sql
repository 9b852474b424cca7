-- Each new line to a friend counts those that wait for him from the same player.
DROP INDEX friend_chat_receiver;
CREATE INDEX friend_chat_pair ON friend_chat (receiver, sender);
