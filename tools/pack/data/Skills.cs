using System.Reflection;

namespace Ostrel.Pack;

/// <summary>All skill prototypes, by the key of the battle table that holds them.</summary>
public sealed class Skills
{
    /// <summary>The keys of the battle table that hold skills; an array key holds several of one sort.</summary>
    public static readonly Dictionary<string, Type> Keys = typeof(ScriptData).GetFields(BindingFlags.Public | BindingFlags.Instance)
        .Where(field => (field.FieldType.GetElementType() ?? field.FieldType).IsSubclassOf(typeof(SkillComputer)))
        .ToDictionary(field => field.Name, field => field.FieldType);

    private readonly Dictionary<string, Skill> byName = [];

    public Skills(Workshop shop)
    {
        foreach (var file in shop.List("data/skills", "*.json"))
        {
            foreach (var (key, value) in shop.Read(file))
            {
                foreach (var source in value is JsonArray several ? several : [value!.DeepClone()])
                {
                    var skill = new Skill(file, key, source!.AsObject());
                    if (!byName.TryAdd(skill.Name, skill))
                    {
                        shop.Fault(file, skill.Name, "skillName", "stands twice");
                    }
                }
            }
        }
    }

    public IEnumerable<Skill> All => byName.Values;

    public Skill? Find(string name) => byName.GetValueOrDefault(name);
}
