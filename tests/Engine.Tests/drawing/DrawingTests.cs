/*
 * Renders small scenes into a hidden window of 320 x 180 pixels and checks what comes back:
 * against a stored picture, against another rendering, at single pixels or by the number of draw
 * calls. xUnit makes a new instance for each test, so the constructor's camera and light and the
 * clean-up in Dispose surround each one. A test puts its objects under the scene, calls Draw,
 * which steps one frame and captures the window, and often reads colours with Red, whose
 * arithmetic holds only after LookStraight. Frame and Drawing keep static state that outlives a
 * test, so what is changed there has to be put back.
 */
using Ostrel.Stage;

namespace Ostrel.Engine.Tests;

/// <summary>Draws with the real graphics library, without a display.</summary>
public sealed class DrawingTests : IDisposable
{
    private readonly Window window = Window.OpenHidden(320, 180);
    private readonly SceneObject scene = new("Scene");
    private readonly Camera camera;
    private readonly Daylight light;
    private Action<IQuadCanvas>? shown;

    public DrawingTests()
    {
        camera = new SceneObject("Camera", scene) { Position = new Vector3(0, 3, -7), Angles = new Vector3(14, 0, 0) }.Add<Camera>();
        (camera.IsMain, camera.FieldOfView) = (true, 45);
        light = new SceneObject("Daylight", scene) { Angles = new Vector3(48, -35, 0) }.Add<Daylight>();
    }

    public void Dispose()
    {
        // The event is static, so a handler left there would draw into the pictures of later
        // tests. In tests without an interface the field is null, and removing null changes
        // nothing.
        Drawing.Interface -= shown;
        scene.ReleaseNow();
        window.Dispose();
        Screen.Samples = 4;
    }

    [Fact]
    public void AnimatedBodiesStandInTheLightAndCastShadows()
    {
        // Its middle lies at -0.5 and it is 1 high, so its top is at height 0, where the toys
        // stand.
        Box(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100), new Material { Colour = new Vector4(0.55f, 0.7f, 0.4f, 1) });
        var toys = new[]
        {
            WalkingToy.Make(new Vector3(-2, 0, 0), 150),
            WalkingToy.Make(new Vector3(0, 0, 0), 190, new Material { Colour = new Vector4(0.6f, 0.9f, 1, 1) }),
            WalkingToy.Make(new Vector3(2, 0, 0), 210, new Material { Colour = new Vector4(1, 1, 1, 0.5f) }),
        };
        foreach (var toy in toys)
        {
            // Make leaves the toys outside the scene; only under it does Dispose release them with
            // the rest.
            toy.Parent = scene;
        }

        // The step length belongs to the expected picture: it decides how far the toys are into
        // their walk.
        StoredPicture.Same("toys", Draw(0.3f));
    }

    [Fact]
    public void ParticlesAndRibbonsLieOverTheSceneFromFarToNear()
    {
        Box(new Vector3(0, 1, 4), new Vector3(3, 2, 1), new Material { Colour = new Vector4(0.5f, 0.4f, 0.6f, 1) });
        // The nearer puff, at z = 0, is made before the farther one at z = 1, with the camera at z
        // = -7. Drawing in the order of creation would therefore lay the far one over the near
        // one.
        foreach (var (x, z, colour) in new[] { (-0.5f, 0, new Vector4(1, 0.3f, 0.2f, 0.7f)), (0.5f, 1, new Vector4(0.2f, 0.4f, 1, 0.9f)) })
        {
            var source = new SceneObject("Puff", scene) { Position = new Vector3(x, 1.2f, z) };
            source.Add<ParticleRenderer>().SharedMaterial = new Material { Shader = "Transparent" };
            var system = source.Add<ParticleSystem>();
            (system.Emits, system.Speed, system.Size, system.Colour) = (false, 0, 2, colour);
            // One particle without speed, from a source that emits nothing by itself, stays in a
            // known place, so the picture can be compared.
            system.Emit(1);
        }

        var line = new SceneObject("Line", scene).Add<LineRenderer>();
        line.SharedMaterial = new Material { Shader = "Additive" };
        line.Points.AddRange([new Vector3(-3, 0.5f, 0), new Vector3(0, 2.5f, 0), new Vector3(3, 0.5f, 0)]);
        (line.Widths, line.Colours) = ([0.1f, 0.5f, 0.1f], [new Vector4(1, 0.8f, 0.2f, 1), new Vector4(0.2f, 1, 0.4f, 1)]);
        StoredPicture.Same("effects", Draw(0.1f));
    }

    [Fact]
    public void TheTextureOfALineRunsAlongIt()
    {
        LookStraight();
        var line = new SceneObject("Line", scene).Add<LineRenderer>();
        // Without smoothing a sample is either white or black, wherever the texture has moved to,
        // and repeating brings it in again at one end when it leaves at the other.
        line.SharedMaterial = new Material { Shader = "Transparent", Texture = new Texture(2, 1, [255, 255, 255, 255, 0, 0, 0, 255]) { Smooth = false, Repeats = true } };
        line.Points.AddRange([new Vector3(-2, 0, 0), new Vector3(2, 0, 0)]);
        (line.Widths, line.TextureLength) = ([1], 4);
        // The line is 4 units long, as is the texture, so its white half covers x from -2 to 0 and
        // its black half 0 to 2.
        var resting = Draw(0.1f);
        Assert.Equal((255, 0), (Red(resting, -1, 0), Red(resting, 1, 0)));

        // Half a length from one picture to the next.
        line.TextureSpeed = 5;
        var before = Draw(0.1f);
        var after = Draw(0.1f);
        // If both places had the same colour, the swapped comparison below would hold even for a
        // texture that stands still.
        Assert.NotEqual(Red(before, -1, 0), Red(before, 1, 0));
        Assert.Equal((Red(before, -1, 0), Red(before, 1, 0)), (Red(after, 1, 0), Red(after, -1, 0)));
    }

    [Fact]
    public void UnitsOfOneMeshShareTheirDrawCalls()
    {
        for (var i = 0; i < 50; i++)
        {
            // Each toy has a material of its own with another colour, so the count below also
            // shows that different colours don't split a draw call. Toy 23 stands at x = -2, z =
            // 2, for the row comes from an integer division.
            WalkingToy.Make(new Vector3(i % 10 - 5, 0, i / 10), i * 20, new Material { Colour = new Vector4(1, i / 50f, 0, 1) }).Parent = scene;
        }

        Draw(0.1f);

        // Shadows, bodies and the sky.
        Assert.Equal(3, Drawing.Calls);
    }

    [Fact]
    public void VerticesFollowTheirBonesWhereverTheRendererStands()
    {
        LookStraight();
        var bones = new[] { new SceneObject("Left", scene) { Position = new Vector3(-1, 0, 0) }, new SceneObject("Right", scene) { Position = new Vector3(1, 0, 0) } };
        // Far outside the view: if the renderer's own place counted, the square would be missing
        // from the picture.
        var holder = new SceneObject("Skin", scene) { Position = new Vector3(50, 50, 50) };
        var skin = holder.Add<SkinnedRenderer>();
        skin.SharedMaterial = new Material { Shader = "Unlit" };

        // A square in the middle between both bones, and one on a bone that is missing.
        var square = Mesh.Plane.Positions.Select(point => new Vector3(point.X, point.Z, 0)).ToArray();
        // The first four corners hang half on each of two bones. At x = -1 and 1 these average to
        // 0, and once both have moved by 1, to 0 and 2, the average is 1. The other four hang on
        // bone 2, which is null.
        skin.Mesh = new Mesh
        {
            Positions = [.. square, .. square],
            Triangles = [0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7, 4, 4, 4],
            Weights = [.. Enumerable.Repeat(new BoneWeight { Bone0 = 0, Bone1 = 1, Weight0 = 0.5f, Weight1 = 0.5f }, 4), .. Enumerable.Repeat(new BoneWeight { Bone0 = 2, Weight0 = 1 }, 4)],
            BindPoses = [Matrix4x4.Identity, Matrix4x4.Identity, Matrix4x4.Identity],
        };
        skin.Bones = [bones[0], bones[1], null];
        var picture = Draw(0.1f);
        Assert.Equal(255, Red(picture, 0, 0));
        Assert.Equal(0, Red(picture, -1, 0));
        Assert.Equal(0, Red(picture, 1, 0));

        foreach (var bone in bones)
        {
            bone.Position += new Vector3(1, 0, 0);
        }

        picture = Draw(0.1f);
        Assert.Equal(0, Red(picture, 0, 0));
        Assert.Equal(255, Red(picture, 1, 0));
    }

    [Fact]
    public void ManyBodiesInOneRendererLookAsTheyDoApart()
    {
        // More vertices than 16 bits count.
        const int bodies = 320;
        camera.Object.Place(new Vector3(0, 20, -14), Space.Turn(55, 0, 0));
        light.Shadow = 0;
        var toys = new List<SceneObject>();
        for (var i = 0; i < bodies; i++)
        {
            toys.Add(WalkingToy.Make(new Vector3(i % 20 - 10, 0, i / 20 - 8), i * 20));
        }

        toys.ForEach(toy => toy.Parent = scene);
        var apart = Draw(0.1f);

        var one = WalkingToy.Mesh;
        var (corners, bones) = (one.Positions.Length, one.BindPoses.Length);
        var all = new SceneObject("All", scene) { Position = new Vector3(9, 9, 9) }.Add<SkinnedRenderer>();
        // The bones follow each other toy by toy, so bone k of body b has the index b * bones + k.
        // The weights of the merged mesh rely on this order.
        all.Bones = toys.SelectMany(toy => toy.Need<SkinnedRenderer>().Bones).ToArray();
        // Each body's corners are appended to those before it, so its triangles are shifted by the
        // corners of the earlier bodies and its weights by their bones. Corner 5 of body 2 becomes
        // 5 + 2 * corners.
        all.Mesh = new Mesh
        {
            Positions = Repeat(one.Positions, (point, _) => point),
            Normals = Repeat(one.Normals, (normal, _) => normal),
            Colours = Repeat(one.Colours, (colour, _) => colour),
            Triangles = Repeat(one.Triangles, (corner, body) => corner + body * corners),
            BindPoses = Repeat(one.BindPoses, (pose, _) => pose),
            Weights = Repeat(one.Weights, (weight, body) => weight with { Bone0 = weight.Bone0 + body * bones }),
        };
        all.Merged = true;
        // Only the renderers go off. The toys themselves have to stay, as their objects are the
        // bones that the merged renderer follows.
        toys.ForEach(toy => toy.Need<SkinnedRenderer>().Enabled = false);
        // Time stands still from here on, so the toys keep the pose of the first picture and all
        // three can be compared byte by byte.
        Frame.Scale = 0;
        var merged = Draw(0.1f);

        // One mesh does for all of them.
        (all.Mesh, all.Merged) = (one, false);
        var together = Draw(0.1f);
        // Set back before the comparison, so that a failed one doesn't leave time standing still
        // for later tests.
        Frame.Scale = 1;
        Assert.True(apart.Pixels.SequenceEqual(merged.Pixels) && apart.Pixels.SequenceEqual(together.Pixels));

        static T[] Repeat<T>(T[] values, Func<T, int, T> change) =>
            Enumerable.Range(0, bodies).SelectMany(body => values.Select(value => change(value, body))).ToArray();
    }

    [Fact]
    public void WhatIsOnlyOnTheCardStillShowsUntilItChanges()
    {
        LookStraight();
        var renderer = Box(Vector3.Zero, Vector3.One, new Material { Shader = "Unlit" });
        MeshBuilder built = new();
        built.Add(Mesh.Box, Vector3.Zero, 0, 1);
        var mesh = renderer.Mesh = built.Build("moved");
        var before = Draw(0.1f);
        mesh.MoveToCard();
        Assert.Empty(mesh.Positions);
        Assert.True(Draw(0.1f).Pixels.SequenceEqual(before.Pixels));

        // Where it is no longer seen.
        renderer.Object.Position = new Vector3(9, 0, 0);
        // The view reaches about 3.6 units to each side, so at x = 9 the box is outside. Coming
        // back must not need the positions, which are gone from memory.
        Assert.Equal(0, Red(Draw(0.1f), 0, 0));
        renderer.Object.Position = default;
        Assert.Equal(255, Red(Draw(0.1f), 0, 0));
        // This has the mesh taken from its arrays again. They have been empty since MoveToCard, so
        // the box disappears.
        mesh.Changed();
        Assert.Equal(0, Red(Draw(0.1f), 0, 0));
    }

    [Fact]
    public void CamerasDrawInOrderEachInItsPartWithItsLayers()
    {
        LookStraight();
        // Layers is a mask of bits while Layer is a number: 1 takes in layer 0 only, and layer 3
        // needs 1 << 3.
        camera.Layers = 1;
        Box(Vector3.Zero, new Vector3(0.5f), new Material { Shader = "Unlit" });
        Box(new Vector3(1, 0, 0), new Vector3(0.5f), new Material { Shader = "Unlit" }).Object.Layer = 3;
        var picture = Draw(0.1f);
        Assert.Equal((255, 0), (Red(picture, 0, 0), Red(picture, 1, 0)));

        // The second camera, made first in the order, draws its layer into the left half and into a texture.
        var second = new SceneObject("Second", scene) { Position = new Vector3(1, 0, -5) }.Add<Camera>();
        (second.Layers, second.ParallelSize, second.DrawOrder, second.KeepsPicture) = (1 << 3, 2, 1, true);
        second.Part = new Vector4(0, 0, 0.5f, 1);
        picture = Draw(0.1f);
        // Column 80 is the middle of the left half. The box at x = 1 appears there because the
        // second camera stands at x = 1, too.
        Assert.Equal(255, picture.Pixels[(90 * 320 + 80) * 4]);

        second.Target = Texture.ForCamera(32, 32);
        second.Part = new Vector4(0, 0, 1, 1);
        second.KeepsPicture = false;
        // The handler is local to this test, so it is kept in the field for Dispose to remove.
        Drawing.Interface += shown = ShowTarget;
        picture = Draw(0.1f);
        // The texture lies in the lower left corner, 32 pixels wide for 4 units. The box of half a
        // unit covers 4 of them, from 14 to 18, and so the pixel at 16, 16.
        Assert.Equal(255, picture.Pixels[(179 - 16) * 320 * 4 + 16 * 4]);

        void ShowTarget(IQuadCanvas canvas) => canvas.Draw(second.Target, Square(32), Matrix3x2.Identity, 1, ClipArea.None);
    }

    [Fact]
    public void CanvasClipsAndTakesChangedPictures()
    {
        camera.Enabled = false;
        var page = new Texture(Texture.PageSize, Texture.PageSize);
        page.Write(0, Texture.PageSize - 8, 8, 8, Enumerable.Repeat((byte)255, 8 * 8 * 4).ToArray());
        Drawing.Interface += shown = Show;
        var picture = Draw(0.1f);
        // The clip area gives edges, not a size: it ends at x = 20. Were 20 its width, it would
        // reach to 30 and the third pixel would be white.
        Assert.Equal((0, 255, 0), (At(5, 5), At(15, 15), At(25, 15)));

        page.Write(0, Texture.PageSize - 8, 8, 8, new byte[8 * 8 * 4]);
        picture = Draw(0.1f);
        Assert.Equal(0, At(15, 15));

        // Canvas heights count from the bottom and the picture's rows from the top, hence 179 - y.
        // It reads the variable itself, so it sees whichever picture was drawn last.
        int At(int x, int y) => picture.Pixels[((179 - y) * 320 + x) * 4];
        void Show(IQuadCanvas canvas)
        {
            const float part = 4f / Texture.PageSize;
            var square = Square(40);
            for (var i = 0; i < 4; i++)
            {
                // The 40 pixels show 4 x 4 texels from the corner at 0, 0, well within the 8 x 8
                // written ones. Square returns a new array each time, so the scaling doesn't add
                // up over frames.
                square[i].Texture *= part;
            }

            canvas.Draw(page, square, Matrix3x2.Identity, 1, new ClipArea(10, 10, 20, 40));
        }
    }

    [Fact]
    public void AnImageEffectChangesThePictureOfItsCamera()
    {
        LookStraight();
        // Covers x from -4 to 0, so the left half of the picture is white and the right half
        // black.
        Box(new Vector3(-2, 0, 0), new Vector3(4, 4, 1), new Material { Shader = "Unlit" });
        Assert.Equal(0, Red(Draw(0.1f), 0.5f, 0));

        camera.Object.Add<Smear>();

        var picture = Draw(0.1f);
        // At 0.5 the effect mixes white from -0.5 with black from 1.5, which gives about 127. At
        // -2 and 2 both samples lie on the same side of the edge, and the colour stays.
        Assert.InRange(Red(picture, 0.5f, 0), 120, 135);
        Assert.Equal((255, 0), (Red(picture, -2, 0), Red(picture, 2, 0)));
    }

    /// <summary>Takes each pixel's colour from one unit to its left and its right.</summary>
    private sealed class Smear : ImageEffect
    {
        private readonly Material material = new() { Shader = "Unlit/BlurBox" };

        protected override void Draw(ImagePasses passes)
        {
            var half = passes.Temporary(passes.Source.Width / 2, passes.Source.Height / 2);
            passes.Copy(passes.Source, half);
            // 22 pixels of the half-sized picture are 44 of the full one, nearly the 45 that make
            // a unit.
            material.SetFloat("_Spread", 22);
            passes.Draw(half, passes.Target, material);
            passes.Release(half);
            // A released picture has to be handed out again for the same size instead of a new one
            // being made.
            Assert.Same(half, passes.Temporary(half.Width, half.Height));
        }
    }

    private static QuadVertex[] Square(float size) =>
    [
        new(new Vector2(0, 0), new Vector2(0, 0), ~0u), new(new Vector2(0, size), new Vector2(0, 1), ~0u),
        new(new Vector2(size, size), new Vector2(1, 1), ~0u), new(new Vector2(size, 0), new Vector2(1, 0), ~0u),
    ];

    /// <summary>The picture's middle is the origin, and it is 4 units high.</summary>
    private void LookStraight()
    {
        camera.Object.Place(new Vector3(0, 0, -5), Quaternion.Identity);
        // This is half the height: 4 units on 180 pixels make 45 pixels a unit, the number that
        // Red reckons with.
        camera.ParallelSize = 2;
        (light.ShowsSky, light.HazeEnd) = (false, 0);
    }

    private MeshRenderer Box(Vector3 middle, Vector3 size, Material material)
    {
        var renderer = new SceneObject("Box", scene) { Position = middle, LocalScale = size }.Add<MeshRenderer>();
        (renderer.Mesh, renderer.SharedMaterial) = (Mesh.Box, material);
        return renderer;
    }

    /// <summary>
    /// Four bytes make a pixel, red first. The place 1, 0 is row 90, column 205. Nothing checks the
    /// range: an x beyond about 3.5 would read from a neighbouring row.
    /// </summary>
    private int Red(Texture picture, float x, float y) => picture.Pixels[((int)(90 - y * 45) * 320 + (int)(160 + x * 45)) * 4];

    /// <summary>
    /// Each call lets time go on, so two calls in a row show moving things at different moments
    /// unless Frame.Scale is 0.
    /// </summary>
    private Texture Draw(float seconds)
    {
        Frame.Step(seconds);
        return window.Capture();
    }
}
