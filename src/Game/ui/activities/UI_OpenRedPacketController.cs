using EM_Net_Cmd = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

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

        hub.IsgrabBonusResponse = false;
        hub.Await(EM_Net_Cmd.UIGrabBonusCmdId);
        PlayerAction.Instance.grabBonus(currRedPacketInfo.acitiviyId, currRedPacketInfo.redPacketId);
    }

    /// <summary>Who got how much, as it is by now.</summary>
    public void ShowRewardList()
    {
        if (currRedPacketInfo != null)
        {
            PlayerAction.Instance.getBonus(currRedPacketInfo.acitiviyId, currRedPacketInfo.redPacketId);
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
        Listen(() => ref PlayerDelegate.Instance.grabBonusResponse, GrabBonusResponse);
        Listen(() => ref PlayerDelegate.Instance.getBonusResponse, GetBonusResponse);
        Listen(() => ref UIDelegate.Instance.errorResponse, refused);
    }

    /// <summary>Whoever fights has no hand free.</summary>
    protected override void OnUpdate() => GoIcon.Active = isOffered && UI_PrefabMgr.getCurState() != UISTATE.BATTLE;

    private void GrabBonusResponse(int activityID, long bonusIDFrom, GoodsPack activityGood, GoodsPack chestGoods, RedPackagePack? packRewardPerson)
    {
        hub.Answered(EM_Net_Cmd.UIGrabBonusCmdId);
        drop(bonusIDFrom);
        if (hub.IsgrabBonusResponse)
        {
            return;
        }

        hub.IsgrabBonusResponse = true;
        var share = activityGood is { quantity_: > 0 } ? RewardInfo.of(activityGood) : null;
        isOffered = RootShouQiGo.Active = false;
        OpenRedPacketRoot.Active = true;
        whoRedPack.Text = string.IsNullOrEmpty(currRedPacketInfo?.sendPersonName) ? "" : string.Format(Texts.Get("whoRedPacket"), Markup.Literal(currRedPacketInfo.sendPersonName));
        GoDiamondRoot.Active = share != null;
        GoSnapperUp.Active = share == null && packRewardPerson != null;
        GoTimeOut.Active = share == null && packRewardPerson == null;
        GoBtnShouqi.Active = packRewardPerson != null;
        LabelDiamondCount.Text = share == null ? "" : $"x {share.count}";
        if (share != null)
        {
            CoinSprite.Picture = share.spriteString;
        }
    }

    private void GetBonusResponse(int activityID, long bonusIDFrom, RedPackagePack? packRewardPerson)
    {
        RootShouQiGo.Active = true;
        GoBtnShouqi.Active = false;
        grid.Fill((packRewardPerson?.rplist_ ?? []).Where(static share => share.goods_ != null && !string.IsNullOrEmpty(share.name_)),
            static (ItemRewardController row, RedPackageDtlPack share) => row.ShowUI(share.goods_!, share.name_), static share => share.playerid_);
    }

    private void refused(int cmdID, int errorCode, string msg)
    {
        if (cmdID == GrabRedPacket.ID && currRedPacketInfo != null)
        {
            drop(currRedPacketInfo.redPacketId);
            CloseRedPackRootUI();
        }
    }

    /// <summary>An answer that comes twice takes no second packet away.</summary>
    private static void drop(long id)
    {
        if (hub.RedPacketQueue.TryPeek(out var first) && first.redPacketId == id)
        {
            hub.RedPacketQueue.Dequeue();
        }
    }
}
