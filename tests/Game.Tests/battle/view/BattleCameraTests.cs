namespace Ostrel.Game.Tests;

/// <summary>What the player sees of a fight without touching anything.</summary>
public sealed class BattleCameraTests
{
    private static Table table => ComputeContext.battleManager.table.Found();

    [Fact]
    public void The_fight_stays_in_the_picture_until_the_player_looks_elsewhere_and_the_king_falls_before_his_eyes()
    {
        using var played = begin();
        var seat = View.PlayerManager.Instance.CurrentPlayer;
        seat.Found().onUISmartBuildMonsterEvent(PlayerManager.player.buildMonsterNames.First(), false, 0);
        seat.DebugStartNow();

        // The fight will begin at the upper edge of this.
        CameraHelper.mainCameraLookAt(seat.Object.Position - new Vector3(0, 0, 20));
        Monster? fighter = null;
        PlayedBattle.run(() => (fighter ??= ownFighter()) is { imFighting: not null });

        // Who comes nearer wants to see it all the better.
        Input.ReportWheel(1);
        wait(2);
        var place = CameraHelper.MainCamera.Found().WorldToScreen(fighter.Found().transformPosition);
        Assert.InRange(place.Y / Screen.Height, 0.3f, 0.75f);

        // Bars and numbers stand where the camera sees their owner.
        VisibleDetector.W2spResult shown = default;
        Assert.True(CameraHelper.kVisibleDetector.Found().worldToScreenPoint(fighter.transformPosition, ref shown));
        Assert.Equal(place.X - Screen.Width / 2f, shown.screenPoint.X * InterfaceRoot.PixelsPerUnit, 0.01);
        Assert.Equal(place.Y - Screen.Height / 2f, shown.screenPoint.Y * InterfaceRoot.PixelsPerUnit, 0.01);
        Assert.False(CameraHelper.kVisibleDetector.worldToScreenPoint(fighter.transformPosition, ref shown));

        UI_SceneCamCtl.LookAt(new Vector2(seat.Object.Position.X, seat.Object.Position.Z - 12));
        var chosen = CameraHelper.getCurrentCenter();
        wait(0.25f);
        Assert.Equal(chosen, CameraHelper.getCurrentCenter());

        Showdown.fall(table, KingPos.East);
        wait(1);
        var king = KingBattle.Instance.getKingMonster(KingPos.East).Found().transformPosition;
        place = CameraHelper.MainCamera.WorldToScreen(king);
        Assert.InRange(place.X / Screen.Width, 0.4f, 0.6f);
        Assert.Equal(0, UI_PrefabMgr.isBattle().Found().Need<Panel>().Alpha);

        // Then one's own king, who has won.
        wait(2.4f);
        place = CameraHelper.MainCamera.WorldToScreen(KingBattle.Instance.getKingMonster(KingPos.West).Found().transformPosition);
        Assert.InRange(place.X / Screen.Width, 0.4f, 0.6f);
        PlayedBattle.run(static () => UI_PrefabMgr.getCurState() == UISTATE.FINAL || UI_PrefabMgr.isBattle()?.Need<Panel>().Alpha == 1);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_chose_creeps_when_the_fight_began_is_shown_it_afterwards(byte difficulty)
    {
        using var played = begin(difficulty);
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.onUISmartBuildMonsterEvent(PlayerManager.player.buildMonsterNames.First(), false, 0);
        CameraHelper.mainCameraLookAt(seat.Object.Position - new Vector3(0, 0, 20));
        var creeps = UI_PrefabMgr.isBattle().Found().creeps;
        creeps.Open();
        wait(0.5f);
        seat.DebugStartNow();
        Monster? fighter = null;
        PlayedBattle.run(() => (fighter ??= ownFighter()) is { imFighting: not null });
        creeps.Close();
        wait(2);
        Assert.InRange(CameraHelper.MainCamera.Found().WorldToScreen(fighter.Found().transformPosition).Y / Screen.Height, 0.3f, 0.75f);
    }

    /// <summary>His lane is empty, and the creeps are elsewhere.</summary>
    [Fact]
    public void Whoever_was_with_his_king_when_his_lane_fell_is_shown_where_others_fight()
    {
        using var played = begin();
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        var screen = UI_PrefabMgr.isBattle().Found();
        seat.DebugStartNow();
        PlayedBattle.run(static () => Agent.shown.Exists(isCreep));
        screen.SetKingMode(true);
        seat.saveCameraFollowMonster(Agent.shown.Find(isCreep).Found().getMonsterData());
        wait(0.2f);
        Assert.True(screen.modes.isKing);
        screen.SetKingMode(false);
        var lane = CameraHelper.getCurrentCenter();
        wait(4);
        Assert.True(Vector3.Distance(lane, CameraHelper.getCurrentCenter()) > 10);

        static bool isCreep(Agent view) => view is Creep && view.getMonsterData() is { isDead: false };
    }

    /// <summary>The player had looked around by himself, and his fighters have nobody left to fight.</summary>
    [Fact]
    public void Whoever_is_taken_along_to_his_castle_is_shown_where_others_fight()
    {
        using var played = begin();
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.onUISmartBuildMonsterEvent(PlayerManager.player.buildMonsterNames.First(), false, 0);
        seat.DebugStartNow();
        Monster? fighter = null;
        PlayedBattle.run(() => (fighter ??= ownFighter()) is { imFighting: not null });
        UI_SceneCamCtl.LookAt(new Vector2(seat.Object.Position.X, seat.Object.Position.Z));
        PlayedBattle.step();

        seat.saveCameraFollowMonster(fighter.Found());
        var castle = KingBattle.getKingTransform(KingPos.West).Found().Position;
        fighter.setPosition(AstarDef.v3ToV2(castle), false);
        PlayedBattle.run(() => Vector3.Distance(CameraHelper.getCurrentCenter(), castle with { Y = 0 }) < 10);
        wait(4);
        Assert.True(Vector3.Distance(CameraHelper.getCurrentCenter(), castle with { Y = 0 }) > 15);
    }

    /// <summary>Between two foes nobody fights for a moment, while creeps march elsewhere.</summary>
    [Fact]
    public void The_camera_stays_with_others_whose_fight_only_pauses()
    {
        using var played = begin(2);
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.DebugStartNow();
        PlayedBattle.run(static () => Agent.shown.Exists(static view => view is Creep && view.getMonsterData() is { isDead: false, leaked: true }));
        seat.saveCameraFollowMonster(Agent.shown.Find(static view => view is Creep && view.getMonsterData() is { isDead: false, leaked: true }).Found().getMonsterData());

        // It has come to a fight and stays there, and somebody marches far away.
        var fight = CameraHelper.getCurrentCenter();
        var since = Frame.Time;
        PlayedBattle.run(() =>
        {
            var now = CameraHelper.getCurrentCenter();
            if (Vector3.Distance(now, fight) > 2 || !Agent.shown.Exists(view => view.getMonsterData() is { isDead: false, isCountMonster: true, imFighting: not null } monster
                && monster.kingPos == KingBattle.Instance.myKingPos
                && Vector3.Distance(monster.transformPosition with { Y = 0 }, now with { Y = 0 }) < BattleSights.Reach)
                || !Agent.shown.Exists(view => view.getMonsterData() is { isDead: false, isCountMonster: false, leaked: true } creep
                && Vector3.Distance(creep.transformPosition with { Y = 0 }, now with { Y = 0 }) > 40))
            {
                (fight, since) = (now, Frame.Time);
            }

            return Frame.Time - since > 1.5f;
        });

        // The battle stands still, only the picture goes on.
        foreach (var monster in table.monsters)
        {
            monster.exitFight();
        }

        for (var end = Frame.Time + 1.8f; Frame.Time < end;)
        {
            Frame.Step(0.05f);
        }

        Assert.InRange(Vector3.Distance(fight, CameraHelper.getCurrentCenter()), 0, BattleSights.Reach);
    }

    /// <summary>Nobody attacks him any more; who went to him by himself stays.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_was_taken_to_his_king_is_shown_where_others_fight_once_he_is_safe(bool isTaken)
    {
        using var played = begin(2);
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.DebugStartNow();
        PlayedBattle.run(static () => Agent.shown.Exists(static view => view is Creep && view.getMonsterData() is { isDead: false }));
        seat.saveCameraFollowMonster(Agent.shown.Find(static view => view is Creep).Found().getMonsterData());
        if (isTaken)
        {
            PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.RepKingView, MsgLevel.Effect, true);
        }
        else
        {
            UI_PrefabMgr.isBattle().Found().modes.Switch();
        }

        wait(1);
        var king = KingBattle.getKingTransform(KingBattle.Instance.myKingPos).Found().Position with { Y = 0 };
        Assert.InRange(Vector3.Distance(king, CameraHelper.getCurrentCenter() with { Y = 0 }), 0, 15);
        wait(6);
        Assert.Equal(isTaken, Vector3.Distance(king, CameraHelper.getCurrentCenter() with { Y = 0 }) > 15);
        Assert.True(UI_Controler_BattleField.kingModeStore);
    }

    /// <summary>A quick hand taps its cards while the camera is still on its way.</summary>
    [Fact]
    public void A_new_round_looks_at_the_lane_although_the_player_builds_at_once()
    {
        using var played = begin();
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.DebugStartNow();
        PlayedBattle.run(static () => KingBattle.Instance.curround == 1 && table.roundInfo.step_ == (byte)CommandLayer.RoundStep.Battle);
        UI_SceneCamCtl.LookAt(new Vector2(seat.Object.Position.X + 100, seat.Object.Position.Z));
        PlayedBattle.run(static () => KingBattle.Instance.curround == 2 && PlayedBattle.mayBuild);
        PlayedBattle.step();
        seat.onUISmartBuildMonsterEvent(PlayerManager.player.buildMonsterNames.First(), false, 0);
        PlayedBattle.run(() => !PlayedBattle.mayBuild || Vector3.Distance(seat.buildLookPos() with { Y = 0 }, CameraHelper.getCurrentCenter()) < 0.2f);
        Assert.True(PlayedBattle.mayBuild);
    }

    /// <summary>Whoever watches computers fight has a camera that goes its own way.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_who_plays_is_taken_to_his_king(bool isWatched)
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        map.seat();
        CameraHelper.mainCameraLookAt(KingBattle.Instance.getKingMonster(KingPos.East).Found().transformPosition);
        Frame.Step(0.03f);
        var before = CameraHelper.getCurrentCenter();
        App.robotTest = isWatched;

        PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.RepKingView, MsgLevel.Effect, true);
        Frame.Step(0.03f);
        App.robotTest = false;
        TaskManager.finiManager();
        Assert.Equal(isWatched, CameraHelper.getCurrentCenter() == before);
    }

    [Fact]
    public void The_small_map_marks_the_king_whom_creeps_go_for()
    {
        using var played = begin();
        var mark = UI_PrefabMgr.isBattle().Found().minimap.goLeakAni;
        Assert.False(mark.Active);
        View.PlayerManager.Instance.CurrentPlayer.Found().DebugStartNow();
        PlayedBattle.run(static () => KingBattle.Instance.getGoingToKingCountByKingPos((int)KingPos.West) > 0);
        wait(0.1f);
        Assert.True(mark.Active);

        // The creeps wear marks of their own, until they fight there.
        PlayedBattle.run(static () => Agent.shown.Exists(isMarked));
        Agent? attacker = null;
        PlayedBattle.run(() => (attacker = Agent.shown.Find(static view => view is Creep && view.getMonsterData().getLogicBehaviour<CreepLogic>()?.getKingAttacker() is { State: KingAttackerLogic.Status.ATTACK })) != null);
        wait(0.1f);
        Assert.False(isMarked(attacker.Found()));

        static bool isMarked(Agent view) => view.Object.Alive() && view.Object.Child("effects/mark/leaked") != null;
    }

    [Fact]
    public void Creeps_that_go_for_the_other_king_wear_our_colour_and_those_that_come_for_ours_the_other()
    {
        using var played = begin();
        View.PlayerManager.Instance.CurrentPlayer.Found().DebugStartNow();
        Assert.Equal("xiaobingxuetiao3", barInLaneOf(KingPos.West));
        Assert.Equal("xiaobingxuetiao2", barInLaneOf(KingPos.East));

        static string barInLaneOf(KingPos side)
        {
            Agent? creep = null;
            PlayedBattle.run(() =>
            {
                creep = Agent.shown.Find(view => view is Creep && view.getMonsterData() is { isDead: false } monster && monster.kingPos != side);
                if (creep != null)
                {
                    CameraHelper.mainCameraLookAt(creep.Object.Position);
                }

                return bar() != null;
            });
            return bar().Found().spl.Found().Picture;

            UI_PB? bar() => creep == null ? null : InterfaceRoot.Main.Object.GetAllInTree<UI_PB>().Find(shown =>
                Vector2.Distance(new Vector2(shown.Object.LocalPosition.X, shown.Object.LocalPosition.Y), over(creep.getMonsterData())) < 12);
        }

        static Vector2 over(Monster monster)
        {
            VisibleDetector.W2spResult seen = default;
            CameraHelper.kVisibleDetector.Found().worldToScreenPoint(monster.transformPosition + new Vector3(0, monster.headerYOffset, 0), ref seen);
            return new Vector2(seen.screenPoint.X, seen.screenPoint.Y);
        }
    }

    [Fact]
    public void The_camera_finds_a_creep_where_it_is_and_not_where_it_was_last_seen()
    {
        using var played = begin();
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();

        // Against the computer everything is drawn always; against people only what one looks at.
        App.allVisible = false;
        seat.DebugStartNow();
        Monster? creep = null;
        PlayedBattle.run(() =>
        {
            CameraHelper.mainCameraLookAt(seat.Object.Position - new Vector3(0, 0, 300));
            creep = Agent.shown.Find(static view => view is Creep && view.getMonsterData() is { isDead: false } monster
                && monster.sendToPlayerPos == PlayerManager.player.position)?.getMonsterData();
            return creep != null && Vector3.Distance(creep.transformPosition with { Y = 0 }, AstarDef.v2ToV3(creep.logicPosV2, 0)) > 8;
        });

        seat.saveCameraFollowMonster(creep);
        Assert.InRange(Vector3.Distance(CameraHelper.getCurrentCenter() with { Y = 0 }, AstarDef.v2ToV3(creep.Found().logicPosV2, 0)), 0, 4);
    }

    /// <summary>The guide takes it back as soon as the player may go on.</summary>
    [Fact]
    public void The_camera_stays_on_the_field_when_it_is_taken_back_while_it_watches_the_king()
    {
        using var played = begin();
        View.PlayerManager.Instance.CurrentPlayer.Found().DebugStartNow();
        Agent? creep = null;
        PlayedBattle.run(() => (creep = Agent.shown.Find(static view => view is Creep && view.getMonsterData() is { isDead: false, leaked: true })) != null);

        // With the lane over, it soon looks for a fight elsewhere, and only once a second: most steps fall between two looks.
        View.PlayerManager.Instance.CurrentPlayer.saveCameraFollowMonster(creep.Found().getMonsterData());
        var ground = Participant.getInstance.Found();
        for (var step = 0; step < 200; step++)
        {
            PlayerController.watchFront();
            PlayedBattle.step();
            Assert.InRange(CameraHelper.getCurrentCenter().Z, ground.cameraFrom.Y, ground.cameraTo.Y);
        }
    }

    /// <summary>A duel that nobody draws, in its first build step.</summary>
    private static PlayedBattle begin(byte difficulty = 1)
    {
        var window = Window.OpenHidden(320, 180);
        var played = new PlayedBattle(window, quick: true);
        window.Draws = false;
        played.begin(difficulty);
        PlayedBattle.run(static () => PlayedBattle.mayBuild);
        return played;
    }

    private static Monster? ownFighter()
    {
        foreach (var monster in table.monsters)
        {
            if (monster is { isCountMonster: true } && monster.builderPos == PlayerManager.player.position)
            {
                return monster;
            }
        }

        return null;
    }

    private static void wait(float seconds)
    {
        for (var end = Frame.Time + seconds; Frame.Time < end;)
        {
            PlayedBattle.step();
        }
    }
}
