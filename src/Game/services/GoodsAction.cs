namespace Ostrel.Game;

/// <summary>What the account holds, and what can be made of it.</summary>
public partial class GoodsAction
{
    /// <summary>How a purchase is paid.</summary>
    public const byte ByDiamonds = 0, BySpiritSouls = 1;

    public enum ActionType { Smelt = 1, Upgrade, Transform }
    public enum DoFarmType { DigUp = 1, Plant, SpeedUp, Clear, Harvest, Steal, Unlock }
    public enum DoHeroEquipmentType { PutOn = 1, TakeOff }

    private static GoodsAction? ins_;

    public static GoodsAction Instance => ins_ ??= new GoodsAction();
}
