/*
 * Puts units and their effects on screen and checks which effects show, last or vanish as units
 * fight, die or leave the sight. A test puts monsters into a TestBattle, gives them a Fighter view
 * through show, then changes the logic side and calls Frame.Step, because the views take up such
 * news while frames run. Some effects come by news or showSkill, others are hung on the unit by
 * burn and lay. App.allVisible decides for the whole scene whether units are in sight; it is
 * shared static state, as are the effect managers, so the constructor and Dispose frame each test.
 */
namespace Ostrel.Game.Tests;

public sealed class UnitViewTests : IDisposable
{
    /// <summary>
    /// Forty frames make a second, so the loops below translate directly: 10 frames are a quarter
    /// of a second, 200 are five seconds.
    /// </summary>
    private const float FrameSeconds = 0.025f;

    private readonly TestBattle battle = new(TestBattle.FightStep);
    private readonly SceneObject root = new("Units");

    public UnitViewTests()
    {
        EffectBatcher.initManager();
        TriggerProtoManager.initManager();
    }

    public void Dispose()
    {
        // The switch is static and would outlive the test. The next one may count on units being
        // out of sight, as the first test here does without setting it.
        App.allVisible = false;
        // The views go before the managers and the battle whose monsters they show.
        root.ReleaseNow();
        EffectBatcher.cleanupManager();
        BatcherManager.resetBatchers();
        battle.Dispose();
    }

    [Fact]
    public void A_unit_out_of_sight_still_ends_its_skills_on_others()
    {
        // Nothing sets App.allVisible here, so both units stay out of sight, which the check of
        // isDrawn confirms.
        var (caster, victim) = (show(battle.put(battle.kind("caster"))), show(battle.put(battle.kind("victim"))));
        var flames = burn(victim);
        Frame.Step(FrameSeconds);
        Assert.False(caster.isDrawn);
        Assert.True(flames.Object.Active);

        // The news is posted by hand. It has to carry "fire", the name under which burn hung the
        // flames on the victim, and it takes effect in the next frame.
        caster.monster_data.postMsg(MsgDir.Logic2UI, MsgID.SkillRemove, MsgLevel.CannotDiscard, false, victim.monster_data, "fire", Monster.SkillType.kNormal, 0);
        Frame.Step(FrameSeconds);
        Assert.False(flames.Object.Active);
    }

    [Fact]
    public void The_skills_of_the_dead_still_come_and_go()
    {
        App.allVisible = true;
        var (caster, victim) = (show(battle.put(battle.kind("caster"))), show(battle.put(battle.kind("victim"))));
        Frame.Step(FrameSeconds);
        // Taking off exactly what the unit has leaves zero, whatever its kind starts with. The
        // caster is thus dead before its skill is announced.
        caster.monster_data.addResidualHP(-caster.monster_data.hp, null, 0, null);
        caster.monster_data.notifyOfAddSkill(victim.monster_data, "m_flameJet_xp", Monster.SkillType.kNormal, 0);
        Assert.Single(flamesAfterNews());

        caster.monster_data.notifyOfRemoveSkill(victim.monster_data, "m_flameJet_xp", Monster.SkillType.kNormal);
        Assert.Empty(flamesAfterNews());

        List<SkillController> flamesAfterNews()
        {
            Agent.showFallen(battle.manager);
            // The first frame takes up the news, the second gives the effect time to come or go.
            Frame.Step(FrameSeconds);
            Frame.Step(FrameSeconds);
            return [.. victim.Object.GetAllInTree<SkillController>()];
        }
    }

    /// <summary>Effects come a frame after their news. A slow picture reads the beginning and the end at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_has_ended_before_it_shows_does_not_stay(bool several)
    {
        App.allVisible = true;
        var (caster, victim) = (show(battle.put(battle.kind("caster"))), show(battle.put(battle.kind("victim"))));
        Frame.Step(FrameSeconds);
        cast();
        // No frame runs between the cast and the removal, so the view meets both at once and must
        // let the one cancel the other.
        victim.removeSkill("m_flameJet_xp");
        Assert.Equal(0, flames());
        cast();
        victim.removeSkill("m_flameJet_xp");
        // The removal may only cancel the cast before it. Cast, removed and cast again has to
        // leave one flame, neither none nor two.
        cast();
        Assert.Equal(1, flames());

        void cast()
        {
            // Both overloads of showSkill, for a list of victims and for a single one, have to
            // keep the same rule.
            if (several)
            {
                caster.showSkill([victim.monster_data], "m_flameJet_xp", Monster.SkillType.kNormal);
            }
            else
            {
                caster.showSkill(victim.monster_data, "m_flameJet_xp", Monster.SkillType.kNormal);
            }
        }

        int flames()
        {
            // A quarter of a second passes before counting, so that an effect which comes late is
            // caught too.
            for (var frame = 0; frame < 10; frame++)
            {
                Frame.Step(FrameSeconds);
            }

            return victim.Object.GetAllInTree<SkillController>().Count;
        }
    }

    [Fact]
    public void Whoever_looks_back_at_a_unit_sees_what_still_lasts_on_it()
    {
        var (burning, saved) = (show(battle.put(battle.kind("burning"))), show(battle.put(battle.kind("saved"))));
        burn(burning);
        burn(saved);
        var both = flamesAfter(sight: true);
        // More than one particle is needed for the halving below to mean anything: with a single
        // one, both / 2 would be 0, and a picture without flames would pass.
        Assert.True(both > 1);
        Assert.Equal(0, flamesAfter(sight: false));

        // This happens while nobody looks. The view has to remember it, so that only the flames of
        // the other unit come back, half of all particles.
        saved.removeSkill("fire");
        Assert.Equal(both / 2, flamesAfter(sight: true));

        // What has burnt out meanwhile doesn't flare up again.
        flamesAfter(sight: false);
        // A single step of 31 seconds outlasts the flames while the units are out of sight.
        Frame.Step(31);
        Assert.Equal(0, flamesAfter(sight: true));

        static int flamesAfter(bool sight)
        {
            App.allVisible = sight;
            for (var frame = 0; frame < 20; frame++)
            {
                Frame.Step(FrameSeconds);
            }

            // Particles count only where the renderer is enabled, so an effect that is merely
            // hidden adds 0 even if its particles live on.
            return EffectBatcher.Root.Found().GetAllInTree<ParticleSystem>().Sum(static system => system.Need<Renderer>().Enabled ? system.Count : 0);
        }
    }

    [Fact]
    public void A_hero_with_a_full_set_wears_its_aura_while_he_fights()
    {
        var kind = battle.kind("h_hero");
        // The type must be set before put, whose result is cast to Hero.
        kind.type = MonsterBasic.Type.HERO;
        var hero = (Hero)battle.put(kind);
        (hero.packSkillComputer, hero.type, hero.equipmentLevel) = (new ScriptedSkill("h_3_xp"), 3, 2);
        App.allVisible = true;
        var view = show(hero);
        // Waits up to a second for the aura and stops as soon as it is there. If it never comes,
        // Found fails below.
        for (var frame = 0; frame < 40 && view.Object.GetInTree<EquipmentController>() == null; frame++)
        {
            Frame.Step(FrameSeconds);
        }

        var aura = view.Object.GetInTree<EquipmentController>().Found().Object;
        Frame.Step(FrameSeconds);
        Assert.True(aura.Children[0].Active);

        // Outside the fight the aura is only switched off: its object is still held and its first
        // child turns inactive.
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        Frame.Step(FrameSeconds);
        Assert.False(aura.Children[0].Active);

        // Whoever falls gives it back, and has it again in the next round.
        view.Object.Active = false;
        Assert.Null(view.Object.GetInTree<EquipmentController>(true));
    }

    /// <summary>The field stands still meanwhile. Creeps fell on it all the same, and their bars hung in the air.</summary>
    [Fact]
    public void Whoever_falls_while_the_link_is_lost_stands_until_it_is_back()
    {
        App.allVisible = true;
        var kind = battle.kind("creep");
        kind.type = MonsterBasic.Type.COMPUTER_MONSTER;
        var view = show(battle.put(kind));
        Frame.Step(FrameSeconds);
        // The link has to be lost before the unit dies, or the fall could begin at once.
        battle.manager.networkDisconnected_ = true;
        view.monster_data.addResidualHP(-view.monster_data.hp, null, 0, null);
        for (var frame = 0; frame < 200; frame++)
        {
            // Asked to go in each frame for five seconds, the view must still refuse.
            view.tryToDestroy(TestBattle.FightStep);
            Frame.Step(FrameSeconds);
        }

        Assert.True(view.Alive());
        battle.manager.networkDisconnected_ = false;
        // Two frames are enough once the link is back, without another call of tryToDestroy.
        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        Assert.False(view.Alive());
    }

    [Fact]
    public void An_aura_shows_as_long_as_one_sees_its_unit_live()
    {
        var view = show(battle.put(battle.kind("saint")));
        var aura = new SceneObject("Aura", view.Object).Add<AuraParticleBatcher>();
        aura.bullet_prefab_ = Templates.Load("effects/ground/holy");
        // Out of sight the aura must not start, though its unit lives and its prefab is set.
        run(4);
        Assert.False(aura.isAlive());

        App.allVisible = true;
        run(4);
        Assert.True(aura.isAlive());
        // The particles are looked for under PrewarmOptimizer, not under the unit, so hiding the
        // unit's own tree would not remove them.
        Assert.Contains(PrewarmOptimizer.Instance.Object.GetAllInTree<ParticleSystem>(), static system => system.Count > 0);
        view.monster_data.addResidualHP(-view.monster_data.hp, null, 0, null);
        // One frame after the death both the aura and its particles must be gone; they may not
        // fade out.
        run(1);
        Assert.False(aura.isAlive());
        Assert.All(PrewarmOptimizer.Instance.Object.GetAllInTree<ParticleSystem>(), static system => Assert.Equal(0, system.Count));

        static void run(int frames)
        {
            for (var frame = 0; frame < frames; frame++)
            {
                Frame.Step(FrameSeconds);
            }
        }
    }

    [Fact]
    public void Whose_own_spell_is_on_its_way_is_seen_to_suffer_from_the_same()
    {
        App.allVisible = true;
        var (one, other) = (show(battle.put(battle.kind("one"))), show(battle.put(battle.kind("other"))));
        // show puts everybody on the same spot. The distance of 20 gives the lances a way to fly.
        other.monster_data.transformPosition = new Vector3(0, 0, 20);
        Frame.Step(FrameSeconds);
        one.showSkill(other.monster_data, "m_iceLance_xp", Monster.SkillType.kNormal);
        Frame.Step(FrameSeconds);
        other.showSkill(one.monster_data, "m_iceLance_xp", Monster.SkillType.kNormal);
        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        // The lance that one has cast bears the same skill name, yet must not keep the effect of
        // the other's lance from showing on him.
        Assert.Single(one.Object.GetAllInTree<SkillController>());

        one.removeSkill("m_iceLance_xp");
        // Ending the skill on the victim leaves both lances alone, which hang directly under the
        // effect root.
        Assert.Equal(2, EffectBatcher.Root.Found().Children.Count(static thing => thing.Get<TrailSkillController>() != null));
    }

    [Fact]
    public void Who_blows_himself_up_leaves_the_blast_and_takes_his_flames_along()
    {
        App.allVisible = true;
        var bomber = show(battle.put(battle.kind("bomber")));
        var (flames, blast) = (burn(bomber), lay(bomber, "effects/cast/by_area-fire_1.4", "blast"));
        Frame.Step(FrameSeconds);
        Assert.True(flames.Object.Active && blast.Object.Active);

        bomber.monster_data.addResidualHP(-bomber.monster_data.hp, null, 0, null);
        Frame.Step(FrameSeconds);
        Assert.False(flames.Object.Active);
        // The blast has to outlive the object it was laid on, so it must have left the bomber's
        // tree by now. The flames are checked before, while their object surely exists.
        bomber.Object.ReleaseNow();
        Assert.True(blast.Object.Active);
        // The blast must end by itself within about sixty frames, as nobody is left to remove it.
        for (var time = 0f; time < 1.5f; time += FrameSeconds)
        {
            Frame.Step(FrameSeconds);
        }

        Assert.False(blast.Object.Active);
    }

    [Fact]
    public void Whoever_fell_while_he_was_chosen_rises_unchosen()
    {
        using var map = new SmallMap().seated();
        map.creepKind();
        map.startFight();
        // The fighter belongs to the battle of the map, since the map's view does the choosing;
        // the battle of this class stays empty.
        var fighter = map.battle.put(map.battle.kind("fighter"));
        var view = show(fighter);
        map.westView.selectCallback(fighter, false, out _, false, null, 0);
        Assert.True(view.getShadow().hitActive);

        fighter.addResidualHP(-fighter.hp, null, 0, null);
        // The loop also ends after 2.5 seconds, so the check behind it tells a finished fall from
        // a mere timeout.
        for (var frame = 0; frame < 100 && view.Object.Active; frame++)
        {
            Frame.Step(FrameSeconds);
        }

        Assert.False(view.Object.Active);
        map.battle.table.roundInfo.step_ = TestBattle.BuildStep;
        fighter.resetField();
        view.respawn();
        // This event would start to move a unit that is still chosen. It comes after the respawn,
        // so a choice that survived the fall would show in isMoving.
        map.westView.onUIMoveMonsterEvent();
        Assert.False(AgentMoveController.isMoving);
    }

    private static SkillController burn(Agent unit) => lay(unit, "effects/cast/on_state-burning_30", "fire");

    /// <summary>
    /// Hangs an effect on a unit without any cast. The pool is made before the spawn, and the
    /// controller gets the same name as its entry in the unit, by which removeSkill and the removal
    /// news find it.
    /// </summary>
    private static SkillController lay(Agent unit, string effect, string skill)
    {
        var template = Templates.Load(effect);
        template.CreatePool(ObjectPool.kMinPoolLength);
        var shown = template.Spawn(unit.Object, true).Get<SkillController>().Found();
        shown.initComponent(skill);
        unit.appendSkillWithName(skill, shown);
        return shown;
    }

    /// <summary>
    /// Gives a monster its place and its logic before the view loads it. The check stops a test
    /// here if loading fails, rather than later at a missing effect.
    /// </summary>
    private Fighter show(Monster monster)
    {
        monster.setPosition(new V2(5000, 5000), false);
        monster.addLogicBehaviour<FighterLogic>();
        var view = new SceneObject(monster.name, root).Add<Fighter>();
        Assert.True(view.loadMonsterData(monster));
        return view;
    }
}
