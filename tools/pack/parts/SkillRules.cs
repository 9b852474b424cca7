/*
 * Checks skills and equipment against the game's own classes and against each other, and reports
 * faults without writing anything. Run takes the skills one by one: key, fields, the class's own
 * check, its clone, and then the units, sounds and partners they name. After that it turns round
 * and asks whether each key has its skill. The ghost aura and the equipment have rules of their
 * own at the end.
 */
namespace Ostrel.Pack;

/// <summary>Looks over every skill prototype and piece of equipment: fields, the checks of its own class, references.</summary>
public sealed class SkillRules : AssetPart
{
    public override int Order => 10;

    public override bool OnlyChecks => true;

    public override void Run(Workshop shop)
    {
        var kinds = shop.Shared<GameData>().All.ToDictionary(kind => kind.Name);
        var skills = shop.Shared<Skills>();
        var sounds = shop.Shared<SkillSounds>();
        var carried = kinds.Values.SelectMany(kind => kind.Packed.Texts("skillNames")).ToHashSet();
        foreach (var skill in skills.All)
        {
            void fault(string field, string message) => shop.Fault(skill.File, skill.Name, field, message);

            // Without a type there is nothing to unpack the skill into, so the other checks are
            // skipped.
            if (!Skills.Keys.TryGetValue(skill.Key, out var type))
            {
                fault(skill.Key, "is no key of the battle table");
                continue;
            }

            if (!ScriptData.isListed(skill.Key))
            {
                fault(skill.Key, "stands in no list of ScriptData.Skills.cs");
            }

            // A key that holds an array takes many skills, each of which is one element of it.
            type = type.GetElementType() ?? type;
            var packed = skill.Pack();
            var fields = Json.FieldsOf(type);
            // Asked before the conversion, so that a misspelt field is reported by its name.
            foreach (var (field, _) in packed.Where(entry => !fields.Contains(entry.Key)))
            {
                fault(field, "is no field of " + type.Name);
            }

            var prototype = (SkillComputer)JsonMapper.ToObject(type, packed.ToJsonString())!;
            // The check answers only yes or no, so no field can be named. A prototype that fails
            // it isn't tested for cloning.
            if (!prototype.check())
            {
                fault("", "a value that it needs is missing or not above 0");
            }
            else if (!skill.IsUnused)
            {
                var copy = prototype.clone();
                // Only fields that the data sets are compared. Numbers and strings compare by
                // value but arrays by reference, so a clone has to share the prototype's array to
                // pass.
                foreach (var field in type.GetFields().Where(field => packed.ContainsKey(field.Name) && !Equals(field.GetValue(copy), field.GetValue(prototype))))
                {
                    fault(field.Name, $"doesn't reach whoever carries the skill: {type.Name}.stubClone leaves it out");
                }
            }

            var summons = skill.Source["monsterName"] is JsonArray ? skill.Source.Texts("monsterName") : [skill.Source.Text("monsterName")];
            // An empty name means that nothing is summoned. An unknown kind has no type, so it
            // fails the same test as a kind that isn't a summoned one.
            foreach (var name in summons.Where(name => name != "" && kinds.GetValueOrDefault(name)?.Type != MonsterBasic.SummonType))
            {
                fault("monsterName", name + " is no unit that can be summoned");
            }

            // The two must differ: equal values mean either an unused skill that somebody carries
            // or a used one that nobody does.
            if (skill.IsUnused == isCarried(skill))
            {
                fault("", skill.IsUnused ? "is called unused, and somebody carries it" : "is carried by no unit");
            }

            if (!skill.IsUnused && !sounds.Has(skill.Name))
            {
                fault("", "has no sound in sounds/uses.json");
            }

            // Partners must name each other: if A names B, B has to name A. A partner that doesn't
            // exist fails as well, since its answer is null.
            if (skill.Source.Text("otherSkillName") is { Length: > 0 } other && skills.Find(other)?.Source.Text("otherSkillName") != skill.Name)
            {
                fault("otherSkillName", other + " doesn't name this skill in turn");
            }
        }

        foreach (var (key, type) in Skills.Keys)
        {
            var count = skills.All.Count(skill => skill.Key == key);
            // The loop above sees only skills that exist, so missing ones show up here. An array
            // key may have any number from one upwards, the others exactly one.
            if (count == 0 || (!type.IsArray && count > 1))
            {
                shop.Fault("data/skills", key, "", count == 0 ? "is missing" : "stands twice");
            }
        }

        checkGhostAura(shop, skills);
        checkEquipment(shop);

        // Kings learn theirs, heroes have some from what they wear, and one names its units itself.
        bool isCarried(Skill skill) => carried.Contains(skill.Name) || KingRec.getSkillType(skill.Name) > 0
            || (skill.Name.StartsWith(Equipment.ES_Prefix, StringComparison.Ordinal) && char.IsDigit(skill.Name[Equipment.ES_Prefix.Length]))
            || kinds.ContainsKey(skill.Source.Text("slaveholderName"));
    }

    /// <summary>This aura changes the speed itself; what a slow leaves of the slowest must cover its end.</summary>
    private static void checkGhostAura(Workshop shop, Skills skills)
    {
        // Kings and summoned units don't count towards the slowest.
        var slowest = shop.Shared<GameData>().All.Where(kind => kind.Type is not (MonsterBasic.Type.KING or MonsterBasic.SummonType)).Min(kind => kind.Packed.Whole("moveSpeed", 650));
        var aura = skills.All.First(skill => skill.Key == nameof(ScriptData.eGhostAura));
        // With a slowest speed of 500 the limit is 500 * 40 / 100 = 200, so 199 passes and 200 is
        // reported.
        if (aura.Source["secondPoints"]!.AsArray().Any(value => value!.Number() >= slowest * 40 / 100))
        {
            shop.Fault(aura.File, aura.Name, "secondPoints", $"must stay below 40 percent of the slowest unit's speed, {slowest}");
        }
    }

    private static void checkEquipment(Workshop shop)
    {
        var fields = Json.FieldsOf(typeof(Equipment));
        // Holds the IDs met so far, over all files, so pieces in different files can clash too.
        var seen = new HashSet<int>();
        foreach (var (file, piece) in shop.Shared<Equipments>().All)
        {
            void fault(string field, string message) => shop.Fault(file, piece.Text("name"), field, message);

            foreach (var (field, _) in piece.Where(entry => !fields.Contains(entry.Key)))
            {
                fault(field, "is no field of a piece of equipment");
            }

            var record = JsonMapper.ToObject<Equipment>(piece.ToJsonString());
            if (!seen.Add(record.getID()))
            {
                fault("position", "stands twice in its set");
            }
        }

        // Only distinct IDs are counted, so a piece that repeats another's doesn't fill the place
        // of a missing one: both faults are then reported.
        if (seen.Count != 5 * 6 * Equipments.Grades)
        {
            shop.Fault("data/equipment", "", "", $"5 sets of 6 positions and {Equipments.Grades} grades make {5 * 6 * Equipments.Grades} pieces, not {seen.Count}");
        }
    }
}
