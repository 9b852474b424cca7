/*
 * Checks that ModelAnimation moves the bones of a small model, a body with one arm, as its clips
 * say. Two clips of one second are built by hand: rest keeps the arm at 0 and reach takes it from
 * 0 to 4. Frame.Step drives the clips, and the tests read the arm's place.
 */
namespace Ostrel.Engine.Tests;

public sealed class AnimationTests : IDisposable
{
    private readonly SceneObject body = new("Body");
    private readonly SceneObject arm;
    private readonly ModelAnimation animation;

    public AnimationTests()
    {
        arm = new SceneObject("Arm", body);
        animation = body.Add<ModelAnimation>();
        animation.Clips.AddRange([Clip("rest", 0, 0), Clip("reach", 0, 4)]);
    }

    public void Dispose() => body.ReleaseNow();

    [Fact]
    public void BonesGlideBetweenPosesAndFromClipToClip()
    {
        animation.Play("reach");
        // The poses list both bones for the start and then both for the end, so after a quarter of
        // a second the arm is at 4 × 0.25 = 1.
        Frame.Step(0.25f);
        Assert.Equal(1, arm.LocalPosition.X, 3);

        animation["rest"]!.Loop = true;
        animation.CrossFade("rest", 0.5f);
        Frame.Step(0.25f);
        // Reach has gone on to 2 while rest gives 0, and halfway through the fade each counts
        // half, which gives 1.
        Assert.Equal(1, arm.LocalPosition.X, 3);
        Frame.Step(0.25f);
        Assert.Equal(0, arm.LocalPosition.X, 3);
        Assert.False(animation.IsPlaying("reach"));
    }

    [Fact]
    public void UnseenModelsMoveOnlyWhenTold()
    {
        body.Add<MeshRenderer>().Enabled = false;
        animation.RunsUnseen = false;
        animation.Play("reach");
        Frame.Step(0.25f);
        // The clip's time stands still too, so the movement later starts from its beginning.
        Assert.Equal((0, 0), (arm.LocalPosition.X, animation["reach"]!.Time));
        animation.RunsUnseen = true;
        Frame.Step(0.25f);
        Assert.Equal(1, arm.LocalPosition.X, 3);
    }

    /// <summary>The arm moves from one place to another in a second; the model has no tail.</summary>
    private static ClipState Clip(string name, float from, float to) => new()
    {
        Name = name,
        Motion = new Motion
        {
            Bones = ["Arm", "Tail"],
            Rate = 1,
            Poses = [At(from), At(from), At(to), At(to)],
        },
    };

    private static Pose At(float x) => new(new Vector3(x, 0, 0), Quaternion.Identity, Vector3.One);
}
