namespace Ostrel.Game;

/// <summary>Questions about places in the build areas.</summary>
public static class MoverHelper
{
    public static bool checkInside(AstarDef.V2 posV2, Barrack[] barracks)
    {
        return Array.Exists(barracks, barrack => barrack.logic.isInside(posV2.x, posV2.z));
    }

    /// <summary>The areas that a fighter can go to. Lane and aisle are different ground: it stays on its own.</summary>
    public static Barrack[] sameGround(AstarDef.V2 from, Barrack[] barracks) =>
        barracks is not { Length: 3 } ? barracks : checkInside(from, [barracks[0]]) ? [barracks[0]] : [barracks[1], barracks[2]];
}
