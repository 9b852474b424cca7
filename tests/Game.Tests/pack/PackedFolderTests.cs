/*
 * Checks the cache and the output folder of the packing tool. Store makes a thing once per
 * description of its ingredients. Workshop.Save writes the gathered files together with a list
 * named "packed", by which a later save knows the folder as its own and Files.FindBrokenAsset
 * finds losses.
 */
using System.Text;
using Ostrel.Pack;

namespace Ostrel.Game.Tests;

public sealed class PackedFolderTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Only_what_is_made_of_something_else_is_made_again()
    {
        var store = new Store(folder);
        var made = new List<string>();
        string get(string ingredients) => Encoding.UTF8.GetString(store.Get(ingredients, () =>
        {
            made.Add(ingredients);
            return ingredients == "bad" ? throw new InvalidDataException() : Encoding.UTF8.GetBytes(ingredients + "!");
        }));

        // A maker that throws leaves nothing in the store, so the second request runs it again.
        Assert.Throws<InvalidDataException>(() => get("bad"));
        Assert.Throws<InvalidDataException>(() => get("bad"));

        // The items are evaluated from left to right, so the second "a" comes from the store and
        // is missing in made.
        Assert.Equal(["a!", "b!", "a!"], [get("a"), get("b"), get("a")]);
        Assert.Equal(["bad", "bad", "a", "b"], made);
    }

    [Fact]
    public void What_has_no_source_any_more_is_gone_but_only_from_a_folder_of_the_tool()
    {
        var letter = Path.Combine(folder, "letter");
        File.WriteAllText(letter, "from home");

        // The folder has no "packed" yet, so the foreign letter survives this save. The next one
        // finds the list and clears away whatever it doesn't write itself, the letter included.
        save("ui/old.template", "ui/kept.template");
        Assert.True(File.Exists(letter));
        save("ui/kept.template");

        Assert.Equal(["packed", "ui/kept.template"], Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(folder, file)).Order());
    }

    [Fact]
    public void Files_that_were_lost_or_cut_on_the_way_to_a_player_are_found()
    {
        save("maps/a map", "ui/window");
        Assert.Null(Files.FindBrokenAsset(folder));

        // Cuts the content from nine characters to three; the file still exists, so its presence
        // alone proves nothing.
        File.WriteAllText(Path.Combine(folder, "ui/window"), "ui/");
        Assert.Equal("ui/window", Files.FindBrokenAsset(folder));
        File.Delete(Path.Combine(folder, "maps/a map"));
        // Both files are broken by now, and one name is answered.
        Assert.Equal("maps/a map", Files.FindBrokenAsset(folder));
        File.Delete(Path.Combine(folder, "packed"));
        Assert.Equal("packed", Files.FindBrokenAsset(folder));
    }

    private void save(params string[] names)
    {
        // A new Workshop knows nothing of earlier saves. Each file holds its own name as content.
        var shop = new Workshop(folder);
        foreach (var name in names)
        {
            shop.Write(name, name);
        }

        shop.Save(folder);
    }
}
