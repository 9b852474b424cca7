namespace Ostrel.Game;

/// <summary>Finds where on the field most is going on.</summary>
public sealed class BattleSights
{
    /// <summary>What one picture holds, in world units from its middle.</summary>
    private const float Reach = 12;

    /// <summary>So far from the picture a sight must be twice as good as what is in it.</summary>
    private const float FarAway = 60;

    private readonly List<(Vector2 place, float worth)> sights = [];

    /// <param name="before">Where one looks now; none at first.</param>
    /// <param name="worth">How much one wants to see a living unit, 0 for not at all.</param>
    /// <returns>None when nobody is worth a look.</returns>
    public Vector3? find(Table table, Vector3? before, Func<Monster, float> worth)
    {
        sights.Clear();
        lock (Table._tl)
        {
            foreach (var monster in table.monsters)
            {
                if (!monster.isDead && !monster.isKing && !monster.inStagingArea && monster.logicPosV2 != AstarDef.v2Zero && worth(monster) is > 0 and var much)
                {
                    var ground = CameraHelper.groundBehind(AstarDef.v2ToV3(monster.logicPosV2, monster.logicPosY / 1000f));
                    sights.Add((new Vector2(ground.X, ground.Z), much));
                }
            }
        }

        Vector2 best = default;
        float most = 0;
        foreach (var (place, _) in sights)
        {
            float weight = 0;
            foreach (var (other, much) in sights)
            {
                weight += Vector2.DistanceSquared(other, place) < Reach * Reach ? much : 0;
            }

            // Rather stay than jump between two equal sights.
            weight /= before is { } view ? 1 + Vector2.Distance(new Vector2(view.X, view.Z), place) / FarAway : 1;
            if (weight > most)
            {
                (most, best) = (weight, place);
            }
        }

        return most > 0 ? new Vector3(best.X, 0, best.Y) : null;
    }
}
