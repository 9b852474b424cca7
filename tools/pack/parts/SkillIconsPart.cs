namespace Ostrel.Pack;

/// <summary>
/// The atlas with an icon for each skill that has no picture of its own in "ui/pictures/skills": the symbol that
/// "ui/symbols/skills.json" names on a plate in the colour of the skill's element.
/// </summary>
public sealed class SkillIconsPart : AssetPart
{
    private const string Folder = "ui/symbols", Table = Folder + "/skills.json", Effects = "effects/skills.json";

    /// <summary>Scenes are checked against the icons.</summary>
    public override int Order => -10;

    public override void Run(Workshop shop)
    {
        var symbols = shop.Read(Table);
        var effects = shop.Read(Effects);
        var icons = new SkillIconDrawer();
        foreach (var skill in shop.Shared<Skills>().All.Select(skill => skill.Name).Where(skill => !shop.Exists($"ui/pictures/skills/{skill}.svg")))
        {
            if ((string?)symbols[skill] is not { } names)
            {
                shop.Fault(Table, skill, "", "is missing");
                continue;
            }

            string[] files = [.. names.Split('+').Select(name => shop.Exists($"{Folder}/{name}.svg") ? $"{Folder}/{name}.svg" : $"effects/pictures/{name}.svg")];
            if (Array.Find(files, file => !shop.Exists(file)) is { } missing)
            {
                shop.Fault(Table, skill, "", "there is no " + missing);
                continue;
            }

            // What a skill shows is checked where its effects are.
            var shown = effects["skills"]![skill] as JsonObject ?? [];
            if (effects["elements"]![shown.Text("element")] is JsonObject element)
            {
                icons.Add(skill, Array.ConvertAll(files, shop.ReadBytes), element.Text("colour"), element.Text("deep"), shown.ContainsKey("aura"));
            }
        }

        icons.Finish(shop);
    }
}
