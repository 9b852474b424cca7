using System.Text;

namespace Ostrel.Pack;

/// <summary>The packages of windows that servers offer for activities, each read as a client reads it.</summary>
public sealed class ActivityPackagesPart : AssetPart
{
    private const string Folder = "ui/activities/", Source = Folder + "packages.json";

    /// <summary>The windows are there by now.</summary>
    public override int Order => 50;

    public override void Run(Workshop shop)
    {
        foreach (var (name, id) in shop.Read(Source))
        {
            var file = $"packages/{id}-{name}.act";
            shop.WriteBundle(file, shop.Output.Where(entry => entry.Key.StartsWith($"{Folder}{name}_", StringComparison.Ordinal))
                .Select(static entry => (entry.Key[Folder.Length..], Encoding.UTF8.GetString(entry.Value))));
            try
            {
                _ = ActivityPackage.Read(name, shop.Output[file]);
            }
            catch (InvalidDataException failure)
            {
                shop.Fault(Source, name, "", failure.Message);
            }
        }
    }
}
