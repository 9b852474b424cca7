/*
 * Drives a battle through reported pointer, key and touch input and checks what the logic and the
 * interface make of it. PlayedBattle steps the battle, and its run method goes on until a
 * condition holds, because an order given in the interface takes effect some frames later. The
 * helpers at the end turn places on the ground into pixels, so the camera must be set before they
 * are used. Nearly all checks look at the first barracks of the current seat and the blocks taken
 * there.
 */
namespace Ostrel.Game.Tests;

/// <summary>A person builds in a real battle against the computer, with the pointer on the field.</summary>
public sealed class PlacingFightersTests
{
    private static PlayerController seat => View.PlayerManager.Instance.CurrentPlayer.Found();

    /// <summary>
    /// The query is lazy and scans the scene at each use, so a waiting condition sees newcomers.
    /// Views without data yet drop out, as null equals no position.
    /// </summary>
    private static IEnumerable<Monster> fighters => Scenes.All<Fighter>().Select(view => view.getMonsterData()).Where(monster => monster?.builderPos == seat.Data.Found().position);

    private static string cheapest => ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.MinBy(kind => (int)kind.gold).Found().name;

    [Fact]
    public void A_fighter_takes_four_free_blocks_until_it_is_moved_or_sold()
    {
        using var played = new PlayedBattle(Window.OpenHidden(320, 180), quick: true);
        played.begin(1);
        try
        {
            lookAtGround();
            var area = seat.barracks[0].logic;
            // A block is 1500 wide, so half of that added to the centre of (4, 16) is the corner
            // it shares with (5, 16), (4, 17) and (5, 17). A fighter there takes these four.
            V2 first = area.getBlockCenter(4, 16) + new V2(750, 750), second = area.getBlockCenter(10, 16) + new V2(750, 750);

            // Nobody stands here yet to answer a long press.
            point(AstarDef.v2ToV3(first, 0));
            InputManager.Instance.notifyHoldTouch(Input.Pointer);
            // Three logic frames pass, so a long press that finds nobody has been through the
            // logic before the building starts.
            var held = LogicTime.frameCount;
            PlayedBattle.run(() => LogicTime.frameCount > held + 2);

            drag(cheapest, first);
            PlayedBattle.run(() => fighters.Any());
            var fighter = Assert.Single(fighters);
            Assert.Equal(first, fighter.logicPosV2);
            Assert.Equal([(4, 16), (4, 17), (5, 16), (5, 17)], takenBy(fighter));

            // Half on somebody's ground is no place.
            drag(cheapest, first + new V2(1500, 0));
            // One block farther he would need columns 5 and 6, but 5 is taken. The count of one
            // shows that nothing was built.
            Assert.Single(UIAction.Instance.getPlayerMonsters(true, false));
            Assert.True(isTold(UIErrorHelper.kBuildFighterConflict));
            Assert.NotEmpty(Scenes.All<TakenBlocks>());

            // Nor is half outside, where nobody stands. Each time one sees for a moment what is taken.
            wait(1);
            drag(cheapest, area.getBlockCenter(0, 16) + new V2(-750, 750));
            // Half a block back from the centre of column 0 is the outer edge, so two of the four
            // blocks would lie outside.
            Assert.True(isTold(UIErrorHelper.kBuildOutside));
            wait(1);
            // The marks outlast the first second after the drag and are gone after the next.
            Assert.NotEmpty(Scenes.All<TakenBlocks>());
            wait(1);
            Assert.Empty(Scenes.All<TakenBlocks>());

            // A tap selects it, and the menu's buttons do the rest.
            PlayedBattle.run(() => area.isBlockUsed(4, 16) && fighter.getLogicBehaviour<FighterLogic>().Found().OriginalPositionV2 == first);
            select(fighter);
            // Selecting alone must not take him in hand; the move event below does that.
            Assert.False(AgentMoveController.isMoving);
            seat.onUIMoveMonsterEvent();
            point(AstarDef.v2ToV3(second, 0));
            // Press and release get a step of their own, so both are seen, and this click sets him
            // down at the pointer.
            Input.ReportKey(Key.MouseLeft, true);
            PlayedBattle.step();
            Input.ReportKey(Key.MouseLeft, false);
            PlayedBattle.step();
            PlayedBattle.run(() => fighter.logicPosV2 == second);
            Assert.Equal([(10, 16), (10, 17), (11, 16), (11, 17)], takenBy(fighter));
            // Leaves nobody in hand, so that isMoving below can only come from the long press.
            AgentMoveController.cancel();

            // Or he is held. Let go where he stands, he waits in hand for a tap.
            point(fighter.transformPosition + new Vector3(0, 0.8f, 0));
            Input.ReportKey(Key.MouseLeft, true);
            // The button stays down without a movement until the hold takes him in hand.
            PlayedBattle.run(() => AgentMoveController.isMoving);
            Input.ReportKey(Key.MouseLeft, false);
            var released = LogicTime.frameCount;
            // Some logic frames go by after the release, so a late drop would show in the next
            // assertion.
            PlayedBattle.run(() => LogicTime.frameCount > released + 3);
            Assert.True(AgentMoveController.isMoving);

            // He may go back to where he stands, so nothing lies over his mark there.
            Assert.All(Scenes.All<TakenBlocks>(), static marks => Assert.Empty(marks.Need<MeshRenderer>().Mesh.Found().Positions));
            AgentMoveController.cancel();

            // Or he is held, carried and let go, and then he is out of hand.
            point(fighter.transformPosition + new Vector3(0, 0.8f, 0));
            Input.ReportKey(Key.MouseLeft, true);
            PlayedBattle.run(() => AgentMoveController.isMoving);
            // Unlike before, the pointer moves while the button is down, and that makes the
            // release set him down.
            point(AstarDef.v2ToV3(first, 0));
            PlayedBattle.step();
            Input.ReportKey(Key.MouseLeft, false);
            PlayedBattle.step();
            Assert.False(AgentMoveController.isMoving);
            PlayedBattle.run(() => fighter.logicPosV2 == first);

            // A menu would then sell whoever was moved, so it closes. It opens for nobody who still walks.
            PlayedBattle.run(() =>
            {
                // The selection is repeated within the condition, since a try while he still walks
                // opens no menu.
                select(fighter);
                return UI_PrefabMgr.isBattle().Found().menu.whose != null;
            });

            // Or he is dragged at once, by the head, there and back: the ground lies still, and he is out of hand.
            var view = CameraHelper.getCurrentCenter();
            foreach (var place in new[] { second, first })
            {
                var stood = fighter.transformPosition;
                // Nine tenths of his height is about the head, whose pixel lies over ground well
                // behind his feet.
                point(stood + new Vector3(0, fighter.headerYOffset * 0.9f, 0));
                Input.ReportKey(Key.MouseLeft, true);
                PlayedBattle.step();
                point(AstarDef.v2ToV3(place, 0));
                PlayedBattle.step();
                Assert.True(AgentMoveController.isMoving);
                Assert.Null(UI_PrefabMgr.isBattle().Found().menu.whose);
                // The pointer goes back to the start for a step and then reaches the place in the
                // same step as the release. The newest pointer must count, not the one of the step
                // before.
                point(stood);
                PlayedBattle.step();
                point(AstarDef.v2ToV3(place, 0));
                Input.ReportKey(Key.MouseLeft, false);
                PlayedBattle.step();
                PlayedBattle.step();
                Assert.False(AgentMoveController.isMoving);
                PlayedBattle.run(() => fighter.logicPosV2 == place);
            }

            // Compared exactly: dragging a fighter must not drag the ground at all.
            Assert.Equal(view, CameraHelper.getCurrentCenter());

            select(fighter);
            seat.onUIMonsterSaleEvent();
            PlayedBattle.run(() => !fighters.Any());
            // The blocks are compared by his monsterID, so this holds once none names him any
            // more.
            Assert.Empty(takenBy(fighter));
        }
        finally
        {
            played.end();
        }
    }

    /// <summary>No mouse is there, and the camera never moves below the finger.</summary>
    [Fact]
    public void A_finger_places_selects_and_carries_a_fighter_and_aims_the_king_s_wave()
    {
        var window = Window.OpenHidden(640, 360);
        using var played = new PlayedBattle(window, quick: true);
        // The test needs places and messages but no pixels, so nothing is drawn.
        window.Draws = false;
        played.begin(1);
        PlayedBattle.run(static () => PlayedBattle.mayBuild);
        wait(1);
        var hud = UI_PrefabMgr.isBattle().Found();
        var view = CameraHelper.getCurrentCenter();

        // What he carries stands before his finger, which would hide it.
        var card = hud.btnCreatMonster[1].Object;
        var place = pixelOf(seat.Object.Position);
        // The finger goes down on the card, passes a point halfway and is lifted over the seat, in
        // four separate steps.
        finger(InterfaceRoot.ToPixel(card.Position), true);
        finger((InterfaceRoot.ToPixel(card.Position) + place) / 2);
        finger(place);
        finger(place, false);
        PlayedBattle.run(static () => fighters.Any());
        var fighter = Assert.Single(fighters);
        var built = fighter.transformPosition;
        // The finger was lifted over the seat itself, yet he stands 4 to 6 farther in z: the
        // distance kept before the finger.
        Assert.InRange(built.Z - seat.Object.Position.Z, 4, 6);

        // His data can be there before his figure and his logic, and the tap needs both.
        PlayedBattle.run(() => fighter.agent.Alive() && fighter.getLogicBehaviour<FighterLogic>() != null);
        wait(1);
        var body = pixelOf(built + new Vector3(0, 0.8f, 0));
        finger(body, true);
        finger(body, false);
        PlayedBattle.run(() => hud.menu.whose == fighter);

        // Whom he takes from his place stays below the finger.
        wait(1);
        place = pixelOf(built + new Vector3(6, 0, 0));
        finger(body, true);
        finger((body + place) / 2);
        finger(place);
        finger(place, false);
        // The carry aims 6 in x. Z may differ by no more than 1, so the distance that a card keeps
        // before the finger isn't added here.
        PlayedBattle.run(() => fighter.getLogicBehaviour<FighterLogic>().Found().OriginalPositionV3.X > built.X + 4);
        Assert.InRange(fighter.getLogicBehaviour<FighterLogic>().Found().OriginalPositionV3.Z - built.Z, -1, 1);
        Assert.Equal(view, CameraHelper.getCurrentCenter());

        // The king's arrow turns to the finger, and the wave goes where it was lifted.
        var side = KingBattle.Instance.myKingPos;
        var king = KingBattle.Instance.getKingMonster(side).Found();
        KingMananger.Instance.setSkillInfoForTest(side, 1, KingMananger.king_ShockWave);
        KingMananger.Instance.addKingSkill(side, 1);
        hud.modes.Switch();
        wait(1.5f);
        // This comes before each of the waves below, with half a second for the aiming to appear.
        UIManager.InternalNoticeClick_KingSkillEnd();
        wait(0.5f);
        place = pixelOf(king.transformPosition + new Vector3(-6, 0, -6));
        finger(place, true);
        finger(place);
        // An offset of -6 in x and -6 in z is a yaw of 225 degrees. Adding 360 before the
        // remainder turns an equal angle such as -135 into the same number.
        Assert.Equal(225, (Scenes.All<MeshRenderer>().Single(static shown => shown.Name == "Wave direction").Object.Yaw + 360) % 360, 3f);
        finger(place, false);
        Assert.NotNull(king.rcvMsg(MsgDir.UI2Logic, [MsgID.ShockWave]));

        // Farther away the arrow stays as it is, and a tap sends the wave where that points.
        UIManager.InternalNoticeClick_KingSkillEnd();
        wait(0.5f);
        place = pixelOf(king.transformPosition + new Vector3(-33, 0, 28));
        finger(place, true);
        finger(place, false);
        // The finger was at (-33, 28) from the king, but the wave still carries the earlier offset
        // of (-6, -6) in thousandths.
        Assert.Equal(new V2(-6000, -6000), king.rcvMsg(MsgDir.UI2Logic, [MsgID.ShockWave])?.args[0]);

        // Whoever begins there has the arrow ahead of the king.
        UIManager.InternalNoticeClick_KingSkillEnd();
        wait(0.5f);
        var arrow = Scenes.All<MeshRenderer>().Single(static shown => shown.Name == "Wave direction").Object;
        // No near touch has turned the arrow in this round, so it must already lie at the king
        // before the far tap.
        Assert.InRange(Vector3.Distance(arrow.Position, king.transformPosition), 0, 1);
        finger(place, true);
        finger(place, false);
        Assert.NotNull(king.rcvMsg(MsgDir.UI2Logic, [MsgID.ShockWave]));
    }

    /// <summary>The logic takes a fighter while his figure is still being loaded.</summary>
    [Fact]
    public void A_fighter_whose_logic_knows_no_place_yet_takes_the_blocks_on_which_he_stands()
    {
        using var played = new PlayedBattle(Window.OpenHidden(320, 180), quick: true);
        played.begin(1);
        try
        {
            lookAtGround();
            drag(cheapest, seat.barracks[0].logic.getBlockCenter(4, 16) + new V2(750, 750));
            PlayedBattle.run(static () => fighters.Any());
            var fighter = Assert.Single(fighters);
            // Releasing the figure and clearing the place restores the state in which the logic
            // has a fighter but knows no position for him. The pending entry below then has a
            // figure loaded again.
            fighter.agent.Found().Object.ReleaseNow();
            fighter.getLogicBehaviour<FighterLogic>().Found().OriginalPositionV2 = AstarDef.v2Zero;
            PlayerControllerLogic.ofSeat(fighter.builderPos).Found().addUIPending(fighter, "test");
            PlayedBattle.run(() => fighter.agent.Alive());
            // The blocks match the place of the drag, so they can't come from the cleared
            // position.
            Assert.Equal([(4, 16), (4, 17), (5, 16), (5, 17)], takenBy(fighter));
        }
        finally
        {
            played.end();
        }
    }

    /// <summary>Most players want the next level, too.</summary>
    [Fact]
    public void A_hero_s_menu_offers_the_next_level_when_one_is_paid()
    {
        using var played = new PlayedBattle(Window.OpenHidden(320, 180), quick: true);
        played.begin(1);
        try
        {
            lookAtGround();
            var menu = UI_PrefabMgr.isBattle().Found().menu;
            // The prefix "h_" makes drag report a hero instead of a common fighter.
            drag("h_dafashi", seat.barracks[0].logic.getBlockCenter(6, 16) + new V2(750, 750));
            PlayedBattle.run(() => fighters.Any());
            PlayedBattle.run(static () => fighters.Single().agent.Alive());

            // He stands already: his card opens his menu, not the choice of heroes.
            UI_PrefabMgr.isBattle().Found().building.OpenHeroes();
            for (var level = 1; level <= 2; level++)
            {
                // Waiting for the level keeps the second click from falling on the menu of level
                // 1. The click at level 2 proves that the menu offers another upgrade after the
                // first was paid.
                PlayedBattle.run(() => menu.whose is { isHero: true } hero && hero.level == level);
                menu.firstUpgrade.Found().OnClickBtn();
            }
        }
        finally
        {
            played.end();
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void Only_where_creeps_gain_armour_the_builder_is_told_of_it_once(byte difficulty, bool isTold)
    {
        using var played = new PlayedBattle(Window.OpenHidden(320, 180), quick: true);
        played.begin(difficulty);
        try
        {
            lookAtGround();
            // The message concerns building along the aisle, so the first barracks with that
            // direction is used instead of the first one of all.
            var aisle = seat.barracks.First(area => area.logic.direction.alongAisle).logic;
            drag(cheapest, aisle.getBlockCenter(4, 2) + new V2(750, 750));
            PlayedBattle.run(() => fighters.Any());
            // An exact count catches a message shown twice as well as one that is missing. Labels
            // without text count as no match.
            Assert.Equal(isTold ? 1 : 0, Scenes.All<Label>().Count(label => label.Text?.Contains(Texts.Get("guide_txt_121"), StringComparison.Ordinal) == true));
        }
        finally
        {
            played.end();
        }
    }

    /// <summary>He came only when the real one stood there already.</summary>
    [Fact]
    public void A_record_places_a_fighter_in_time_however_quickly_his_player_did()
    {
        using var played = new PlayedBattle(Window.OpenHidden(160, 90), quick: true);
        played.begin(1);
        try
        {
            // The message is posted by hand, as if a record had asked for the fighter. A quarter
            // of kFixedFrameCount is the time he is given to be placed.
            seat.Data.Found().postMsg(MsgDir.Logic2UI, MsgID.RepCreateMonster, MsgLevel.CannotDiscard, false, cheapest, seat.Object.Position, FrameManager.kFixedFrameCount / 4, false, 0);
            PlayedBattle.run(static () => Scenes.All<Chassis>().Count > 0);
            // The clock starts when the chassis is first seen and not at the message, so the range
            // of 0.2 to 0.4 leaves room for a few frames.
            var begin = Frame.Time;
            PlayedBattle.run(static () => Scenes.All<Chassis>().Count == 0);
            Assert.InRange(Frame.Time - begin, 0.2f, 0.4f);
        }
        finally
        {
            played.end();
        }
    }

    [Fact]
    public void A_fighter_whom_a_record_still_places_goes_with_its_battle()
    {
        using var played = new PlayedBattle(Window.OpenHidden(160, 90), quick: true);
        played.begin(1);
        try
        {
            // With 9000 frames to go, the chassis is still there when the battle ends.
            seat.Data.Found().postMsg(MsgDir.Logic2UI, MsgID.RepCreateMonster, MsgLevel.CannotDiscard, false, cheapest, seat.Object.Position, 9000, false, 0);
            PlayedBattle.run(static () => Scenes.All<Chassis>().Count > 0);
        }
        finally
        {
            played.end();
        }

        // One more step lets the end of the battle reach the scene before it is searched.
        PlayedBattle.step();
        Assert.Empty(Scenes.All<Chassis>());
    }

    /// <summary>
    /// The whole text must match, unlike the search for a part of it in the test on armour.
    /// </summary>
    private static bool isTold(string key) => Scenes.All<Label>().Any(label => label.Text == Texts.Get(key));

    private static List<(int, int)> takenBy(Monster monster)
    {
        var area = seat.barracks[0].logic;
        // Goes through the grid column by column, so the list is sorted by w and then h. The
        // expected lists rely on this order.
        return [.. Enumerable.Range(0, area.width_segment).SelectMany(w => Enumerable.Range(0, area.height_segment).Select(h => (w, h))).Where(block => area.blockUsedBy(block.w, block.h) == monster.monsterID)];
    }

    /// <summary>The first round begins with it.</summary>
    private static void lookAtGround()
    {
        var begins = Frame.Number;
        PlayedBattle.run(() => Frame.Number > begins + 5);
    }

    private static void wait(float seconds)
    {
        // Measured in the time of the stepped frames, which run advances, and not by sleeping.
        var end = Frame.Time + seconds;
        PlayedBattle.run(() => Frame.Time > end);
    }

    private static void drag(string kind, V2 place)
    {
        var ground = AstarDef.v2ToV3(place, 0);
        // The camera moves first, because the pixel of the place depends on where it looks.
        CameraHelper.mainCameraLookAt(ground);
        point(ground);
        Input.ReportKey(Key.MouseLeft, true);
        PlayedBattle.step();
        // The button must already be down when the card's event comes, since the release two steps
        // later is what sets the fighter down. The event gets the pointer's pixel, not the place
        // on the ground.
        seat.onUIBuildMonsterEvent(Input.Pointer.X, Input.Pointer.Y, kind, kind.StartsWith("h_", StringComparison.Ordinal), 1);
        PlayedBattle.step();
        Input.ReportKey(Key.MouseLeft, false);
        PlayedBattle.step();
    }

    private static void select(Monster fighter) => PlayedBattle.run(() =>
    {
        // The pixel is computed anew at each try, as he may have walked on. It aims 0.8 above his
        // feet, at the body.
        point(fighter.transformPosition + new Vector3(0, 0.8f, 0));
        PlayedBattle.step();
        InputManager.Instance.notifyClickEvent();
        // The hit mark may come some frames after the click, so up to 20 steps are allowed before
        // run starts another try.
        for (var i = 0; i < 20 && !fighter.agent.Found().getShadow().hitActive; i++)
        {
            PlayedBattle.step();
        }

        return fighter.agent.Found().getShadow().hitActive;
    });

    private static Vector2 pixelOf(Vector3 place)
    {
        var pixel = CameraHelper.MainCamera.Found().WorldToScreen(place);
        return new Vector2(pixel.X, pixel.Y);
    }

    private static void finger(Vector2 place, bool? pressed = null)
    {
        // Null for pressed reports a movement alone. The number 1 stays the same throughout, so
        // press, movement and release belong to one finger.
        Input.ReportTouch(1, place, pressed);
        PlayedBattle.step();
    }

    private static void point(Vector3 place)
    {
        // No step is taken here, so a caller can report a key together with the new place in one
        // step.
        Input.ReportPointer(pixelOf(place));
    }
}
