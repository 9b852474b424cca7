/*
 * Goes once through all kinds and reports faults by file, name and field, then checks what needs
 * the whole set. The first loop fills a table of names and one of numbers as it goes, which is how
 * it finds duplicates. The upgrade check reads the finished table of names, so it has to follow
 * that loop, and checkRaces looks at each race's tiers last.
 */
using System.Text.RegularExpressions;

namespace Ostrel.Pack;

/// <summary>Looks over every unit kind: fields, ranges, names, references and what a battle takes for granted of it.</summary>
public sealed partial class KindRules : AssetPart
{
    /// <summary>
    /// Both ends are allowed. A field that a kind doesn't state isn't checked against its range.
    /// </summary>
    private static readonly (string field, int least, int most)[] ranges =
    [
        ("armorType", 1, 6), ("attackType", 1, 5), ("armor", 0, 100), ("attackRate", 100, 3000), ("attackRange", 1, 3000), ("attackRadius", 2, 9),
        ("farOrNear", 1, 2), ("landOrAir", 0, 1), ("magicImmunity", 0, 1), ("type", 0, 7), ("moveSpeed", 100, 1200), ("gold", 0, 10000),
        ("destroyGold", 0, 30000), ("food", 0, 100), ("destroyFood", 0, 100), ("lumber", 0, 50000), ("hp", 1, 1000000), ("mp", 0, 1000000),
        ("hpRecover", 0, 10000), ("mpRecover", 0, 10000), ("minAttack", 0, 100000), ("maxAttack", 1, 100000), ("mID", 0, short.MaxValue),
    ];

    /// <summary>Skills that would raise a hero's hit points anew in every round.</summary>
    private static readonly string[] notForHeroes = ["analeptic", "changeOver", "ares"];

    /// <summary>A creep's summons would join its enemies.</summary>
    private static readonly string[] onlyForFighters = ["summons", "madeDark", "deadSummons", "mirror", "stormAirFountain"];

    public override int Order => 10;

    public override bool OnlyChecks => true;

    public override void Run(Workshop shop)
    {
        var data = shop.Shared<GameData>();
        var skills = shop.Shared<Skills>();
        var fields = Json.FieldsOf(typeof(MonsterBasic));
        var names = new Dictionary<string, Kind>();
        // Holds only numbers above 0, since several kinds may go without one.
        var numbers = new Dictionary<int, Kind>();
        foreach (var kind in data.All)
        {
            void fault(string field, string message) => shop.Fault(kind.File, kind.Name, field, message);

            foreach (var (field, _) in kind.Packed.Where(entry => !fields.Contains(entry.Key)))
            {
                fault(field, "is no field of a kind");
            }

            foreach (var (field, least, most) in ranges)
            {
                if (kind.Packed.ContainsKey(field) && (kind.Packed.Whole(field) < least || kind.Packed.Whole(field) > most))
                {
                    fault(field, $"{kind.Packed[field]} is not within {least} and {most}");
                }
            }

            // The first kind keeps the name, and the later one gets the fault.
            if (!names.TryAdd(kind.Name, kind))
            {
                fault("name", "stands twice");
            }

            var number = kind.Packed.Whole("mID");
            // The range above lets 0 pass, but a fighter needs a number of its own.
            if (kind.Type == MonsterBasic.PlayerType && number == 0)
            {
                fault("mID", "is missing");
            }

            if (number > 0 && !numbers.TryAdd(number, kind))
            {
                fault("mID", $"{number} belongs to {numbers[number].Name}");
            }

            // Reads as (is near) != (range below 250), so it reports when just one of the two
            // holds: a near unit with a range of 250, or a far one with 249. Both true or both
            // false is in order.
            if (kind.Packed.Whole("farOrNear") == MonsterBasic.NEAR != kind.Packed.Whole("attackRange") < 250)
            {
                fault("attackRange", "250 and more is a ranged attack, less is a melee one");
            }

            if (!NamePattern(kind.Type).IsMatch(kind.Name))
            {
                fault("name", "has not the form of its type: 1_ to 6_ fighter, 7_ bought with lumber, h_ hero");
            }

            foreach (var name in kind.Packed.Texts("skillNames"))
            {
                // An unknown name has no key to test, so the rules for types apply only to a skill
                // that was found. Of those, heroes are held to notForHeroes, and types numbered
                // above PlayerType to onlyForFighters.
                if (skills.Find(name) is not { } skill)
                {
                    fault("skillNames", name + " is no skill");
                }
                else if (kind.Type == MonsterBasic.HeroType && notForHeroes.Contains(skill.Key) || kind.Type > MonsterBasic.PlayerType && onlyForFighters.Contains(skill.Key))
                {
                    fault("skillNames", name + " is not for this type of unit");
                }
            }
        }

        foreach (var fighter in data.Fighters)
        {
            // An upgrade may lead to a kind that stands later in the data, which is why this waits
            // until names is complete.
            foreach (var name in fighter.Packed.Texts("upgradeMonsterNames").Where(name => !names.ContainsKey(name)))
            {
                shop.Fault(fighter.File, fighter.Name, "upgradeMonsterNames", name + " is no kind of this race");
            }
        }

        checkRaces(shop, data);
    }

    /// <summary>Every race offers one fighter for each tier.</summary>
    private static void checkRaces(Workshop shop, GameData data)
    {
        // Fighters from one file make up one race.
        foreach (var race in data.Fighters.GroupBy(kind => kind.File))
        {
            // Levels of 0 or less are left out, and the rest must be exactly 1 to 6 once sorted.
            // So 1, 2, 3, 3, 5, 6 fails, both for the second 3 and for the missing 4.
            var tiers = race.Select(kind => kind.Packed.Whole("level")).Where(level => level > 0).Order();
            if (!tiers.SequenceEqual(Enumerable.Range(1, 6)))
            {
                shop.Fault(race.Key, "kinds", "", "needs one first form for each tier, has " + string.Join(", ", tiers));
            }
        }
    }

    /// <summary>
    /// Types without a case of their own fall to OtherName, so a new type with a numbered name
    /// needs its own case here.
    /// </summary>
    private static Regex NamePattern(int type) => type switch
    {
        MonsterBasic.HeroType => HeroName(),
        MonsterBasic.PlayerType => FighterName(),
        MonsterBasic.Type.LOWER_WOOD_MONSTER or MonsterBasic.Type.UPPER_WOOD_MONSTER => WoodName(),
        _ => OtherName(),
    };

    [GeneratedRegex("^h_")]
    private static partial Regex HeroName();

    [GeneratedRegex("^[1-6]_")]
    private static partial Regex FighterName();

    [GeneratedRegex("^7_")]
    private static partial Regex WoodName();

    /// <summary>
    /// Refuses a leading digit, the prefix h_ and an empty name. A name such as "hawk" passes,
    /// because only h with an underscore is kept for heroes.
    /// </summary>
    [GeneratedRegex("^(?!h_)[^0-9]")]
    private static partial Regex OtherName();
}
