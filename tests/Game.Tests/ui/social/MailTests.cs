/*
 * Checks the mail screen, the chest that shows rewards and the cell of a single reward. Most tests
 * open the screen, play the server by handing answers to Lobby.Tell, and then look at the screen
 * or at the requests it has sent. Letters come in through bring, and openLetters also opens the
 * screen first and returns its manager.
 */
namespace Ostrel.Game.Tests;

/// <summary>Letters, and what is taken out of them.</summary>
public sealed class MailTests : LobbyScreenTest
{
    [Fact]
    public void The_fighter_centre_calls_for_a_fighter_who_came_with_a_letter_once_he_is_taken()
    {
        var fighter = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics[0];
        LinkedList<GoodsPack> gifts = new([new GoodsPack { type_ = (byte)Goods.GoodsType.VipMonster, id_ = fighter.mID, addedquantity_ = 1 }]);
        open(UISTATE.MAIL);
        bring(new MailPack { mailid_ = 1, readed_ = 1, sendgoods_ = gifts });
        // The letter alone must not announce the fighter; that waits for the answer to the claim.
        Assert.Empty(UI_TolvManager._instance.RewardMonsterList);

        tap(UI_PrefabMgr.getWndComponent<UI_Mail_Manager>(WND.MAIL).GoCash);
        Lobby.Tell(new CashMailGoods.Answer(gifts, []));
        Assert.Equal(fighter, Assert.Single(UI_TolvManager._instance.RewardMonsterList).monster);
    }

    [Fact]
    public void What_a_chest_has_no_place_for_lies_in_the_list_behind_it()
    {
        // Amounts from 1 to 12 make each cell known by its label, so the test sees which ones went
        // where and in which order: ten in the chest, 11 and 12 in the list.
        var coins = Enumerable.Range(1, 12).Select(static count => new GoodsPack { type_ = (byte)Goods.GoodsType.Coin, id_ = 1, addedquantity_ = count });
        UI_BoxEffectManager.Show([.. coins], inChest: true);
        var box = UI_PrefabMgr.getWndComponent<UI_BoxEffectManager>(WND.BOXEFFECT);
        box.ShowBoxOpenEffect();
        Assert.Equal(["1", "2", "3", "4", "5", "6", "7", "8", "9", "10"], counts(box.GoBoxOpenEffect));
        box.ShowNonBoxEffect();
        Assert.Equal(["11", "12"], counts(box.GoNonBoxEffect));

        static IEnumerable<string> counts(SceneObject view) => view.GetAllInTree<ItemMailRewardGoodCtl>().Select(static cell => cell.LabelCount.Text);
    }

    [Fact]
    public void The_letter_that_he_reads_stays_open_when_another_one_arrives()
    {
        var room = openLetters(letter(1), letter(2));
        tap(room.GridMail.Object.ChildByPath("2"));
        MessageManager.Instance.showMessage((int)MessageType.NewMail, []);
        // Letter 2 moves from the second place to the third. A screen that remembered the place
        // would now show letter 1, and would remove that one below.
        bring(letter(3), letter(1), letter(2));
        Assert.Equal("Letter 2", room.LabelContent.Text);
        room.OnRemoveClicked();
        Assert.Equal(2, asked<HandleMail>()[^1].mailID);
    }

    [Fact]
    public void What_is_taken_out_of_a_letter_marks_that_one_though_another_is_open_by_then()
    {
        var gifts = new LinkedList<GoodsPack>([new GoodsPack { type_ = (byte)Goods.GoodsType.Coin, id_ = 1, addedquantity_ = 5 }]);
        MailPack full = letter(1), unread = letter(2);
        (full.sendgoods_, unread.readed_) = (gifts, 0);
        var room = openLetters(full, unread);
        room.OnCashClicked();
        stopWaiting();
        // The other letter is opened between claim and answer. The answer names goods but no
        // letter, so the screen has to remember which one it claimed for.
        tap(room.GridMail.Object.ChildByPath("2"));
        Lobby.Tell(new CashMailGoods.Answer(gifts, []));
        Assert.Equal((1, 0), (full.cashed_, unread.cashed_));
    }

    [Fact]
    public void A_fighter_of_any_kind_has_words_but_no_facts()
    {
        var cell = UI_PrefabMgr.getPrefab(WND.ITEM_MAILREWARDGOOD).Copy(parent: UI_Root.Instance.go).Need<ItemMailRewardGoodCtl>();
        // No id is given, unlike in the first test, so there is no particular fighter whose
        // details could be shown. Pressing the cell must bring the plain hint instead.
        cell.ShowUI(RewardInfo.of(new GoodsPack { type_ = (byte)Goods.GoodsType.VipMonster }));
        Assert.True(cell.SpriteAnimation.Found().Active);
        cell.OnPress();
        Assert.False(UI_PrefabMgr.getWndVisable(WND.BUILDUP_MONSTER_DETAIL));
        Assert.Equal(Texts.Get("AnySoliderselfName"), UI_PrefabMgr.getWndComponent<UI_BackPackItemHint>(WND.BACK_PACK_ITEM_HINT).title.Text);
    }

    private static UI_Mail_Manager openLetters(params MailPack[] letters)
    {
        open(UISTATE.MAIL);
        bring(letters);
        return UI_PrefabMgr.getWndComponent<UI_Mail_Manager>(WND.MAIL);
    }

    /// <summary>
    /// Replaces the whole list, as an answer of the server does, and gives the screen a moment to
    /// show it.
    /// </summary>
    private static void bring(params MailPack[] letters)
    {
        Lobby.Tell(new GetMails.Answer(new(letters)));
        TestInterface.Wait(0.1f);
    }

    /// <summary>
    /// Counts as read unless a test changes that, and carries its number in the text, so that the
    /// open letter can be told by its words.
    /// </summary>
    private static MailPack letter(long id) => new() { mailid_ = id, readed_ = 1, context_ = $"Letter {id}" };
}
