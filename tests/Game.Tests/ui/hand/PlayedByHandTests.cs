/*
 * Plays three rounds of an ordinary battle with the mouse alone and then leaves it, to show that
 * the main controls work through the window. The one test runs its helpers in a fixed order: each
 * counts on the gold, fighters and closed menus that the one before leaves behind. Most of them
 * press something and let frames pass until the game's state shows the effect. fight bridges the
 * time between the building phases and tells drawSome, by isWaiting, to stop drawing.
 */
namespace Ostrel.Game.Tests;

/// <summary>The game's window on a display, with nothing but a mouse to play it.</summary>
public sealed class PlayedByHandTests : IDisposable
{
    private readonly string language = Texts.Language;
    /// <summary>
    /// True while a round is only waited for. drawSome reads it on each polling and then draws
    /// nothing.
    /// </summary>
    private bool isWaiting;

    private static UI_Controler_BattleField hud => UI_PrefabMgr.isBattle().Found();

    private static Player player => PlayerManager.player;

    private static Table table => ComputeContext.battleManager.table.Found();

    /// <summary>
    /// The king on the player's own side; there has to be a running battle.
    /// </summary>
    private static King king => KingBattle.Instance.getKingMonster(player.eastOrWest).Found();

    public void Dispose() => Texts.Language = language;

    /// <summary>
    /// Two languages and two shapes of screen, 16:9 and 4:3, as places are worked out from shares
    /// of the width and height.
    /// </summary>
    [Theory]
    [InlineData("en", 960, 540)]
    [InlineData("zh", 800, 600)]
    public void Three_rounds_are_played_and_the_battle_is_left(string shownIn, int width, int height)
    {
        using var screen = new VirtualScreen(width, height);
        using var window = Window.Open("Ostrel", width, height);
        using var played = new PlayedBattle(window, quick: true);
        Texts.Language = shownIn;
        var hand = new Hand(screen);
        // The event is static and outlives the test, so the handler is taken off again in the
        // finally block, even after a failure.
        Frame.Polling += drawSome;
        try
        {
            played.begin(1);
            PlayedBattle.run(static () => PlayedBattle.mayBuild);
            buildAndSell(hand);
            strengthenKing(hand);
            pause(hand);
            fight();

            build(hand, hud.btnCreatMonster[2], 0.5f);
            lookAtPlayers(hand);
            fight();

            hire(hand);
            sendCreep(hand);
            fight();
            // Three fights lead from round one to round four.
            Assert.Equal(4, table.roundInfo.curround_);

            hand.Tap(hud.pause.exit);
            PlayedBattle.run(static () => Scenes.All<UI_MessageBoxBtnHandler>().Count == 1);
            hand.Tap(Scenes.All<UI_MessageBoxBtnHandler>()[0].goOkBtn);
            PlayedBattle.run(static () => UI_PrefabMgr.getCurState() == UISTATE.LOBBY);
        }
        finally
        {
            Frame.Polling -= drawSome;
            played.end();
        }

        // Without a graphics card pictures take most of the time, and nobody sees them.
        void drawSome() => window.Draws = !isWaiting && Frame.Number % 8 == 0;
    }

    /// <param name="across">Where he is put, from the left edge of the screen to the right one.</param>
    private static Monster build(Hand hand, UI_BattlefieldBtn card, float across)
    {
        // Noted before the card is dragged, so that the new fighter and his price can be told
        // apart from what was there.
        var (gold, before) = (player.golds, fighters().ToHashSet());
        hand.Drag(card.Object, new Vector2(Screen.Width * across, Screen.Height / 2));
        PlayedBattle.run(() => fighters().Count > before.Count);
        var built = Assert.Single(fighters(), fighter => !before.Contains(fighter));
        // The fighter must be the one on the card, and exactly the price it shows must be gone.
        Assert.Equal((card.strName, gold - card.numTmp), (built.basicName, player.golds));
        return built;
    }

    private static void buildAndSell(Hand hand)
    {
        // Whoever thinks better of it drops the fighter on the cards.
        var purse = player.golds;
        hand.Drag(hud.btnCreatMonster[1].Object, InterfaceRoot.ToPixel(hud.btnCreatMonster[3].Object.Position));
        // Nothing is expected to happen, so there is no change to wait for, only time in which a
        // wrong one would show.
        wait(0.5f);
        Assert.Equal((purse, 0), (player.golds, fighters().Count));

        // The gold is read before build runs, as a tuple is evaluated from left to right.
        var (gold, fighter) = (player.golds, build(hand, hud.btnCreatMonster[1], 0.5f));
        choose(hand, fighter, UI_ItemBtlMenu.EM_ITEM_TYPE.SALE);
        // The sale has to bring back the whole price in this phase.
        PlayedBattle.run(() => player.golds == gold && fighters().Count == 0);
        Assert.Null(hud.condition.Found().selfMst);
        // These two stay. The pause needs one to sell, and the first fight needs somebody on the
        // field.
        build(hand, hud.btnCreatMonster[4], 0.5f);
        build(hand, hud.btnCreatMonster[3], 0.4f);
    }

    private static void choose(Hand hand, Monster fighter, UI_ItemBtlMenu.EM_ITEM_TYPE order)
    {
        PlayedBattle.run(() => fighter.agent.Alive());
        // Taps again each time until the menu opens, since one tap may miss a fighter who is
        // moving.
        PlayedBattle.run(() =>
        {
            hand.Tap(Hand.PlaceOf(fighter.transformPosition + new Vector3(0, 0.5f, 0)));
            wait(1);
            return hud.menu_itemList.Count > 0;
        });
        // Another fighter may stand close by, so this makes sure that the menu belongs to the
        // right one.
        Assert.Equal(fighter, hud.condition.Found().selfMst);
        hand.Tap(hud.menu_itemList.Find(item => item.Need<UI_ItemBtlMenu>().type == order).Found());
    }

    private static void strengthenKing(Hand hand)
    {
        hand.Tap(hud.btnSwitchHomeAndKing);
        wait(1);
        hand.Tap(hud.btnKingAtk.Object);
        PlayedBattle.run(static () => king.curAttackLV == 1);
        // Back to the fighters' cards, which the next helpers drag.
        hand.Tap(hud.btnSwitchHomeAndKing);
        wait(1);
        Assert.False(UI_Controler_BattleField.kingModeStore);
    }

    /// <summary>Time stands still for the battle, not for plans.</summary>
    private static void pause(Hand hand)
    {
        var button = hud.pause.picture.Object.GetInAncestors<Button>().Found().Object;
        hand.Tap(button);
        PlayedBattle.run(static () => App._pvcPaused);
        // The battle's own clock. Both values must be the same after selling, building and
        // ordering a move.
        var (frame, seconds) = (LogicTime.frameCount, hud.roundCountDown);
        // Seconds of the window, which go on while those of the battle don't.
        wait(2);
        var sold = fighters()[0];
        choose(hand, sold, UI_ItemBtlMenu.EM_ITEM_TYPE.SALE);
        PlayedBattle.run(() => !fighters().Contains(sold));
        var fighter = build(hand, hud.btnCreatMonster[4], 0.6f);
        var before = fighter.transformPosition;
        choose(hand, fighter, UI_ItemBtlMenu.EM_ITEM_TYPE.MOVE);
        // Six units to the right of where he stands. He can't set out before the pause is over.
        hand.Tap(Hand.PlaceOf(before + new Vector3(6, 0, 0)));
        Assert.Equal((frame, seconds), (LogicTime.frameCount, hud.roundCountDown));
        hand.Tap(button);
        PlayedBattle.run(static () => !App._pvcPaused);
        // Half of the six units is enough to show that the order given during the pause is carried
        // out.
        PlayedBattle.run(() => fighter.transformPosition.X > before.X + 3);
    }

    private static void lookAtPlayers(Hand hand)
    {
        hand.Tap(hud.goInfoBtn.Object);
        PlayedBattle.run(static () => hud.infoPanVisable);
        hand.Tap(hud.goInfoBtn.Object);
        PlayedBattle.run(static () => !hud.infoPanVisable);
    }

    private static void hire(Hand hand)
    {
        var before = player.sprits.Count;
        hand.Tap(hud.btnFarmer.Object);
        PlayedBattle.run(() => player.sprits.Count == before + 1);
    }

    private static void sendCreep(Hand hand)
    {
        hand.Tap(hud.btnOpenWoodMonsterWnd.Object);
        wait(1);
        var kind = hud.wnd_wood_controller_.Found().Object.GetInTree<UI_ItemCreateMonsterHandler>();
        // The stock and the lumber before the order. Both have to fall, the stock by one, although
        // the item is tapped twice.
        var (lumber, left) = (player.lumbers, kind.Found().available);
        hand.Tap(kind.Object);
        hand.Tap(kind.Object);
        PlayedBattle.run(() => kind.available == left - 1 && player.lumbers < lumber);

        // The sheet makes room for the king's tools.
        hand.Tap(hud.btnSwitchHomeAndKing);
        wait(1);
        Assert.False(UI_WndWoodMonsterControler.showMode);
    }

    /// <summary>Until there is time to build again.</summary>
    private void fight()
    {
        var round = table.roundInfo.curround_;
        isWaiting = true;
        // Compares with the round noted at the start, so it doesn't matter how many frames the
        // fighting takes.
        PlayedBattle.run(() => table.roundInfo.curround_ > round);
        isWaiting = false;
        wait(1);

        // Whoever drops a fighter while the picture still glides home drops him somewhere else.
        var (place, rested) = (Vector3.Zero, 0);
        // The camera must be found in the same place at more than ten checks in a row. Any
        // movement starts the count anew.
        PlayedBattle.run(() =>
        {
            rested = Camera.Main.Found().Object.Position == place ? rested + 1 : 0;
            place = Camera.Main.Object.Position;
            return rested > 10;
        });
    }

    /// <summary>
    /// Only those whom this player built. Without a list from the table it is empty, not null.
    /// </summary>
    private static List<Monster> fighters() => table.getPlayerMonsters(true, false)?.FindAll(static fighter => fighter.builderPos == player.position) ?? [];

    /// <summary>
    /// Counts the seconds of Frame.Time and steps the game itself, so battle and window go on
    /// meanwhile. Zero seconds let no frame pass.
    /// </summary>
    internal static void wait(float seconds)
    {
        for (var end = Frame.Time + seconds; Frame.Time < end;)
        {
            PlayedBattle.step();
        }
    }
}
