namespace Ostrel.Game;

/// <summary>What the local server needs at hand: computer players, fighter pools, king skills.</summary>
public partial class ServerHelper
{
    /// <summary>What a message to the local server asks for.</summary>
    public enum PvcID
    {
        Join = 1,
        Prophesy = 2,
        BuildFinish = 3,
        BattleInfo = 4,
        LvUp = 5,
        Treatment = 6,
        SyncKing = 7,
        KingControl = 8,
        DestoryMonster = 9,
    }

    public static ServerHelper Instance => throw new NotImplementedException();
    public void init() => throw new NotImplementedException();
}
