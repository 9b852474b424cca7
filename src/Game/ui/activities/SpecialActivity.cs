namespace Ostrel.Game;

/// <summary>The kinds of activities with a window of their own, as the server numbers them.</summary>
public enum SpecialActivity : byte
{
    RedLottery = 3,
    NewYearGift = 4,
    ContributeGod = 5,
    GainLottery = 6,
}
