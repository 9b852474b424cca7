using ModelType = Ostrel.ModelType;

namespace Ostrel.Game;

/// <summary>
/// The room in which players gather before a battle. Whoever looks for a quick match sees no seats, only how long it still takes.
/// </summary>
public partial class UI_WndReadyControler : UI_Window
{
    private const int SideSeats = 4;

    /// <summary>A room that isn't heard of is asked for again after so many seconds.</summary>
    private const float AskAgainSeconds = 3;

    /// <summary>How long the server may be away.</summary>
    private const float OfflineSeconds = 10;

    public ModelType mode;
    public int ruleId;
    public long teamCreatorId;

    /// <summary>The battle begins: there is no way back.</summary>
    public bool enteringBattle;

    /// <summary>The seats of the own side, then those of the other one.</summary>
    public UI_ReadyPlayerItem[] itemList = [];
    public GridLayout[] sides = [];

    /// <summary>What the sides are called, and on which colour.</summary>
    public Label[] sideNames = [];
    public Image[] sideBands = [];

    /// <summary>A room with seats, or the search for a quick match.</summary>
    public SceneObject roomGo, PvcWaiteWnd, ownSideGo, otherSideGo;

    /// <summary>What only a host may press.</summary>
    public SceneObject goStartBtn;

    /// <summary>Who presses it too early reads why nothing begins.</summary>
    public Image startGreyed;
    public SceneObject goInviteBtnPin;
    public Label firstWndTitleLbl, ruleLbl, lblWaiting, pvcWaitLbl, pvcWaitTimeLbl, pvcRuleLbl, selfNick;
    public TextureImage rulePicture;
    public Image selfWaiteIco, selfVipFream;
    public TweenAlpha fadeOut;

    private TeamGroupPack? _inviteInfoData, cachedTeam;
    private float askAgain, offlineCheck = OfflineSeconds;

    /// <summary>Where one's own side stands while the other one is shown below it.</summary>
    private (Vector2 Bottom, Vector2 Top) ownSideAmongTwo;

    /// <summary>The room was asked for, and hasn't answered yet.</summary>
    private bool waitsForRoom;

    private bool isCutOff;

    /// <summary>Guests wait for what the host does.</summary>
    public bool isInvitePinAlwaysDisabed { get; private set; }

    /// <summary>Enough players are here to begin.</summary>
    private bool isComplete => mode switch
    {
        ModelType.Custom => playerIdList[SideSeats..].Any(static id => id != Nobody),
        ModelType.Group => playerIdList[1..SideSeats].Any(static id => id != Nobody),
        ModelType.Race => playerIdList[..SideSeats].All(static id => id != Nobody),
        _ => true,
    };

    public bool IsInvitedHere() => _inviteInfoData != null;

    /// <summary>He has lost a battle that went on, and looks for that one only.</summary>
    public bool IsCalledBack => mode == ModelType.Personal && IsInvitedHere();

    /// <param name="inviteInfo">The team that the player was invited into; none for a room of his own.</param>
    public void Setup(int ruleId, ModelType mode, TeamGroupPack? inviteInfo)
    {
        (this.ruleId, this.mode, _inviteInfoData, raceRemaining) = (ruleId, mode, inviteInfo, 0);
        UI_WndFinalControler.iAmIsInvitedIn = inviteInfo != null;
        UI_WndFinalControler.pvc = false;
        isInvitePinAlwaysDisabed = joinTableFaileDataNeedSendToServer is { } failed
            ? UIManager.getLobbyData().myPlayerID is var me && me != failed.creator_ && me != failed.creatortwo_
            : inviteInfo != null;
        isInvitePinAlwaysDisabed |= mode == ModelType.Race;
        var hub = UI_TolvManager._instance;
        hub.ui_chatState = mode switch
        {
            ModelType.Race => UI_TolvManager.UI_ChatState.TEAM,
            ModelType.Personal => UI_TolvManager.UI_ChatState.COMMON,
            _ => UI_TolvManager.UI_ChatState.GROUP,
        };

        roomGo.Active = mode != ModelType.Personal;
        PvcWaiteWnd.Active = mode == ModelType.Personal && !IsCalledBack;
        pvcRuleLbl.Text = ruleLbl.Text = Texts.Get(ruleId switch { UI_Controler_Enter.RL_1V1 => "enter.1v1", UI_Controler_Enter.RL_2V2 => "enter.2v2", _ => "enter.4v4" });
        if (mode == ModelType.Personal)
        {
            showSearcher();
            beginWait();
            SendJoin();
            return;
        }

        showTitle(UIManager.getLobbyData().isTraining);
        rulePicture.Texture = Texture.OfPhoto(ruleId switch { UI_Controler_Enter.RL_1V1 => "mode_1v1", UI_Controler_Enter.RL_2V2 => "mode_2v2", _ => "mode_4v4" });
        showSeats();
        allowHosting(!isInvitePinAlwaysDisabed);
        startGreyed.Grey = true;
        if (inviteInfo != null || joinTableFaileDataNeedSendToServer != null)
        {
            SendJoin();
        }
        else
        {
            SendCreateTeam();
        }
    }

    public void OnLeaveBtnClicked()
    {
        // The battle may have begun though its screen comes only with the next frame.
        if (enteringBattle || ComputeContext.battleManager.table != null)
        {
            return;
        }

        joinTableFaileDataNeedSendToServer = null;
        Logger.Log("UI Clicked Return button");
        if (UI_PrefabMgr.getSavedOldState() == UISTATE.BATTLE)
        {
            UI_PrefabMgr.setState(UISTATE.ENTER, false);
        }
        else
        {
            UI_PrefabMgr.WndReturn();
        }
    }

    public void OnReadyBtnClicked()
    {
        if (isComplete)
        {
            SendMatchStart();
        }
        else
        {
            UI_TolvManager._instance.ToastInfo(Texts.Get(mode == ModelType.Custom ? "ready.other_side" : "ReadyNumError"));
        }
    }

    public void OnInviteBtnClicked() => ShowReadyInvite(0);

    /// <param name="pos">The seat to fill; 0 for any.</param>
    public void ShowReadyInvite(byte pos)
    {
        if (mode == ModelType.Race)
        {
            UI_PrefabMgr.showWnd(WND.WND_RACE_INVITE);
            UI_PrefabMgr.getWndComponent<UI_RaceInvite>(WND.WND_RACE_INVITE).TargetPosition = pos;
            return;
        }

        UI_PrefabMgr.showWnd(WND.WND_READY_INVITE);
        UI_PrefabMgr.getWndComponent<UI_ReadyMemberListCtl>(WND.WND_READY_INVITE).invitePosition = pos;
    }

    /// <summary>The room gives way to the battle that loads over it.</summary>
    public void SetFeadout() => fadeOut.Restart();

    public void OnFeadoutFinished() => Object.ReleaseNow();

    protected override void OnCreated()
    {
        ownSideAmongTwo = (ownSideGo.Need<Anchor>().Bottom, ownSideGo.Need<Anchor>().Top);
        Listen(() => ref TeamDelegate.Instance.joinedPlayersResposne, OnJoinedStatus);
        Listen(() => ref TeamDelegate.Instance.teamInfo, OnReadyTeamInfo);
        Listen(() => ref UIDelegate.Instance.escapePunishment_, OnEscapePunishment);
        for (var i = 0; i < SeatCount; i++)
        {
            itemList[i].host = this;
            itemList[i].position = (byte)(i + 1);
            itemList[i].ClearItemContent();

            // Which seats are free comes with the room.
            itemList[i].emptyGo!.Active = false;
        }

        Array.Fill(playerIdList, Nobody);
    }

    protected override void OnDestroyed() => Array.Fill(playerIdList, Nobody);

    protected override void OnUpdate()
    {
        if ((offlineCheck -= Frame.Delta) <= 0)
        {
            offlineCheck = OfflineSeconds;
            if (NetResolution.checkGatewayDisconnSeconds() > OfflineSeconds)
            {
                OnLeaveBtnClicked();
                UIManager.CreatMessageBox(false, Texts.Get("OfflineTooLongLeaveReady"), null, 1);
                return;
            }
        }

        var wasCutOff = isCutOff;
        isCutOff = NetResolution.Instance.getOKGateway() == null;
        if (wasCutOff && !isCutOff)
        {
            askAfterRoom();
        }

        if (waitsForRoom && (askAgain += Frame.Delta) > AskAgainSeconds)
        {
            SendCreateTeam();
        }

        countRaceTime(Frame.Delta);
        countWait(Frame.Delta);
    }

    private void showTitle(bool isTraining) => firstWndTitleLbl.Text = Texts.Get(mode switch
    {
        ModelType.Custom => "ReadyType3",
        ModelType.Group => "ReadyType2",
        _ => isTraining ? "raceMatchUITitle_Train" : "raceMatchUITitle",
    });

    private void showSearcher()
    {
        selfNick.Text = Markup.Literal(PlayerManager.player?.playerName);
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(PlayerManager.player?.avatarName, selfWaiteIco, selfVipFream, false);
    }

    /// <summary>Small battles use the middle seats, and a group has one side only.</summary>
    private void showSeats()
    {
        int[] used = (mode, ruleId) switch
        {
            (ModelType.Custom, UI_Controler_Enter.RL_1V1) => [1, 6],
            (ModelType.Custom, UI_Controler_Enter.RL_2V2) => [1, 2, 5, 6],
            (ModelType.Custom, _) => [0, 1, 2, 3, 4, 5, 6, 7],
            (_, UI_Controler_Enter.RL_2V2) => [0, 2],
            _ => [0, 1, 2, 3],
        };
        for (var i = 0; i < SeatCount; i++)
        {
            itemList[i].Object.Active = Array.IndexOf(used, i) >= 0;
        }

        otherSideGo.Active = mode == ModelType.Custom;
        if (!otherSideGo.Active)
        {
            // Alone it stands in the middle of both.
            var (own, other) = (ownSideGo.Need<Anchor>(), otherSideGo.Need<Anchor>());
            (own.Bottom, own.Top) = ((ownSideAmongTwo.Bottom + other.Bottom) / 2, (ownSideAmongTwo.Top + other.Top) / 2);
        }

        foreach (var side in sides)
        {
            side.LayOut();
        }
    }

    private void allowHosting(bool allowed)
    {
        goInviteBtnPin.Active = allowed;
        goStartBtn.Active = allowed;
        lblWaiting.Object.Active = !allowed;
        lblWaiting.Text = Texts.Get("ReadyWaitingRoomHostAction");
    }

    /// <summary>Who has left others alone waits before he plays again.</summary>
    private void OnEscapePunishment(int punishSec)
    {
        UI_Controler_Enter.punishSec = punishSec;
        OnLeaveBtnClicked();

        // Only the choice of battles shows it by itself, and not everybody comes from there.
        UI_Controler_Enter.ShowPenalty();
    }

    private void SendJoin()
    {
        waitsForRoom = false;
        if (joinTableFaileDataNeedSendToServer is { } failed)
        {
            joinTableFaileDataNeedSendToServer = null;
            TeamAction.Instance.joinTeam(failed);
        }
        else
        {
            TeamAction.Instance.joinTeam(ruleId, (byte)mode, _inviteInfoData, amIsInvitedPos);
        }
    }

    /// <summary>A server that was started anew knows of no room, and nobody who only waits in one would hear of it.</summary>
    private void askAfterRoom()
    {
        if (mode == ModelType.Personal)
        {
            SendJoin();
        }
        else if (cachedTeam != null)
        {
            TeamAction.Instance.syncTeam(cachedTeam);
        }
    }

    private void SendCreateTeam()
    {
        // Of a race team only its creator opens the room.
        waitsForRoom = mode != ModelType.Race || teamCreatorId == 0 || teamCreatorId == UIManager.getLobbyData().myPlayerID;
        askAgain = 0;
        if (waitsForRoom)
        {
            TeamAction.Instance.createTeam(ruleId, (byte)mode, (byte)(UIManager.getLobbyData().isTraining ? 1 : 0));
        }
    }

    private void SendMatchStart()
    {
        Logger.Log("UI SEND MATCH START");
        allowHosting(false);
        lblWaiting.Text = Texts.Get("ReadyFindingGame");
        (matchStartSend, waitsForRoom, raceRemaining) = (true, false, 0);
        TeamAction.Instance.matchTeam(cachedTeam);
    }
}
