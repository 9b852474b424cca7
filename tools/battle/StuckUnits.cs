namespace Ostrel.Battle;

/// <summary>Finds creeps that hold a step up: alive on their lane, but for a minute neither moving, nor fighting, nor hurt.</summary>
public sealed class StuckUnits
{
    public const int LookFrames = FrameManager.kFixedFrameCount;

    private const int PatienceFrames = 60 * FrameManager.kFixedFrameCount;

    private readonly record struct Doing(int X, int Z, int HitPoints, int Attacks);

    private readonly Dictionary<int, (Doing Doing, int Since)> known = [];

    /// <summary>One line for every unit that has just run out of patience.</summary>
    public IEnumerable<string> Look(Table table, int frame)
    {
        if (table.roundInfo.step_ is not ((byte)CommandLayer.RoundStep.Battle or (byte)CommandLayer.RoundStep.PK))
        {
            known.Clear();
            yield break;
        }

        foreach (var monster in table.monsters)
        {
            if (monster.isDead || monster.sendToPlayerPos == 0 || !(monster.isSystemMonster || monster.isWoodMonster))
            {
                continue;
            }

            var place = monster.logicPosV2;
            var doing = new Doing(place.x, place.z, monster.residualHP, monster.attackCount);
            if (!known.TryGetValue(monster.monsterID, out var before) || before.Doing != doing)
            {
                known[monster.monsterID] = (doing, frame);
            }
            else if (frame - before.Since == PatienceFrames)
            {
                yield return $"{monster.name} is stuck at {place.x}, {place.z} in round {table.roundInfo.curround_}, frame {frame}";
            }
        }
    }
}
