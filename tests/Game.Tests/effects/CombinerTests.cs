/*
 * Tests the two managers that merge skinned renderers, CombinerManager and MeshBatcherManager.
 * Units come from stand, which names a unit's material after its kind; drawn finds the merged
 * renderer by that same name, and isDrawn finds a unit in it by its bones. The merging is done
 * beside the thread of the test, so results are awaited with wait, never expected straight after a
 * call. Both managers are static: a test has to call initManager before it adds renderers, and
 * Dispose ends both.
 */
using Ostrel.Stage;

namespace Ostrel.Game.Tests;

public sealed class CombinerTests : IDisposable
{
    private const float FrameSeconds = 0.025f;

    private readonly SceneObject field = new("Field");

    public void Dispose()
    {
        CombinerManager.finiManager();
        MeshBatcherManager.finiManager();
        field.ReleaseNow();
        Frame.Step(FrameSeconds);
    }

    /// <summary>
    /// Follows a kind through its whole life. Before initManager a renderer is refused and stays
    /// enabled. Afterwards it is accepted but still draws itself until the merged renderer stands
    /// in for it, so no unit is missing in between. Adding second twice must not double it: the
    /// merged bones are those of first and second, once each.
    /// </summary>
    [Fact]
    public void Units_of_a_kind_are_drawn_together_for_as_long_as_they_stay()
    {
        SkinnedRenderer first = stand("toy", 0), second = stand("toy", 3), other = stand("another toy", 6);
        Assert.False(CombinerManager.addRenderer(first));
        Assert.True(first.Enabled);

        CombinerManager.initManager();
        Assert.All([first, second, other, second], static unit => Assert.True(CombinerManager.addRenderer(unit) && unit.Enabled));
        wait(() => drawn("toy") is { Enabled: true } together && together.Bones.SequenceEqual([.. first.Bones, .. second.Bones]));
        Assert.All([first, second], static unit => Assert.False(unit.Enabled));
        wait(() => drawn("another toy").Found().Bones.SequenceEqual(other.Bones));

        // One leaves, another one is destroyed without a word.
        CombinerManager.removeRenderer(first);
        wait(() => drawn("toy").Found().Bones.SequenceEqual(second.Bones));
        second.Object.ReleaseNow();
        // Here first has already left, so this is a second removal of the same renderer, which
        // must do no harm. With second destroyed nobody of the kind remains, and the merged
        // renderer has to switch itself off.
        CombinerManager.removeRenderer(first);
        wait(() => !drawn("toy").Found().Enabled);

        // A renderer without units is merely disabled until recombine drops it, which shows after
        // the next frame. Kinds that still have units keep theirs, and a dropped kind can be
        // started anew.
        CombinerManager.recombine();
        Frame.Step(FrameSeconds);
        Assert.Null(drawn("toy"));
        Assert.NotNull(drawn("another toy"));
        Assert.True(CombinerManager.addRenderer(first));
    }

    [Fact]
    public void Nobody_is_drawn_as_another_kind()
    {
        CombinerManager.initManager();
        Assert.True(CombinerManager.addRenderer(stand("toy", 0)));
        var stranger = stand("toy", 3);
        // The material's name and the bind poses still agree with the first unit; the mesh alone
        // is another object. That is enough for a refusal, and a refused unit must stay enabled,
        // since nothing else draws it.
        stranger.Mesh = new Mesh { BindPoses = stranger.Mesh.Found().BindPoses };
        Assert.False(CombinerManager.addRenderer(stranger));
        Assert.True(stranger.Enabled);
    }

    [Fact]
    public void A_large_crowd_is_merged_into_several_meshes_and_nobody_is_left_out()
    {
        const int count = 300;
        MeshBatcherManager.initManager();
        var paint = new Material { Name = "crowd" };
        var crowd = Enumerable.Range(0, count).Select(i => stand("", i)).ToList();
        // Each call of stand makes a Material of its own, so a common one has to replace them
        // before the units are added.
        crowd.ForEach(unit => unit.SharedMaterial = paint);
        crowd.ForEach(static unit => Assert.True(MeshBatcherManager.addRenderer(unit)));
        var (corners, bones) = (WalkingToy.Mesh.Positions.Length, WalkingToy.Mesh.BindPoses.Length);
        // The corners of all parts together must reach those of 300 toys, which shows that nobody
        // was lost where one mesh was full and the next began.
        wait(() => merged().Sum(static part => part.Mesh.Found().Positions.Length) == count * corners);
        Assert.All(merged(), static part => Assert.InRange(part.Mesh.Found().Positions.Length, 1, BatcherController.kMaxVectice));

        // Each keeps its own bones: the last corner of all belongs to the last bone of the last unit.
        var last = merged().Last();
        Assert.Same(crowd[^1].Bones[^1], last.Bones[last.Mesh.Found().Weights[^1].Bone0]);
        // Triangle indices are shifted for each unit merged into a mesh, so the highest one must
        // be exactly the last corner. Bones and bind poses go in pairs, and a bone count divisible
        // by that of one toy means that no unit was split between two meshes.
        Assert.Equal(last.Mesh.Positions.Length - 1, last.Mesh.Triangles.Max());
        Assert.Equal(last.Mesh.BindPoses.Length, last.Bones.Length);
        Assert.Equal(0, last.Bones.Length % bones);

        crowd.ForEach(MeshBatcherManager.removeRenderer);
        wait(() => merged().All(static part => !part.Enabled));
        MeshBatcherManager.recombine();
        Frame.Step(FrameSeconds);
        Assert.Empty(merged());

        IEnumerable<SkinnedRenderer> merged() => Scenes.All<SkinnedRenderer>(true).Where(static part => part.Merged);
    }

    [Fact]
    public void Who_hides_is_out_of_the_picture_until_he_shows_himself()
    {
        using UnitField ground = new();
        CombinerManager.initManager();
        var thief = ground.fighter(ground.battle.kind("thief"), 1, UnitField.Middle);
        ground.frames(2);
        var body = stand("thief", 0);
        // The body must be seen in the merged picture first; otherwise the wait for its absence
        // would succeed without any hiding.
        Assert.True(CombinerManager.addRenderer(body));
        wait(() => isDrawn(body));
        AgentHide.hideAgent("veil", thief, body);
        wait(() => !isDrawn(body));
        AgentHide.showAgent("veil", thief);
        wait(() => isDrawn(body));
    }

    [Fact]
    public void Who_hides_stays_hidden_when_one_looks_away_and_back()
    {
        using UnitField ground = new();
        CombinerManager.initManager();
        var monster = ground.battle.put(ground.battle.kind("thief"));
        Faults.Expect("a lane without a portal");
        var thief = ground.add(monster.needLogicBehaviour<FighterLogic>(), monster, UnitField.Middle);
        ground.frames(2);
        var body = stand("thief", 0);
        // Nobody calls addRenderer here: loading the monster into a Fighter and making everything
        // visible is what brings the body into the picture.
        Assert.True(body.Object.Add<Fighter>().loadMonsterData(monster));
        App.allVisible = true;
        wait(() => isDrawn(body));
        AgentHide.hideAgent("veil", thief, body);
        wait(() => !isDrawn(body));
        foreach (var looks in new[] { false, true })
        {
            App.allVisible = looks;
            // That something does not happen can't be awaited, so a fixed 20 frames go by after
            // each change, with pauses in which the other thread could wrongly bring the body
            // back.
            for (var frame = 0; frame < 20; frame++)
            {
                Frame.Step(FrameSeconds);
                Thread.Sleep(1);
            }
        }

        Assert.False(isDrawn(body));
        AgentHide.showAgent("veil", thief);
        wait(() => isDrawn(body));
        App.allVisible = false;
    }

    [Fact]
    public void A_unit_in_sight_is_in_the_picture_of_its_kind_until_it_is_taken_away()
    {
        using TestBattle battle = new(TestBattle.FightStep);
        CombinerManager.initManager();
        var monster = battle.put(battle.kind("guard"));
        monster.setPosition(new V2(5000, 5000), false);
        monster.addLogicBehaviour<FighterLogic>();
        var body = stand("", 0);
        Assert.True(body.Object.Add<Fighter>().loadMonsterData(monster));
        App.allVisible = true;
        wait(() => isDrawn(body));
        // Switching the object off is enough to take the unit out; the test never calls
        // removeRenderer.
        body.Object.Active = false;
        wait(() => !isDrawn(body));
        App.allVisible = false;
    }

    [Fact]
    public void What_fails_on_a_thread_halts_nothing_else_there()
    {
        Faults.Expect("combine exception");
        Faults.Expect("JobLoop exception");
        var done = 0;
        CombinerManager.initManager();
        var combiner = Scenes.All<Combiner>().Single();
        // The failing job is queued ahead of the counting one, both here and at the updater, so
        // done reaches 2 only if both loops survive their exception. The two jobs may run on
        // different threads, hence Interlocked.
        combiner.pushRequest(-2, new MeshExecuter(static () => throw new InvalidOperationException()));
        combiner.pushRequest(-1, new MeshExecuter(() => Interlocked.Increment(ref done)));
        MeshBatcherManager.initManager();
        var updater = Scenes.All<MeshBatchUpdater>().Single();
        updater.pushMakerCommand(static () => throw new InvalidOperationException());
        updater.pushMakerCommand(() => Interlocked.Increment(ref done));
        wait(() => done == 2);
    }

    /// <summary>
    /// A merged renderer uses the units' own bone objects, so the first bone of a body is enough to
    /// recognise it.
    /// </summary>
    private static bool isDrawn(SkinnedRenderer body) =>
        Scenes.All<Combiner>().Single().Object.GetAllInTree<SkinnedRenderer>().Any(together => together.Enabled && together.Bones.Contains(body.Bones[0]));

    private SkinnedRenderer stand(string paint, float x)
    {
        var toy = WalkingToy.Make(new Vector3(x, 0, 0), 0, new Material { Name = paint });
        toy.Parent = field;
        return toy.Need<SkinnedRenderer>();
    }

    private static SkinnedRenderer? drawn(string kind) => Scenes.All<Combiner>().Single().Object.Child(kind)?.Get<SkinnedRenderer>();

    /// <summary>Frames go by while the other thread works.</summary>
    private static void wait(Func<bool> done)
    {
        // The condition is tested before each frame, so one that already holds costs no time.
        // After 500 frames of 2 ms or more, at least a second in all, the test fails instead of
        // hanging.
        for (var frame = 0; !done(); frame++)
        {
            Assert.True(frame < 500, "it never comes to be");
            Frame.Step(FrameSeconds);
            Thread.Sleep(2);
        }
    }
}
