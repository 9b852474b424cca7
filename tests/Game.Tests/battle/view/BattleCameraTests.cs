/*
 * Plays battles in a hidden window that draws nothing and checks where the camera looks and what
 * stands in the picture. begin() starts a battle and runs to its first build step; from there
 * PlayedBattle.run steps until a condition holds, and wait() steps for some seconds of frame time.
 * Places are projected with WorldToScreen, divided by the size of the screen and held against
 * limits, with height counted from the bottom. Where a map without a running fight will do, the
 * tests use ShippedMap. Battle, players and camera are reached through statics, so each test ends
 * its battle before the next begins.
 */
namespace Ostrel.Game.Tests;

/// <summary>What the player sees of a fight without touching anything.</summary>
public sealed class BattleCameraTests
{
    /// <summary>Of the picture's height: below lie the cards.</summary>
    private const float LowestSeen = 0.25f;
    /// <summary>
    /// CardsTop is the lowest place allowed in general, MapTop the stricter one for an army while
    /// its player builds, and TopBar the highest for two who fight.
    /// </summary>
    private const float CardsTop = 0.16f, MapTop = 0.22f, TopBar = 0.88f;

    /// <summary>
    /// Looked up at each use, since each test has a battle of its own and a kept table would belong
    /// to an earlier one.
    /// </summary>
    private static Table table => ComputeContext.battleManager.table.Found();

    [Fact]
    public void The_player_s_fight_is_in_the_picture_until_he_looks_elsewhere_and_the_king_falls_before_his_eyes()
    {
        using var played = begin();
        var seat = View.PlayerManager.Instance.CurrentPlayer;
        // Built while the build step still runs; DebugStartNow then starts the fight without
        // waiting for the clock.
        seat.Found().onUISmartBuildMonsterEvent(PlayerManager.player.buildMonsterNames.First(), false, 0);
        seat.DebugStartNow();
        Monster? fighter = null;
        // Once found, the fighter stays the same one through ??=, and the run goes on until he has
        // a foe.
        PlayedBattle.run(() => (fighter ??= ownFighter()) is { imFighting: not null });
        var place = CameraHelper.MainCamera.Found().WorldToScreen(fighter.Found().transformPosition);
        Assert.InRange(place.Y / Screen.Height, LowestSeen, 0.85f);

        // Bars and numbers stand where the camera sees their owner.
        VisibleDetector.W2spResult shown = default;
        Assert.True(CameraHelper.kVisibleDetector.Found().worldToScreenPoint(fighter.transformPosition, ref shown));
        // WorldToScreen counts pixels from the corner of the screen, the detector interface units
        // from its middle. Half the screen and PixelsPerUnit bring both to the same measure.
        Assert.Equal(place.X - Screen.Width / 2f, shown.screenPoint.X * InterfaceRoot.PixelsPerUnit, 0.01);
        Assert.Equal(place.Y - Screen.Height / 2f, shown.screenPoint.Y * InterfaceRoot.PixelsPerUnit, 0.01);
        // The same point with the result already filled gives false although it's in the picture,
        // so false doesn't mean out of sight.
        Assert.False(CameraHelper.kVisibleDetector.worldToScreenPoint(fighter.transformPosition, ref shown));

        // Stands for the player looking elsewhere: 12 behind his seat. For a quarter of a second
        // nothing may draw the camera back to the fight.
        UI_SceneCamCtl.LookAt(new Vector2(seat.Object.Position.X, seat.Object.Position.Z - 12));
        var chosen = CameraHelper.getCurrentCenter();
        wait(0.25f);
        Assert.Equal(chosen, CameraHelper.getCurrentCenter());

        // The message and the list of players are opened only so that the fall of the king has to
        // clear them away, which is checked below.
        UIManager.ShowAlertMsgAtCenter("More gold!", true);
        var screen = UI_PrefabMgr.isBattle().Found();
        screen.players.Show();
        Showdown.fall(table, KingPos.East);
        wait(0.5f);

        // The last fight ends with him, and nobody is there any more who sees his yard.
        PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.FogState, MsgLevel.CannotDiscard, false, PlayerControllerLogic.FogAll, false);
        wait(0.5f);
        Assert.Equal(FogCover.Look.Gone, Scenes.All<FoWManager>().Single().east_king_fog_.look);
        Assert.False(screen.players.isOpen);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.ALERT_MSG));
        var king = KingBattle.Instance.getKingMonster(KingPos.East).Found().transformPosition;
        place = CameraHelper.MainCamera.WorldToScreen(king);
        // The middle fifth of the width. The battle screen is faded out meanwhile, so that nothing
        // lies over him.
        Assert.InRange(place.X / Screen.Width, 0.4f, 0.6f);
        Assert.Equal(0, screen.Need<Panel>().Alpha);

        // Then one's own king, who has won.
        wait(2.4f);
        place = CameraHelper.MainCamera.WorldToScreen(KingBattle.Instance.getKingMonster(KingPos.West).Found().transformPosition);
        Assert.InRange(place.X / Screen.Width, 0.4f, 0.6f);
        // Ends when the final screen is up or the battle screen is back in full. The battle screen
        // may be gone by then, hence the question mark.
        PlayedBattle.run(static () => UI_PrefabMgr.getCurState() == UISTATE.FINAL || UI_PrefabMgr.isBattle()?.Need<Panel>().Alpha == 1);
    }

    /// <summary>A computer plays each seat; a person there would begin each fight with this view. The creeps of the seventh round shoot from afar, and the picture is full up to the cards.</summary>
    [Theory]
    [InlineData(false, 1, LowestSeen)]
    [InlineData(true, 1, LowestSeen)]
    [InlineData(false, 7, CardsTop)]
    [InlineData(true, 7, CardsTop)]
    public void From_every_seat_a_fight_begins_where_it_will_be_seen(bool isFourAgainstFour, int round, float lowest)
    {
        using var window = Window.OpenHidden(320, 180);
        window.Draws = false;
        ComputerBattle.loadTables();
        // No PlayedBattle here: the battle is stepped by hand below, and the view is there only
        // for the seats and the camera.
        ComputerBattle battle = new(new(isFourAgainstFour, 1, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), hasView: true);
        try
        {
            // A seat leaves the list once its fight was in the picture, and the loop ends with the
            // last one.
            for (var seats = App.Instance.players.Where(static view => view.Data != null).ToList(); seats.Count > 0;)
            {
                // Keeps the loop from running for good: if some seat has no fight, the test fails
                // as soon as round + 4 begins.
                Assert.InRange(table.roundInfo.curround_, 0, round + 3);
                battle.fixedUpdate();
                LogicTime.incFrameCount();
                if (table.roundInfo.curround_ >= round)
                {
                    // The predicate asserts too. A fight outside the picture fails at once, and
                    // only a seat without a fight stays for the next step.
                    seats.RemoveAll(seat => fightsInPicture(seat, lowest));
                }
            }
        }
        finally
        {
            // Also after a failed assertion, as the battle is held in statics that the next row
            // would find.
            battle.end();
        }
    }

    /// <returns>False while nobody fights in the lane.</returns>
    private static bool fightsInPicture(PlayerController seat, float lowest)
    {
        Monster? last = null, fighting = null;
        foreach (var monster in table.monsters)
        {
            if (monster.isPlayerMonster && seat.isMyMonster(monster))
            {
                // The highest id is taken as the one built last. While last is null the comparison
                // is false, so the first monster is taken.
                last = last?.monsterID > monster.monsterID ? last : monster;
                // Leaked ones don't count, since they no longer fight in the lane.
                fighting = monster is { leaked: false, imFighting: not null } ? monster : fighting;
            }
        }

        if (fighting?.imFighting is not { } foe)
        {
            return false;
        }

        var built = last.Found().getLogicBehaviour<FighterLogic>().Found();
        // Gives the seat what a player's own placing would leave behind, the place and facing of
        // his last fighter. It has to come before buildLookPos, which works out the view.
        seat.updateMonsterOPPos(built.OriginalPositionV3, PlayerControllerLogic.facingAt(built.OriginalPositionV2, last));
        CameraHelper.mainCameraLookAt(seat.buildLookPos());
        // Both have to be seen. With foes that shoot from afar the two stand far apart, so one in
        // the picture proves little.
        foreach (var place in new[] { fighting.logicPosV2, foe.logicPosV2 })
        {
            var seen = CameraHelper.MainCamera.Found().WorldToScreen(AstarDef.v2ToV3(place, 0));
            Assert.InRange(seen.X / Screen.Width, 0.15f, 0.8f);
            Assert.InRange(seen.Y / Screen.Height, lowest, TopBar);
        }

        return true;
    }

    /// <summary>In the middle of the lane or of the aisle.</summary>
    [Theory]
    [InlineData(SceneSwitcher.k1V1, 0, true)]
    [InlineData(SceneSwitcher.k1V1, 360, true)]
    [InlineData(SceneSwitcher.k1V1, -90, false)]
    [InlineData(SceneSwitcher.k4V4, 180, true)]
    [InlineData(SceneSwitcher.k4V4, 90, false)]
    public void A_round_begins_where_the_player_has_last_placed_a_fighter(int map, float yaw, bool isInLane)
    {
        using ShippedMap shipped = new(map);
        shipped.seat();
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        // Nobody has been placed yet, so the view begins at the seat's own place.
        seat.resetCameraLookAt();
        var lane = seat.Object.Position;
        assertCentre(lane.X, lane.Z);

        // Off the lane in both x and z, by different amounts, so that the centre shows which of
        // the two was taken over.
        var place = lane + new Vector3(5, 0, 9);
        seat.updateMonsterOPPos(place, yaw);
        seat.resetCameraLookAt();
        // Facing 0, 180 or 360 the camera keeps the x of the lane and takes the z of the fighter.
        // Facing 90 or -90 it's the other way round, with the z of the aisle.
        if (isInLane)
        {
            assertCentre(lane.X, place.Z);
        }
        else
        {
            assertCentre(place.X, seat.barracks.First(static area => area.logic.direction.alongAisle).Object.Position.Z);
        }

        static void assertCentre(float x, float z)
        {
            var centre = CameraHelper.getCurrentCenter();
            Assert.Equal(x, centre.X, 0.01f);
            Assert.Equal(z, centre.Z, 0.01f);
        }
    }

    /// <summary>With a fighter placed in front, the rows behind him lay behind the cards.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_round_begins_with_the_whole_army_in_the_picture_whoever_was_placed_last(byte difficulty)
    {
        using var played = begin(difficulty);

        // The creeps of his mate come from the other end.
        foreach (var seat in App.Instance.players.Where(static seat => seat.Data is { } player && PlayerManager.partnership(player.position)))
        {
            // Food and gold come first, so that none of the units built below is refused for want
            // of them.
            seat.Data.Found().changeMaxFoods(100, true, true);
            seat.Data.changeGold(1000, true, true);
            var kind = ComputeContext.scriptDataManager.getMonsterBasic("1_nongming").Found();
            // Three fighters in one column, six rows apart, so the picture has to reach over
            // twelve rows.
            Monster[] army = [.. new[] { 9, 15, 21 }.Select(row => ShippedMap.build(seat, kind, seat.barracks[0].logic, 8, row))];

            // He can't be seen with them, and doesn't count.
            ShippedMap.build(seat, kind, seat.barracks[2].logic, 3, 3);
            wait(0.3f);
            foreach (var last in army)
            {
                // Each of the three counts as placed last in turn, and the view has to hold all of
                // them each time. The look at home comes after it, because home has to follow from
                // the new place.
                seat.updateMonsterOPPos(last.originalBuildPosition, 0);
                CameraHelper.mainCameraLookAt(seat.home);
                Assert.All(army, static fighter => assertInPicture(fighter.originalBuildPosition));
                // Stricter than the check above, whose lower limit is CardsTop: 0.22 of the height
                // instead of 0.16.
                Assert.All(army, static fighter => Assert.True(CameraHelper.MainCamera.Found().WorldToScreen(fighter.originalBuildPosition).Y / Screen.Height > MapTop));
            }

            // An army from the first row to the last just fits.
            Monster[] deep = [.. new[] { 0, seat.barracks[0].logic.height_segment - 2 }.Select(row => ShippedMap.build(seat, kind, seat.barracks[0].logic, 8, row))];
            wait(0.3f);
            foreach (var last in deep)
            {
                seat.updateMonsterOPPos(last.originalBuildPosition, 0);
                CameraHelper.mainCameraLookAt(seat.home);
                // Here the limits are wider, down to the cards and up to 0.98, since these rows
                // lie as far apart as the area lets them be built.
                Assert.All(deep, static fighter => Assert.InRange(CameraHelper.MainCamera.Found().WorldToScreen(fighter.originalBuildPosition).Y / Screen.Height, CardsTop, 0.98f));
            }
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_fighter_built_by_a_double_tap_comes_into_the_picture_and_so_does_one_who_is_moved(byte difficulty)
    {
        using var played = begin(difficulty);
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        // Away from the lane first. A fighter in the picture afterwards then proves that the
        // camera has come to him.
        CameraHelper.mainCameraLookAt(placeOfKing(KingPos.East));
        wait(0.1f);
        seat.onUISmartBuildMonsterEvent(PlayerManager.player.buildMonsterNames.First(), false, 0);
        wait(1.5f);
        // Single also checks that one tap has built exactly one fighter; it throws on none and on
        // several.
        var fighter = Agent.shown.OfType<Fighter>().Single(fighter => seat.isMyMonster(fighter.getMonsterData()));
        assertInPicture(fighter.originalBuildPosition);

        var field = seat.barracks[0].logic;
        // Goes to the far end of the area. If the order weren't done, the check below would only
        // look at the old place again.
        Assert.True(BattleOrders.move(PlayerManager.player, fighter.getMonsterData(), field.getBlockCenter(9, field.height_segment - 2) + new V2(750, 750)).isDone);
        wait(0.1f);
        seat.resetCameraLookAt();
        assertInPicture(fighter.originalBuildPosition);
    }

    /// <summary>Fast ones ran ahead of the camera.</summary>
    [Fact]
    public void The_camera_goes_with_the_creeps_of_a_lost_lane_to_the_king_until_the_player_takes_it()
    {
        using var played = begin(2);
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.DebugStartNow();
        PlayedBattle.run(() =>
        {
            // Who builds nothing is given a fighter.
            ownFighter()?.setDead(Monster.DeadCaller.Network);
            // Repeated in each step, because creeps() holds only those shown so far and more keep
            // coming.
            creeps().ForEach(static creep => creep.moveSpeed = 800);
            // Nothing here sets followed: the camera has to choose a creep by itself once the lane
            // is lost.
            return seat.followed != null;
        });
        var creep = seat.followed.Found();

        // The camera waits until it has come.
        var lane = CameraHelper.getCurrentCenter();
        // followed is set before the camera moves, so the creep may still be out of the picture
        // until the centre changes.
        PlayedBattle.run(() => CameraHelper.getCurrentCenter() != lane);
        // Eight seconds, checked every half second, so that a camera that falls behind on the way
        // is noticed too.
        for (var i = 0; i < 16; i++)
        {
            wait(0.5f);
            assertInPicture(creep.transformPosition);
        }

        // Up there it goes for the king.
        creeps().ForEach(static creep => creep.moveSpeed = 0);
        // The others stand still now, so what the camera does next comes from this one creep's
        // jump.
        creep.setPosition(new V2(creep.logicPosV2.x, 215000), true);
        wait(4);
        assertInMiddle(placeOfKing(KingPos.West), 0.75f);
        // The camera shows the king, but the creep is still followed; only the player's own look
        // below ends that.
        Assert.Same(creep, seat.followed);

        // A look chosen by the player lets go of the creep, and for half a second the centre may
        // not change at all.
        UI_SceneCamCtl.LookAt(new Vector2(seat.Object.Position.X, seat.Object.Position.Z));
        var chosen = CameraHelper.getCurrentCenter();
        wait(0.5f);
        Assert.Null(seat.followed);
        Assert.Equal(chosen, CameraHelper.getCurrentCenter());
    }

    /// <summary>On the large map he waits far in front of his king, whom the clock hid then.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_camera_goes_with_the_fighters_who_have_won_and_is_the_player_s_when_they_are_at_their_king(byte difficulty)
    {
        using var played = begin(difficulty);
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.onUISmartBuildMonsterEvent(PlayerManager.player.buildMonsterNames.First(), false, 0);
        seat.DebugStartNow();
        PlayedBattle.run(() =>
        {
            // Creeps die as soon as they are shown, so the fighter wins. The condition waits for a
            // followed monster that is a fighter and not a creep.
            creeps().ForEach(static creep => creep.setDead(Monster.DeadCaller.Network));
            return seat.followed is { isCountMonster: true };
        });
        var fighter = seat.followed.Found();
        // Only shortens his way to the king.
        fighter.moveSpeed = 800;
        PlayedBattle.run(() => fighter.uiPosY >= MonsterPosition.kingPlaneY);
        wait(0.1f);
        // The camera is free again but stays at the king, as the next line checks.
        Assert.Null(seat.followed);
        assertInMiddle(placeOfKing(KingPos.West), 0.75f);

        // Where he was, the portal flashes.
        Assert.Single(seat.portal_monitor.Object.Children);
    }

    /// <summary>In a record the list doesn't take the camera, which stayed in the empty lane for good.</summary>
    [Fact]
    public void A_record_goes_with_the_creeps_also_when_its_player_looks_at_the_list_meanwhile()
    {
        using var played = begin(2);
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.DebugStartNow();
        // The build step has to be over before creeps are waited for, and both runs are still an
        // ordinary game.
        PlayedBattle.run(static () => !PlayedBattle.mayBuild);
        PlayedBattle.run(static () => creeps().Count > 0);
        // Turned into a record only now, with the fight under way, so that the start needs no
        // recorded data.
        ComputeContext.battleManager._replay = true;
        PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.WoodWindow, MsgLevel.CannotDiscard, false, (byte)1);
        // Messages to the view are taken up in a frame, so one has to pass before the result can
        // be seen.
        Frame.Step(0.03f);
        // If the list weren't open, the rest would pass without testing anything.
        Assert.True(UI_WndWoodMonsterControler.showMode);
        PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.ViewFollow, MsgLevel.Effect, true, creeps()[0]);
        Frame.Step(0.03f);
        Frame.Step(0.03f);
        Assert.Same(creeps()[0], seat.followed);
    }

    /// <summary>It went with the fighter who had been upgraded last, and half the army fought behind the small map.</summary>
    [Fact]
    public void Whom_the_player_has_chosen_while_building_doesn_t_lead_the_camera_in_the_fight()
    {
        using var played = begin();
        var seat = View.PlayerManager.Instance.CurrentPlayer.Found();
        seat.onUISmartBuildMonsterEvent(PlayerManager.player.buildMonsterNames.First(), false, 0);
        wait(0.5f);
        var fighter = ownFighter().Found();
        // Choosing him while building opens his menu, which is the state that must not carry over
        // into the fight.
        seat.selectCallback(fighter, false, out var isMenuOpen, true, null, 0);
        Assert.True(isMenuOpen);
        seat.DebugStartNow();
        PlayedBattle.run(() => fighter is { imFighting: not null });
        // He is fighting by now, and so the camera could have gone with him.
        Assert.Null(seat.followed);

        // Who taps him now wants to go with him.
        seat.selectCallback(fighter, false, out _, true, null, 0);
        // His card has to be open, for following hangs on it: closing it below ends that as well.
        Assert.Equal(fighter, UI_PrefabMgr.isBattle().Found().condition.Found().selfMst);
        wait(0.1f);
        Assert.Same(fighter, seat.followed);

        // And no longer once the back key has closed his card.
        Assert.True(UI_PrefabMgr.isBattle().Found().GoBack());
        wait(0.1f);
        Assert.Null(seat.followed);
    }

    [Fact]
    public void Whoever_closes_the_list_of_creeps_is_where_he_was()
    {
        using var played = begin(2);
        View.PlayerManager.Instance.CurrentPlayer.Found().DebugStartNow();
        PlayedBattle.run(static () => !PlayedBattle.mayBuild);
        // Gives the camera time to come to rest, or before would be a place on its way.
        wait(4);
        var before = CameraHelper.getCurrentCenter();
        var creeps = UI_PrefabMgr.isBattle().Found().creeps;
        creeps.Open();
        wait(0.5f);
        // The list has to lead clearly away first, otherwise the return below would prove nothing.
        Assert.True(Vector3.Distance(before, CameraHelper.getCurrentCenter()) > 20);
        creeps.Close();
        wait(0.5f);
        // Compared exactly: the camera goes back to the very place it left, not to a newly chosen
        // one near it.
        Assert.Equal(before, CameraHelper.getCurrentCenter());
    }

    /// <summary>Between its card and the list of all.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_sends_creeps_sees_them_gather(byte difficulty)
    {
        using var played = begin(difficulty);
        // Opened first, as the creeps have to be seen with the list on the screen.
        UI_PrefabMgr.isBattle().Found().creeps.Open();
        var kind = UIAction.Instance.getWoodMonsters()[0].monsterName;
        for (var i = 0; i < 3; i++)
        {
            View.PlayerManager.Instance.CurrentPlayer.Found().onUICreateSummonerEvent(kind);
        }

        wait(0.5f);
        var sent = UIAction.Instance.getPlayerMonsters(true, true);
        // All three have to be there; Assert.All below would pass on an empty list.
        Assert.Equal(3, sent.Count);
        Assert.All(sent, static creep =>
        {
            var place = CameraHelper.MainCamera.Found().WorldToScreen(creep.transformPosition);
            // Narrower than the 0.15 to 0.85 of assertInPicture, because the open list and the
            // card take room at the sides.
            Assert.InRange(place.X / Screen.Width, 0.27f, 0.76f);
            Assert.InRange(place.Y / Screen.Height, 0.12f, 0.85f);
        });
    }

    /// <summary>They lay on fighters while their player built.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void News_stand_beside_the_field(byte difficulty)
    {
        using var played = begin(difficulty);
        var areas = View.PlayerManager.Instance.CurrentPlayer.Found().barracks;
        var lines = UI_PrefabMgr.isBattle().Found().lines;
        var icon = UI_Chat_Manager.instance.Found().GoFoldUI.Object;
        // Clears what the start of the battle has written, so that check() meets only the lines
        // shown here.
        lines.Forget();
        // Repeated to 95 characters, as only long lines could reach over to the field.
        lines.ShowLobby(4, new ChartPack { name_ = "Mira", context_ = string.Concat(Enumerable.Repeat("who plays with me? ", 5)) });
        check();
        foreach (var key in new[] { "guide_txt_81", "guide_txt_82", "battle.build" })
        {
            UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + Texts.Get(key));
            check();
        }

        // A short line and two long ones, checked one by one while earlier ones may still be
        // shown.
        foreach (var said in new[] { "I need help, the next round has flying creeps", string.Concat(Enumerable.Repeat("hold your lane ", 7)), string.Concat(Enumerable.Repeat("I send wolves ", 7)) })
        {
            UIDelegate.Instance.showChart(PlayerManager.player.playerID, 1, ConvertHelper.ToUTFBytes(said), 1);
            check();
        }

        void check()
        {
            wait(0.1f);
            // The guide text is a label in the same tree, but not one of the news.
            Label[] shown = [.. lines.Object.GetAllInTree<Label>().Where(label => label != lines.guideText)];
            // Assert.All passes on an empty list, so without this a line that never appeared would
            // count as well placed.
            Assert.NotEmpty(shown);
            Assert.All(shown, label =>
            {
                // The right end of the printed text, halfway down. PrintedSize is used because the
                // text and not its box must keep off the field; y goes down from the label, hence
                // the minus.
                var end = label.Object.ToWorld(new Vector3(label.PrintedSize.X, -label.PrintedSize.Y / 2, 0));
                // From the interface to the pixel, from there to the ground seen under it, and
                // then against each building area.
                Assert.DoesNotContain(areas, area => area.logic.isInside(AstarDef.v3ToV2(VisibleDetector.getGroundPosition(InterfaceRoot.ToPixel(end)))));
                // The top edge of the icon: half its height above its centre. The news must stay
                // above it.
                Assert.True(end.Y > icon.ToWorld(new Vector3(0, icon.Need<Image>().Size.Y / 2f, 0)).Y);
            });
        }
    }

    [Fact]
    public void The_back_key_leads_from_the_king_to_the_lane_and_not_out_of_the_battle()
    {
        using var played = begin(2);
        var modes = UI_PrefabMgr.isBattle().Found().modes;
        var lane = CameraHelper.getCurrentCenter();
        modes.Switch();
        wait(0.5f);
        // Makes sure that the switch has led to the king before the key is tried.
        Assert.True(Vector3.Distance(lane, CameraHelper.getCurrentCenter()) > 20);
        // Press and release both come before the next frame, so a short tap has to count as well.
        Input.ReportKey(Key.Escape, true);
        Input.ReportKey(Key.Escape, false);
        wait(0.1f);
        // The mode has to go back as well as the camera, or the next switch would lead the wrong
        // way.
        Assert.False(modes.isKing);
        Assert.Equal(lane, CameraHelper.getCurrentCenter());
    }

    /// <summary>He stood behind the plate with the round.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_tap_on_a_crown_on_the_small_map_shows_the_king(byte difficulty)
    {
        using var played = begin(difficulty);
        var map = UI_PrefabMgr.isBattle().Found().minimap;
        // The pointer goes there before the button is pressed, so that the press lands on the
        // crown. Index 1 is the crown of the eastern king, and difficulty 1 has icons of its own.
        Input.ReportPointer(InterfaceRoot.ToPixel((difficulty == 1 ? map.kingIco_1v1 : map.kingIco)[1].Object.Position));
        Input.ReportKey(Key.MouseLeft, true);
        // The button is held over some frames and then released, so that both are noticed.
        wait(0.1f);
        Input.ReportKey(Key.MouseLeft, false);
        wait(0.1f);
        assertInMiddle(placeOfKing(KingPos.East), 0.75f);
    }

    /// <summary>Whoever watches computers fight has a camera that goes its own way. And nobody wants to miss how the rival's king falls.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Only_who_plays_is_taken_to_his_king(bool isWatched, bool seesRival)
    {
        using var played = begin();
        // Looks at the rival's king or at the seat before the message comes; the frame after it
        // lets the camera settle.
        CameraHelper.mainCameraLookAt(seesRival ? placeOfKing(KingPos.East) : View.PlayerManager.Instance.CurrentPlayer.Found().Object.Position);
        Frame.Step(0.03f);
        var before = CameraHelper.getCurrentCenter();
        App.robotTest = isWatched;

        PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.RepKingView, MsgLevel.Effect, true);
        Frame.Step(0.03f);
        // Set back before the assertion, so that a failure there doesn't leave this static on for
        // other tests.
        App.robotTest = false;
        // Only the first row may move the camera. In the other two it stays where it was, because
        // computers play or because the rival's king is in view.
        Assert.Equal(isWatched || seesRival, CameraHelper.getCurrentCenter() == before);
    }

    /// <summary>The last creeps had still struck his king when the round ended, and he spent the time to build in his castle.</summary>
    [Fact]
    public void A_late_warning_doesn_t_call_the_player_from_his_field()
    {
        using var played = begin();
        var before = CameraHelper.getCurrentCenter();
        // A warning of one's own king that comes while the player builds. The camera would move
        // within the wait if it took the message up.
        KingBattle.Instance.getKingMonster(KingPos.West).Found().postMsg(MsgDir.Logic2UI, MsgID.LowHpWarning, MsgLevel.Effect, true, true);
        wait(0.2f);
        Assert.Equal(before, CameraHelper.getCurrentCenter());
    }

    /// <summary>It lay over the next time to build, and its OK did nothing: then nobody commands the king.</summary>
    [Fact]
    public void The_question_whether_a_mate_gets_the_king_ends_with_the_round()
    {
        using var played = begin();
        KingBattle.Instance.handleUIPromptConfirmDialogNotify(KingPos.West, 1, 123);
        // The click on the notice is what opens the question about the request made just before.
        UIManager.InternalNoticeClick_GetKingControl();
        wait(0.1f);
        // The question has to be open first, or its absence at the end would prove nothing.
        Assert.True(UI_MessageBoxBtnHandler.isAsking);
        KingBattle.Instance.getKingMonster(KingPos.West).Found().postMsg(MsgDir.Logic2UI, MsgID.EndBattle, MsgLevel.UIMessage, true);
        wait(0.2f);
        Assert.False(UI_MessageBoxBtnHandler.isAsking);
    }

    /// <summary>A record tells that its player raised his king, but not that he came home. From an empty lane one doesn't see how the battle ends.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void A_record_comes_home_from_the_king_when_there_is_a_fight_in_the_lane(bool hasArmy, bool isArmyAtKing)
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        map.seat();
        if (hasArmy)
        {
            // Leaked fighters keep their places in the lane here, so it's the flag and not the
            // position that tells whether somebody fights there.
            map.buildEverywhere(map.battle.kind("1_nongming")).ForEach(fighter => fighter.leaked = isArmyAtKing);
            Frame.Step(0.03f);
        }

        map.battle.manager._replay = true;
        // Taken after the army is built, because where it was placed can change this view.
        var lane = View.PlayerManager.Instance.CurrentPlayer.Found().buildLookPos();
        CameraHelper.mainCameraLookAt(lane);
        PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.RepKingView, MsgLevel.Effect, true);
        Frame.Step(0.03f);
        TaskManager.finiManager();
        // The record has gone to the king; only from there can it come home.
        Assert.True(Vector3.Distance(lane, CameraHelper.getCurrentCenter()) > 20);

        // The step is set by hand, since nothing plays this map. The frames after it let the view
        // notice the change.
        map.battle.table.roundInfo.step_ = TestBattle.FightStep;
        Frame.Step(1);
        Frame.Step(0.03f);
        // Only the first row comes home: it has an army that hasn't leaked. Less than 10 from the
        // lane counts as home.
        Assert.Equal(hasArmy && !isArmyAtKing, Vector3.Distance(lane, CameraHelper.getCurrentCenter()) < 10);
    }

    [Fact]
    public void The_small_map_marks_the_king_whom_creeps_go_for()
    {
        using var played = begin();
        var mark = UI_PrefabMgr.isBattle().Found().minimap.goLeakAni;
        Assert.False(mark.Active);
        View.PlayerManager.Instance.CurrentPlayer.Found().DebugStartNow();
        // Runs until at least one creep is on its way to the western king, the player's own;
        // before that the mark has to be off.
        PlayedBattle.run(static () => KingBattle.Instance.getGoingToKingCountByKingPos((int)KingPos.West) > 0);
        wait(0.1f);
        Assert.True(mark.Active);

        // The creeps wear marks of their own, until they fight there.
        PlayedBattle.run(static () => Agent.shown.Exists(isMarked));
        Agent? attacker = null;
        // Assigned within the condition, so the run ends with the first creep that strikes a king,
        // and that one is checked below.
        PlayedBattle.run(() => (attacker = Agent.shown.Find(static view => view is Creep && view.getMonsterData().getLogicBehaviour<CreepLogic>()?.getKingAttacker() is { State: KingAttackerLogic.Status.ATTACK })) != null);
        wait(0.1f);
        Assert.False(isMarked(attacker.Found()));

        // Alive comes first, because a view may still be listed when its object is gone.
        static bool isMarked(Agent view) => view.Object.Alive() && view.Object.Child("effects/mark/leaked") != null;
    }

    /// <summary>His fire flew across the player's own yard, to where nobody stood.</summary>
    [Fact]
    public void The_other_king_throws_at_his_attackers_though_nobody_has_seen_them_come()
    {
        using var played = begin();
        View.PlayerManager.Instance.CurrentPlayer.Found().DebugStartNow();
        var aim = Scenes.All<KingTrailTarget>().Single(static target => target.Object.Name == AstarDbgStr.EastAttackTarget).Object;
        var before = aim.Position;
        // Holds the camera on the player's own king in each step, so the yard of the other is out
        // of view while creeps come there. It ends when the aim first moves.
        PlayedBattle.run(() =>
        {
            CameraHelper.mainCameraLookAt(placeOfKing(KingPos.West));
            return aim.Position != before;
        });
        // Anywhere within 30 of the eastern king will do, since attackers stand around him. The
        // player's own yard is farther off.
        Assert.InRange(Vector3.Distance(aim.Position, placeOfKing(KingPos.East)), 0, 30);
    }

    [Fact]
    public void Creeps_that_go_for_the_other_king_wear_our_colour_and_those_that_come_for_ours_the_other()
    {
        using var played = begin();
        View.PlayerManager.Instance.CurrentPlayer.Found().DebugStartNow();
        // In our lane the creeps belong to the other side and come for our king, in the lane of
        // the East it's the reverse; so the two bars must have different pictures.
        Assert.Equal("xiaobingxuetiao3", barInLaneOf(KingPos.West));
        Assert.Equal("xiaobingxuetiao2", barInLaneOf(KingPos.East));

        static string barInLaneOf(KingPos side)
        {
            Agent? creep = null;
            PlayedBattle.run(() =>
            {
                // Looked up in each step, because a creep may die or go out of view before its bar
                // is found.
                creep = Agent.shown.Find(view => view is Creep && view.getMonsterData() is { isDead: false } monster && monster.kingPos != side);

                // Only what one looks at is drawn.
                var lane = App.Instance.players.Single(view => view.Data?.eastOrWest == side);
                // Without a creep the camera looks at the spawner of that lane, so that the first
                // to come is in view and gets drawn.
                CameraHelper.mainCameraLookAt((creep?.Object ?? lane.creep_spawner.Object).Position);

                return bar() != null;
            });
            return bar().Found().spl.Found().Picture;

            // A bar is found by its place and not by its owner: the first within 12 interface
            // units of the point over the creep's head.
            UI_PB? bar() => creep == null ? null : InterfaceRoot.Main.Object.GetAllInTree<UI_PB>().Find(shown =>
                Vector2.Distance(new Vector2(shown.Object.LocalPosition.X, shown.Object.LocalPosition.Y), over(creep.getMonsterData())) < 12);
        }

        static Vector2 over(Monster monster)
        {
            VisibleDetector.W2spResult seen = default;
            // The point lies above the creep by its header offset, where its bar hangs.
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
            // Looks 300 away from the seat, so that the creep moves on without being drawn.
            CameraHelper.mainCameraLookAt(seat.Object.Position - new Vector3(0, 0, 300));
            creep = Agent.shown.Find(static view => view is Creep && view.getMonsterData() is { isDead: false } monster
                && monster.sendToPlayerPos == PlayerManager.player.position)?.getMonsterData();
            // Waits until the creep is more than 8 from where it was last drawn. Both heights are
            // set to 0, so that only the distance on the ground counts.
            return creep != null && Vector3.Distance(creep.transformPosition with { Y = 0 }, AstarDef.v2ToV3(creep.logicPosV2, 0)) > 8;
        });

        seat.saveCameraFollowMonster(creep);
        // Within 4 of where it really is. The drawn place was more than 8 away, so a camera sent
        // there would fail.
        Assert.InRange(Vector3.Distance(CameraHelper.getCurrentCenter() with { Y = 0 }, AstarDef.v2ToV3(creep.Found().logicPosV2, 0)), 0, 4);
    }

    /// <summary>A duel that nobody draws, in its first build step.</summary>
    private static PlayedBattle begin(byte difficulty = 1)
    {
        // The window is handed to PlayedBattle; callers dispose only what this method returns.
        var window = Window.OpenHidden(320, 180);
        var played = new PlayedBattle(window, quick: true);
        window.Draws = false;
        played.begin(difficulty);
        // Callers build or start the fight at once, so the battle has to be in its build step when
        // they get it.
        PlayedBattle.run(static () => PlayedBattle.mayBuild);
        return played;
    }

    /// <summary>Those alive in the player's lane.</summary>
    private static List<Monster> creeps() => [.. Agent.shown.OfType<Creep>().Select(static view => view.getMonsterData())
        .Where(static creep => !creep.isDead && creep.sendToPlayerPos == PlayerManager.player.position)];

    private static Vector3 placeOfKing(KingPos side) => KingBattle.Instance.getKingMonster(side).Found().transformPosition;

    /// <summary>
    /// The middle fifth of the width. The lower limit of the height is fixed, and the caller gives
    /// the upper one.
    /// </summary>
    private static void assertInMiddle(Vector3 thing, float highest)
    {
        var place = CameraHelper.MainCamera.Found().WorldToScreen(thing);
        Assert.InRange(place.X / Screen.Width, 0.4f, 0.6f);
        Assert.InRange(place.Y / Screen.Height, 0.4f, highest);
    }

    /// <summary>
    /// Leaves a margin at the sides and at the top, and keeps clear of the cards at the bottom.
    /// </summary>
    private static void assertInPicture(Vector3 thing)
    {
        var place = CameraHelper.MainCamera.Found().WorldToScreen(thing);
        Assert.InRange(place.X / Screen.Width, 0.15f, 0.85f);
        Assert.InRange(place.Y / Screen.Height, CardsTop, 0.85f);
    }

    /// <summary>
    /// Null until the player has built one. With several it's the first in the table, not the last
    /// built.
    /// </summary>
    private static Monster? ownFighter() => find(static monster => monster.isCountMonster && monster.builderPos == PlayerManager.player.position);

    private static Monster? find(Func<Monster, bool> isWanted)
    {
        foreach (var monster in table.monsters)
        {
            if (isWanted(monster))
            {
                return monster;
            }
        }

        return null;
    }

    private static void wait(float seconds)
    {
        // Counts frame time and not the clock, so it doesn't depend on how fast the machine is.
        // The last step may go a little past the end.
        for (var end = Frame.Time + seconds; Frame.Time < end;)
        {
            PlayedBattle.step();
        }
    }
}
