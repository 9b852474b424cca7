/*
 * Tests the effects of skills, from the shipped bundle down to single particles. Most tests spawn
 * a template from its pool through play, or make a hit with SkillHitController.create, let frames
 * pass through run and inspect what lies below EffectBatcher.Root. That root is shared by all
 * effects, so the constructor sets the manager up for each test and Dispose cleans it up. Effects
 * of one kind draw into a common ParticleSystem, which is why counts and bounds are read there and
 * not from the effect itself.
 */
namespace Ostrel.Game.Tests;

public sealed class SkillEffectTests : IDisposable
{
    private const float FrameSeconds = 0.025f;

    public SkillEffectTests() => EffectBatcher.initManager();

    public void Dispose() => EffectBatcher.cleanupManager();

    [Fact]
    public void Every_skill_has_a_trigger_whose_effects_can_play()
    {
        var effects = Bundle.Load("skill_effects.ab");
        var skills = new ScriptDataManager().skillDic.Values.Where(static skill => skill is not EquipmentComputer).ToArray();

        // A whole set of equipment shows its level.
        var auras = skills.OfType<SetAura>().SelectMany(static aura => Enumerable.Range(1, aura.firstPoints.Length).Select(level => aura.skillName.Replace(Equipment.ES_Suffix, $"_{level}{Equipment.ES_Suffix}")));
        // What is left after Except are skills without an asset, and there must be none. Assets
        // that belong to no listed skill are allowed.
        Assert.Empty(skills.Select(static skill => skill.skillName).Concat(auras).Except(effects.AssetNames.Select(Path.GetFileNameWithoutExtension)));
        foreach (var name in effects.AssetNames)
        {
            var trigger = effects.Get<SceneObject>(name).Found().Get<SkillTrigger>();
            Assert.Equal(Path.GetFileNameWithoutExtension(name), trigger.Found().skill_name_);
            foreach (var effect in new[] { trigger.owner_, trigger.receiver_, trigger.trail_, trigger.catapult_trail_, trigger.add_line_ })
            {
                // An effect may be absent, but one that is named needs a Perfab, held by either
                // kind of controller. The asset's name is the message on failure.
                Assert.True(effect == null || (effect.Get<SkillController>()?.Perfab ?? effect.Get<EquipmentController>()?.Perfab) != null, name);
            }
        }
    }

    /// <summary>No file lists these names: the rules make them while a battle runs.</summary>
    [Theory]
    [InlineData(SkillComputer.SUCK_BLOOD_EFFECT)]
    [InlineData("m_iceArmor_xp" + SkillComputer.SLOW_EFFECT)]
    [InlineData("m_tideArmor_xp" + SkillComputer.SLOW_EFFECT)]
    [InlineData("m_waterArmor_xp" + SkillComputer.SLOW_EFFECT)]
    [InlineData("m_disaster_xp" + SkillComputer.SHOCK_EFFECT)]
    [InlineData("h_fountain_xp" + SkillComputer.SHOCK_EFFECT)]
    [InlineData("m_berserker_xp1")]
    [InlineData("m_berserker_xp2")]
    [InlineData("m_berserker_xp3")]
    [InlineData("e_kuangbaoxianglian1")]
    [InlineData("e_kuangbaoxianglian2")]
    [InlineData("e_kuangbaoxianglian3")]
    [InlineData("e_kuangbaoxianglian4")]
    public void What_a_battle_names_by_itself_shows_too(string name)
    {
        var trigger = Bundle.Load("skill_effects.ab").Get<SceneObject>(name).Found().Get<SkillTrigger>().Found();
        Assert.True(trigger.owner_ != null || trigger.receiver_ != null);
    }

    [Fact]
    public void Effects_of_one_kind_share_their_particles_and_each_shows_where_it_is()
    {
        var template = Templates.Load("effects/cast/on_state-burning_30");
        var (first, second) = (play(template, new Vector3(-20, 0, 0)), play(template, new Vector3(20, 0, 0)));
        var holder = Assert.Single(EffectBatcher.Root.Found().Children);
        var system = holder.GetInTree<ParticleSystem>();
        run(0.5f);
        var both = system.Found().Count;
        // The effects stand 40 apart, so bounds wider than 38 show that both are drawn by the one
        // system.
        Assert.True(both > 1 && bounds().Size.X > 38);

        // What lasts goes on from second to second, and no frame misses it.
        for (var time = 0f; time < 3; time += FrameSeconds)
        {
            run(FrameSeconds);
            Assert.Equal(both, system.Count);
        }

        first.releaseComponent(true);
        run(FrameSeconds);
        // Both effects play the same particles, so ending one takes away exactly half, and the
        // bounds shrink to the one at X 20.
        Assert.Equal(both / 2, system.Count);
        Assert.True(bounds().Min.X > 15);

        second.releaseComponent(true);
        run(FrameSeconds);
        Assert.False(system.Need<Renderer>().Enabled);

        Bounds bounds() => system.Need<Renderer>().WorldBounds;
    }

    [Fact]
    public void What_flies_leaves_its_particles_on_its_way_and_nowhere_else()
    {
        for (var i = 0; i < 7; i++)
        {
            ((TrailSkillController)play(Templates.Load("effects/cast/TrailSkillController_fire_area-fire_1.6"), new Vector3(100, 0, 100 + i))).TargetPosition = new Vector3(100, 1, 900);
        }

        var shown = 0;
        for (var time = 0f; time < 4; time += FrameSeconds)
        {
            run(FrameSeconds);
            foreach (var system in EffectBatcher.Root.Found().GetAllInTree<ParticleSystem>().Where(static system => system.Count > 0))
            {
                shown += system.Count;
                // The flights keep to X 100. A particle drawn even once at the origin, before its
                // flight had a place, would pull the lower bound under 90.
                Assert.True(system.Need<Renderer>().WorldBounds.Min.X > 90);
            }
        }

        // Without this the test would also pass if no particle had ever been shown.
        Assert.NotEqual(0, shown);
    }

    [Fact]
    public void What_goes_on_costs_no_memory()
    {
        var (state, flight) = (Templates.Load("effects/cast/on_state-burning_30"), Templates.Load("effects/cast/TrailSkillController_fire_area-fire_1.6"));
        for (var i = 0; i < 10; i++)
        {
            play(state, new Vector3(i, 0, 0));
            ((TrailSkillController)play(flight, new Vector3(i, 0, 0))).TargetPosition = new Vector3(i, 1, 900);
        }

        var shot = new SceneObject("Shot", EffectBatcher.Root).Add<MotionParticleBatcher>();
        shot.bullet_prefab_ = Templates.Load("effects/shot/fire");
        var blow = Templates.Load("effects/area/frost");

        // What is made only once, by whoever, may fall into a second; it doesn't fall into every one. And code that has not run
        // often yet wraps numbers in objects, until it has been compiled for good beside this thread.
        var least = long.MaxValue;
        // Ends at the first second without any allocation and otherwise tries up to eight times.
        // The pause grows from 0 to 350 ms to leave the compiler more time.
        for (var second = 0; second < 8 && least > 0; second++)
        {
            Thread.Sleep(second * 50);
            // Counts this thread's allocations alone, so work on other threads doesn't disturb the
            // measure. Everything up to the second reading is measured, including the restart of
            // the shot and the making of a new hit.
            var before = GC.GetAllocatedBytesForCurrentThread();
            shot.resetComponent();
            SkillHitController.create(blow, Vector3.Zero, Quaternion.Identity, 0.9f);
            run(1);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.Equal(0, least);
    }

    [Fact]
    public void An_effect_ends_once_by_itself_and_tells_its_owner_unless_he_ended_it()
    {
        var template = Templates.Load("effects/cast/on_hit-fire_0.5");
        List<string> ended = [];
        var effect = play(template, Vector3.Zero);
        effect.ReleaseEvent += (skill, _) => ended.Add(skill);
        run(0.4f);
        Assert.Empty(ended);
        run(0.2f);
        Assert.Equal(["skill"], ended);
        Assert.False(effect.Object.Active);

        var again = play(template, Vector3.Zero);
        // The ended effect went back to its pool, and the next spawn hands out the same object.
        Assert.Same(effect, again);
        again.ReleaseEvent += (skill, _) => ended.Add(skill);
        // Ended from outside, the effect raises no ReleaseEvent: the list keeps its single entry
        // although a handler has just been added.
        again.releaseComponent(false);
        Assert.Single(ended);
    }

    /// <summary>On his place there is no unit yet, so only the caster's effect can show.</summary>
    [Theory]
    [InlineData("m_boneCall_xp")]
    [InlineData("m_darkBrood_xp")]
    [InlineData("m_madeDark_xp")]
    [InlineData("m_mirrorImage_xp")]
    [InlineData("m_mudBirth_xp")]
    public void Whoever_is_summoned_appears_in_an_effect(string skill) =>
        Assert.NotNull(Bundle.Load("skill_effects.ab").Get<SceneObject>(skill).Found().Get<SkillTrigger>().Found().owner_);

    [Fact]
    public void Where_somebody_is_summoned_nothing_stays_when_the_battle_ends()
    {
        var prototype = Bundle.Load("skill_effects.ab").Get<SceneObject>("m_boneCall_xp").Found();
        // Spawn takes its object from the template's pool, so the pool is made first, here as in
        // play.
        prototype.CreatePool(ObjectPool.kMinPoolLength);
        prototype.Spawn(Vector3.Zero, true).Get<SkillTrigger>().Found().trigger(new Vector3(3, 0, 0));
        run(0.1f);
        // The gate is held on to, because after the cleanup its own Active is what tells whether
        // it was switched off.
        var gate = Assert.Single(EffectBatcher.Root.Found().Children, static thing => thing.Get<SkillController>() != null);
        EffectBatcher.cleanupManager();
        Assert.False(gate.Active);
    }

    [Fact]
    public void A_rain_falls_to_the_ground_bursts_there_and_leaves_nothing_in_the_air()
    {
        var rain = play(Templates.Load("effects/cast/rain_frost_hit-frost"), Vector3.Zero);
        Assert.DoesNotContain(rain.Object.GetAllInTree<Renderer>(), static piece => piece.Enabled);
        run(0.2f);
        // ToArray fixes the pieces and, below, their heights. Left as queries they would be read
        // again after the next frames and compare each piece with itself.
        var pieces = solid().ToArray();
        Assert.NotEmpty(pieces);
        var heights = pieces.Select(piece => piece.Position.Y).ToArray();
        run(0.1f);
        Assert.All(pieces.Zip(heights), pair => Assert.True(pair.First.Position.Y < pair.Second));
        run(2.5f);
        Assert.Empty(solid());

        // Holders only draw particles; everything else below the root is a piece on its way.
        static IEnumerable<SceneObject> solid() => EffectBatcher.Root.Found().Children.Where(thing => thing.Get<Renderer>() is { Enabled: true });
    }

    [Fact]
    public void The_player_chooses_how_many_particles_he_sees()
    {
        using TemporaryFolder folder = new();
        AudioConfigurator.forget();

        // Chance numbers the particles, and copies share their numbers: many kinds make it even.
        SceneObject[] hits = [.. new[] { "fire", "earth", "frost", "hard", "holy", "nature", "poison", "shadow", "spirit" }.Select(static kind => Templates.Load("effects/hit/" + kind))];
        int[] counts = [.. Enumerable.Range(1, 3).Select(level =>
        {
            AudioConfigurator.Instance.ParticlesLevel = level;
            // ToList makes the hits at once; as a bare query they would not be created before the
            // frames run. The same list serves to release them, and the frame after that clears
            // their particles before the next level is counted.
            var shown = hits.Select(hit => SkillHitController.create(hit, Vector3.Zero, Quaternion.Identity, 1)).ToList();
            run(0.1f);
            var count = EffectBatcher.Root.Found().GetAllInTree<ParticleSystem>().Sum(static system => system.Count);
            shown.ForEach(SkillHitController.release);
            run(FrameSeconds);
            return count;
        })];
        // Called ahead of the check, so the last level chosen is dropped even when the check
        // fails.
        AudioConfigurator.forget();
        Assert.True(0 < counts[0] && counts[0] < counts[1] && counts[1] < counts[2], string.Join(", ", counts));
    }

    [Fact]
    public void Lightning_leaps_from_foe_to_foe_and_quickly_after_the_first()
    {
        var template = Templates.Load("effects/leap");
        template.CreatePool(ObjectPool.kMinPoolLength);
        var leap = template.Spawn(Vector3.Zero, true).Get<CatapultTrailSkillController>();
        Vector3[] foes = [new(3, 0, 0), new(6, 0, 2), new(9, 0, 0)];
        // The foes have to be known before initComponent starts the leap, and their order is the
        // order of the leaps.
        Array.ForEach(foes, leap.Found().addTraget);
        leap.initComponent("skill");
        var line = leap.Object.GetInTree<addline>().Found().Get<LineRenderer>();
        List<Vector3> ends = [];
        for (var time = 0f; time < 1 && leap.Object.Active; time += FrameSeconds)
        {
            // The line's last point is where the lightning now strikes, and a place is noted once,
            // when it first appears. The first may come at any time, the others not before 0.3 s,
            // and all three must fit into the one second of the loop.
            if (line.Found().Points.Count > 0 && !ends.Contains(line.Points[^1]))
            {
                ends.Add(line.Points[^1]);
                Assert.True(ends.Count == 1 || time > 0.3f);
            }

            run(FrameSeconds);
        }

        Assert.Equal(foes, ends);
        Assert.False(leap.Object.Active);
    }

    [Fact]
    public void A_hit_brings_the_bodies_of_its_template_and_takes_them_away()
    {
        var hit = SkillHitController.create(Templates.Load("effects/area/frost"), new Vector3(5, 0, 0), Quaternion.Identity, 1);
        run(0.1f);
        Assert.Equal(3, bodies().Count());
        // The hit is at X 5, so its bodies must lie within 3 of it and not around the origin.
        Assert.All(bodies(), static body => Assert.InRange(body.Object.Position.X, 2, 8));
        SkillHitController.release(hit);
        run(FrameSeconds);
        Assert.Empty(bodies());

        static IEnumerable<MeshRenderer> bodies() => EffectBatcher.Root.Found().GetAllInTree<MeshRenderer>().Where(static body => body.Enabled);
    }

    [Fact]
    public void The_bodies_of_hits_go_with_their_battle()
    {
        // Releasing the hit at once returns its bodies to the pool, where the count that follows
        // finds them.
        SkillHitController.release(SkillHitController.create(Templates.Load("effects/area/frost"), Vector3.Zero, Quaternion.Identity, 1));
        var pool = ObjectPool.instance.Object;
        var kept = pool.Children.Count;
        EffectBatcher.cleanupManager();
        run(FrameSeconds);
        // The three bodies of this template must leave the pool with the cleanup, or each battle
        // would add more to it.
        Assert.Equal(kept - 3, pool.Children.Count);
    }

    private static SkillController play(SceneObject template, Vector3 place)
    {
        template.CreatePool(ObjectPool.kMinPoolLength);
        var effect = template.Spawn(place, true).Get<SkillController>();
        // The name given here is what ReleaseEvent later hands to its listeners.
        effect.Found().initComponent("skill");
        return effect;
    }

    private static void run(float seconds)
    {
        // The margin of 0.001 absorbs the rounding of summed floats, so 0.5 s gives 20 frames and
        // not 21.
        for (var time = 0f; time < seconds - 0.001f; time += FrameSeconds)
        {
            Frame.Step(FrameSeconds);
        }
    }
}
