/*
 * Shows the models in the asset folder in rows of seven. The part of a file name before the first
 * "_" stands for the body, and the first such name in order is taken; names that start with "king"
 * are all kept.
 */
namespace Ostrel.Stage;

public sealed class Models : Exhibit
{
    public override string About => "every body of assets/models, walking or standing";

    public override void Show()
    {
        Studio.Build(new Vector3(0, 18, -18), 42, 42);
        // One of each body, whatever its colours.
        var names = Directory.GetFiles(Path.Combine(Device.AssetFolder, "models"), "*.model").Select(file => Path.GetFileNameWithoutExtension(file))
            .Order().DistinctBy(name => name.StartsWith("king") ? name : name.Split('_')[0]).ToList();
        for (var i = 0; i < names.Count; i++)
        {
            var figure = Model.Load(names[i])!.Make(names[i]);
            // Figure 8 is in column 1 of row 1, at x -7.2 and z 3.
            figure.Position = new Vector3(i % 7 * 3.6f - 10.8f, 0, 8 - i / 7 * 5);
            figure.Angles = new Vector3(0, 160, 0);
            var animation = figure.Get<ModelAnimation>()!;
            // A body without a "walk" clip plays "idle" instead.
            animation.Play(animation.Clips.Find(clip => clip.Name == "walk")?.Name ?? "idle");
        }
    }
}
