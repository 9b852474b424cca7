namespace Ostrel.Game;

/// <summary>Questions about places in the build areas.</summary>
public static class MoverHelper
{
    public static bool checkInside(AstarDef.V2 posV2, Barrack[] barracks)
    {
        foreach (var barrack in barracks ?? [])
        {
            if (barrack?.logic is { } logic && logic.isInside(posV2.x, posV2.z))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>The areas that a fighter can go to. Lane and aisle are different ground: it stays on its own.</summary>
    public static Barrack[] sameGround(AstarDef.V2 from, Barrack[] barracks) =>
        barracks is not { Length: 3 } ? barracks : checkInside(from, [barracks[0]]) ? [barracks[0]] : [barracks[1], barracks[2]];

    /// <summary>The facing, in degrees, of the build area that holds the point.</summary>
    public static int getEulerAngleY(AstarDef.V2 posV2, Monster monster)
    {
        if (monster is null)
        {
            return 0;
        }

        var controller = App.Instance.getPlayer(monster.builderPos);
        if (controller?.Data is null || controller.Data.position != monster.builderPos)
        {
            controller = Array.Find(App.Instance.players ?? [], player => player?.Data?.position == monster.builderPos);
        }

        return controller?.Logic?.getFighterDirection(posV2.x, posV2.z) ?? 0;
    }
}
