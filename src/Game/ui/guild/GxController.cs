/*
 * Shows a guild's level, today's score and its chests, and sends the player's gifts and chest
 * openings to the server. Open stores the guild's id and asks for the whole state; each later
 * answer refreshes only what it carries. Button events arrive in OnInternalBtnClicked, which
 * checks the price before it sends a gift. The prices and fullScore are kept between answers,
 * because later steps compute with them. A refused gift or chest leads to a new request for
 * everything.
 */
using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>What a guild's members have given today, and the chests that it opens. In his own guild the player gives here.</summary>
public class GxController : UI_Window
{
    /// <summary>What one pays with.</summary>
    private const byte ForSouls = 1, ForDiamonds = 2;

    public Label LabelLv, LabelExp, LabelSelfGx, LabelOstrelScore;
    public ProgressBar SliderExp, SliderScore;

    /// <summary>They stand along the bar, each at its score.</summary>
    public ShowOstrelGxScoreInfo[] BaoXiangInfo = [];

    /// <summary>The two ways to give, each with its picture, price and how often it is still open today.</summary>
    public Image NormalContribute, HighContribute;
    public Button GoJingPoGx, GoDimondGX;
    public Label LabelNeedJingPo, LabelNeedDiamond, LabelJingpoCount, LabelDiamondLeft;
    public EffectJXCtl GoEffectBtnGx;

    private long ostrelID;
    /// <summary>
    /// Prices from the server, used both for the check before a gift and for display. Both are zero
    /// until the first answer.
    /// </summary>
    private long JingPoNeed, DiaGxNeed;
    /// <summary>
    /// The score at the bar's right end. It starts at 1 and is kept at 1 or more, as scores are
    /// divided by it.
    /// </summary>
    private short fullScore = 1;

    /// <summary>
    /// Compared anew at each read. Without a group the left side is null, which equals no id, so
    /// the result is false.
    /// </summary>
    private bool isMine => PlayerManager.Instance.group?.id_ == ostrelID;

    public void Open(long ostrel)
    {
        // A window that is already open keeps its guild, even if another id is passed.
        if (Object.Active)
        {
            return;
        }

        ostrelID = ostrel;
        Object.Active = true;
        // Hidden until a gift succeeds and ShowUIEffect activates it again.
        GoEffectBtnGx.Object.Active = false;
        ask();
    }

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        switch (evtInfo.btnTolvID)
        {
            // The guarded case has to stand before the plain one with the same id: too few souls
            // end in a message, enough fall through to the gift.
            case ButtonId.BTN_OSTRELMAIN_GX_COMMON when !UIManager.CheckdSpiritsoulEnough(JingPoNeed):
                UIManager.CreatMessageBox(false, string.Format(Texts.Get("JingPoConfirmBtn"), JingPoNeed), null, 1);
                break;
            case ButtonId.BTN_OSTRELMAIN_GX_COMMON:
                contribute(ForSouls);
                break;
            // Too few diamonds lead to an offer to get more, where too few souls only bring a
            // message.
            case ButtonId.BTN_OSTRELMAIN_GX_UPGRADE when !UIManager.CheckDiamondEnough(DiaGxNeed):
                UI_ShoppingCenter_Manager.offerDiamonds(GoodsOffer.tooDear("AccountCanNotAffordDiamond", DiaGxNeed));
                break;
            case ButtonId.BTN_OSTRELMAIN_GX_UPGRADE:
                contribute(ForDiamonds);
                break;
            case ButtonId.BTN_OSTRELMAIN_GX_BAOXIANG:
                // The sender must be the chest itself; another type would make the cast throw.
                openChest((ShowOstrelGxScoreInfo)evtInfo.senderObj);
                break;
        }
    }

    protected override void OnCreated()
    {
        WhenRefused(refused, ContributeToGuild.ID, CashGuildReward.ID);
    }

    /// <summary>
    /// The order matters: the prices are stored before showLeft prints one, and showChests sets
    /// fullScore before showGuild divides by it.
    /// </summary>
    private void ask() => this.Ask(new GetGuildContribution(Lobby.Me, ostrelID), answer =>
    {
        (JingPoNeed, DiaGxNeed) = (answer.neededSpiritSouls, answer.neededDiamonds);
        NormalContribute.Picture = Texts.Get("NormalContribute");
        HighContribute.Picture = Texts.Get("HighContribute");
        LabelNeedJingPo.Text = UIManager.priced("guild.contribute", "jingpo", JingPoNeed);
        showChests(answer.rewardScores, answer.rewards, answer.cashStatus);
        showLeft(answer.leftContributions, answer.leftCount);
        showGuild(answer.guild, answer.score, answer.contribution);
    });

    /// <summary>A new day has begun meanwhile, or a price has changed.</summary>
    private void refused()
    {
        // A closed window needs no new state, since Open asks each time it shows the window.
        if (Object.Active)
        {
            ask();
        }
    }

    /// <summary>
    /// The answer brings a new diamond price, which has to be stored before showLeft prints it.
    /// Chest scores and rewards aren't in it, so only the chests' states are renewed.
    /// </summary>
    private void contribute(byte type) => this.Ask(new ContributeToGuild(Lobby.Me, ostrelID, type), answer =>
    {
        DiaGxNeed = answer.neededDiamonds;
        GoEffectBtnGx.ShowUIEffect(type == ForDiamonds);
        showChests(answer.cashStatus);
        showLeft(answer.leftContributions, answer.leftCount);
        showGuild(answer.guild, answer.score, answer.contribution);
    });

    private void openChest(ShowOstrelGxScoreInfo chest)
    {
        // Taps on another guild's chests end here without a request.
        if (!isMine)
        {
            return;
        }

        this.Ask(new CashGuildReward(Lobby.Me, ostrelID, (byte)chest.idxWho), answer =>
        {
            showChests(answer.cashStatus);
            showGuild(answer.guild, answer.score, answer.contribution);
            // The reward comes from what the chest already holds, not from the answer; without one
            // no effect is shown.
            if (chest.goodInfo is { } reward)
            {
                UI_TolvManager.ShowEffectContent("", reward.spriteString, reward.title, reward.count, null);
            }
        });
    }

    /// <summary>More levels than chests, or none, change nothing.</summary>
    private void showChests(LinkedList<short>? scores, LinkedList<GoodsPack>? rewards, byte[]? cashStatus)
    {
        // The last score counts as the full bar, so the list has to ascend. A missing or empty
        // list, or a last score below 1, gives 1.
        fullScore = Math.Max((short)1, scores?.Last?.Value ?? 1);
        var bar = ((Widget)SliderScore.Need<Image>()).Size.X;
        foreach (var (chest, score, reward, status) in BaoXiangInfo.Zip(scores ?? [], rewards ?? []).Zip(cashStatus ?? [], static (chest, status) => (chest.First, chest.Second, chest.Third, status)))
        {
            // Positions are measured from the bar's middle. With a full score of 200, a chest at
            // 50 gets 0.25 - 0.5 = -0.25, a quarter of the bar's width left of the middle; the one
            // at 200 gets 0.5, the right end.
            chest.Object.LocalPosition = chest.Object.LocalPosition with { X = SliderScore.Object.LocalPosition.X + (bar * (((float)score / fullScore) - 0.5f)) };
            chest.ShowUI(score, reward, stateOf(status));
        }
    }

    private void showChests(byte[]? cashStatus)
    {
        // Pairs by position and stops at the shorter list; without states the chests stay as they
        // are.
        foreach (var (chest, status) in BaoXiangInfo.Zip(cashStatus ?? []))
        {
            chest.ShowChangeUI(stateOf(status));
        }
    }

    /// <summary>The chests of other guilds don't call him: they never open for him.</summary>
    private byte stateOf(byte status) => isMine || status != ItemTaskInfo.Claimable ? status : ItemTaskInfo.Unfinished;

    private void showLeft(short forSouls, short forDiamonds)
    {
        LabelJingpoCount.Text = string.Format(Texts.Get("gameLeftUnit"), forSouls);
        LabelDiamondLeft.Text = string.Format(Texts.Get("gameLeftUnit"), forDiamonds);
        // Another guild's counts are shown too, but both buttons stay unusable there.
        GoJingPoGx.Usable = isMine && forSouls > 0;
        GoDimondGX.Usable = isMine && forDiamonds > 0;
        LabelNeedDiamond.Text = UIManager.priced("guild.contribute", "icon_diamond", DiaGxNeed);
    }

    private void showGuild(OstrelPack ostrel, short score, long contribution)
    {
        ShowOstrelGlobalInfo.ShowLevel(OstrelGlobalInfo.of(ostrel), LabelLv, LabelExp, SliderExp);
        LabelOstrelScore.Text = UIManager.amount(score);
        // The cast avoids whole-number division: 150 of 200 gives 0.75, not 0.
        SliderScore.Value = (float)score / fullScore;
        LabelSelfGx.Text = isMine ? UIManager.amount(contribution) : "---";
    }
}
