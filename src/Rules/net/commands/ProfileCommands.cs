namespace Ostrel;

// The player's profile and what he collects.

/// <summary>Ranked by power for type 0, by level for 1, by gained power for 2.</summary>
[Command(327, Replaces = true)]
public partial record GetPlayerRanking(byte type, int page, long playerID, byte language)
{
    /// <summary>The compressed rows take the place of the plain ones when they are there.</summary>
    public partial record Answer(
        byte type, LinkedList<RankPlayerInfoPack> rows, RankPlayerInfoPack mine, PagePack page, [Zipped] LinkedList<RankPlayerInfoPack>? zippedRows,
        [Zipped] LinkedList<RankBonusPack>? bonuses);
}

/// <summary>Paid in spirit souls for currency 1, in diamonds for 2.</summary>
[Command(331)]
public partial record DrawFighters(long frame, long playerID, byte currency, byte count)
{
    public partial record Answer(
        [Key(3)] long spiritSouls, long diamonds, string fighter, LinkedList<GoodsPack> goods, int idleQuantity, int nextSpiritSoulDraw,
        int nextDiamondDraw, byte leftCount, byte leftTenCount, byte[] playerCrypt);
}

[Command(332, Replaces = true)]
public partial record GetActivatedFighters(long playerID)
{
    public partial record Answer(LinkedList<string> fighters, LinkedList<short> freeRaces);
}

[Command(334)]
public partial record BuyHero(long frame, long playerID, byte currency, string heroName)
{
    public partial record Answer([Key(3)] long spiritSouls, long diamonds, HeroEquipmentPack hero);
}

/// <summary>Either the name or the image changes.</summary>
[Command(340, Replaces = true)]
public partial record ChangeNameOrImage(long playerID, string? name, string? image)
{
    public partial record Answer(long diamonds, string name, string image);

    public partial record Broadcast(long playerID, string name, string image);
}

[Command(430, Replaces = true)]
public partial record GetVipInfo(long playerID)
{
    public partial record Answer(VipInfoPack info);
}

[Command(431, Replaces = true, Retries = 3)]
public partial record RefreshPlayer(long playerID)
{
    /// <summary>The record is complete: every field replaces the client's.</summary>
    public partial record Answer(PlayerInfoPack player, byte[] playerCrypt);
}

[Command(467, Replaces = true)]
public partial record GetShareStatus(long playerID, string version, byte platform, string system, byte loginType, byte language)
{
    public partial record Answer(
        long diamonds, string link, long earnedToday, long earned, byte loginDiamonds, byte mostADay, byte mostAWeek, short playPower,
        byte playLevel, byte playDiamonds);
}

[Command(468, Replaces = true, Retries = 0)]
public partial record VerifyRealName(long playerID, string idCard, string realName)
{
    public partial record Answer(byte result, string idCard, string realName);
}

/// <summary>Asks the client for its log files of a span of time.</summary>
[Command(469, CommandTarget.Client)]
public partial record ReportLog
{
    public partial record Broadcast(string address, long from, long to, string prefix, byte duringBattle);
}
