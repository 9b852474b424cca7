/*
 * Tests named colours and styles from the styles file as templates apply them, and the place given
 * for faults on either side. The constructor writes a valid styles file into a temporary asset
 * folder; tests add templates or overwrite the styles. Styles and templates are cached statically,
 * so Dispose forgets both and restores the folder.
 */
namespace Ostrel.Engine.Tests;

public sealed class StyleTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string oldFolder = Device.AssetFolder;

    public StyleTests()
    {
        Device.AssetFolder = folder;
        // Write doesn't create folders, so the one for the styles file must exist first.
        Directory.CreateDirectory(Path.Combine(folder, "ui"));
        Write(Styles.FileName, """
            colours
                ink #4a2e1f
                dim #1d243380

            Label title
                FontSize 30
                Bold yes
                Colour ink
            """);
    }

    public void Dispose()
    {
        Device.AssetFolder = oldFolder;
        Styles.Forget();
        Templates.Forget();
        Directory.Delete(folder, recursive: true);
    }

    private void Write(string file, string text)
    {
        File.WriteAllText(Path.Combine(folder, file), text);
        // Drops styles already read, so that the next check sees the new text.
        Styles.Forget();
    }

    [Fact]
    public void ComponentsTakeTheFieldsOfTheirStyleAndChangeThem()
    {
        Write("a.template", "object A\n    Label\n        FontSize 20\n        Style title\n    Image\n        Colour dim\n");
        var made = Templates.Load("a");
        // FontSize 20 wins over the style's 30 although it stands before the Style line; Bold
        // comes from the style.
        Assert.Equal((20, true), (made.Need<Label>().FontSize, made.Need<Label>().Bold));
        Assert.Equal(new Vector4(0x4a, 0x2e, 0x1f, 255) / 255, made.Need<Label>().Colour);
        Assert.Equal(0x80 / 255f, made.Need<Image>().Alpha);
    }

    /// <summary>
    /// Styles belong to a component class: "title" exists for Label, so Image can't use it.
    /// </summary>
    [Theory]
    [InlineData("object A\n    Label\n        Style titel\n", "a.template:3: there is no style 'titel' for Label in ui/look.styles")]
    [InlineData("object A\n    Image\n        Style title\n", "a.template:3: there is no style 'title' for Image in ui/look.styles")]
    [InlineData("object A\n    Image\n        Colour inc\n", "a.template:3: there is no colour 'inc' in ui/look.styles")]
    public void UnknownNamesAreToldWithTheirPlace(string template, string fault)
    {
        Write("a.template", template);
        Assert.Equal([fault], SceneReader.Check("a.template"));
    }

    /// <summary>
    /// In turn: a colour with five digits, a name given twice, an unknown field, and a style within
    /// a style.
    /// </summary>
    [Theory]
    [InlineData("colours\n    ink #4a2e1\n", "ui/look.styles:2: ")]
    [InlineData("colours\n    ink #4a2e1f\n    ink #000000\n", "ui/look.styles:3: ")]
    [InlineData("Label title\n    FontSice 3\n", "ui/look.styles:2: ")]
    [InlineData("Label title\n    Style title\n", "ui/look.styles:2: ")]
    public void FaultsOfTheStylesAreToldThere(string styles, string place)
    {
        Write(Styles.FileName, styles);
        Assert.StartsWith(place, Assert.Single(SceneReader.Check(Styles.FileName)));
    }
}
