/*
 * Answers the lobby's requests and registers their handlers in AddTo. A sign-in is a mark in the
 * tallies, numbered by its date: SignToday sets the mark first and gives the reward after it, and
 * the calendar reads the month's marks back as bits. The novice pack is claimed in the player's
 * row in the same way, before anything is given. Tags only looks: it gathers from the database,
 * the other services and the player's goods what the lobby should point at.
 */
namespace Ostrel.Server;

/// <summary>What a client asks on its way into the lobby, and the sign-in calendar.</summary>
internal sealed class LobbyService(
    Store store, Players players, Economy economy, GoodsBook book, Holdings holdings, TaskService tasks, AchievementService achievements,
    ActivityService activities, Tallies tallies, ScriptDataManager data) : Service
{
    private const string SignedDay = "signed";

    /// <summary>The lists of clients begin with VIP level 0, which has no day of its own.</summary>
    private const byte NoDay = byte.MaxValue;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetSignInCalendar _) => Calendar(player));
        commands.AnswerPlayer<SignIn, SignIn.Answer>(SignToday);
        commands.AnswerPlayer((long player, GetNovicePack _) => GiveNovicePack(player));
        commands.AnswerPlayer((long player, GetLobbyTags request) => new GetLobbyTags.Answer(Tags(player, request)));
        commands.AnswerPlayer((long player, RefreshPlayer _) => new RefreshPlayer.Answer(players.ToOwnInfo(players.Find(player)), []));
        // Turns days since 1970 into the numbering of the marks: 19723 becomes 20240101.
        tallies.EndMarks(SignedDay, day => DayNumber(DateTime.UnixEpoch.AddDays(day)));
    }

    /// <summary>One number for each day that ever was.</summary>
    private static long DayNumber(DateTime day) => (day.Year * 10000) + (day.Month * 100) + day.Day;

    private int SignedDays(long player, DateTime today)
    {
        // The number before the month's first day. On 2030-03-05 it is 20300305 - 5 = 20300300, so
        // the marks 20300301 to 20300331 are read, and that of the 5th sets bit 4. Day 31 sets bit
        // 30, which still leaves the sign alone.
        var month = DayNumber(today) - today.Day;
        return tallies.Marks(player, SignedDay, month + 1, month + 31).Aggregate(0, (mask, day) => mask | (1 << (int)(day - month - 1)));
    }

    private GetSignInCalendar.Answer Calendar(long player)
    {
        var today = Clock.Now;
        // Only the first goods of a reward are shown, just as SignToday gives only the first. The
        // two must stay alike.
        var rewards = economy.SignIn.Rewards.Select(reward => GoodsBook.Show(book.Read(reward).First()));
        return new GetSignInCalendar.Answer(
            SignedDays(player, today), (short)today.Year, (byte)today.Month, (byte)today.Day, new LinkedList<GoodsPack>(rewards),
            economy.VipLevel(players.Find(player).PurchasedDiamonds), [NoDay, .. economy.SignIn.DoubleDays.Select(day => (byte)(day - 1))]);
    }

    private SignIn.Answer SignToday(long player, SignIn request)
    {
        var today = Clock.Now;
        // The mark comes last, so a request with another date, such as one sent just before
        // midnight, is refused without using up today.
        if (request.day != today.Day || request.month != today.Month
            || !tallies.Mark(player, SignedDay, DayNumber(today)))
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        // Day 1 is entry 0, so the rewards need an entry for each day up to the 31st.
        var (kind, quantity) = book.Read(economy.SignIn.Rewards[today.Day - 1]).First();
        // Each VIP level adds one more day of the list. With the days 3, 8 and 15, level 2 doubles
        // on the 3rd and the 8th, and level 0 never.
        var isDouble = economy.SignIn.DoubleDays.Take(economy.VipLevel(players.Find(player).PurchasedDiamonds)).Contains(today.Day);
        var reward = holdings.Give(player, kind, isDouble ? 2 * quantity : quantity);
        return new SignIn.Answer(SignedDays(player, today), reward);
    }

    private GetNovicePack.Answer GiveNovicePack(long player)
    {
        // Check and claim are one statement, so of two requests only one changes the row and goes
        // on.
        if (store.Change("UPDATE player SET has_novice_goods = 1 WHERE id = $1 AND has_novice_goods = 0", player) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        var owned = holdings.Fighters(player);
        // Fighters whom the player has are left out, and the weakest of the others come first.
        var others = data.scriptData.playerMonsterBasics.Where(kind => kind.ethnicID == economy.Novice.TrialRace && kind.level > 0 && !owned.Contains(kind.mID));
        foreach (var kind in others.OrderBy(static kind => kind.level).Take(economy.Novice.TrialFighters))
        {
            holdings.GiveTrial(player, kind.mID, economy.Novice.TrialHours * 3600);
        }

        // The goods are given before the trials are listed, and the list holds the fighters lent
        // above.
        return new GetNovicePack.Answer(holdings.Give(player, book.Read(economy.Novice.Goods)), new LinkedList<FreeTryMonsterPack>(holdings.Trials(player)));
    }

    private LobbyPack Tags(long player, GetLobbyTags request)
    {
        // The text becomes part of the statement, so it has to be a fixed fragment like those
        // below, with $1 for the player.
        byte has(string rows) => (byte)store.Number($"SELECT EXISTS (SELECT 1 FROM {rows})", player, Clock.Seconds);
        byte tell(bool isThere) => (byte)(isThere ? 1 : 0);
        var goods = holdings.All(player);
        // For farmremainsec_, a tree that is ripe in 90 seconds gives 90, one ripe since a minute
        // gives 0, and a player without harvests gets int.MaxValue.
        return new LobbyPack
        {
            newmail_ = has("mail WHERE player = $1 AND is_read = 0"),
            newfriendapplication_ = has("friend_application WHERE player = $1"),
            newostrelapplication_ = has("guild_application JOIN guild_member USING (guild) WHERE guild_member.player = $1 AND rank <= 2"),
            newdailyquest_ = tell(tasks.HasReward(player)),
            newmoncard_ = tell(tasks.HasCardReward(player)),
            newachievement_ = tell(achievements.HasReward(player)),
            newactivity_ = tell(activities.HasReward(player)),

            newfruitsmelt_ = tell(goods.Any(item => item.type_ == (byte)Goods.GoodsType.Fruit && data.isEnoughToSmelt(item.id_, item.quantity_))),
            newequipmentupgrade_ = tell(goods.Any(item => item.type_ == (byte)Goods.GoodsType.Equipment
                && data.getEquipment(item.id_) is { } piece && data.isEnoughToUpgrade(piece.level, item.quantity_))),

            // Until the next tree is ripe; 0 says that one is.
            farmremainsec_ = (int)store.Number(
                "SELECT min($3, max(0, ifnull(min(ripe) - $2, $3))) FROM field WHERE player = $1 AND harvests > 0", player, Clock.Seconds, int.MaxValue),

            // Of a battle that this client can play. Otherwise it would call the player to an empty list, and go on calling.
            recordruleid_ = (int)store.Number(
                "SELECT ifnull((SELECT rule FROM record WHERE record_version = $1 AND logic_version = $2 ORDER BY id DESC LIMIT 1), 0)",
                request.recordVersion, request.logicVersion),
        };
    }
}
