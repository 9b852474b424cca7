/*
 * Fetches the player's letters, shows them as a list with one of them open, and asks the server to
 * mark them read, hand out their gifts or delete them. The list is asked for at the start, on news
 * of mail and after a deletion, and GetMailsResponse then settles which letter is open. The fields
 * open and place carry that choice from one list to the next. Answers look their letter up again
 * by its id, because a new list may have replaced the objects meanwhile.
 */
namespace Ostrel.Game;

/// <summary>The player's letters, and what came with them. Only a letter whose gifts are taken can go.</summary>
public class UI_Mail_Manager : UI_Window
{
    public enum MAILHANDLETYPE : byte { READ = 1, DELETE = 3 }

    public RecordList GridMail, GridGoods;
    public SceneObject GoNoMail, GoMailContent, GoCash, GoCashed, goods;
    public Button BtnRemove;
    public Label LabelFrom, LabelTime, LabelContent;
    public ScrollView RightContentScroll;

    private readonly List<MailPack> MailList = [];

    /// <summary>The letter that is open, and its place in the list.</summary>
    private MailPack? open;
    /// <summary>
    /// Kept when the open letter is gone, to find its successor. If the last of five goes (place
    /// 4), four remain and the clamp gives 3; if place 1 goes, 1 stays and is now the letter that
    /// followed. It starts at 0, so the first list opens its first letter.
    /// </summary>
    private int place;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    /// <summary>Moves what was won into view or out of it.</summary>
    public static void PlayGetEffect(SceneObject effectGo, bool isIn)
    {
        effectGo.Active = true;
        effectGo.Get<EffectMailGet>()?.Show(isIn);
    }

    public void OnRemoveClicked()
    {
        if (open != null && canGo(open))
        {
            // The row stays until the server has answered; only the list asked for then comes
            // without it.
            handle(open, MAILHANDLETYPE.DELETE, () => ask());
        }
    }

    public void OnCashClicked()
    {
        // Only a letter with gifts still waiting gets past this, since canGo also holds where
        // there were none.
        if (open == null || canGo(open))
        {
            return;
        }

        // He can open another letter before the answer comes.
        var id = open.mailid_;
        this.Ask(new CashMailGoods(Lobby.Me, id), answer => CashMailGoodsResponse(id, answer.goods, answer.chestGoods));
    }

    /// <summary>The window has closed.</summary>
    public void OnReturnLobbyClicked()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.WndReturn();
    }

    protected override void OnCreated()
    {
        GoMailContent.Active = false;
        Listen(() => ref MessageManager.Instance.newMail, () => ask(quietly: true));
    }

    protected override void OnStarted() => ask();

    /// <summary>
    /// A null list of goods and an empty one both count as no gifts. Deleting, taking and the
    /// buttons in showContent share this test, so they can't disagree.
    /// </summary>
    private static bool canGo(MailPack mail) => mail.cashed_ != 0 || mail.sendgoods_ is not { Count: > 0 };

    private void ask(bool quietly = false) => this.Ask(new GetMails(Lobby.Me, App.systemLanguage), answer => GetMailsResponse(answer.mails), quietly);

    private void handle(MailPack mail, MAILHANDLETYPE type, Action done) =>
        this.Ask(new HandleMail(Lobby.Me, mail.mailid_, (byte)type), done, quietly: type == MAILHANDLETYPE.READ);

    private void GetMailsResponse(LinkedList<MailPack>? mails)
    {
        MailList.Clear();
        // A missing list becomes an empty one and null entries drop out, so the code below reads
        // each letter without a check.
        MailList.AddRange((mails ?? []).Where(static mail => mail != null));
        foreach (var mail in MailList)
        {
            mail.context_ = UIManager.formatLocalDataTimeContext(mail.context_) ?? mail.context_;
        }

        GoNoMail.Active = MailList.Count == 0;
        GoMailContent.Active = MailList.Count > 0;
        // The old object is no longer in MailList. The one with the same id takes its place, or
        // null if the letter has gone.
        open = open == null ? null : letter(open.mailid_);
        if (open != null)
        {
            // News of another letter don't take this one out of his hand.
            place = MailList.IndexOf(open);
            showList();
            showContent(open);
        }
        else if (MailList.Count > 0)
        {
            // Where a letter has gone the next one opens.
            select(MailList[Math.Clamp(place, 0, MailList.Count - 1)]);
        }
        else
        {
            showList();
        }
    }

    private MailPack? letter(long id) => MailList.Find(mail => mail.mailid_ == id);

    private void select(MailPack mail)
    {
        (open, place) = (mail, MailList.IndexOf(mail));
        // Needs open to be set already, since each row is compared with it to show which one is
        // selected.
        showList();
        showContent(mail);
        RightContentScroll.Reset();
        if (mail.readed_ == 0)
        {
            handle(mail, MAILHANDLETYPE.READ, () => markRead(mail.mailid_));
        }
    }

    private void showList() => GridMail.Fill(MailList, (ItemMailController row, MailPack mail) => row.ShowUI(mail, mail == open, select), static mail => mail.mailid_);

    private void showContent(MailPack mail)
    {
        LabelFrom.Text = Markup.Literal(mail.from_);
        LabelTime.Text = ItemMailController.TimeOf(mail);
        LabelContent.Text = Markup.Literal(mail.context_);
        // Goods without a RewardInfo are left out, so the grid goes by what can be shown, while
        // canGo counts the raw list.
        var rewards = (mail.sendgoods_ ?? []).Select(RewardInfo.of).OfType<RewardInfo>().ToArray();
        GridGoods.Fill(rewards, (ItemMailRewardGoodCtl cell, RewardInfo reward) =>
        {
            cell.titleBaoxiang = mail.title_;
            cell.ShowUI(reward);
        }, static reward => reward!);
        goods.Active = rewards.Length > 0;
        GoCash.Active = !canGo(mail);
        GoCashed.Active = mail.cashed_ != 0 && rewards.Length > 0;
        BtnRemove.Usable = canGo(mail);
    }

    /// <summary>The list may have come anew since.</summary>
    private void markRead(long id)
    {
        if (letter(id) is { } mail)
        {
            mail.readed_ = 1;
            showList();
        }
    }

    private void CashMailGoodsResponse(long id, LinkedList<GoodsPack>? got, LinkedList<GoodsPack>? fromChests)
    {
        if ((got == null && fromChests == null) || letter(id) is not { } mail)
        {
            return;
        }

        // Set on the local copy, so the buttons change without a new list: GoCash goes and
        // BtnRemove becomes usable.
        mail.cashed_ = mail.readed_ = 1;
        showList();
        if (open != null)
        {
            // Draws the letter that is open now, which need not be the one whose gifts came.
            showContent(open);
        }

        List<GoodsPack> all = [.. got ?? [], .. fromChests ?? []];
        foreach (var goods in all)
        {
            // Goods of this type without a fighter in the script data aren't told of, but stay in
            // the list shown below.
            if (goods.type_ == (byte)Goods.GoodsType.VipMonster && ComputeContext.scriptDataManager.getMonsterBasic((short)goods.id_) is { } fighter)
            {
                hub.TellOfWon(fighter);
            }
        }

        // With a chest everything comes out of it.
        UI_BoxEffectManager.Show(all, fromChests?.Count > 0);
    }
}
