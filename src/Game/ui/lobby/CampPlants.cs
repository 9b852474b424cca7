/*
 * Places mountains, trees and tufts in three loops that draw from one shared random, so an added
 * or removed draw shifts what is placed after it.
 */
namespace Ostrel.Game;

/// <summary>Mountains, forest and grass around the camp, scattered by chance but always the same.</summary>
public class CampPlants : ScatteredPlants
{
    private const int Mountains = 9, Trees = 70, Tufts = 90;

    protected override void OnCreated()
    {
        for (var i = 0; i < Mountains; i++)
        {
            // Centres 15 apart from -60 to 60, each moved by -3 to 3, at depths 90, 98 and 106 in
            // turn.
            stand("camp_mountain", (i - Mountains / 2) * 15f + random.Next(-3, 4), 90 + i % 3 * 8, 13 + random.Next(0, 10));
        }

        // Trees that fall into the glade are dropped, so fewer than 70 may stand. At z 20 it
        // reaches from x -2 to 6.8.
        for (var i = 0; i < Trees; i++)
        {
            var z = 11 + random.NextSingle() * 30;
            var x = (random.NextSingle() - 0.5f) * (14 + z * 1.5f);

            // A glade leads to the castle.
            if (Math.Abs(x - z * 0.12f) > 1 + z * 0.17f)
            {
                stand(i % 3 == 0 ? "tree" : "pine", x, z, 0.9f + random.NextSingle() * 0.6f);
            }
        }

        for (var i = 0; i < Tufts; i++)
        {
            stand(i % 5 == 0 ? "camp_flower" : "camp_tuft", (random.NextSingle() - 0.5f) * 13, -3.5f + random.NextSingle() * 10, 0.7f + random.NextSingle() * 0.6f);
        }
    }
}
