/*
 * Keeps friendships, the applications for them and the chats between friends in the database, and
 * tells the other player of changes. Apply stores an application, AnswerApplication turns it into
 * a friendship of two rows, one for each direction, and Delete removes both. Chat stores a line
 * before it sends it, and the line stays until Acknowledge deletes it or newer ones push it out;
 * ListChats and FindAudio serve it meanwhile. A line's time is also its key, so Chat has to give
 * each line a time of its own.
 */
using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>Friends, who wants to be one, and what they write to each other.</summary>
internal sealed class FriendService(Store store, Sessions sessions, Players players, Presence presence, Economy economy) : Service
{
    /// <summary>
    /// WholeList is no amount but a page number, by which a client asks for all friends at once.
    /// MostWaitingChats holds for one sender and one receiver, unlike the limits below, which span
    /// all receivers of a sender.
    /// </summary>
    private const int WholeList = 101, MostFriends = 100, MostFound = 20, MostText = 200, MostWaitingChats = 200, MostAcknowledged = 1000;
    /// <summary>
    /// Three groups whose numbers overlap: Accept is an operation that clients send, the next three
    /// are results of answering an application, and the last two are results of sending one.
    /// </summary>
    private const byte Accept = 1, Accepted = 1, Refused = 2, Failed = 3, Sent = 1, SentBefore = 2;

    /// <summary>
    /// Of one player, to all his friends: whoever had enough accounts could fill the disk with what these tell each other. The oldest make room.
    /// Some friends never come back, and he still has to reach the others.
    /// </summary>
    private const int MostWaitingVoices = 100, MostWaitingLines = 2000;

    /// <summary>What a line can be, besides text.</summary>
    private const byte Voice = 2;

    /// <summary>Each stays until it is answered, and who is asked hears of it.</summary>
    private readonly TryLimit applications = new(50, TimeSpan.FromMinutes(10));

    /// <summary>
    /// In milliseconds. It remembers the newest time even when that line has been acknowledged and
    /// deleted.
    /// </summary>
    private long lastChatTime;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer<GetFriends, GetFriends.Answer>(List);
        commands.AnswerPlayer((long player, GetFriendIDs _) => new GetFriendIDs.Answer(new LinkedList<long>(FriendsOf(player))));
        commands.AnswerPlayer<SearchPlayers, SearchPlayers.Answer>(Search);
        commands.AnswerPlayer<ApplyForFriend, ApplyForFriend.Answer>(Apply);
        commands.AnswerPlayer<GetFriendApplications, GetFriendApplications.Answer>(ListApplications);
        commands.AnswerPlayer<AnswerFriendApplication, AnswerFriendApplication.Answer>(AnswerApplication);
        commands.AnswerPlayer<DeleteFriend, DeleteFriend.Answer>(Delete);
        commands.AnswerPlayer<SendFriendChat, SendFriendChat.Answer>(Chat);
        commands.TakePlayer<AcknowledgeFriendChats>(Acknowledge);
        commands.AnswerPlayer<GetOfflineChats, GetOfflineChats.Answer>(ListChats);
        commands.AnswerPlayer<GetOfflineAudio, GetOfflineAudio.Answer>(FindAudio);
    }

    public void TellFriends(long player, Message message) => sessions.Tell(FriendsOf(player), message);

    /// <summary>
    /// One direction is enough to ask for, because a friendship is stored both ways. AreFriends
    /// relies on this too, so a change that writes or deletes only one of the two rows would make
    /// the friends disagree.
    /// </summary>
    private List<long> FriendsOf(long player) =>
        store.List("SELECT friend FROM friend WHERE player = $1 ORDER BY friend", row => row.GetInt64(0), player);

    public bool AreFriends(long one, long other) => store.Number("SELECT count(*) FROM friend WHERE player = $1 AND friend = $2", one, other) > 0;

    /// <summary>
    /// Those that wait for this player's answer, not those that he has sent: the column player is
    /// the one who is asked.
    /// </summary>
    private int CountApplications(long player) => (int)store.Number("SELECT count(*) FROM friend_application WHERE player = $1", player);

    private GetFriends.Answer List(long player, GetFriends request)
    {
        // The whole list is read even for one page, since the answer also needs the number of all
        // friends.
        var all = FriendsOf(player);
        var shown = request.page == WholeList ? all : economy.Cut(all, request.page);
        return new GetFriends.Answer(
            economy.Page(request.page, all.Count), new LinkedList<FriendInfoPack>(shown.Select(ToFriend)), CountApplications(player));
    }

    private FriendInfoPack ToFriend(long id)
    {
        var friend = players.Describe<FriendInfoPack>(id);
        friend.online_ = presence.Of(id);
        friend.logicversion_ = AccountService.LogicVersion;
        return friend;
    }

    /// <summary>Without a text the server suggests somebody. A number names one player, whoever he is.</summary>
    private SearchPlayers.Answer Search(long player, SearchPlayers request)
    {
        // A missing text becomes an empty one, which leads to suggestions.
        var text = request.text?.Trim() ?? "";
        // A number is tried as an id and as a name at once. AND binds closer than OR in the query,
        // so the match by id skips the conditions that leave out the asker and his friends: "42"
        // finds player 42 even if he is a friend already, besides others whose names fit. $1 and
        // $2 are used only in the text that NameSearch.Among writes, so their order has to suit
        // it.
        var isNumber = long.TryParse(text, out var id);
        var found = store.List(
            $"""
            SELECT {Profile.Columns} FROM player
            WHERE id = $3 OR id <> $4 AND id IN ({NameSearch.Among("player", "last_battle DESC, id DESC")}) AND NOT EXISTS (SELECT 1 FROM friend WHERE player = $4 AND friend = id)
            ORDER BY last_battle DESC, id DESC LIMIT $5
            """,
            Profile.Read, text, NameSearch.End(text), isNumber ? id : 0, player, MostFound);
        return new SearchPlayers.Answer(new LinkedList<PlayerInfoPack>(found.Select(players.ToInfo)));
    }

    private ApplyForFriend.Answer Apply(long player, ApplyForFriend request)
    {
        var other = players.Find(request.toPlayerID).ID;
        if (other == player || AreFriends(player, other))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        var who = player.ToString(System.Globalization.CultureInfo.InvariantCulture);
        if (applications.IsReached(who))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled, "Too many at once: wait ten minutes.");
        }

        // Counted before the insert, so asking the same player again uses up the limit too.
        applications.Count(who);
        var message = Shorten(request.message);
        // No changed row means that an earlier application to this player still waits. It keeps
        // its first message, and the other isn't told again.
        if (store.Change("INSERT OR IGNORE INTO friend_application (player, applicant, message, time) VALUES ($1, $2, $3, $4)",
            other, player, message, Clock.Seconds) == 0)
        {
            return new ApplyForFriend.Answer(SentBefore);
        }

        sessions.Tell(other, new ApplyForFriend.Broadcast(players.ToInfo(players.Find(player)), message, CountApplications(other)));
        return new ApplyForFriend.Answer(Sent);
    }

    private GetFriendApplications.Answer ListApplications(long player, GetFriendApplications request)
    {
        // The applicant's id settles the order of equal times, so that pages neither repeat nor
        // skip anybody. Only the rows that Cut leaves are described.
        var all = store.List(
            "SELECT applicant, message, time FROM friend_application WHERE player = $1 ORDER BY time DESC, applicant",
            row => (ID: row.GetInt64(0), Message: row.GetString(1), Time: row.GetInt64(2)), player);
        var shown = economy.Cut(all, request.page).Select(application =>
        {
            var applicant = players.Describe<FriendApplicationPack>(application.ID);
            applicant.message_ = application.Message;
            // Stored in seconds, but clients get milliseconds.
            applicant.applicationtime_ = application.Time * Clock.MillisecondsPerSecond;
            return applicant;
        });
        return new GetFriendApplications.Answer(economy.Page(request.page, all.Count), new LinkedList<FriendApplicationPack>(shown), MostFriends);
    }

    private AnswerFriendApplication.Answer AnswerApplication(long player, AnswerFriendApplication request)
    {
        var other = request.toPlayerID;
        if (request.operation == Accept && AreFriends(player, other))
        {
            // Each has accepted the other in the same moment.
            return accepted();
        }

        // Without room for another friend the application waits until there is some.
        var hasRoom = request.operation != Accept || (FriendsOf(player).Count < MostFriends && FriendsOf(other).Count < MostFriends);
        // The application is deleted only if there is room, and the deleted row proves that there
        // was one: nobody becomes a friend without having applied. With 99 friends on each side
        // this goes through; with 100 on either it doesn't.
        var isAnswered = hasRoom && store.Change("DELETE FROM friend_application WHERE player = $1 AND applicant = $2", player, other) > 0;
        var page = economy.Page(1, FriendsOf(player).Count);
        if (request.operation != Accept)
        {
            // A refusal gets this answer even if there was no application to delete.
            return new AnswerFriendApplication.Answer(request.operation, Refused, page, null);
        }

        // Either one of the two has no room, or the application doesn't exist; the client can't
        // tell which.
        if (!isAnswered)
        {
            return new AnswerFriendApplication.Answer(request.operation, Failed, page, null);
        }

        // Both directions in one statement. Rows that exist already are left as they are.
        store.Change("INSERT OR IGNORE INTO friend (player, friend) VALUES ($1, $2), ($2, $1)", player, other);
        // If both had applied, the application the other way is settled as well; otherwise it
        // would go on waiting between friends. This comes before the broadcast, whose count would
        // include it.
        store.Change("DELETE FROM friend_application WHERE player = $2 AND applicant = $1", player, other);
        sessions.Tell(other, new AnswerFriendApplication.Broadcast(player, players.ToInfo(players.Find(player)), CountApplications(other)));
        return accepted();

        // The page is worked out anew here, because the one above was computed before the friend
        // was added.
        AnswerFriendApplication.Answer accepted() => new(request.operation, Accepted, economy.Page(1, FriendsOf(player).Count), ToFriend(other));
    }

    private DeleteFriend.Answer Delete(long player, DeleteFriend request)
    {
        // Both directions go in one statement, whoever of the two asks. The other hears of it only
        // if there was a friendship, while the asker gets the same answer in any case.
        if (store.Change("DELETE FROM friend WHERE (player = $1 AND friend = $2) OR (player = $2 AND friend = $1)", player, request.friendID) > 0)
        {
            sessions.Tell(request.friendID, new DeleteFriend.Broadcast(player));
        }

        return new DeleteFriend.Answer(request.friendID);
    }

    /// <summary>A line waits until its receiver has acknowledged it, so that none is lost with a link.</summary>
    private SendFriendChat.Answer Chat(long player, SendFriendChat request)
    {
        var other = request.toPlayerID;
        if (!AreFriends(player, other))
        {
            throw new Refusal(Refusal.Forbidden, "You aren't friends.");
        }

        // A voice without a sound would never arrive, and hold up those behind it.
        if (request.chat == null || request.chat.audio_?.Length > ChatService.MostAudio
            || (request.chat.contexttype_ == Voice && request.chat.audio_ is not { Length: > 0 })
            || store.Number("SELECT count(*) FROM friend_chat WHERE sender = $1 AND receiver = $2", player, other) >= MostWaitingChats)
        {
            throw new Refusal();
        }

        // Each time is larger than all before, even if the clock stands still or goes back: after
        // 5000, a clock at 4990 gives 5001, and one at 6000 gives 6000. The stored maximum matters
        // after a restart, when the field is 0 again; the field matters when the newest line has
        // been deleted.
        lastChatTime = Math.Max(Math.Max(lastChatTime, store.Number("SELECT max(time) FROM friend_chat")) + 1, NetNtp.currentTimeMillis());
        store.Change("INSERT INTO friend_chat (time, sender, receiver, type, text, audio) VALUES ($1, $2, $3, $4, $5, $6)",
            lastChatTime, player, other, (int)request.chat.contexttype_, Shorten(request.chat.context_), request.chat.audio_);
        // Trimming comes after the insert, and the new line has the highest time, so it is never
        // the one to go. Voices count towards both limits.
        KeepNewest(MostWaitingVoices, "sender = $1 AND length(audio) > 0", player);
        KeepNewest(MostWaitingLines, "sender = $1", player);
        // Read back from the table, so the receiver gets the same shape as from ListChats, here
        // with the sound. Single holds because no two lines share a time.
        sessions.Tell(other, new SendFriendChat.Broadcast(FindChats("time = $1", "audio", lastChatTime).Single()));
        return new SendFriendChat.Answer(economy.Page(1, 0), null);
    }

    /// <summary>
    /// The subquery finds the newest row beyond the limit, and that one and all older go. With 101
    /// voices and a limit of 100, offset 100 is the oldest, and only it is deleted; with 100 there
    /// is no such row, the comparison is with NULL, and nothing goes. The condition becomes part of
    /// the SQL, so pass only fixed text, with the sender as $1.
    /// </summary>
    private void KeepNewest(int most, string which, long sender) => store.Change(
        $"DELETE FROM friend_chat WHERE {which} AND time <= (SELECT time FROM friend_chat WHERE {which} ORDER BY time DESC LIMIT 1 OFFSET $2)", sender, most);

    private void Acknowledge(ClientRequest request, AcknowledgeFriendChats taken)
    {
        // The receiver is the player of this link, so nobody can delete lines meant for others.
        // Lines beyond the first thousand are left waiting, and ListChats shows them again.
        foreach (var chat in taken.chats.Take(MostAcknowledged))
        {
            store.Change("DELETE FROM friend_chat WHERE receiver = $1 AND sender = $2 AND time = $3", request.Client.PlayerID, chat.playerid_, chat.sendtime_);
        }

        request.Answer();
    }

    /// <summary>
    /// Gives the lines that wait, oldest first. NULL stands in the place of the audio column, which
    /// FindChats turns into an empty array, so a page stays small whatever the voices weigh.
    /// Acknowledged lines drop out, and later ones move up to earlier pages.
    /// </summary>
    private GetOfflineChats.Answer ListChats(long player, GetOfflineChats request)
    {
        // The client asks for each voice by itself. Thousands of lines may wait: only those of the page are read.
        var shown = FindChats("time IN (SELECT time FROM friend_chat WHERE receiver = $1 ORDER BY time LIMIT $2 OFFSET $3)", "NULL", player, (int)economy.PageSize, economy.FirstOf(request.page));
        var count = (int)store.Number("SELECT count(*) FROM friend_chat WHERE receiver = $1", player);
        return new GetOfflineChats.Answer(economy.Page(request.page, count), new LinkedList<FriendChartPack>(shown));
    }

    /// <summary>
    /// Finds only lines sent to the asker. A request without a chat looks for time 0, which no line
    /// has, and is refused like one whose line is already gone.
    /// </summary>
    private GetOfflineAudio.Answer FindAudio(long player, GetOfflineAudio request) => new(
        FindChats("receiver = $1 AND time = $2", "audio", player, request.chat?.sendtime_ ?? 0).SingleOrDefault() ?? throw new Refusal(ErrorCodes.Ec_Already_Handled));

    /// <summary>As the receiver sees them.</summary>
    private List<FriendChartPack> FindChats(string which, string audio, params ReadOnlySpan<object> values) => store.List(
        $"SELECT sender, type, text, {audio}, time FROM friend_chat WHERE {which} ORDER BY time",
        static (SqliteDataReader row) => new FriendChartPack
        {
            playerid_ = row.GetInt64(0),
            contexttype_ = row.GetByte(1),
            context_ = row.IsDBNull(2) ? "" : row.GetString(2),
            audio_ = row.IsDBNull(3) ? [] : row.GetFieldValue<byte[]>(3),
            sendtime_ = row.GetInt64(4),
            receiver_ = 1,
        }, values);

    /// <summary>Many pictures are two letters each, and half of one is none.</summary>
    private static string Shorten(string text) => !(text?.Length > MostText) ? text ?? "" : text[..(char.IsHighSurrogate(text[MostText - 1]) ? MostText - 1 : MostText)];
}
