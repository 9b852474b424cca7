namespace Ostrel.Game;

/// <summary>The valley behind the title: woods on both sides, and mountains at its end.</summary>
public class TitlePlants : ScatteredPlants
{
    private const int Mountains = 13, Trees = 150;

    private static readonly string[] kinds = ["tree", "pine", "maple", "bush"];

    protected override void OnCreated()
    {
        for (var i = 0; i < Trees; i++)
        {
            var (x, z) = ((random.NextSingle() - 0.5f) * 64, 5 + random.NextSingle() * 28);

            // One looks along the middle.
            if (Math.Abs(x) >= 1 + z * 0.28f)
            {
                stand(kinds[random.Next(kinds.Length)], x, z, 0.9f + random.NextSingle() * 0.6f);
            }
        }

        for (var i = 0; i < Mountains; i++)
        {
            stand("camp_mountain", (i - Mountains / 2) * 13f + random.Next(-3, 4), 75 + i % 3 * 6, 13 + random.Next(0, 11));
        }
    }
}
