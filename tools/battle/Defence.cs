namespace Ostrel.Battles;

/// <summary>
/// How near a fight came to a break of the lanes: what was left of each side's fighters at their worst moment, and of those
/// who came against them. A king tells that too late, for he loses nothing until suddenly all is lost.
/// </summary>
public sealed class Defence
{
    public const int LookFrames = FrameManager.kFixedFrameCount / 2;

    private readonly Strength[] most = new Strength[2];
    private readonly Strength[] atWorst = new Strength[2];

    private readonly record struct Strength(double Fighters, double Attackers);

    /// <summary>In percent of what they began with, west and east.</summary>
    public (int[] Fighters, int[] Attackers) Left => (
        [.. most.Zip(atWorst, (all, left) => Percent(left.Fighters, all.Fighters))],
        [.. most.Zip(atWorst, (all, left) => Percent(left.Attackers, all.Attackers))]);

    public void Begin()
    {
        Array.Clear(most);
        Array.Fill(atWorst, new Strength(double.MaxValue, 0));
    }

    public void Look(Table table)
    {
        for (var i = 0; i < most.Length; i++)
        {
            var side = i == 0 ? KingBattle.KingPos.West : KingBattle.KingPos.East;
            var now = new Strength(
                StrengthOf(table, monster => monster.kingPos == side && monster.isPlayerMonster),
                StrengthOf(table, monster => monster.kingPos != side && (monster.isSystemMonster || monster.isWoodMonster)));
            most[i] = new Strength(Math.Max(most[i].Fighters, now.Fighters), Math.Max(most[i].Attackers, now.Attackers));
            if (now.Fighters < atWorst[i].Fighters)
            {
                atWorst[i] = now;
            }
        }
    }

    /// <summary>Half the hit points with half the damage are half as strong.</summary>
    private static double StrengthOf(Table table, Func<Monster, bool> counts)
    {
        double health = 0, damage = 0;
        foreach (var monster in table.monsters)
        {
            if (!monster.isDead && counts(monster))
            {
                health += monster.residualHP;
                damage += (double)(monster.minAttack + monster.maxAttack) / Math.Max(1, (int)monster.attackRate);
            }
        }

        return Math.Sqrt(health * damage);
    }

    private static int Percent(double part, double all) => all == 0 ? 0 : (int)Math.Round(Math.Min(part, all) * 100 / all);
}
