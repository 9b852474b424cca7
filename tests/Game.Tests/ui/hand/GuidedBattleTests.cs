/*
 * Plays the guided first battle with a virtual mouse and checks that its advice leads to a win,
 * that delays and mistakes do no harm, and that nothing of the guide outlasts it. A test calls
 * begin and then loops over playOn, where the beginner either acts or lets one frame pass, until
 * the state under test is reached. Guide, language and collected monsters are static and shared by
 * the tests. So the tests that play on leave through the game's own menu, and Dispose checks that
 * no guide is still running.
 */
namespace Ostrel.Game.Tests;

/// <summary>The guided first battle, played by somebody who knows nothing but what it tells him.</summary>
public sealed class GuidedBattleTests : IDisposable
{
    /// <summary>
    /// In seconds of Frame.Time: 40 * 60 gives 2400, after which playOn fails instead of looping
    /// on.
    /// </summary>
    private const float Minute = 60, LongestBattle = 40 * Minute;
    private const string OwnFighter = "2_shishigui";
    private const int Guided = PlayedBattle.Guided, OneAgainstOne = 1;

    private readonly string language = Texts.Language;
    private readonly VirtualScreen screen = new(960, 540);
    private readonly Window window = Window.Open("Ostrel", 960, 540);
    private readonly PlayedBattle played;
    private readonly Hand hand;
    private readonly Beginner beginner;
    /// <summary>
    /// The building times of rounds 1 to 14 as they were before the guide began, to be compared
    /// once it has been left.
    /// </summary>
    private readonly int[] seconds;
    /// <summary>
    /// Set by begin; playOn measures its limit from here, so begin has to come first.
    /// </summary>
    private float begun;

    /// <summary>
    /// Language and monsters are set before any battle begins. The beginner's plans are compared
    /// with English words, so a test that changes the language can't look for those.
    /// </summary>
    public GuidedBattleTests()
    {
        played = new PlayedBattle(window, quick: true);
        hand = new Hand(screen);
        beginner = new Beginner(hand, window);
        Texts.Language = "en";
        PlayerManager.Instance.collectedMonsters = [OwnFighter];
        // Has to be read before a guided battle starts, or the later comparison would hold the
        // guide's times against themselves.
        seconds = secondsToBuild();
    }

    private static UI_Controler_BattleField hud => UI_PrefabMgr.isBattle().Found();

    /// <summary>
    /// Zero as long as there is no battle or no table, so that loops and messages can ask for it at
    /// any time.
    /// </summary>
    private static int round => ComputeContext.battleManager?.table?.roundInfo.curround_ ?? 0;

    public void Dispose()
    {
        // The battle ends first, while its window's screen still exists. The language comes back
        // last, as a test may have changed it.
        played.end();
        played.Dispose();
        screen.Dispose();
        Texts.Language = language;

        // The next guide wouldn't begin.
        Assert.False(TuMain.isRunning);
    }

    [Theory]
    [Trait("Takes", "minutes")]
    [InlineData("en")]
    [InlineData("zh")]
    public void Who_does_only_what_he_is_told_wins_in_time(string shownIn)
    {
        // Replaces the English of the constructor before the battle begins, so that each text is
        // shown in the language under test.
        Texts.Language = shownIn;
        begin(Guided);
        var last = 0;
        var overrun = new HashSet<int>();
        // Heights are shares of the screen, measured from its lower edge. 0 and 1 are the neutral
        // starts for a maximum and a minimum.
        var (highestFight, lowestFight, alone) = (0f, 1f, 0);
        var isAskedInLastRound = false;
        while (UI_PrefabMgr.getCurState() == UISTATE.BATTLE)
        {
            // Read before acting, so that after the loop it still holds the last round in which
            // the battle was on.
            last = round;
            playOn(() => beginner.ActOnce());

            // Once the guide has finished he plays on alone, and those passes don't enter the
            // measurements below.
            if (!TuMain.isRunning)
            {
                continue;
            }

            // Between its last wishes the guide leaves him his gold.
            isAskedInLastRound |= App.countPaused && TuMain.comm.isLastAssault;
            // An implication written with "or": after he has been asked something in the last
            // assault, whenever the countdown runs in a building step, the first card has to be
            // clickable.
            Assert.True(!isAskedInLastRound || App.countPaused || !TuMain.comm.isBuildStep || hud.btnCreatMonster[0].ClickEnabled);
            // Only the fighting phase is measured, and only while there is a camera to measure
            // with.
            if (KingBattle.Instance.step != (int)CommandLayer.RoundStep.Battle || CameraHelper.MainCamera is not { } camera)
            {
                continue;
            }

            var army = UIAction.Instance.getPlayerMonsters(true, false);
            // Nobody left in the fighting phase means that the round was overrun. The set counts
            // such a round once, however many passes see it.
            if (army.Count == 0)
            {
                overrun.Add(round);
            }

            // Only those with an opponent count. A fighter seen at pixel 270 of 540 gives 0.5.
            var fights = army.Where(static fighter => fighter.imFighting != null).Select(fighter => camera.WorldToScreen(fighter.transformPosition).Y / Screen.Height).ToList();
            // Appending the value so far keeps the old extreme and spares Max an empty list when
            // nobody fights.
            highestFight = fights.Append(highestFight).Max();
            lowestFight = round == 11 ? fights.Append(lowestFight).Min() : lowestFight;
            // Counts passes of the loop, not seconds, in which round ten has fighters but none of
            // them is in the picture.
            alone += round == 10 && army.Count > 0 && !army.Exists(static fighter => CameraHelper.isInVision(fighter.transformPosition, true)) ? 1 : 0;
        }

        // Above that hang the guide's notes. And the camera goes with who has won, also when he was shown something meanwhile.
        Assert.InRange(highestFight, 0.5f, 0.8f);
        Assert.InRange(alone, 0, 50);

        // In the eleventh round he lays a mine far ahead. The others fought behind the cards.
        Assert.InRange(lowestFight, 0.2f, 0.5f);

        // The battle may neither be over early nor drag on: it has to end in round 14, 15 or 16.
        Assert.InRange(last, 14, 16);

        // He learns to look after his king, and holds some of the late rounds all the same.
        Assert.InRange(overrun.Count, 1, 4);
        Assert.Contains(beginner.did, static deed => deed.Contains(Texts.Get("guide_txt_19")));

        // The last three seconds of building are his own.
        Assert.DoesNotContain(beginner.did, static deed => deed.Split('/')[1][..2] is "1:" or "2:" or "3:");

        // Where the hand lets go there is room, each time at once.
        Assert.Distinct(beginner.did.Where(static deed => deed.Contains("drags")));
        Assert.True(UI_PrefabMgr.getWndVisable(WND.FINAL_WIN_EFFACT));
    }

    [Fact]
    public void Each_tip_has_its_texts_and_a_sound_that_gives_time_to_read()
    {
        // The slowest clip allowed follows from this: a text of 52 letters needs a sound of at
        // least two seconds.
        const float lettersASecond = 26;
        AudioManager.createManager();
        // The steps in TuMain.configs are read only after the battle has begun.
        begin(Guided);
        // Zero means that a step has no text. Several steps may share a tip, which is then checked
        // once.
        var tips = TuMain.configs.SelectMany(static step => step.para.txtID).Where(static tip => tip != 0).Distinct().ToList();
        // Without this an empty list would pass all the checks below.
        Assert.True(tips.Count > 50);
        foreach (var shownIn in new[] { "zh", "en" })
        {
            Texts.Language = shownIn;
            // A text that comes back as its own key counts as missing.
            Assert.DoesNotContain(tips, static tip => Texts.Get($"guide_txt_{tip}").StartsWith("guide_txt", StringComparison.Ordinal));
        }

        // Lists the tips that have no sound, no clip or too short a clip, so that a failure names
        // them. The loop above ended with English, so the English lengths are measured.
        Assert.Equal([], tips.Where(static tip => !UITutorialEffect.getAudioIDWithTutorialID(tip, out var sound)
            || AudioProtoManager.getProtoClone(AudioManager.getAudioName(sound)) is not { } clip
            || clip.Seconds < Texts.Get($"guide_txt_{tip}").Length / lettersASecond));
    }

    [Fact]
    public void Who_dawdles_and_errs_is_led_on_and_the_next_battle_knows_nothing_of_it()
    {
        begin(Guided);
        // Seven deeds must succeed. Each takes a minute of waiting first, which stays well within
        // the limit of playOn.
        for (var done = 0; done < 7;)
        {
            // Returns false only while nothing is asked, and playOn then lets a frame pass.
            // Otherwise the wait has already moved time on.
            playOn(() =>
            {
                if (beginner.Plan == null)
                {
                    return false;
                }

                PlayedByHandTests.wait(Minute);
                err();
                // The wrong taps may have changed what is asked. An attempt that comes to nothing
                // isn't counted, and the loop tries again.
                done += beginner.ActOnce() ? 1 : 0;
                return true;
            });
        }

        leaveAndPlayUnguided();
    }

    [Theory]
    [Trait("Takes", "minutes")]
    [InlineData("Choose this one")]
    [InlineData("Bring the skeleton")]
    [InlineData("Upgrade it")]
    [InlineData("Look after your king")]
    [InlineData("A prophecy deals")]
    public void Whoever_leaves_in_the_middle_of_a_step_takes_nothing_along(string step)
    {
        begin(Guided);
        // Stops as soon as the step is asked for and before it is done. A missing plan gives null,
        // which isn't true either, so the loop goes on.
        while (beginner.Plan?.Contains(step) != true)
        {
            playOn(() => beginner.ActOnce());
        }

        leaveAndPlayUnguided();
    }

    [Fact]
    [Trait("Takes", "minutes")]
    public void What_one_may_try_stays_until_one_has_read_it()
    {
        const float reading = 6;
        begin(Guided);
        // The order matters, as the battle is only played forward: the first invitation has to
        // come before the second.
        foreach (var invitation in new[] { "moves a fighter", "holds a card" })
        {
            while (beginner.Plan != invitation)
            {
                playOn(() => beginner.ActOnce());
            }

            // Time passes here without the beginner acting, so only the guide itself could take
            // the invitation away.
            PlayedByHandTests.wait(reading);
            Assert.Equal(invitation, beginner.Plan);
            if (invitation == "holds a card")
            {
                // A touch that is too short isn't wrong.
                var asked = Scenes.All<UI_GuideSign>().First(static sign => sign.Arrow.ActiveInTree);
                // The sign hangs inside the card it points at, so the card is found among the
                // sign's ancestors.
                hand.Tap(asked.Object.GetInAncestors<UI_BattlefieldBtn>().Found().Object);
                Assert.DoesNotContain(Scenes.All<UI_Timer>(), static note => note.lbl.Text == Texts.Get("guide.cards"));

                // Who opens it late can read it, too.
                hand.Hold(InterfaceRoot.ToPixel(asked.Object.Position), 1);
                PlayedByHandTests.wait(6);
                // After the late touch and six more seconds the guide must still be in its
                // building step, not past it.
                Assert.True(TuMain.comm is { isBuildStep: true, isTooLate: false });
            }

            if (invitation == "moves a fighter")
            {
                Assert.False(canMove());
                // Now he follows the invitation, until the plan changes. Moving was forbidden
                // before and must be allowed afterwards.
                while (beginner.Plan == invitation)
                {
                    playOn(() => beginner.ActOnce());
                }

                Assert.True(canMove());
            }
        }

        // By his menu, which opens again after the lesson.
        static bool canMove() => UIAction.Instance.getPlayerMonsters(true, false).Exists(static fighter => hud.tuhook.preMonsterOpMenuOpenAction(fighter).showMove);

        leave();
    }

    [Fact]
    [Trait("Takes", "minutes")]
    public void Who_taps_a_better_fighter_of_the_same_line_can_still_upgrade_the_one_that_is_meant()
    {
        begin(Guided);
        // Both fighters must stand on the field as well, since the better one is tapped while the
        // other is meant.
        while (beginner.Plan?.Contains("Tap here to upgrade") != true || army("1_kulou") == null || army("1_kuloushengong") == null)
        {
            playOn(() => beginner.ActOnce());
        }

        // playOn had switched drawing off. A tenth of a second then passes before the place on the
        // screen is worked out.
        window.Draws = true;
        PlayedByHandTests.wait(0.1f);
        // Aims half a unit above the fighter's position, at the body instead of the ground under
        // it.
        var better = CameraHelper.MainCamera.Found().WorldToScreen(army("1_kuloushengong").Found().transformPosition + new Vector3(0, 0.5f, 0));
        hand.Tap(new Vector2(better.X, better.Y));
        beginner.ActOnce();
        // The tap on the wrong one must not end the step: the beginner is still led to the
        // upgrade.
        Assert.Contains("Upgrade it", beginner.Plan);
        leave();

        static Monster? army(string kind) => UIAction.Instance.getPlayerMonsters(true, false).Find(fighter => fighter.basicName == kind);
    }

    /// <summary>Time stood still until he had upgraded the one that was meant, too, for which he may lack the gold.</summary>
    [Fact]
    public void Who_upgrades_another_fighter_of_the_same_kind_has_done_what_he_was_told()
    {
        const string kind = "6_longluanlingzhu";
        begin(Guided);
        // Waits for a building step from round two on in which one of this kind already stands.
        while (round < 2 || !TuMain.comm.isBuildStep || army().Count == 0)
        {
            playOn(() => beginner.ActOnce());
        }

        var me = PlayerManager.player;
        me.changeGold(1000, true, true);
        // Puts a second one nine units away from the first. Single also makes sure that there was
        // just one before.
        Assert.True(BattleOrders.build(me, kind, AstarDef.v3ToV2(army().Single().originalBuildPosition - new Vector3(0, 0, 9))).isDone);
        while (beginner.Plan?.Contains("Tap here to upgrade") != true)
        {
            playOn(() => beginner.ActOnce());
        }

        window.Draws = true;
        PlayedByHandTests.wait(0.1f);
        // The guide's mark tells which of the two is meant. Single fails if both or neither wear
        // it.
        var meant = army().Single(static fighter => fighter.agent.Found().Object.GetInTree<UI_FighterMark>() != null);
        var other = army().Single(fighter => fighter != meant);
        var place = CameraHelper.MainCamera.Found().WorldToScreen(other.transformPosition + new Vector3(0, 0.5f, 0));
        hand.Tap(new Vector2(place.X, place.Y));
        beginner.ActOnce();
        Assert.Contains("Upgrade it", beginner.did[^1]);
        // An upgraded fighter no longer has this kind, so one is left. That it is the marked one
        // shows that the other was upgraded.
        PlayedBattle.run(() => army().Count == 1);
        Assert.Equal([meant], army());
        // With the deed accepted, the countdown may no longer be held.
        Assert.False(App.countPaused);
        leave();

        static List<Monster> army() => UIAction.Instance.getPlayerMonsters(true, false).FindAll(static fighter => fighter.basicName == kind);
    }

    [Fact]
    public void What_the_king_says_covers_no_other_words()
    {
        begin(Guided);
        while (round < 2 || !TuMain.comm.isBuildStep)
        {
            playOn(() => beginner.ActOnce());
        }

        // Nobody acts while this waits for the king's message. At that moment no bubble of the
        // guide may be visible.
        PlayedBattle.run(static () => UI_PrefabMgr.getWndVisable(WND.ALERT_MSG));
        Assert.DoesNotContain(Scenes.All<UI_GuideSign>(), static sign => sign.Bubble.ActiveInTree);
        leave();
    }

    [Fact]
    public void A_card_that_the_guide_keeps_back_says_why()
    {
        begin(Guided);
        // Waits until the guide asks for something; only then is the card held back on its
        // account.
        PlayedBattle.run(() => beginner.Plan != null);
        PlayedByHandTests.wait(0.1f);
        hand.Tap(hud.btnCreatMonster[0].Object);
        Assert.Equal(Texts.Get("guide.cards"), UI_PrefabMgr.getWndComponent<UI_Timer>(WND.ALERT_MSG).lbl.Text);
    }

    [Fact]
    public void Who_lets_go_in_the_wrong_place_or_presses_another_button_still_sees_where_to_build()
    {
        const float refused = 3;
        begin(Guided);
        PlayedBattle.run(() => beginner.Plan?.Contains("drags") == true);
        window.Draws = true;
        PlayedByHandTests.wait(0.1f);
        var lane = CameraHelper.getCurrentCenter();
        hud.modes.Switch();
        // Drops the card at a tenth of the width and six tenths of the height: pixel (96, 324) of
        // 960 by 540.
        hand.Drag(Scenes.All<UI_GuideDrag>()[0].Object.GetInAncestors<UI_BattlefieldBtn>().Found().Object, new Vector2(Screen.Width * 0.1f, Screen.Height * 0.6f));
        PlayedByHandTests.wait(refused);
        // Neither the switch of modes nor the refused drop may have moved the camera.
        Assert.Equal(lane, CameraHelper.getCurrentCenter());
        // At least one building area must still be drawn, or he wouldn't know where to try again.
        Assert.Contains(View.PlayerManager.Instance.CurrentPlayer.Found().barracks, static area => area.Need<MeshRenderer>().Enabled);
        leave();
    }

    [Fact]
    public void The_camera_keeps_the_lane_in_the_middle_and_each_fight_in_the_picture()
    {
        begin(Guided);
        PlayedBattle.run(() => beginner.Plan?.Contains("drags") == true);
        window.Draws = true;
        PlayedByHandTests.wait(0.1f);

        // A little to the right: the next one is to stand at the edge.
        hand.Drag(Scenes.All<UI_GuideDrag>()[0].Object.GetInAncestors<UI_BattlefieldBtn>().Found().Object, new Vector2(Screen.Width * 0.52f, Screen.Height * 0.45f));
        // The pattern asks for exactly one fighter whose agent is there already, as the camera is
        // to look at him next.
        PlayedBattle.run(static () => UIAction.Instance.getPlayerMonsters(true, false) is [{ agent: not null }]);
        var middle = CameraHelper.getCurrentCenter().X;
        TuActionJex.lookAtMonster(null, "1_kulou", false, true, 0);
        PlayedByHandTests.wait(2);
        // Half a unit of deviation is allowed sideways, although the camera was told to look at a
        // fighter standing off the middle.
        Assert.Equal(middle, CameraHelper.getCurrentCenter().X, 0.5f);
        Assert.True(TuMain.comm.placeToBuild is { } place && CameraHelper.isInVision(place, true));

        var fighter = UIAction.Instance.getPlayerMonsters(true, false)[0];
        TuMain.comm.closeViewFollow();
        // Takes the camera 40 units away from him, so that finding him in the picture later shows
        // that it came back.
        CameraHelper.mainCameraLookAt(fighter.transformPosition - new Vector3(0, 0, 40));

        // He has just been moved. Whom he meets would be behind the notes if the camera went with him.
        var view = View.PlayerManager.Instance.CurrentPlayer.Found();
        view.selectCallback(fighter, false, out _, false, null, 0);
        PlayedBattle.run(static () => TuMain.comm.isBattleStep);
        PlayedByHandTests.wait(2);
        Assert.True(CameraHelper.isInVision(fighter.transformPosition, true));
        // Only a walking fighter could draw the camera along, so the check that nobody is followed
        // waits for that.
        PlayedBattle.run(() => fighter.agent is { isWalking: true });
        PlayedByHandTests.wait(0.1f);
        Assert.Null(view.followed);
        leave();
    }

    /// <summary>While the guide waits for the player, time stands still.</summary>
    [Fact]
    public void The_guide_waits_for_nothing_that_the_player_cannot_pay()
    {
        begin(Guided);
        var me = PlayerManager.myPlayer;
        // Takes out two steps before they are due, so that they neither hold up the battle nor
        // change what the player owns.
        TuMain.configs.RemoveAll(static step => step.actionName is "yorn.upgradeFood" or "jex.summonWood");
        me.changeMaxFoods(0, true, true);
        // Rewrites the condition of the king's step for wave one, with no leak and no lumber
        // amount set, so that it falls due early.
        var king = TuMain.configs.First(static step => step.actionName == "yorn.upgradeKingAttack").condition;
        (king.wave, king.leaked, king.lumbers) = (1, false, TuConfig.EmptyValue);
        PlayedBattle.run(static () => TuMain.comm.isBattleStep && TuMain.getConfig(TuMain.yorn.upgradeKingAttack, null) != null);

        // Taken away only now that the step is active: he is asked for an upgrade that he cannot
        // pay.
        me.changeLumber(0, true, true);
        hud.SetKingMode(true);
        PlayedBattle.run(static () => !hud.modes.isTurning);
        Assert.True(hud.modes.isKing);
        Assert.False(App._pvcPaused);
        // The way back from the king has to be open too, or he would be stuck in front of a button
        // he cannot use.
        Assert.True(hud.tuhook.preViewSwitchAction(ViewType.Build));
        leave();
    }

    /// <summary>
    /// Fractions of a second are cut off by the cast. A fresh list each time, so an earlier one can
    /// be compared with it.
    /// </summary>
    private static int[] secondsToBuild() => [.. Enumerable.Range(1, 14).Select(static round => (int)ComputeContext.scriptDataManager.needLevelInfo(round).bulidSec)];

    private void begin(byte which)
    {
        played.begin(which);
        begun = Frame.Time;
    }

    /// <summary>
    /// The act returns true if it did something, which lets time pass by itself. On false one frame
    /// is stepped here, so each call moves the battle on.
    /// </summary>
    private void playOn(Func<bool> act)
    {
        // Without this limit a guide that waits for the wrong thing would keep the test running
        // forever. The message names the last three deeds.
        Assert.True(Frame.Time < begun + LongestBattle, $"stuck in {UI_PrefabMgr.getCurState()}, round {round}, after: {string.Join(", ", beginner.did.TakeLast(3))}");
        window.Draws = false;
        if (!act())
        {
            PlayedBattle.step();
        }
    }

    /// <summary>Taps where nothing is asked for.</summary>
    private void err()
    {
        // Shares of the screen, counted from the lower left: (0.95, 0.08) is about pixel (912, 43)
        // of 960 by 540.
        foreach (var (across, up) in ((float, float)[])[(0.5f, 0.6f), (0.3f, 0.08f), (0.95f, 0.08f), (0.1f, 0.15f)])
        {
            hand.Tap(new Vector2(Screen.Width * across, Screen.Height * up));
        }
    }

    /// <summary>
    /// Leaves the guided battle and starts a plain one in the same process. What the guide changed
    /// must be as before: monsters, building times, pauses, prophecy, and the hooks and cards that
    /// it keeps back.
    /// </summary>
    private void leaveAndPlayUnguided()
    {
        leave();
        Assert.False(TuMain.isRunning);
        Assert.Equal([OwnFighter], PlayerManager.Instance.collectedMonsters);
        Assert.Equal(seconds, secondsToBuild());

        begin(OneAgainstOne);
        // The prophecy must come out by itself here, with nobody told to deal with it.
        PlayedBattle.run(static () => hud.ProphesyResultReady);
        Assert.False(App._pvcPaused || App.countPaused);
        Assert.Null(PvcResponseListener.Instance.prepareProphesyResult);
        Assert.True(hud.tuhook.preDragToBuildAction("") && hud.tuhook.preViewSwitchAction(ViewType.King));
        Assert.True(Array.TrueForAll(hud.btnCreatMonster, static card => card.ClickEnabled && card.Object.ActiveInTree));
    }

    /// <summary>
    /// Needs a running battle, as the exit belongs to its display. Returns only when the lobby is
    /// reached.
    /// </summary>
    private void leave()
    {
        window.Draws = true;
        PlayedByHandTests.wait(0.1f);

        // The last words may still be going, above the corner. That needn't be drawn, which takes far longer.
        var exit = hud.pause.exit.Get<TouchArea>();
        window.Draws = false;
        // Waits until a touch in the middle of the exit would meet the exit itself and nothing
        // lying over it.
        PlayedBattle.run(() => Touches.At(InterfaceRoot.ToPixel(exit.Found().Object.ToWorld(new Vector3(exit.Area.Middle, 0)))) == exit);
        window.Draws = true;
        hand.Tap(exit.Found().Object);
        // The question whether he really wants to leave must have come up, and only once, before
        // its button is pressed.
        PlayedBattle.run(static () => Scenes.All<UI_MessageBoxBtnHandler>().Count == 1);
        hand.Tap(Scenes.All<UI_MessageBoxBtnHandler>()[0].goOkBtn);
        PlayedBattle.run(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY);
    }
}
