namespace Ostrel;

// Activities, lotteries and red packets.

[Command(361, Replaces = true)]
public partial record GetActivities(long playerID, byte language)
{
    /// <summary>The daily ones are named by their places in the list.</summary>
    public partial record Answer(LinkedList<ActivityPack> activities, LinkedList<int> daily);
}

[Command(362)]
public partial record CashActivity(long playerID, int activityID, byte detailID)
{
    public partial record Answer(int activityID, byte detailID, byte cashStatus, LinkedList<GoodsPack> goods, LinkedList<GoodsPack> chestGoods);
}

[Command(460, Replaces = true, Retries = 0)]
public partial record GetPond(long playerID, int activityID)
{
    public partial record Answer(PondPack pond);
}

/// <summary>Paid with a ticket for type 1, in diamonds for 2: then only at the price that the player has seen.</summary>
[Command(461)]
public partial record SpinPond(long frame, long playerID, int activityID, byte payment, byte count, int price)
{
    public partial record Answer(
        int activityID, int normalIndex, int bigIndex, LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods, PondPack pond,
        GoodsPack? goods, long diamonds);
}

[Command(462)]
public partial record GrabRedPacket(long playerID, int activityID, long packetID)
{
    public partial record Answer(int activityID, long packetID, GoodsPack? goods, GoodsPack? chestGoods, RedPackagePack? shares);
}

[Command(463)]
public partial record GetRedPacket(long playerID, int activityID, long packetID)
{
    public partial record Answer(int activityID, long packetID, RedPackagePack? shares);
}

/// <summary>The packages that activities want downloaded.</summary>
[Command(464, Replaces = true)]
public partial record GetClientPackages(long playerID, byte language, byte deviceType)
{
    public partial record Answer(LinkedList<ClientResourcePack> packages);
}

/// <summary>Names and texts of goods that only an activity knows.</summary>
[Command(465)]
public partial record GetGoodsTexts(long playerID, byte language, byte goodsType, int goodsID, int activityID)
{
    public partial record Answer(LinkedList<StringPairPack> texts, [Key(4)] int goodsID, int activityID);
}

[Command(466, Replaces = true)]
public partial record GetSpecialActivities(long playerID, byte language, byte loginType)
{
    public partial record Answer(LinkedList<ActivityPack> activities);
}
