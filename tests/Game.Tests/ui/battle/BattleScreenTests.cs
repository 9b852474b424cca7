/*
 * Runs the battle screen over a battle against the computer and works it with taps, drags, keys
 * and messages. The constructor brings the battle to its building phase before it opens the
 * screen, so fighters can be bought at once. Two helpers carry many tests: one sets gold, food and
 * army, the other drags a card into the field and returns the warning that follows. Game time
 * passes only when a test steps it, so the waits decide whether something is still moving or has
 * come to rest. Several tests change static state and put it back themselves.
 */
namespace Ostrel.Game.Tests;

/// <summary>The battle screen over a real battle, touched by a pointer.</summary>
public sealed class BattleScreenTests : IDisposable
{
    private const string Fighter = "1_nongming";
    private const UIManager.EM_BATTLEFIELD_LABEL_ID CountDown = UIManager.EM_BATTLEFIELD_LABEL_ID.ATTACK_COUNT_DOWN;

    private readonly TestInterface screen;
    private readonly ComputerBattle battle;
    private readonly UI_Controler_BattleField hud;

    public BattleScreenTests()
    {
        ComputerBattle.loadTables();
        battle = new ComputerBattle(new(false, 3, ComputerBattle.Side.Plain, ComputerBattle.Side.Plain), true);
        // Steps the battle until something can be built. The screen comes afterwards and finds
        // this phase when it opens.
        while (!battle.table.isBuilding())
        {
            battle.fixedUpdate();
        }

        screen = new TestInterface();
        UIManager.novicePacksStateInLogin = true;
        LogicEventListener.initListener();
        UI_PrefabMgr.showWnd(WND.BATTLE);
        hud = UI_PrefabMgr.isBattle().Found();
        // Marks the first prophecy as ready and lets the dealing of the cards begin, so that the
        // cards are on their way to their places before a test starts.
        hud.ProphesyResultReady = true;
        hud.cards.dealt.PlayForward();
        TestInterface.Wait(0.1f);
    }

    private static Player player => PlayerManager.player;

    /// <summary>
    /// Empty while no warning is visible, so a test can compare "nothing was said" and a certain
    /// text in the same way.
    /// </summary>
    private static string alert => UI_PrefabMgr.getWndVisable(WND.ALERT_MSG) ? UI_PrefabMgr.getWndComponent<UI_Timer>(WND.ALERT_MSG).lbl.Text : "";

    public void Dispose()
    {
        UIManager.novicePacksStateInLogin = false;
        // The screen goes before the battle that it shows.
        screen.Dispose();
        battle.end();
    }

    /// <summary>And not out of the camp, which fades into all other scenes.</summary>
    [Fact]
    public void The_field_comes_out_of_the_black() =>
        Assert.Equal(Vector4.Zero, UI_SaveUIRootGameObject.ins!.cover.Need<Widget>().Colour with { W = 0 });

    /// <summary>
    /// The reasons have an order: gold, then food, then army. With nothing at all only the gold is
    /// named, with 50 gold the food, and with food as well the army. The last row has just enough
    /// of each, and the number of lumberjacks rises by one.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, "Not enough gold: kills bring more (50 needed)")]
    [InlineData(50, 0, 0, "Not enough food: raise the limit (1 needed)")]
    [InlineData(50, 5, 0, "Your army is too small: build fighters (350 needed)")]
    [InlineData(50, 5, 350, "")]
    public void A_lumberjack_that_cant_be_hired_says_what_is_missing_first(int gold, int freeFood, int army, string refusal)
    {
        give(gold, freeFood, army);
        var before = player.sprits.Count;
        TestInterface.Tap(hud.btnFarmer.Object);
        TestInterface.Wait(1);
        Assert.Equal((refusal, refusal.Length == 0 ? before + 1 : before), (alert, player.sprits.Count));
    }

    [Theory]
    [InlineData(1, 5, 20, true)]
    [InlineData(1, 5, 19, false)]
    [InlineData(1, 6, 20, false)]
    [InlineData(2, 5, 20, false)]
    public void Beginners_are_told_how_soon_the_first_creeps_come(int round, short level, int seconds, bool isTold)
    {
        player.level = level;
        // The round is set first, so that it is known when the seconds arrive. The hint needs
        // round 1, level 5 and exactly 20 seconds: the other rows each change one of these and
        // expect silence.
        UIManager.SetLabel(UIManager.EM_BATTLEFIELD_LABEL_ID.WAVE_OF_ATTACKS, round);
        UIManager.SetLabel(CountDown, seconds);
        Assert.Equal(isTold ? $"System: {seconds} seconds until the creeps come" : "", hud.lines.titles[0].Text);
    }

    [Fact]
    public void Who_has_healed_his_king_reads_why_he_cant_again()
    {
        var kings = KingBattle.Instance;
        // The king is healed past the screen, so the button is told by hand whether another
        // healing is possible.
        kings.doTreatment(player.playerID, kings.myKingPos, 1);
        hud.btnKingTreatment.SetActive(kings.canTreat(kings.myKingPos), 0);
        hud.SetKingMode(true);
        TestInterface.Wait(1);
        // The button is inactive now, and a tap on it must still give the reason.
        TestInterface.Tap(hud.btnKingTreatment.Object);
        Assert.Equal(Texts.Get("KingHealedBefore"), alert);
    }

    /// <summary>The finger was on its way to "King", which the button no longer says.</summary>
    /// <param name="picture">How long the first picture takes in which it says "Base".</param>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(1.5f)]
    public void A_tap_in_the_moment_in_which_the_game_shows_the_king_doesn_t_lead_away_from_him(float picture)
    {
        hud.SetKingMode(true);
        // One single frame of the given length. Even one of 1.5 seconds, longer than the wait that
        // suffices below, must not use up the protection: the player has seen just one picture of
        // the new button.
        Frame.Step(picture);
        TestInterface.Tap(hud.btnSwitchHomeAndKing);
        Assert.True(hud.modes.isKing);
        TestInterface.Wait(1);
        TestInterface.Tap(hud.btnSwitchHomeAndKing);
        Assert.False(hud.modes.isKing);
    }

    /// <summary>Creeps had reached his king, and the taps that were to order more of them hit nothing.</summary>
    [Fact]
    public void When_the_view_turns_to_an_attacked_king_the_player_goes_on_sending_creeps()
    {
        TestInterface.Tap(hud.btnOpenWoodMonsterWnd.Object);
        hud.SetKingMode(true);
        TestInterface.Wait(1);
        // The game turned the view here, not the player, so the list of creeps stays open.
        Assert.True(UI_WndWoodMonsterControler.showMode);

        // Whoever asks for the king himself wants to see his tools.
        hud.SetKingMode(false);
        TestInterface.Wait(1);
        // This is the player's own way to the king, in contrast to SetKingMode above, and it
        // closes the list.
        hud.SwitchMode();
        Assert.False(UI_WndWoodMonsterControler.showMode);
    }

    /// <summary>The hand stood on "Base", which gives the king away without a question.</summary>
    [Fact]
    public void Whoever_is_asked_for_his_king_is_led_to_the_button_that_answers()
    {
        hud.SetCatchKingControlNoticIcoVisable(true);
        // Over the base the mark sits on the button that leads to the king. Once the view has
        // turned it must sit on the king's tools and be gone from the button that now leads away.
        Assert.True(hud.modes.isAsked.Active);
        hud.SetKingMode(true);
        TestInterface.Wait(1);
        Assert.True(hud.kingTools.isAsked.ActiveInTree);
        Assert.False(hud.modes.isAsked.Active);
        hud.SetCatchKingControlNoticIcoVisable(false);
        Assert.False(hud.kingTools.isAsked.Active);
    }

    [Fact]
    public void Whoever_wins_a_duel_reads_on_its_ribbon_what_it_has_brought()
    {
        // The message carries its kind, then a 1, then the gold, which the ribbon repeats.
        UIDelegate.Instance.showMsg([(int)MsgType.PKResult, 1, 100]);
        TestInterface.Wait(0.1f);
        Assert.Equal(Texts.Get("GetGold") + "100", UI_PrefabMgr.getWndComponent<UI_DestroySelfGameObject>(WND.PK_VICTORY_EFFECT).prize?.Text);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(500)]
    public void The_axes_card_names_the_whole_price_whatever_one_has(int gold)
    {
        give(gold, 5, 0);
        TestInterface.Wait(0.1f);
        // The expression removes the colour marks in brackets, which change with the gold. The
        // three numbers must not.
        Assert.Equal("60 60 600", System.Text.RegularExpressions.Regex.Replace(hud.economy.wood.LabelB.Found().Text, @"\[[^]]*\]", ""));
    }

    [Fact]
    public void The_hand_points_at_lumberjacks_only_while_one_can_be_hired()
    {
        // Food and army suffice in both rounds, so gold alone decides. The sign has to appear with
        // 100 and disappear again with 0.
        Assert.Equal([true, false], new[] { 100, 0 }.Select(gold =>
        {
            give(gold, 5, 1000);
            TestInterface.Wait(0.1f);
            return hud.economy.farmer.Object.GetInTree<UI_GuideSign>() != null;
        }));
    }

    /// <summary>Computers have the same heroes as players.</summary>
    [Fact]
    public void A_stranger_s_hero_without_equipment_isn_t_shown_in_the_player_s_own()
    {
        const string Name = "h_dafashi";
        // The player owns this hero with a weapon. The sheet may show it when no hero of the field
        // is given, but not for the hero of seat 5 on the other side, who has the same name.
        PlayerManager.Instance.initHeroEquipments([new HeroEquipmentPack { heroname_ = Name, weapon_ = ComputeContext.scriptDataManager.goodsData.equipments[0].getID() }]);
        var details = UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO);
        var kind = new MonsterBasic { name = Name, attackRange = 50, skillNames = [] };
        Assert.True(kind.isHero);
        UIManager.SetDetialInfo(details, kind, null);
        Assert.True(details.weareItems[0].gotItem);
        UIManager.SetDetialInfo(details, kind, new Hero(7, kind, KingBattle.KingPos.East, 5));
        Assert.False(details.weareItems[0].gotItem);
    }

    /// <summary>He had none, said his sheet, while the button beside it named it.</summary>
    [Fact]
    public void The_king_s_sheet_tells_the_skill_that_he_has_learnt()
    {
        ButtonExplanations.Show(hud, 12, "");
        var details = UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO);
        Assert.True(details.goNullSkills.Active);

        // Returns the name of the skill, which is also the name of its picture.
        var learnt = KingMananger.Instance.addKingSkill(KingBattle.Instance.myKingPos, 5);
        Assert.NotNull(learnt);
        // The sheet is filled when it is shown, so it is opened again to take up the new skill.
        ButtonExplanations.Show(hud, 12, "");
        Assert.False(details.goNullSkills.Active);
        Assert.Equal(learnt, Assert.Single(details._skillTable.Object.GetAllInTree<UI_ItemDetialWnd>()).ico.Picture);
    }

    /// <summary>It lay over the guide's words, and the king's lay over its answer.</summary>
    [Fact]
    public void An_invitation_stands_between_the_king_s_words_and_the_news_and_waits_for_what_else_is_there()
    {
        // The invitation waits while the news of a round is shown, so that window is removed
        // before the places are measured.
        UI_PrefabMgr.destroyWnd(WND.ROUND_ALERT);
        UIManager.ShowAlertMsgAtCenter("More gold!", true);
        hud.AddAlertMsg("System: more gold", null, -1);
        UI_PrefabMgr.showWnd(WND.INVITE_NOTICE);
        var notice = UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE);
        notice.Setup("Rowan", UI_Controler_Enter.RL_2V2, (byte)ModelType.Group);
        TestInterface.Wait(1);
        var strip = notice.box.ChildByPath("Strip").Found();
        var words = UI_PrefabMgr.getWnd(WND.ALERT_MSG).ChildByPath("Plate").Found();
        // The strip's upper edge lies below the lower edge of the king's words, and its lower edge
        // above the top of the news.
        Assert.True(edgeOf(strip, 1) < edgeOf(words, -1));
        Assert.True(edgeOf(strip, -1) > hud.lines.news.ToWorld(new Vector3(0, Widget.BoundsOf(hud.lines.news).Top, 0)).Y);

        // Has to be open before the chat's manager is asked for below.
        UI_PrefabMgr.showWnd(WND.MICROPHONE);
        waitsFor(static () => UI_PrefabMgr.showWnd(WND.ROUND_ALERT), static () => UI_PrefabMgr.destroyWnd(WND.ROUND_ALERT));
        waitsFor(static () => UIManager.ShowDetialInfo(Fighter), static () => UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO));
        waitsFor(UI_Chat_Manager.instance.Found().ShowChatUIByCurUIState, UI_Chat_Manager.instance.Found().Fold);

        // Opens something that has precedence and expects the invitation to hide, then closes it
        // and expects it back. It must survive each of the three rounds, so hiding may not end it.
        void waitsFor(Action open, Action close)
        {
            open();
            TestInterface.Wait(0.1f);
            Assert.False(notice.box.Active);
            close();
            TestInterface.Wait(0.1f);
            Assert.True(notice.box.Active);
        }

        // The height of the upper edge for side 1 and of the lower for -1, counted from the
        // middle. World coordinates make pictures of different parents comparable.
        static float edgeOf(SceneObject picture, int side) => picture.ToWorld(new Vector3(0, side * picture.Need<Image>().Size.Y / 2f, 0)).Y;
    }

    /// <summary>His picture lay over what was said, beside the cross.</summary>
    [Fact]
    public void The_king_speaks_beside_the_open_chat()
    {
        UI_PrefabMgr.showWnd(WND.MICROPHONE);
        var chat = UI_Chat_Manager.instance.Found();
        chat.ShowChatUIByCurUIState();
        UIManager.ShowAlertMsgAtCenter("More gold!", true);
        TestInterface.Wait(0.1f);
        var king = UI_PrefabMgr.getWnd(WND.ALERT_MSG).ChildByPath("Plate/King").Found();
        // The king's left edge must lie to the right of the chat's right edge, both in world
        // coordinates.
        Assert.True(king.ToWorld(new Vector3(king.Need<Image>().Area.Left, 0, 0)).X > chat.ChatUnFoldRoot.ToWorld(new Vector3(chat.ChatUnFoldRoot.Need<Panel>().Area.Right, 0, 0)).X);
    }

    /// <summary>Its button has sunk below the edge before it is full.</summary>
    [Fact]
    public void Who_turns_to_his_king_gets_the_lumberjack_that_he_has_just_ordered()
    {
        give(50, 5, 350);
        var before = player.sprits.Count;
        // The view turns in the same moment in which the lumberjack is ordered, while the button
        // is still filling. The order must be carried out although the button is no longer active.
        TestInterface.Tap(hud.btnFarmer.Object);
        hud.SetKingMode(true);
        TestInterface.Wait(1);
        Assert.Equal((before + 1, false), (player.sprits.Count, hud.btnFarmer.Object.ActiveInTree));
    }

    [Fact]
    public void A_card_builds_when_it_is_dragged_off_its_place_and_says_why_not()
    {
        // The card gets its fighter and price by hand, so the test doesn't depend on which cards
        // were dealt.
        var card = hud.btnCreatMonster[2];
        (card.strName, card.numTmp) = (Fighter, 20);
        // One gold short of the price of 20. The same drag with exactly 20 builds.
        give(19, 10, 0);
        Assert.Equal("Not enough gold: kills bring more (20 needed)", drag(card));

        give(20, 10, 0);
        Assert.Equal("", drag(card));
        Assert.Contains(battle.table.getPlayerMonsters(true, false), unit => unit.basicName == Fighter);

        // At 0 the fight begins. From then on a drag is refused for the phase, whatever gold there
        // is.
        hud.SetLabel(CountDown, 0);
        hud.SetBtnActive(UIManager.EM_BATTLEFIELD_BTN_ID.BTN_DRAG_CHOOSE_HERO, false, 0);
        Assert.Equal(Texts.Get("CombatModeErr"), drag(card));
    }

    /// <summary>It shows the strongest that one can pay, and no card goes away below a hand.</summary>
    [Fact]
    public void The_list_of_creeps_moves_when_it_opens()
    {
        const int Round = 20, Few = 14, Many = 20;
        // In rising order, so the price at index Few - 1 lets the player afford the 14 cheapest,
        // and Many - 1 the 20 cheapest.
        var prices = UIAction.Instance.getWoodMonsters().Select(static kind => (int)kind.lumber).Order().ToArray();
        battle.table.roundInfo.curround_ = Round;
        player.changeLumber(prices[Few - 1], true, false);
        var before = open();

        player.changeLumber(prices[Many - 1], true, false);
        // More can be paid and a new round begins while the list is open, yet it must keep its
        // place under the player's finger. It moves to the stronger creeps only when it is opened
        // again.
        hud.OnBuildStart(new LevelInfo { level = Round + 1, monsterName = "7_minbing" }, (byte)CommandLayer.RoundStep.Building);
        TestInterface.Wait(1);
        Assert.Equal(before, place());
        UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER).OnCloseBtnClicked();
        TestInterface.Wait(1);
        Assert.True(open() > before);

        float open()
        {
            hud.OnClickOpenWoodMonsterWnd();
            // The place is read soon after the opening and once more a second later. Both must
            // agree: the list stands at the right creeps from the start and doesn't run there
            // before the player's eyes.
            TestInterface.Wait(0.05f);
            var found = place();
            TestInterface.Wait(1);
            Assert.Equal(found, place());
            return found;
        }

        static float place() => UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER).listLow.Object.LocalPosition.Y;
    }

    [Fact]
    public void An_own_fighter_can_be_dragged_from_their_sheet_which_then_makes_room()
    {
        PlayerManager.Instance.collectedMonsters = [Fighter];
        give(1000, 10, 0);
        TestInterface.Tap(hud.cards.own.Object);
        TestInterface.Wait(1);
        hud.cards.cards[0].SetDragAni("Drag him", false);
        // Held long enough over the field for the sheet to make room while the fighter is still in
        // the hand.
        Assert.Equal("", drag(Scenes.All<UI_ItemBtlSelMonster>().Single().Object, 0.5f));
        Assert.Contains(battle.table.getPlayerMonsters(true, false), unit => unit.basicName == Fighter);

        TestInterface.Wait(1);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_BTL_SEL_MONSTER));
        // The hint how to drag has done its work with the first drag and is gone from the whole
        // screen.
        Assert.Null(hud.Object.GetInTree<UI_GuideDrag>());
    }

    /// <summary>Their hands ran across each other.</summary>
    [Fact]
    public void Only_the_card_that_was_tapped_last_shows_how_to_drag_it()
    {
        foreach (var card in hud.cards.cards[..2])
        {
            card.strName = Fighter;
            TestInterface.Tap(card.Object);
            TestInterface.Wait(0.5f);
        }

        // Counted over the whole screen: the second card's hint must have ended the first one's.
        Assert.Single(hud.Object.GetAllInTree<UI_GuideDrag>());
    }

    /// <summary>They lie on one place: a tap on a creep chose the fighter above it. And the hint how to drag him played over what had opened.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Own_fighters_make_room_for_creeps_heroes_players_and_the_king(int opened)
    {
        UIManager.novicePacksStateInLogin = true;
        PlayerManager.Instance.collectedMonsters = [Fighter];
        give(1000, 10, 0);
        TestInterface.Tap(hud.cards.own.Object);
        TestInterface.Wait(1);
        Assert.True(UI_PrefabMgr.getWndVisable(WND.WND_BTL_SEL_MONSTER));
        // Choosing the fighter starts the hint at his card. The tap that follows has to end the
        // hint as well as the sheet.
        Scenes.All<UI_ItemBtlSelMonster>().Single().OnBtnPressed();
        TestInterface.Tap(new[] { hud.btnOpenWoodMonsterWnd.Object, hud.btnChooseHero.Object, hud.players.button.Object, hud.modes.button }[opened]);
        TestInterface.Wait(1);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_BTL_SEL_MONSTER));
        Assert.Null(hud.cards.own.Object.GetInTree<UI_GuideDrag>());
    }

    /// <summary>They lie on one place, and the prepared words were hidden below the others.</summary>
    /// <param name="between">Seconds. Quick fingers are there before a sheet has opened.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(0.1f)]
    public void What_opens_over_the_field_sends_away_what_was_open(float between)
    {
        PlayerManager.Instance.collectedMonsters = [Fighter];
        // The menu of a unit is one of the sheets below and needs somebody standing in the field.
        var standing = buildOne();
        (Action Open, Func<bool> IsOpen)[] sheets =
        [
            (() => tap(hud.btnOpenWoodMonsterWnd), static () => UI_WndWoodMonsterControler.showMode),
            (() => tap(hud.cards.own), static () => UI_PrefabMgr.getWndVisable(WND.WND_BTL_SEL_MONSTER)),
            (() => tap(hud.btnChooseHero), () => hud.chooseHeroCtl is { isOpen: true }),
            (() => tap(hud.players.button), () => hud.infoPanVisable),
            (hud.words.Open, static () => Scenes.All<UI_ControlerBtlChat>().Any(static words => words.Object.ActiveInTree)),
            (() => hud.ShowMenu(standing.monsterID, 0, null), () => hud.menu.whose != null)
        ];
        // The six sheets make 30 ordered pairs. Nothing is closed between them, so the sheet left
        // open by one pair has to give way to the first of the next as well.
        foreach (var (first, second) in sheets.SelectMany(first => sheets.Where(second => second != first), static (first, second) => (first, second)))
        {
            first.Open();
            hud.cards.cards[0].SetDragAni("Drag him", false);
            // After 0.1 seconds the first sheet is still on its way in, and the second must send
            // it away nevertheless.
            TestInterface.Wait(between);
            second.Open();
            TestInterface.Wait(1);
            Assert.Null(hud.cards.cards[0].Object.GetInTree<UI_GuideDrag>());
            // Exactly the second sheet may be open. If it is the third of the list, the expected
            // row is false, false, true, false, false, false.
            Assert.Equal(sheets.Select(sheet => sheet == second), sheets.Select(static sheet => sheet.IsOpen()));
        }

        // So it does with the offer of prophecy cards.
        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        sheets[0].Open();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_QUICKBUY));

        // Some sheets cover the button.
        static void tap(UI_BattlefieldBtn button)
        {
            // Press, release and tap are sent to the button itself, since a tap by the pointer
            // would hit the sheet above it.
            ITouchListener touched = button;
            touched.OnPress(true);
            touched.OnPress(false);
            button.Need<TouchArea>().Tap();
        }
    }

    /// <summary>The list of creeps, which closes then, would take the camera back from the yard.</summary>
    [Fact]
    public void Whoever_touches_a_unit_goes_on_looking_at_it()
    {
        var standing = buildOne();
        TestInterface.Tap(hud.btnOpenWoodMonsterWnd.Object);
        TestInterface.Wait(1);
        // Taken while the list of creeps is open. Closing the list must not move the camera from
        // here, not even a second later.
        var view = CameraHelper.MainCamera.Found().Object.Position;
        hud.ShowMenu(standing.monsterID, 0, null);
        TestInterface.Wait(1);
        Assert.Equal(view, CameraHelper.MainCamera.Object.Position);
    }

    /// <summary>The plate lay on his own line.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_looks_at_the_table_of_players_when_a_round_begins_reads_there_who_comes(bool opensLater)
    {
        // If the table is open first, the plate with the news must not appear. If it is opened
        // later, the plate has appeared and must go. In both cases the table itself tells the size
        // of the wave.
        if (!opensLater)
        {
            hud.players.Show();
        }

        hud.OnBuildStart(ComputeContext.scriptDataManager.needLevelInfo(2), (byte)CommandLayer.RoundStep.Building);
        TestInterface.Wait(0.1f);
        Assert.Equal(opensLater, UI_PrefabMgr.getWndVisable(WND.ROUND_ALERT));
        if (opensLater)
        {
            hud.players.Show();
        }

        Assert.False(UI_PrefabMgr.getWndVisable(WND.ROUND_ALERT));
        Assert.Equal(hud.rounds.waveArmy, hud.players.table.lblSysMonsterCbtNum.Text);
    }

    /// <summary>Two lanes share one wave.</summary>
    [Theory]
    [InlineData(Table.Rule1V1)]
    [InlineData(Table.Rule2V2)]
    public void A_round_tells_the_army_that_its_wave_takes(int rule)
    {
        var alone = (int)ComputeContext.scriptDataManager.needLevelInfo(2).troops;
        var before = battle.table.ruleID;
        // The rule is changed for this one call and put back before the check, so that a failure
        // leaves the battle as it was.
        battle.table.ruleID = rule;
        hud.OnBuildStart(ComputeContext.scriptDataManager.needLevelInfo(2), (byte)CommandLayer.RoundStep.Building);
        TestInterface.Wait(0.1f);
        battle.table.ruleID = before;
        // The same number is expected under both rules: it must not be doubled for two lanes.
        Assert.Equal($"{alone}", hud.rounds.waveArmy);
    }

    /// <summary>For all the gold that there is.</summary>
    private Monster buildOne(string kind = Fighter, int gold = 20)
    {
        // Uses the same way as a player: a card with this kind and price, exactly that much gold,
        // and a drag. Afterwards no gold is left, which some tests rely on. If the drag is
        // refused, First finds nobody and throws.
        var card = hud.btnCreatMonster[2];
        (card.strName, card.numTmp) = (kind, gold);
        give(gold, 10, 0);
        drag(card);
        // The battle takes up the order in its next step. Before that the unit may not be in the
        // table yet.
        battle.fixedUpdate();
        return battle.table.getPlayerMonsters(true, false).First(unit => unit.basicName == kind);
    }

    /// <summary>It would look affordable with gold alone.</summary>
    [Fact]
    public void A_hero_s_next_level_names_the_army_that_it_takes_while_the_player_s_is_smaller()
    {
        var kind = UIAction.Instance.getHeros()[0];
        var hero = buildOne(kind.name, kind.gold);
        // The army that each step up takes. With 0, 0, 300 the first one above zero is at index 2,
        // so the hero is raised to that level and his next step needs 300.
        var armies = kind.upgradeInfo.Found().troops;
        ((Hero)hero).upgrade(Array.FindIndex(armies, static army => army > 0), null, hero.logicPosV2, false);
        var needed = armies[hero.level];
        hud.ShowMenu(hero.monsterID, 0, new() { [kind.name] = 1 });
        // One short of what is needed: the army is named and the arrow of a possible upgrade stays
        // hidden.
        give(1000, 10, needed - 1);
        var item = hud.menuUpItem.Found();
        var army = item.army.Found();
        Assert.Equal((true, $"{needed}", false), (army.Object.Active, army.Text, item.arroAni.Found().Active));

        item.OnClickBtn();
        Assert.Equal($"Your army is too small: build fighters ({needed} needed)", alert);
        // A refused tap leaves the menu open with the same entry.
        Assert.Same(item, hud.menuUpItem);

        // With exactly enough the two change places, without the menu being opened again.
        give(1000, 10, needed);
        Assert.Equal((false, true), (army.Object.Active, item.arroAni.Active));
    }

    /// <summary>Gold comes and goes while the menu is open.</summary>
    [Fact]
    public void An_upgrade_is_paid_with_what_one_has_when_one_taps_it()
    {
        var unit = buildOne();
        var upgrade = UIAction.Instance.getUpgradeMonsterInfo(unit).Found()[0];
        hud.ShowMenu(unit.monsterID, 0, new() { [upgrade.name] = upgrade.gold });
        // The fighter has used up all the gold, so the upgrade can't be paid when the menu opens.
        Assert.False(hud.menuUpItem.Found().arroAni.Found().Active);

        // The menu stays open and has to notice the new gold, both in its arrow and in what a tap
        // does.
        give(1000, 10, 0);
        Assert.True(hud.menuUpItem.arroAni.Found().Active);
        hud.menuUpItem.OnClickBtn();
        Assert.DoesNotContain("Not enough gold", alert);
    }

    /// <summary>The hand finds it without a look.</summary>
    [Fact]
    public void The_sale_has_the_same_place_beside_a_fighter_without_upgrades()
    {
        var unit = buildOne();
        // The menu is built once with an upgrade and once without. The sale must have the same X
        // in both, to a hundredth.
        Assert.Equal(saleWith(new() { [Fighter] = 20 }), saleWith([]), 0.01f);

        float saleWith(Dictionary<string, int> upgrades)
        {
            hud.ShowMenu(unit.monsterID, 10, upgrades);
            return hud.menu_itemList.Find(static item => item.Need<UI_ItemBtlMenu>().type == UI_ItemBtlMenu.EM_ITEM_TYPE.SALE).Found().LocalPosition.X;
        }
    }

    /// <summary>The guide's lock outlasts a change of gold.</summary>
    [Fact]
    public void The_price_of_what_the_guide_locks_stays_grey()
    {
        var item = UI_PrefabMgr.getPrefab(WND.ITEM_MENU_MONSTER).Copy(parent: hud.Object).Get<UI_ItemBtlMenu>();
        item.Found().needMoneyNum = 30;
        item.Lock();
        // The first call could pay the price of 30 and the second could not. Neither may replace
        // the grey of the lock.
        item.ShowWhetherPaid(100, 0, Vector4.One);
        item.ShowWhetherPaid(0, 0, Vector4.One);
        Assert.Equal(Styles.Colour("shaded"), item.LabelA.Found().Colour);
    }

    /// <summary>Their sheet rises over it, and in the fight nothing can be built.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Opening_the_heroes_ends_the_hint_how_to_drag_and_so_does_the_fight(bool isOpened)
    {
        hud.btnCreatMonster[^1].SetDragAni("Drag him", false);
        Assert.NotNull(hud.btnCreatMonster[^1].Object.GetInTree<UI_GuideDrag>());
        // Two ways to the same end: the sheet of heroes opens, or the countdown reaches 0 and the
        // fight begins.
        if (isOpened)
        {
            hud.OnClickOpenHeroWnd();
        }
        else
        {
            hud.SetLabel(CountDown, 0);
        }

        Assert.Null(hud.btnCreatMonster[^1].Object.GetInTree<UI_GuideDrag>());
    }

    /// <summary>Half of its words would stand behind their list.</summary>
    [Fact]
    public void Opening_the_creeps_ends_the_hint_at_the_own_fighter()
    {
        hud.cards.own.SetGuideAni("Here", false);
        Assert.NotNull(hud.cards.own.Object.GetInTree<UI_GuideSign>());
        hud.creeps.Open();
        Assert.Null(hud.cards.own.Object.GetInTree<UI_GuideSign>());
    }

    [Fact]
    public void Nobody_is_told_what_to_buy_in_a_replay()
    {
        // First shows that the sign does appear in a battle of one's own. Otherwise its absence in
        // the replay would prove nothing.
        hud.btnFarmer.SetGuideAni("", false);
        Assert.NotNull(hud.btnFarmer.Object.GetInTree<UI_GuideSign>());
        hud.btnFarmer.HideGuide();

        ComputeContext.battleManager._replay = true;
        hud.btnFarmer.SetGuideAni("", false);
        ComputeContext.battleManager._replay = false;
        Assert.Null(hud.btnFarmer.Object.GetInTree<UI_GuideSign>());
    }

    [Fact]
    public void Sparks_mark_a_tap_for_a_moment_and_a_new_tap_begins_them_anew()
    {
        var mark = hud.Object.GetInTree<UI_PointerAni>(hiddenToo: true);
        mark.Found().Play();
        TestInterface.Wait(0.4f);
        // After 0.4 seconds no new sparks come, but the object stays active so that those in the
        // air can fade.
        Assert.Equal((false, true), (mark.effect.enableEmit, mark.Object.Active));
        mark.Play();
        Assert.True(mark.effect.enableEmit);
        // The second tap restarts the time: 1.4 seconds after it the mark is still there, though
        // 1.8 have passed since the first. At 1.7 it is gone.
        TestInterface.Wait(1.4f);
        Assert.True(mark.Object.Active);
        TestInterface.Wait(0.3f);
        Assert.False(mark.Object.Active);
    }

    [Fact]
    public void The_last_seconds_fly_up_and_the_fight_shows_what_is_left_of_both_sides()
    {
        List<string> digits = [];
        foreach (var seconds in new[] { 9, 3, 2, 1, 0 })
        {
            hud.SetLabel(CountDown, seconds);
            // Collected after each change. A digit flies only when the seconds have gone down by
            // one from a low number: 3 comes after 9 and doesn't, while 2, 1 and 0 do.
            digits.AddRange(hud.clock.digits.GetAllInTree<Image>().Select(digit => digit.Picture));
        }

        // 3 didn't follow upon 4.
        Assert.Equal(["tm_2", "tm_1", "tm_0"], digits);
        // At 0 the clock gives way to the numbers of both sides, which have at least two digits: 7
        // reads "07", 100 stays as it is.
        Assert.False(hud.clock.time.Object.ActiveInTree);

        hud.SetLabel(UIManager.EM_BATTLEFIELD_LABEL_ID.MONSTER_WEST, 7);
        hud.SetLabel(UIManager.EM_BATTLEFIELD_LABEL_ID.MONSTER_EAST, 100);
        Assert.Equal(("07", "100"), (hud.clock.west.Text, hud.clock.east.Text));
        Assert.True(hud.clock.west.Object.ActiveInTree);
    }

    /// <summary>Whoever reads the chat during a battle doesn't want to fly away over the field.</summary>
    [Fact]
    public void The_wheel_turns_a_list_or_the_camera_but_never_both()
    {
        var list = new SceneObject("List");
        list.SetParent(hud.Object, keepWorldPlacement: false);
        // A depth far above the rest makes this list the topmost thing under the pointer.
        var panel = list.Add<Panel>();
        (panel.Size, panel.Depth) = (new Vector2(300, 300), 1000);
        list.Add<ScrollView>();
        Input.ReportPointer(InterfaceRoot.ToPixel(list.Position));
        TestInterface.Wait(0.1f);
        var before = height();
        turn();
        Assert.Equal(before, height());

        // The pointer stays where it is, so the removed list alone makes the difference: the same
        // turn of the wheel now lowers the camera.
        list.ReleaseNow();
        turn();
        Assert.True(height() < before);

        static float height() => CameraHelper.MainCamera.Found().Object.Position.Y;

        static void turn()
        {
            Input.ReportWheel(1);
            TestInterface.Wait(0.1f);
        }
    }

    [Fact]
    public void What_is_said_while_the_map_loads_is_read_when_the_screen_is_there()
    {
        UI_PrefabMgr.destroyWnd(WND.BATTLE);
        // Clears the seats of the earlier window, so that this is like the first loading of a
        // battle.
        UI_Controler_BattleField.seats.Take(null);
        LogicEventListener.initListener();
        // Said while no battle window exists. The words have to be kept and stand in the first
        // line when it opens.
        UIDelegate.Instance.showChart(player.playerID, 1, ConvertHelper.ToUTFBytes("Good luck"), 1);
        UI_PrefabMgr.showWnd(WND.BATTLE);
        Assert.Equal($"{player.playerName}: Good luck", Markup.Strip(UI_PrefabMgr.isBattle().Found().lines.texts[0].text));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_link_that_broke_while_the_map_loaded_is_told_of(bool isLost)
    {
        UI_PrefabMgr.destroyWnd(WND.BATTLE);
        // Set before the window opens, which has to read the flag itself because no message about
        // the break will follow.
        ComputeContext.battleManager.networkDisconnected_ = isLost;
        UI_PrefabMgr.showWnd(WND.BATTLE);
        Assert.Equal(isLost, UI_PrefabMgr.isBattle().Found().lines.offline.Active);
        ComputeContext.battleManager.networkDisconnected_ = false;
    }

    /// <summary>He would have a gift for his first battles, and no offer to learn the game.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_only_watches_has_fought_no_battle(bool watches)
    {
        UI_PrefabMgr.destroyWnd(WND.BATTLE);
        UI_Controler_BattleField.seats.Take(null);
        (UIManager.enteredBattle, ComputeContext.battleManager._replay) = (false, watches);
        // Opening the window is what counts as entering a battle, unless a replay is running at
        // that moment.
        UI_PrefabMgr.showWnd(WND.BATTLE);
        // Put back before the check, so that a failure doesn't leave later tests in a replay.
        ComputeContext.battleManager._replay = false;
        Assert.Equal(!watches, UIManager.enteredBattle);
    }

    [Fact]
    public void The_newest_three_messages_stay_and_players_cant_write_markup()
    {
        foreach (var text in new[] { "a", "b", "c", "d" })
        {
            UIManager.ShowAlertMsg(text);
        }

        // Three lines hold four messages, newest first, so "a" has fallen out.
        Assert.Equal(["d", "c", "b"], hud.lines.titles.Select(line => line.Text));

        // Both still stand there, and saying them again must not give a second line to either.
        UIManager.ShowAlertMsg("c");
        UIManager.ShowAlertMsg("d");
        Assert.Equal(["d", "c", "b"], hud.lines.titles.Select(line => line.Text));

        UIDelegate.Instance.showChart(player.playerID, 1, ConvertHelper.ToUTFBytes("[ff0000]red"), 1);
        Assert.Equal(Texts.Get("TeamMsgTitle"), hud.lines.titles[0].Text);
        // Strip removes the game's own markup. The player's "[ff0000]" is still readable after it,
        // so it was shown as text and not as a colour.
        Assert.Equal($"{player.playerName}: [ff0000]red", Markup.Strip(hud.lines.texts[0].text));

        // Nobody at the table has this number, so the words are dropped: "d" is still in the
        // second line, below the chat message.
        UIDelegate.Instance.showChart(player.playerID + 1000, 1, ConvertHelper.ToUTFBytes("not at the table"), 1);
        Assert.Equal("d", hud.lines.titles[1].Text);
    }

    /// <summary>Ends of words stood beside the card, and a newcomer's hints faded behind it.</summary>
    [Fact]
    public void News_wait_while_a_fighters_card_lies_over_them()
    {
        UIManager.ShowAlertMsg("Drag a fighter into your field.");
        hud.lines.ShowLobby(4, new ChartPack { name_ = "Mira", context_ = "hello" });
        UIManager.ShowDetialInfo(Fighter);
        // Much longer than news usually stand. Time under the card must not count, or they would
        // be gone when it closes.
        TestInterface.Wait(20);
        Assert.Equal((false, false), seen());
        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        TestInterface.Wait(1);
        Assert.Equal((true, true), seen());

        // The chat can be open for longer than they are true.
        UI_PrefabMgr.showWnd(WND.MICROPHONE);
        // Unlike the card, the chat ends the news: it is open for a tenth of a second, and they
        // don't come back after it.
        UI_Chat_Manager.instance.Found().ShowChatUIByCurUIState();
        TestInterface.Wait(0.1f);
        UI_Chat_Manager.instance.Found().Fold();
        TestInterface.Wait(0.1f);
        Assert.Equal((false, false), seen());

        (bool, bool) seen() => (hud.lines.titles[0].Object.ActiveInTree, hud.lines.lobbyTitle.Object.ActiveInTree && hud.lines.lobby.Need<Panel>().Alpha > 0);
    }

    [Theory]
    [InlineData(3, "hello", "Guild", "Mira: hello", false)]
    [InlineData(4, "hello", "World", "Mira: hello", true)]
    [InlineData(11, "", "Team", "Mira: voice message", false)]
    public void What_is_said_outside_the_battle_shows_with_its_place_own_words_too(int talk, string spoken, string where, string words, bool isOwn)
    {
        UI_PrefabMgr.showWnd(WND.MICROPHONE);
        var speaker = PlayerManager.player.playerID + (isOwn ? 0 : 1);
        // Words that are empty in the data row stand for a recording, for which the line shows
        // "voice message".
        var content = spoken == "" ? ChatContent.kAudio : ChatContent.kText;
        PlayerDelegate.Instance.worldChartResponse.Found().Invoke(
            new MessagePack { messagetype_ = (short)talk },
            new ChartPack { playerid_ = speaker, name_ = "Mira", contexttype_ = content, context_ = spoken, sendtime_ = talk });
        var (title, text) = (hud.lines.lobbyTitle, hud.lines.lobbyText);
        Assert.Equal((where, words), (title.Text, Markup.Strip(text.text)));
        // The words begin to the right of the printed end of the title, however long the name of
        // the place is.
        Assert.True(text.Object.LocalPosition.X >= title.Object.LocalPosition.X + title.PrintedSize.X);
    }

    [Fact]
    public void The_other_side_keeps_its_numbers_to_itself_until_the_duel()
    {
        App.allVisible = false;
        TestInterface.Tap(hud.goInfoBtn.Object);
        TestInterface.Wait(0.05f);
        // Line n belongs to seat n + 1, and only lines with somebody on the seat may be shown.
        var seated = Enumerable.Range(0, 8).Where(line => battle.table.getPlayerByPos((byte)(line + 1)) != null).ToArray();
        Assert.Equal(seated, Enumerable.Range(0, 8).Where(line => hud.infoPanList[line].Object.ActiveInTree));
        // Two seats are taken: the player reads his own gold, and a star in place of the other's.
        Assert.Equal([$"{player.golds}", "*"], seated.Select(line => hud.infoPanList[line].lblGolds.Text));

        // In the building phase of a duel the stars have to give way to numbers.
        hud.OnBuildStart(new LevelInfo { level = -10 }, (byte)CommandLayer.RoundStep.PKBuilding);
        TestInterface.Wait(0.05f);
        Assert.DoesNotContain("*", seated.Select(line => hud.infoPanList[line].lblGolds.Text));
    }

    /// <summary>However one has come into the battle: chosen it, been invited, or returned.</summary>
    [Theory]
    [InlineData(71, false)]
    [InlineData(72, true)]
    [InlineData(74, false)]
    public void Prepared_words_are_there_for_teammates(int rule, bool isOffered)
    {
        var before = battle.table.ruleID;
        // The rule is set just for Begin, which decides by it, and is put back before the check.
        // Of the three rules tried, 72 offers the words.
        battle.table.ruleID = rule;
        hud.words.Begin();
        battle.table.ruleID = before;
        Assert.Equal(isOffered, hud.words.Object.Active);
    }

    /// <summary>A new round says much in that moment, and three lines are all there is.</summary>
    [Fact]
    public void Who_has_left_is_still_told_after_the_news_of_the_round()
    {
        UIManager.OnPlayerLeave(new Player { playerName = "Ann" }, true);
        // Three messages fill all three lines, so the one about Ann is pushed out at once. It has
        // to stand on top after 3.5 seconds nevertheless.
        Array.ForEach(["a", "b", "c"], static text => UIManager.ShowAlertMsg(text));
        TestInterface.Wait(3.5f);
        Assert.Equal("System: Ann has left the battle.", hud.lines.titles[0].Text);
    }

    /// <summary>So everybody reads them in his own language.</summary>
    [Fact]
    public void Prepared_words_travel_as_their_numbers_and_unknown_numbers_say_nothing()
    {
        // Without the practice mode the words go to the server's listener, which is replaced by a
        // recorder here.
        App._pvc = false;
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out var sent));
        hud.OnTextChatBtnClicked();
        var words = hud.Object.GetInTree<UI_ControlerBtlChat>().Found();
        foreach (var number in new[] { 0, 7 })
        {
            // The choice is made by its text in the present language, but what travels is the
            // number behind it.
            words.OnPreDicItemClicked(Texts.Get($"BTL_PREDIC_CHAT_{number}"));
        }

        // Recorder and mode are put back before the first check, so that a failure can't leave
        // them behind.
        CommandLayer.Instance.setRequestListener(null);
        App._pvc = true;
        Assert.Equal(["0", "7"], sent.calls.Where(static call => call.name == "chart").Select(static call => ConvertHelper.ToUTFString((byte[])call.args[^1].Found())));

        // A number that names no phrase, with markup in front. Nothing of it may be shown.
        UIDelegate.Instance.showChart(player.playerID, ChatContent.kPhrase, ConvertHelper.ToUTFBytes("[ff0000]99"), 1);
        Assert.Equal("", hud.lines.texts[0].text);
    }

    [Fact]
    public void The_way_back_leads_through_what_is_open()
    {
        // The way back has an order. What is carried in the hand goes first, then the table of
        // players, then open sheets, and the view of the king last.
        new SceneObject("In hand").Add<AgentMoveController>();
        Assert.True(hud.GoBack());
        Assert.False(AgentMoveController.isMoving);

        hud.onShowInfoPan();
        Assert.True(hud.GoBack());
        Assert.False(hud.infoPanVisable);

        TestInterface.Tap(hud.btnOpenWoodMonsterWnd.Object);
        TestInterface.Wait(1);
        UIManager.ShowDetialInfo(Fighter);
        // One step back closes the creeps and the sheet of details together.
        Assert.True(hud.GoBack());
        TestInterface.Wait(1);
        Assert.False(UI_WndWoodMonsterControler.showMode);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.DETIAL_INFO));

        TestInterface.Tap(hud.btnSwitchHomeAndKing);
        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        TestInterface.Wait(1);
        // The offer lies over the king's view, so the first step closes the offer alone, and the
        // second leads back to the base.
        Assert.True(hud.GoBack());
        TestInterface.Wait(0.5f);
        Assert.False(UI_PrefabMgr.getWndVisable(WND.WND_QUICKBUY));
        Assert.True(hud.modes.isKing);
        Assert.True(hud.GoBack());
        Assert.False(hud.modes.isKing);
        // Nothing is left to close, which the result tells the caller.
        Assert.False(hud.GoBack());
    }

    [Fact]
    public void Held_the_switch_to_the_king_tells_what_it_is_for()
    {
        // Runs what a long press would start, without waiting for its time.
        hud.btnSwitchHomeAndKing.Need<TouchArea>().LongPressed.Run(hud.btnSwitchHomeAndKing);
        Assert.Equal(Texts.Get("HomeModeBtn_Discription"), UI_PrefabMgr.getWndComponent<UI_Controler_TmpInfo>(WND.HINT_TEXT).lbl.Text);
    }

    [Fact]
    public void The_creeps_can_be_closed_while_they_still_slide_in()
    {
        TestInterface.Tap(hud.btnOpenWoodMonsterWnd.Object);
        // So short that the list is still moving in. The step back must reach it even then.
        TestInterface.Wait(0.06f);
        Assert.True(hud.GoBack());
        TestInterface.Wait(1);
        Assert.False(UI_WndWoodMonsterControler.showMode);
    }

    /// <summary>Otherwise another one, whom the player only reads about, would be taken for the one in the field.</summary>
    [Fact]
    public void The_hero_of_the_last_battle_is_marked_among_the_others()
    {
        // Not the first hero of the list, so that a sheet that simply picks the first one fails.
        var ready = UIAction.Instance.getHeros()[1].name;
        hud.SetChooseHeroBtnIcoName(ready);
        hud.OnClickOpenHeroWnd();
        var heroes = hud.chooseHeroCtl.Found();
        Assert.Equal([ready], heroes.itemList.Where(static card => card.glow is { Active: true }).Select(static card => card.strName));
        Assert.Equal(Texts.Get(ready), heroes.lblHeroName.Text);
    }

    /// <summary>He could choose another kind beside the one that stood in his field.</summary>
    [Fact]
    public void Whoever_is_called_back_into_his_battle_finds_his_own_kind_in_the_card()
    {
        var account = PlayerManager.Instance;
        var (key, before) = (player.playerID + "own_fighter", account.collectedMonsters);
        account.collectedMonsters = ["1_kulouzhanshi", "1_xueren"];
        List<string> cards = [];
        foreach (var isCalledBack in new[] { true, false, true })
        {
            // The sheet has to be built anew in each round, because its locks follow the card as
            // it is at that moment.
            UI_PrefabMgr.destroyWnd(WND.WND_BTL_SEL_MONSTER);
            // The first two rounds start with a saved kind, the third with what the second has
            // left. Called back, the player finds his kind and the other one locked. In a new
            // battle the card is empty, and the saved kind is forgotten too, so the third round
            // finds nothing although he is called back.
            Preferences.SetText(key, cards.Count < 2 ? "1_xueren" : Preferences.GetText(key));
            (hud.cards.own.strName, hud.building.isOwnBuilt) = ("", false);
            var visit = Session.Current.Part<RoomVisit>();
            (visit.isInvited, visit.mode) = (isCalledBack, ModelType.Personal);
            hud.building.RecallOwnFighter();
            UI_PrefabMgr.showWnd(WND.WND_BTL_SEL_MONSTER);
            cards.Add($"{hud.cards.own.strName} {Scenes.All<UI_ItemBtlSelMonster>().Count(static item => item.goLock.Active)}");
        }

        account.collectedMonsters = before;
        Assert.Equal(["1_xueren 1", " 0", " 0"], cards);
    }

    [Fact]
    public void A_hero_who_is_too_dear_has_his_price_in_the_colour_of_all_such_cards()
    {
        var hero = UIAction.Instance.getHeros()[0];
        hud.cards.SetHero(hero.name);
        hud.building.OpenHeroes();
        // One below the price and exactly the price. The card and the hero's entry in the open
        // sheet must agree in both cases.
        foreach (var gold in new int[] { hero.gold - 1, hero.gold })
        {
            hud.purse.shownGold = gold;
            hud.cards.ShowWhetherPaid();
            var colour = gold < hero.gold ? hud.cards.tooDear : hud.cards.payable;
            Assert.Equal((colour, colour), (hud.btnChooseHero.LabelA.Found().Colour, hud.chooseHeroCtl.Found().itemList[0].LabelA.Found().Colour));
        }
    }

    /// <summary>Its card went on telling what he costs.</summary>
    [Fact]
    public void A_hero_who_comes_back_with_his_battle_is_in_his_card()
    {
        hud.cards.SetHero(UIAction.Instance.getHeros()[0].name);
        // Put on the table directly, past the card, as with a hero who was there already. The card
        // must find this out by itself.
        battle.table.addHero(int.MaxValue, player.position);
        TestInterface.Wait(0.1f);
        Assert.Equal(Texts.Get("battle.hero"), hud.btnChooseHero.LabelA.Found().Text);
    }

    /// <summary>The server believes nothing of an army with a hero whom its player doesn't own.</summary>
    [Fact]
    public void Only_a_hero_of_the_account_stands_ready()
    {
        var (key, account, heroes) = (player.playerID + "saved_hero_name", PlayerManager.Instance, UIAction.Instance.getHeros());
        var before = account.heroEquipmentPacks;
        account.heroEquipmentPacks = [new() { heroname_ = heroes[0].name }];
        hud.btnChooseHero.strName = "";
        List<string> offered = [];
        // The hero who isn't owned comes first, while the card is still empty. In the other order
        // the name from the first round would hide whether he was offered.
        foreach (var built in new[] { heroes[1].name, heroes[0].name })
        {
            Preferences.SetText(key, built);
            hud.building.OfferLastHero();
            offered.Add(hud.btnChooseHero.strName);
        }

        Preferences.Remove(key);
        account.heroEquipmentPacks = before;
        Assert.Equal(["", heroes[0].name], offered);
    }

    [Fact]
    public void The_list_of_creeps_makes_room_for_the_heroes()
    {
        TestInterface.Tap(hud.btnOpenWoodMonsterWnd.Object);
        TestInterface.Wait(1);
        Assert.True(UI_WndWoodMonsterControler.showMode);
        TestInterface.Tap(hud.btnChooseHero.Object);
        // Checked without a wait: the list counts as closed from the tap on, not when it has slid
        // out.
        Assert.False(UI_WndWoodMonsterControler.showMode);
    }

    [Fact]
    public void Creeps_dont_recharge_while_the_player_has_halted_the_battle()
    {
        Assert.True(hud.isTraining);
        TestInterface.Tap(hud.btnOpenWoodMonsterWnd.Object);
        var creep = hud.wnd_wood_controller_.Found().Object.GetInTree<UI_ItemCreateMonsterHandler>(hiddenToo: true).Found();
        // Orders until it is refused, so that the creep is used up and has to recharge.
        while (creep.OnCreateWoodMonster())
        {
        }

        TestInterface.Wait(0.1f);
        var missing = creep.cdSlider.Value;
        App._pvcPaused = true;
        TestInterface.Wait(0.2f);
        // Equal to the last digit after 0.2 seconds of pause. Once the pause is lifted, the
        // missing part must shrink again.
        Assert.Equal(missing, creep.cdSlider.Value);
        App._pvcPaused = false;
        TestInterface.Wait(0.2f);
        Assert.True(creep.cdSlider.Value < missing);
    }

    [Fact]
    public void A_purchase_tells_how_many_prophecy_cards_there_are()
    {
        // Each call brings the new total, not what was added: after 3 and 5 the card says 5, not
        // 8.
        Array.ForEach([3, 5], cards => hud.cards.OnBought(Goods.GoodsType.Prop, 1, cards));
        Assert.Equal("x5", hud.btnRandom.LabelA.Found().Text);
    }

    [Fact]
    public void A_prophecy_shines_until_the_last_one_is_drawn()
    {
        App.robotTest = false;
        // Shines after 0 and 9 drawn cards and stops at 10. The same screen is used throughout, so
        // the last round also shows that an earlier shine is taken away.
        Assert.Equal([true, true, false], Array.ConvertAll<byte, bool>([0, 9, 10], drawn =>
        {
            player.curProphesyIndex = drawn;
            hud.cards.Take(new LinkedList<string>(), 0);
            TestInterface.Wait(1.5f);
            return hud.btnRandom.Object.GetInTree<UI_DestroySelfGameObject>() != null;
        }));
    }

    /// <summary>He has no mate who could lead the king, and need not ask for him.</summary>
    [Theory]
    [InlineData("", "KING_SKILL_EMPTY_DIS")]
    [InlineData(KingMananger.King_QuakeGround, "KingErrorNoMp")]
    public void Who_plays_alone_reads_what_his_king_lacks(string skill, string reason)
    {
        hud.SetKingSkillIco(skill);
        // The button is inactive in both cases. Without a skill the lack of one is the reason,
        // with a skill the king's strength for it.
        hud.SetBtnActive(UIManager.EM_BATTLEFIELD_BTN_ID.BTN_KING_SKILL, false, 0);
        ((ITouchListener)hud.btnKingSkill).OnPress(true);
        Assert.Equal(Texts.Get(reason), alert);
    }

    [Fact]
    public void Who_holds_the_kings_skill_to_read_about_it_doesnt_use_it()
    {
        hud.SetKingMode(true);
        TestInterface.Wait(1);
        hud.SetBtnActive(UIManager.EM_BATTLEFIELD_BTN_ID.BTN_KING_SKILL, true, 0);
        var (button, used) = (hud.btnKingSkill, 0);
        UIManager.ui_event_KingSkillEnd += use;
        // Pressed twice: the first time a long press comes before the release and must keep the
        // skill from being used, the second time the release uses it. So one use is counted.
        foreach (var reads in (bool[])[true, false])
        {
            ((ITouchListener)button).OnPress(true);
            if (reads)
            {
                button.Need<TouchArea>().LongPressed.Run(button.Object);
            }

            ((ITouchListener)button).OnPress(false);
        }

        // The event is static, so the handler is taken off before the check can fail.
        UIManager.ui_event_KingSkillEnd -= use;
        Assert.Equal(1, used);

        void use(object? sender) => used++;
    }

    [Fact]
    public void The_table_of_players_and_the_creeps_take_turns()
    {
        // There and back again, so that each of the two is seen to send the other away.
        foreach (var creeps in (bool[])[true, false, true])
        {
            TestInterface.Tap(creeps ? hud.btnOpenWoodMonsterWnd.Object : hud.goInfoBtn.Object);
            TestInterface.Wait(1);
            Assert.Equal((creeps, !creeps), (UI_WndWoodMonsterControler.showMode, hud.infoPanVisable));
        }
    }

    private static void give(int gold, int freeFood, int army)
    {
        player.changeGold(gold, true, true);
        // The limit is raised above what is eaten already: with 3 in use and 5 free it becomes 8.
        // The amount given is thus what can still be used, whatever stands in the field.
        player.changeMaxFoods(player.foods + freeFood, true, true);
        player.changeTroops(army, true);
        TestInterface.Wait(0.05f);
    }

    /// <returns>What the player is told then.</returns>
    private static string drag(UI_BattlefieldBtn card) => drag(card.Object);

    /// <param name="held">For so many seconds over the field.</param>
    private static string drag(SceneObject thing, float held = 0.02f)
    {
        // An older warning is removed first, so that the returned text can come only from this
        // drag.
        UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        var from = InterfaceRoot.ToPixel(thing.Position);
        Input.ReportPointer(from);
        Frame.Step(0.02f);
        Input.ReportKey(Key.MouseLeft, true);
        // Moving, pressing and moving on are seen in separate frames. In one frame the press would
        // not be found on the card, and there would be nothing to drag.
        Frame.Step(0.02f);
        Input.ReportPointer(new Vector2(752, 423));
        TestInterface.Wait(held);
        Input.ReportKey(Key.MouseLeft, false);
        // Gives the battle and the screen time to answer the release before the warning is read.
        TestInterface.Wait(0.1f);
        return alert;
    }
}
