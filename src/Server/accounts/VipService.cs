/*
 * Gives players what their VIP level entitles them to, and tells clients what each level brings.
 * The level is worked out anew from the diamonds purchased whenever it is needed. Reward asks
 * Tallies for a mark before each mail, which keeps it from sending a gift twice however often it
 * is called. The lists in economy.Vip are indexed by level, with element 0 for players without
 * one, so they must all reach up to the highest level.
 */
namespace Ostrel.Server;

/// <summary>What players get for what they have bought: a level with its gifts, by mail.</summary>
internal sealed class VipService(
    Players players, Economy economy, GoodsBook book, Tallies tallies, MailService mails, FighterPool pool, News news, ScriptDataManager data) : Service
{
    /// <summary>
    /// The marks are kept under these names; under a new name, gifts already sent would count as
    /// due again.
    /// </summary>
    private const string DailyGift = "vipDaily", LevelGift = "vipPack";
    private static readonly GoodsKind prophecyCard = new(Goods.GoodsType.Prop, (int)PropInfo.PropID.ProphsyCard);

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetVipInfo _) => new GetVipInfo.Answer(Describe(players.Find(player))));
        // A daily mark's number is itself the day, hence the identity. Level gifts get no such
        // rule here, as they are due only once.
        tallies.EndMarks(DailyGift, day => day);
    }

    /// <summary>All hear when somebody with the best frame comes.</summary>
    public void Announce(long player)
    {
        var level = economy.VipLevel(players.Find(player).PurchasedDiamonds);
        // Taking the last entry as the best frame needs FrameLevels to be in ascending order.
        if (level >= economy.Vip.FrameLevels[^1])
        {
            news.Tell(News.Kind.Vip, player, level);
        }
    }

    /// <summary>Sends what is due: each level's gift once, the daily one each day.</summary>
    public void Reward(long player)
    {
        var level = economy.VipLevel(players.Find(player).PurchasedDiamonds);
        // Starts at 1 because a purchase can skip levels: who goes from 1 to 4 gets the packs of
        // 2, 3 and 4.
        for (var reached = 1; reached <= level; reached++)
        {
            if (tallies.Mark(player, LevelGift, reached))
            {
                mails.Send(player, MailTexts.Store(MailTexts.VipPack, reached), PackOf(player, reached));
            }
        }

        // The level is tested first so that a player without one gets no mark: if he reaches level
        // 1 later that day, the gift is still due.
        if (level > 0 && tallies.Mark(player, DailyGift, Clock.Day))
        {
            // Clients show the better fertilizer for the highest level.
            var fertilizer = economy.Farm.Fertilizers.OrderBy(entry => entry.Value).ElementAt(level == economy.Vip.Diamonds.Length - 1 ? 1 : 0).Key;
            mails.Send(player, MailTexts.Store(MailTexts.VipDaily, level), Present([
                (book[fertilizer], economy.Vip.DailyFertilizers[level]), (prophecyCard, economy.Vip.DailyProphecyCards[level])]));
        }
    }

    /// <summary>
    /// Levels may have 0 of something; this keeps such entries out of the mail.
    /// </summary>
    private static IEnumerable<(GoodsKind Kind, int Quantity)> Present(IEnumerable<(GoodsKind Kind, int Quantity)> gifts) => gifts.Where(gift => gift.Quantity > 0);

    private IEnumerable<(GoodsKind Kind, int Quantity)> PackOf(long player, int level)
    {
        var grade = (byte)Equipment.gradeOfVip(level);
        var pieces = data.goodsData.equipments.Where(piece => piece.level == grade).ToArray();
        // Shuffles the array made above, not the shared game data. Taking from its front then
        // gives different pieces, or fewer than asked for if the grade has too few.
        Random.Shared.Shuffle(pieces);
        // The list is complete before Present filters it, so going through the result twice
        // doesn't draw again.
        return Present([
            .. pool.PickNew(player, economy.Vip.PackFighters[level]).Select(kind => (new GoodsKind(Goods.GoodsType.VipMonster, kind.mID), 1)),
            .. pieces.Take(economy.Vip.PackEquipment[level]).Select(piece => (new GoodsKind(Goods.GoodsType.Equipment, piece.getID()), 1)),
            (GoodsKind.SpiritSouls, economy.Vip.PackSpiritSouls[level]), (prophecyCard, economy.Vip.PackProphecyCards[level])]);
    }

    private VipInfoPack Describe(Profile player)
    {
        var vip = economy.Vip;
        // One flag per level, set from the given one on: level 3 among 6 entries gives 0, 0, 0, 1,
        // 1, 1.
        byte[] from(int level) => [.. vip.Diamonds.Select((_, i) => (byte)(i >= level ? 1 : 0))];
        return new VipInfoPack
        {
            diamond_ = new LinkedList<int>(vip.Diamonds),
            viplv_ = economy.VipLevel(player.PurchasedDiamonds),
            purchasediamonds_ = player.PurchasedDiamonds,
            speedup_ = vip.SpeedUp,
            exp_ = vip.Experience,
            monstercollect_ = from(vip.DrawDiscountLevel),
            img_ = from(vip.FrameLevels[0]),
            imghigh_ = from(vip.FrameLevels[1]),
            imgexp_ = from(vip.FrameLevels[2]),
            bubble_ = new byte[vip.Diamonds.Length],
            signindouble_ = new byte[vip.Diamonds.Length],
            dailymanure_ = vip.DailyFertilizers,
            dailyprophesycard_ = vip.DailyProphecyCards,
            sendequipment_ = vip.PackEquipment,
            sendspiritsoul_ = new LinkedList<int>(vip.PackSpiritSouls),
            sendmonster_ = vip.PackFighters,
            sendprophesycard_ = vip.PackProphecyCards,
        };
    }
}
