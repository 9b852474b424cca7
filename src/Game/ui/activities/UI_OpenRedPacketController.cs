namespace Ostrel.Game;

/// <summary>Opens what others have left, one after another. The first ones to come get a share.</summary>
public class UI_OpenRedPacketController : UI_Window
{
    private const float PauseSeconds = 0.5f;

    /// <summary>The closed packet, and the window of the open one.</summary>
    public SceneObject GoIcon, OpenRedPacketRoot;

    /// <summary>What the player got; that all was taken; that the packet is too old.</summary>
    public SceneObject GoDiamondRoot, GoSnapperUp, GoTimeOut;
    public SceneObject GoBtnShouqi, RootShouQiGo;
    public Label whoRedPack, LabelDiamondCount;
    public Image CoinSprite;
    public RecordList grid;

    private RedPacketInfo? currRedPacketInfo;

    /// <summary>A closed packet is offered.</summary>
    private bool isOffered = true;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void ShowRedPacketRootUI()
    {
        SoundHelper.PlaySoundClick();
        if (!hub.RedPacketQueue.TryPeek(out currRedPacketInfo))
        {
            CloseRedPackRootUI();
            return;
        }

        this.Ask(new GrabRedPacket(Lobby.Me, currRedPacketInfo.acitiviyId, currRedPacketInfo.redPacketId), GrabBonusResponse);
    }

    /// <summary>Who got how much, as it is by now.</summary>
    public void ShowRewardList()
    {
        if (currRedPacketInfo != null)
        {
            this.Ask(new GetRedPacket(Lobby.Me, currRedPacketInfo.acitiviyId, currRedPacketInfo.redPacketId), answer => GetBonusResponse(answer.shares), quietly: true);
        }
    }

    /// <summary>The open packet has closed: the next one comes, or the window goes.</summary>
    public void CloseRedPackRootUI()
    {
        OpenRedPacketRoot.Active = isOffered = false;
        StartRoutine(goOn());

        IEnumerator goOn()
        {
            yield return Wait.Seconds(PauseSeconds);
            if (hub.RedPacketQueue.Count > 0)
            {
                isOffered = true;
            }
            else
            {
                Object.ReleaseNow();
            }
        }
    }

    protected override void OnCreated()
    {
        OpenRedPacketRoot.Active = false;
        WhenRefused(refused, GrabRedPacket.ID);
    }

    /// <summary>Whoever fights has no hand free.</summary>
    protected override void OnUpdate()
    {
        var isFighting = UI_PrefabMgr.getCurState() == UISTATE.BATTLE;
        GoIcon.Active = isOffered && !isFighting;
        if (isFighting && OpenRedPacketRoot.Active)
        {
            CloseRedPackRootUI();
        }
    }

    private void GrabBonusResponse(GrabRedPacket.Answer answer)
    {
        drop(answer.packetID);
        var share = answer.goods is { quantity_: > 0 } ? RewardInfo.of(answer.goods) : null;
        isOffered = RootShouQiGo.Active = false;
        OpenRedPacketRoot.Active = true;
        whoRedPack.Text = string.IsNullOrEmpty(currRedPacketInfo?.sendPersonName) ? "" : string.Format(Texts.Get("whoRedPacket"), Markup.Literal(currRedPacketInfo.sendPersonName));
        GoDiamondRoot.Active = share != null;
        GoSnapperUp.Active = share == null && answer.shares != null;
        GoTimeOut.Active = share == null && answer.shares == null;
        GoBtnShouqi.Active = answer.shares != null;
        LabelDiamondCount.Text = share == null ? "" : "x " + UIManager.amount(share.count);
        if (share != null)
        {
            CoinSprite.Picture = share.spriteString;
        }
    }

    private void GetBonusResponse(RedPackagePack? shares)
    {
        RootShouQiGo.Active = true;
        GoBtnShouqi.Active = false;
        grid.Fill((shares?.rplist_ ?? []).Where(static share => share.goods_ != null && !string.IsNullOrEmpty(share.name_)),
            static (ItemRewardController row, RedPackageDtlPack share) => row.ShowUI(share.goods_!, share.name_), static share => share.playerid_);
    }

    private void refused()
    {
        if (currRedPacketInfo != null)
        {
            drop(currRedPacketInfo.redPacketId);
            CloseRedPackRootUI();
        }
    }

    /// <summary>The next one has its turn.</summary>
    private static void drop(long id)
    {
        if (hub.RedPacketQueue.TryPeek(out var first) && first.redPacketId == id)
        {
            hub.RedPacketQueue.Dequeue();
        }
    }
}
