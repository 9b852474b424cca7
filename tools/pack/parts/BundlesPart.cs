namespace Ostrel.Pack;

/// <summary>
/// The bundles from which a battle takes its units, effects and sounds by name. They hold little themselves: figures are a few
/// lines that name their model, and the rest leads to the packaged files.
/// </summary>
public sealed class BundlesPart : AssetPart
{
    private const string Sounds = "sounds/", Effects = "effects/skills/", Template = ".template";

    /// <summary>Everything that a bundle names is there by now.</summary>
    public override int Order => 50;

    public override void Run(Workshop shop)
    {
        var data = shop.Shared<GameData>();
        var bodies = JsonNode.Parse(shop.Output["models/bodies.json"])!.AsArray().ToDictionary(body => (string)body!["kind"]!, body => body!.AsObject());
        var summoned = data.Creeps.ToLookup(kind => kind.Type == MonsterBasic.Type.SUMMON_MONSTER);
        WriteUnits("fighters.ab", [.. data.Fighters, .. data.Heroes, .. summoned[true]]);
        WriteUnits("creeps.ab", summoned[false]);
        WriteUnits("summoners.ab", data.WoodMonsters);
        shop.WriteBundle("lumberjacks.ab", [Figure("Lumberjack", "lumberjack", 100)]);
        shop.WriteBundle("kings.ab", [Figure("king_blue", "king_blue", 100), Figure("king_red", "king_red", 100)]);

        shop.WriteBundle("skill_effects.ab", Links(Effects, Template));
        foreach (var language in new[] { "audios_cn.ab", "audios_en.ab" })
        {
            shop.WriteBundle(language, Links(Sounds, SoundFiles.Ending));
        }

        void WriteUnits(string bundle, IEnumerable<Kind> kinds) =>
            shop.WriteBundle(bundle, kinds.Select(kind => Figure(kind.Name, bodies[kind.Name].Text("model"), bodies[kind.Name].Whole("size"))));

        IEnumerable<(string, string)> Links(string folder, string ending) => shop.Output.Keys
            .Where(file => file.StartsWith(folder, StringComparison.Ordinal) && file.EndsWith(ending, StringComparison.Ordinal))
            .Select(file => (file[folder.Length..^ending.Length] + ".link", file));
    }

    private static (string Name, string Content) Figure(string name, string model, int percent)
    {
        var size = FormattableString.Invariant($"{percent / 100f}");
        return (name + Template, $"object {name}\n    scale {size} {size} {size}\n    Figure\n        Model {model}\n");
    }
}
