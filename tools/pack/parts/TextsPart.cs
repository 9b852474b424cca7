/*
 * Completes the texts of each language and writes them out again. For each file Run fills the
 * skill descriptions from the game data, builds the texts of equipment from patterns, checks the
 * result and writes all but the patterns. The steps share one dictionary per language and change
 * it in place, so their order counts: the set texts in addEquipment build on descriptions that
 * fillSkills has filled, and check must see the generated texts.
 */
using System.Text.RegularExpressions;

namespace Ostrel.Pack;

/// <summary>
/// The texts of each language. "{point}" in the description of a skill or piece of equipment takes the value from the
/// game data, "{durationMS/s}" shows it in seconds, "{points.0/size}" without its sign, and "{percents.1}" takes
/// the second of several; keys with "@" are patterns.
/// </summary>
public sealed partial class TextsPart : AssetPart
{
    private static readonly string[] levels = ["levelBronze", "levelSilver", "levelGold", "levelDarkGold"];
    private static readonly string[] sets = ["typeBlood", "typeBrutal", "typeFrost", "typeGhost", "typeSacred"];
    private static readonly string[] positions = ["posHelmet", "posNecklace", "posWeapon", "posArmor", "posBelt", "posCaliga"];

    public override void Run(Workshop shop)
    {
        var languages = shop.List("text", "*.json").ToDictionary(file => file, file => shop.Read(file).ToDictionary(entry => entry.Key, entry => (string)entry.Value!));
        // Collected before any text is generated, so the languages are compared only by the keys
        // in their source files.
        var keys = languages.Values.SelectMany(texts => texts.Keys).Distinct().ToArray();
        foreach (var (file, texts) in languages)
        {
            foreach (var missing in keys.Where(key => !texts.ContainsKey(key)))
            {
                shop.Fault(file, missing, "", "has no text");
            }

            fillSkills(shop, file, texts);
            addEquipment(shop, file, texts);
            check(shop, file, texts);
            var packed = new JsonObject();
            foreach (var (key, text) in texts.Where(entry => entry.Key[0] != '@'))
            {
                packed[key] = text;
            }

            // This encoder leaves Chinese characters readable instead of writing them as escapes.
            shop.Write(file, packed.ToJsonString(new() { Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping, WriteIndented = true }));
        }
    }

    private static void fillSkills(Workshop shop, string file, Dictionary<string, string> texts)
    {
        foreach (var skill in shop.Shared<Skills>().All)
        {
            var key = skill.Name + "_dis";
            if (texts.TryGetValue(key, out var text))
            {
                texts[key] = fill(shop, file, key, text, skill.Source);
            }
        }
    }

    private static void addEquipment(Workshop shop, string file, Dictionary<string, string> texts)
    {
        foreach (var (_, piece) in shop.Shared<Equipments>().All)
        {
            var name = piece.Text("name");
            // All three count from 1, hence the "- 1" below. Type 2, position 3 and level 1 pick
            // "typeBrutal", "posWeapon" and "levelBronze", which are themselves keys of texts.
            var (set, position, level) = (piece.Whole("type"), piece.Whole("position"), piece.Whole("level"));
            texts[name + "selfName"] = texts["@equipment.selfName"].Replace("{level}", texts[levels[level - 1]]).Replace("{set}", texts[sets[set - 1]])
                .Replace("{position}", texts[positions[position - 1]]);
            texts[name + "purpose"] = texts["@equipment.purpose"];
            texts[name + "description"] = fill(shop, file, name, texts[$"@effect.{set}.{position}"], piece);
        }

        for (var set = 1; set <= sets.Length; set++)
        {
            var aura = shop.Shared<Skills>().Find($"{Equipment.ES_Prefix}{set}{Equipment.ES_Suffix}")!;
            for (var level = 1; level <= Equipments.Grades; level++)
            {
                // The key joins level and set, as in "levelSilvertypeFrost" for set 3 at level 2.
                // The aura's description still holds numbered places such as {0}, which
                // string.Format fills with the two values of that level; named ones must be gone
                // by now, or it would throw.
                texts[levels[level - 1] + sets[set - 1]] =
                    string.Format(texts[aura.Name + "_dis"], aura.Source["firstPoints"]![level - 1], aura.Source["secondPoints"]![level - 1]);
            }
        }
    }

    private static string fill(Workshop shop, string file, string key, string text, JsonObject values) => Placeholder().Replace(text, match =>
    {
        var value = values[match.Groups["field"].Value];
        if (match.Groups["index"] is { Success: true, Value: var index })
        {
            value = value?[int.Parse(index)];
        }

        // An unknown field, or one that is null in the data, is reported, and the placeholder
        // stays in the text as it was.
        if (value == null)
        {
            shop.Fault(file, key, match.Value, "names no value of the game data");
            return match.Value;
        }

        return match.Groups["unit"].Value switch
        {
            "s" => (value.Number() / 1000).ToString("0.#"),
            "size" => Math.Abs(value.Number()).ToString("0.#"),
            _ => value.ToString(),
        };
    });

    /// <summary>
    /// Every unit, skill and piece of goods has its texts, and Chinese its own wide punctuation. A bare goods name is a picture's name and must stay free.
    /// </summary>
    private static void check(Workshop shop, string file, Dictionary<string, string> texts)
    {
        foreach (var (key, text) in texts)
        {
            // Reports only the first such place in each text.
            if (NarrowPunctuation().Match(text) is { Success: true, Value: var place })
            {
                shop.Fault(file, key, place, "has a Latin punctuation mark beside a Chinese character");
            }
        }

        // Skills marked as unused are exempt; for the others the fault lists the units that carry
        // the skill, to show where the text would be missed.
        foreach (var skill in shop.Shared<Skills>().All.Where(skill => !skill.IsUnused && !(texts.ContainsKey(skill.Name) && texts.ContainsKey(skill.Name + "_dis"))))
        {
            var carriers = shop.Shared<GameData>().All.Where(kind => kind.Packed.Texts("skillNames").Contains(skill.Name)).Select(kind => kind.Name);
            shop.Fault(file, skill.Name, string.Join(", ", carriers), "needs a name and a description (_dis)");
        }

        var goods = shop.Read(GoodsTablePart.Source);
        var names = new[] { "seeds", "fruits", "stones", "prop" }.SelectMany(goods.Objects).Select(entry => entry.Text("name")).ToArray();
        // Equipment is not asked for here, since addEquipment has just made its three texts.
        foreach (var key in shop.Shared<GameData>().All.Select(kind => kind.Name).Concat(names.SelectMany(name => new[] { name + "selfName", name + "purpose", name + "description" })))
        {
            if (!texts.ContainsKey(key))
            {
                shop.Fault(file, key, "", "has no text");
            }
        }

        foreach (var name in names.Concat(shop.Shared<Equipments>().All.Select(entry => entry.Piece.Text("name"))).Where(texts.ContainsKey))
        {
            shop.Fault(file, name, "", "is the name of a picture and must have no text");
        }
    }

    /// <summary>
    /// A field consists of letters only, so "{0}" does not match and is left for string.Format.
    /// </summary>
    [GeneratedRegex(@"\{(?<field>[A-Za-z]+)(\.(?<index>\d+))?(/(?<unit>s|size))?\}")]
    private static partial Regex Placeholder();

    /// <summary>
    /// A comma between two Latin letters passes; one directly before or after a Chinese character
    /// does not.
    /// </summary>
    [GeneratedRegex(@"\p{IsCJKUnifiedIdeographs}[,:;!?()]|[,:;!?()]\p{IsCJKUnifiedIdeographs}")]
    private static partial Regex NarrowPunctuation();
}
