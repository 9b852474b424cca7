/*
 * Checks the computer opponent's data against the game data and then writes it as a packed table.
 * Run first maps each kind to the kinds it can become, then tests the plans, the lists of names,
 * the values for each round and the percentages. Faults are gathered along the way and don't stop
 * the table from being written.
 */
namespace Ostrel.Pack;

/// <summary>What the computer opponent knows. Its plans name kinds of the game data, and each step of a plan must be an upgrade there.</summary>
public sealed class RobotTablePart : AssetPart
{
    private const string Source = "data/robot.json";
    private const int Rounds = 30;

    public override int Order => 1;

    public override void Run(Workshop shop)
    {
        var table = shop.Read(Source);
        var robot = JsonMapper.ToObject<RobotData>(table.ToJsonString());
        // A kind without upgrades gets an empty list, so any step onwards from it is a fault.
        var upgrades = shop.Shared<GameData>().All.ToDictionary(
            kind => kind.Name,
            kind => kind.Packed["upgradeMonsterNames"]?.AsArray().Select(name => (string)name!).ToArray() ?? []);
        foreach (var plan in robot.fighters)
        {
            string?[] steps = [plan.upgradeFrom1, plan.upgradeFrom2, plan.monster];
            // Absent steps drop out and the rest close up: with only upgradeFrom2 and monster set,
            // the one link tested is between those two.
            var chain = steps.Where(step => step != null).ToArray();
            for (var i = 0; i < chain.Length; i++)
            {
                if (!upgrades.ContainsKey(chain[i]!))
                {
                    shop.Fault(Source, plan.monster, "", "no kind is called " + chain[i]);
                }
                else if (i > 0 && upgrades.TryGetValue(chain[i - 1]!, out var next) && !next.Contains(chain[i]))
                {
                    shop.Fault(Source, plan.monster, "", $"{chain[i - 1]} does not become {chain[i]}");
                }
            }

            string?[] rivals = [plan.exclusiveName1, plan.exclusiveName2, plan.exclusiveName3, plan.exclusiveName4];
            foreach (var rival in rivals.Where(rival => rival != null && !upgrades.ContainsKey(rival)))
            {
                shop.Fault(Source, plan.monster, "", "no kind is called " + rival);
            }
        }

        foreach (var (list, names) in new[]
        {
            (nameof(robot.woodMonsters), robot.woodMonsters),
            (nameof(robot.goodMonsters), robot.goodMonsters),
            (nameof(robot.tutorialMonsters), robot.tutorialMonsters),
        })
        {
            foreach (var name in names.Where(name => !upgrades.ContainsKey(name)))
            {
                shop.Fault(Source, name, list, "no kind has this name");
            }
        }

        foreach (var (list, values) in new[]
        {
            (nameof(robot.averageLumbers), robot.averageLumbers),
            (nameof(robot.sendAverageLumbers), robot.sendAverageLumbers),
            (nameof(robot.kingLumbers), robot.kingLumbers),
        })
        {
            // A list that is missing altogether has no length, which differs from 30 too, so it is
            // reported like one of the wrong length.
            if (values?.Length != Rounds)
            {
                shop.Fault(Source, list, "", $"one value for each of {Rounds} rounds");
            }
        }

        foreach (var (name, percent) in new[]
        {
            (nameof(robot.kingHealthPercent), robot.kingHealthPercent),
            (nameof(robot.kingWoundPercent), robot.kingWoundPercent),
            (nameof(robot.kingTreatPercent), robot.kingTreatPercent),
        })
        {
            // Both ends are allowed: 0 and 100 pass, -1 and 101 don't.
            if (percent is < 0 or > 100)
            {
                shop.Fault(Source, name, "", "between 0 and 100");
            }
        }

        // Writes the JSON as read, not the object made from it, which serves the checks only.
        shop.WriteTable($"RobotData_{BattleTablePart.LogicVersion}.txt", table);
    }
}
