using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>Creeps that lumber buys, to send against the other side. While it is open the camera looks at the yard where they gather.</summary>
public partial class UI_WndWoodMonsterControler : UI_Window
{
    private const float GuideSeconds = 6;

    /// <summary>Holds the entries and scrolls them.</summary>
    public GridLayout listLow;

    /// <summary>Slides the sheet in, and back out.</summary>
    public TweenPosition tweener;
    public Label myWoodNum;

    /// <summary>Of a price that is too high.</summary>
    public Vector4 invalidColor = Vector4.One;

    private readonly List<UI_ItemCreateMonsterHandler> listItems = [];
    private UI_ItemCreateMonsterHandler? prevPressedLowItem;
    private SceneObject? guideAni;

    /// <summary>The guide points at it, wherever the player scrolls.</summary>
    private UI_ItemCreateMonsterHandler guided;
    private int myLumbers = -1;
    private bool inited, tweening, isOpen;

    /// <summary>Kinds that the player can send and pay.</summary>
    private int canSendMonsterNum;
    private int waveIdx = 1;

    /// <summary>Where the camera was; zero while it is free.</summary>
    private Vector3 camPosBak_;

    /// <summary>It is open or opening.</summary>
    public static bool showMode => UI_PrefabMgr.getShownComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER)?.isOpen == true;

    /// <summary>Meanwhile one sees the creeps gather. In a record the battle goes on in the picture.</summary>
    public static bool hasCamera => showMode && !isReplay;

    private static UITutorialHook? guide => UI_PrefabMgr.isBattle()?.tuhook;

    private static bool isReplay => ComputeContext.battleManager._replay;

    private ScrollView list => listLow.Need<ScrollView>();

    /// <param name="btl">None where the window stands alone.</param>
    public void init(UI_Controler_BattleField? btl)
    {
        if (inited)
        {
            return;
        }

        (inited, isOpen) = (true, false);
        foreach (var kind in UIAction.Instance.getWoodMonsters())
        {
            var entry = UI_PrefabMgr.getPrefab(WND.ITEM_WOOD_MONSTER).Copy(parent: listLow.Object).Need<UI_ItemCreateMonsterHandler>();
            entry.host = this;
            entry.Object.Name = kind.monsterName;
            listItems.Add(entry);
            entry.Init(listItems.Count, kind.monsterName, kind.lumber, kind.count, kind.cdMS, kind.unlockRound, PlayerManager.player?.lumbers ?? 0);
        }

        takeSentBefore();
        listLow.LayOut();

        tweener.Reset();
        tweener.Object.Active = false;
        showLumber();
        myRoundChange(btl?.waveIdx ?? waveIdx);
    }

    public void SetVisable(bool visable)
    {
        if (tweening || visable == isOpen)
        {
            return;
        }

        if (!visable)
        {
            DoCloseWnd();
            return;
        }

        lookAtYard();
        tellRecord(true);
        (isOpen, tweening) = (true, true);
        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        tweener.Object.Active = true;
        showPayable();
        tweener.PlayForward();
    }

    /// <summary>A record opens and closes it; the record moves the camera, too.</summary>
    public void SetVisableForReplay(bool visable)
    {
        if (!isReplay)
        {
            return;
        }

        (isOpen, tweening) = (visable, false);
        tweener.Object.Active = true;
        if (visable)
        {
            showPayable();
            tweener.Restart();
        }
        else
        {
            forgetChoice();
            UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
            tweener.PlayReverse();
        }
    }

    public void OnCloseBtnClicked()
    {
        // Also while it slides in; the guide hears only of a window that is there.
        if (!isOpen || isReplay)
        {
            return;
        }

        if (guide?.preWoodWndCloseAction() == false)
        {
            UIManager.ShowAlertMsgAtCenter(Texts.Get("guide.creeps"), true);
            return;
        }

        DoCloseWnd();
    }

    public void OnTweenerFinished()
    {
        tweening = false;
        if (isOpen)
        {
            guide?.woodWndOpenedAction();
        }
        else
        {
            tweener.Object.Active = false;
        }
    }

    public void myRoundChange(int roundNum)
    {
        if (roundNum < 1)
        {
            return;
        }

        waveIdx = roundNum;
        canSendMonsterNum = 0;
        foreach (var entry in listItems)
        {
            if (roundNum < entry.unLockRound)
            {
                continue;
            }

            entry.unlock();
            canSendMonsterNum += PlayerManager.player?.lumbers >= entry.pricePer ? 1 : 0;
        }
    }

    /// <param name="adjustPosValue">Where the list scrolls to: 0 is its start, 1 its end.</param>
    public void OnItemClicked(UI_ItemCreateMonsterHandler item, bool adjustPos, float adjustPosValue)
    {
        if (adjustPos)
        {
            list.Position = new Vector2(0, adjustPosValue);
        }

        if (item == prevPressedLowItem)
        {
            return;
        }

        forgetChoice();
        prevPressedLowItem = item;
        item.SetAsSelected(true);
        UIManager.ShowDetialInfo(item.strIcoName);
        guide?.woodMonsterSelectedAction(item.strIcoName);
    }

    public void OnSendWoodMonsterOk(string mstName) => guide?.woodMonsterSentAction(mstName);

    /// <summary>Points at one kind; the others can't be used meanwhile.</summary>
    public void SetGuideAni(string mstName, string guideTxt, bool autoClose)
    {
        foreach (var entry in listItems)
        {
            var isMeant = entry.strIcoName == mstName;
            entry.setDisable(!isMeant);
            if (!isMeant)
            {
                entry.lockCover.Active = false;
                continue;
            }

            canSendMonsterNum = Math.Max(canSendMonsterNum, entry.itemIdx);
            guideAni ??= UI_PrefabMgr.getPrefab(WND.GUIDE_TO_WOOD_MONSTER).Copy(parent: Object);
            guided = entry;
            bringInSight(entry);
            guideAni.Active = true;
            guideAni.Position = entry.ico.Object.Position;
            UI_BattlefieldBtn.write(guideAni, guideTxt);
        }

        if (autoClose)
        {
            TaskManager.addTask(GuideSeconds, CloseGuideAni);
        }
    }

    public void CloseGuideAni()
    {
        if (guideAni.Alive())
        {
            guideAni.Active = false;
        }
    }

    /// <summary>How far the list scrolls by itself, so that the strongest that one can pay are in sight.</summary>
    internal static int rowsToScroll(int canSend, int round) => (canSend - 10, round) switch
    {
        ( < 3, _) => 0,
        ( >= 18, <= 10) => 5,
        (var beyond, var late) when beyond < 21 || late > 14 => beyond / 3,
        _ => 6,
    };

    protected override void OnUpdate()
    {
        if (PlayerManager.player == null)
        {
            return;
        }

        var seconds = UI_PrefabMgr.isBattle()?.battleSeconds ?? 0;
        foreach (var entry in listItems)
        {
            entry.UpdateCD(seconds);
        }

        if (guideAni is { Active: true })
        {
            guideAni.Position = guided.ico.Object.Position;
        }

        if (myLumbers != PlayerManager.player.lumbers)
        {
            showLumber();
        }
    }

    /// <summary>Whoever starts his game anew doesn't find in stock what he has just sent.</summary>
    private void takeSentBefore()
    {
        if (ComputeContext.battleManager.table is not { ordersBefore: > 0 } table)
        {
            return;
        }

        var now = NetNtp.servertTimeMillis();
        var times = table.getPlayerMonsters(mine: true, woodMonster: true).Where(creep => creep.inStagingArea && Table.sequenceOf(creep.monsterID) <= table.ordersBefore)
            .ToLookup(static creep => creep.basicName, creep => creep.sentAt > 0 ? creep.sentAt : now);
        listItems.ForEach(entry => entry.takeSent(times[entry.strIcoName], now));
    }

    private void DoCloseWnd()
    {
        (isOpen, tweening) = (false, true);

        // Who has looked around meanwhile keeps his view.
        if (camPosBak_ != Vector3.Zero && CameraHelper.woodCamChangedTimesBak_ == UIManager.sceneCamChangedTimes && CameraHelper.MainCamera is { } camera)
        {
            camera.Object.Position = camPosBak_;
            UIManager.NoticeSceneCamChanged();
        }

        (camPosBak_, CameraHelper.woodCamChangedTimesBak_) = (Vector3.Zero, 0);
        forgetChoice();
        tellRecord(false);
        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        tweener.PlayReverse();
    }

    private void forgetChoice()
    {
        if (prevPressedLowItem.Alive())
        {
            prevPressedLowItem.SetAsSelected(false);
        }

        prevPressedLowItem = null;
    }

    private void lookAtYard()
    {
        if (CameraHelper.MainCamera is not { } camera || Participant.getInstance is not { } ground)
        {
            return;
        }

        var yard = (PlayerManager.player?.eastOrWest == KingPos.East ? ground.eastWoodStage : ground.westWoodStage).Position;
        if (View.PlayerManager.Instance.CurrentPlayer is { } seat && seat.Alive())
        {
            // On the big map four players share it, and no picture holds all of it.
            yard.X = seat.summoner_spawner.Object.Position.X;
        }

        camPosBak_ = camera.Object.Position;
        camera.Object.Position = camPosBak_ with { Y = CameraHelper.kDefaultHight };
        if (CameraHelper.getCenterPosition(yard.Y, out var centre))
        {
            camera.Object.Position += new Vector3(yard.X - centre.X, 0, yard.Z - centre.Z);
        }

        CameraHelper.woodCamChangedTimesBak_ = UIManager.NoticeSceneCamChanged();
    }

    private static void tellRecord(bool isOpen)
    {
        if (ComputeContext.battleManager.table is { isNeedRecord: true })
        {
            PlayerManager.player?.postMsg(LogicInfo.MsgDir.UI2Logic, LogicInfo.MsgID.WoodWindow, LogicInfo.MsgLevel.CannotDiscard, true, (byte)(isOpen ? 1 : 0));
        }
    }

    private void showLumber()
    {
        myLumbers = PlayerManager.player?.lumbers ?? 0;
        myWoodNum.Text = UIManager.amount(myLumbers);
        listItems.ForEach(entry => entry.showWhetherPaid(myLumbers));
    }

    private void bringInSight(UI_ItemCreateMonsterHandler entry)
    {
        var rowsInSight = (int)(list.Panel.Area.Height / listLow.Cell.Y);
        var row = listItems.IndexOf(entry) / listLow.Columns;
        list.Reset();
        list.MoveBy(new Vector2(0, Math.Max(0, row - rowsInSight + 1) * listLow.Cell.Y));
    }

    /// <summary>Before anybody can touch a card: none goes away below the finger.</summary>
    private void showPayable()
    {
        myRoundChange(KingBattle.Instance.curround);
        if (rowsToScroll(canSendMonsterNum, waveIdx) is > 0 and var rows)
        {
            list.Reset();
            list.MoveBy(new Vector2(0, rows * listLow.Cell.Y));
        }
    }
}
