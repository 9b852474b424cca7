/*
 * Tests how scene and template text becomes live objects, when their hooks run, and how faults are
 * reported. Each test writes its files to a temporary folder that stands in as Device.AssetFolder,
 * then goes through Scenes, Templates or SceneReader. Portal has a field for each kind of value a
 * file can hold, and as a Witness it also records its hooks. Asset folder, template cache and hook
 * record are static, so the constructor and Dispose set them up and put them back.
 */
using System.Text;

namespace Ostrel.Engine.Tests;

public enum Side { West, East }

[Authored]
public class Wave
{
    public int Count;
    public SceneObject? From;
}

public class Portal : Witness
{
    public Side Side;
    public float Speed = 1;
    public string Title = "";
    public Vector4 Colour;
    public SceneObject? Next;
    public Portal? Twin;
    public List<SceneObject> Guards = new();
    public Wave[] Waves = [];
    public SceneObject? Burst;
    public Mesh? Shape;
    /// <summary>
    /// Private, yet settable from a file because it is marked Authored; the scene test sets it to 7
    /// and reads it through Hidden.
    /// </summary>
    [Authored] private int hidden = 0;
    public int Hidden() => hidden;
}

public sealed class SceneFileTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    /// <summary>
    /// Read before the constructor's body replaces the folder, so Dispose can restore it.
    /// </summary>
    private readonly string oldFolder = Device.AssetFolder;

    public SceneFileTests()
    {
        Device.AssetFolder = folder;
        ComponentTypes.Register(typeof(Portal).Assembly);
        Witness.Take();
    }

    public void Dispose()
    {
        Device.AssetFolder = oldFolder;
        // Loaded templates are kept by name, and another test may write a different file under the
        // same one.
        Templates.Forget();
        Directory.Delete(folder, recursive: true);
        Witness.Take();
    }

    private void Write(string path, string text)
    {
        var full = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(full).Found());
        // Encoding.UTF8 puts a byte order mark in front, so the reader has to cope with one.
        File.WriteAllText(full, text, Encoding.UTF8);
    }

    /// <summary>
    /// Next names an object that is declared further down, so references can't be resolved while
    /// the lines are first read.
    /// </summary>
    private const string Lamp = """
        object Lamp
            position 0 1 0
            Portal
                Speed 3
                Next Flame
            object Flame
                Witness
        """;

    [Fact]
    public void ASceneStandsCompleteBeforeItsFirstHook()
    {
        Write("parts/lamp.template", Lamp);
        Write("maps/field.scene", """
            // two gates
            object Gate
                position 12 0 -3.5
                yaw 90
                Portal
                    Side East
                    Title "north // gate"   // a comment
                    Colour #ff000080
                    Next ../Other
                    Twin /Other
                    Guards Left, Right
                    Shape box
                    hidden 7
                    Burst template parts/lamp
                    Waves
                        -
                            Count 3
                            From Left
                        -
                            Count 4
                object Left
                object Right
            object Other
                active no
                Portal
            use parts/lamp as Lantern
                Portal
                    Speed 4
                at Flame
                    position 0 2 0
            """);

        var scene = Scenes.Load("field");
        // Other is inactive and the template under Burst isn't live, so neither records a hook.
        // Within Lantern the parent's hooks come before the child's.
        Assert.Equal("Gate:created Gate:enabled Lantern:created Lantern:enabled Flame:created Flame:enabled", Witness.Take());

        var gate = Scenes.ByPath("Gate").Found().Need<Portal>();
        var other = Scenes.ByPath("/Other").Found();
        Assert.Equal(new Vector3(12, 0, -3.5f), gate.Object.Position);
        Assert.Equal(90, gate.Object.Yaw);
        Assert.Equal((Side.East, "north // gate", 7), (gate.Side, gate.Title, gate.Hidden()));
        Assert.Equal(new Vector4(1, 0, 0, 128 / 255f), gate.Colour);
        // "../Other" starts from Gate and "/Other" from the top of the scene; both reach the same
        // object.
        Assert.Same(other, gate.Next);
        Assert.Same(other.Get<Portal>(), gate.Twin);
        Assert.Equal(gate.Object.Children, gate.Guards);
        Assert.Same(Mesh.Box, gate.Shape);
        Assert.Equal([3, 4], gate.Waves.Select(wave => wave.Count));
        Assert.Same(gate.Guards[0], gate.Waves[0].From);

        var lantern = Scenes.ByPath("Lantern").Found();
        // The Portal lines below "use" change the template's component from Speed 3 to 4 and don't
        // add another.
        Assert.Equal(4, lantern.Need<Portal>().Speed);
        // References inside a template are redirected to the copy's own objects.
        Assert.Same(lantern.Child("Flame"), lantern.Need<Portal>().Next);
        // The lantern keeps the template's height of 1, and Flame's changed local height of 2
        // comes on top: 3.
        Assert.Equal(new Vector3(0, 3, 0), lantern.Child("Flame").Found().Position);

        Assert.Equal(3, gate.Burst.Found().Need<Portal>().Speed);
        // Gate and Lantern make 2. Other is inactive and counts only with hiddenToo, while the
        // template's own Portal is in neither number.
        Assert.Equal(2, Scenes.All<Portal>().Count);
        Assert.Equal(3, Scenes.All<Portal>(hiddenToo: true).Count);
        Scenes.Unload(scene);
        Assert.Null(Scenes.ByPath("Gate"));
    }

    /// <summary>Whoever changes a part needn't know what it has become meanwhile.</summary>
    [Fact]
    public void AComponentOfATemplateIsChangedByTheNameOfItsBase()
    {
        Write("switch.template", "object Switch\n    Slider\n");
        Write("row.template", "object Row\n    use switch as Switch\n        ProgressBar\n            Enabled no\n");
        // Single would fail if the base name had added a ProgressBar beside the Slider, and IsType
        // demands exactly a Slider.
        var changed = Assert.Single(Templates.Load("row").Child("Switch").Found().Components.OfType<ProgressBar>());
        Assert.False(Assert.IsType<Slider>(changed).Enabled);
    }

    [Fact]
    public void ATemplateDoesNotLiveButItsCopiesDo()
    {
        Write("lamp.template", Lamp);
        var template = Templates.Load("lamp");
        // Switching a template off and on runs no hooks, and it must end up active for the first
        // copy below to be active.
        template.Active = false;
        template.Active = true;
        Assert.Equal("", Witness.Take());
        Assert.Null(Scenes.Any<Portal>());
        Assert.Same(template, Templates.Load("lamp"));

        var parent = new SceneObject("parent") { Position = new Vector3(5, 0, 0) };
        var copy = template.Copy(parent: parent, position: new Vector3(6, 0, 0));
        Assert.Equal("Lamp(Clone):created Lamp(Clone):enabled Flame:created Flame:enabled", Witness.Take());
        // The position given is in world space: 6 under a parent at 5 leaves 1 locally.
        Assert.Equal(new Vector3(1, 0, 0), copy.LocalPosition);
        Assert.Equal(3, copy.Need<Portal>().Speed);
        Assert.Same(copy.Child("Flame"), copy.Need<Portal>().Next);
        Assert.NotSame(template.Child("Flame"), copy.Child("Flame"));

        template.Active = false;
        var hidden = template.Copy(name: "hidden", parent: parent);
        // Without a position the copy takes the template's local placement. It is also inactive
        // like the template, so no hook runs.
        Assert.Equal(new Vector3(0, 1, 0), hidden.LocalPosition);
        Assert.False(hidden.Active);
        Assert.Equal("", Witness.Take());
        parent.ReleaseNow();
    }

    [Fact]
    public void ProblemsAreNamedTogether()
    {
        Write("maps/bad.scene", """
            object Gate
                position 1 2
                Portl
                Portal
                    Spead 3
                    Side North
                    Next ../Nowhere
                    Twin Left
                object Left
                use parts/missing
            """);
        Assert.Collection(SceneReader.Check("maps/bad.scene"),
            problem => Assert.Equal("maps/bad.scene:2: '1 2' should be 3 numbers", problem),
            problem => Assert.Equal("maps/bad.scene:3: there is no component class 'Portl'", problem),
            problem => Assert.StartsWith("maps/bad.scene:5: Portal has no field 'Spead'; it has ", problem),
            problem => Assert.Equal("maps/bad.scene:6: 'North' is none of West, East", problem),
            problem => Assert.Equal("maps/bad.scene:10: parts/missing.template doesn't exist", problem),
            problem => Assert.Equal("maps/bad.scene:7: nothing stands at '../Nowhere' seen from Gate", problem),
            problem => Assert.Equal("maps/bad.scene:8: Left has no Portal", problem));
        Assert.Throws<SceneFileException>(() => Scenes.Load("bad"));
        // A scene with faults is refused as a whole, before any hook has run.
        Assert.Equal("", Witness.Take());
    }

    [Fact]
    public void ATemplateThatUsesItselfIsRefused()
    {
        Write("a.template", "object A\n    use b\n");
        Write("b.template", "object B\n    use a\n");
        // The circle a, b, a must end in a reported problem and not in endless loading.
        Assert.Contains(SceneReader.Check("a.template"), problem => problem.Contains("uses itself"));
    }

    [Fact]
    public void ALaterLoadIsDoneWhenTheHooksHaveRun()
    {
        Write("maps/field.scene", "object Gate\n    Witness\n");
        var request = Scenes.LoadLater("field");
        Assert.False(request.Done);
        for (var i = 0; i < 1000 && !request.Done; i++)
        {
            // As long as the request isn't done, no hook may have run and progress stays below 1.
            Assert.Equal("", Witness.Take());
            Assert.True(request.Progress < 1);
            Thread.Sleep(1);
            Frame.Step(0.01f);
        }

        // Only the beginning is compared, since the frame that finishes the load may go on to
        // further hooks.
        Assert.StartsWith("Gate:created Gate:enabled", Witness.Take());
        Assert.Equal(1, request.Progress);
        Scenes.Unload(request.Result.Found());
    }
}
