using GoodsType = Ostrel.Goods.GoodsType;

namespace Ostrel.Game;

/// <summary>All that the player has, what each thing is for, and what it brings when he sells it.</summary>
public class UI_GH_BackPack_Manager : UI_Window
{
    /// <summary>Between two things that come into view.</summary>
    private const float StepSeconds = 0.02f;

    /// <summary>The order in which everything stands together. Nothing else belongs into a backpack.</summary>
    private static readonly GoodsType[] order = [GoodsType.Seed, GoodsType.Fruit, GoodsType.Stone, GoodsType.Equipment, GoodsType.Prop];

    public RecordList gridObj;
    public SceneObject LeftNoGoodTipGo, wndDescription;
    public Image spritIcon, IconFrame;
    public Label selfNamelabel, hasCountlabel, purposelabel, deslabel, LabelBtnUse;
    public Button BtnUseGo;

    public SceneObject GoSell;
    public Image SpriteGoods;
    public Label LabelGoodsName, LabelSellGoodPer, labelTotalSellPrice;
    public InputField InputCount;
    public Button BtnSell;

    /// <summary>Glitters when another thing is described.</summary>
    public EffectSmeltTrans GoEffectChangeGoods;

    /// <summary>Which equipment is shown, and the way there.</summary>
    public SelectEquipByCondition filter;
    public SceneObject filterButton;

    /// <summary>Unknown stands for all.</summary>
    private GoodsType shown;

    /// <summary>What the player doesn't want to see until he opens the bag anew.</summary>
    private readonly HashSet<(GoodsType, int)> aside = [];
    private HeldSteps steps;
    private Goods? chosen;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void OnReturnLobbyClicked()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
    }

    public void ShowKind(GoodsType kind)
    {
        (shown, chosen) = (kind, null);
        showFromStart();
        foreach (var cell in gridObj.Object.Children.Where(static cell => cell.Active).Select(static cell => cell.Get<TweenAlpha>()).OfType<TweenAlpha>())
        {
            // Cells that have served before stand in any order, but are named by their places.
            cell.Delay = (int.Parse(cell.Object.Name) - 1) * StepSeconds;
            cell.Restart();
        }
    }

    /// <summary>The choice of the filter has changed.</summary>
    public void OnFiltered()
    {
        chosen = null;
        showFromStart();
    }

    /// <summary>Asks whether the thing is to make room. Nothing is lost by it.</summary>
    public void ShowMessageToIdentyRemove() => UI_PrefabMgr.showWnd(WND.MSG_BACKPACK_IDENTY, Object);

    public void MessageToIdentyRemoveOK()
    {
        MessageToIdentyRemoveCancel();
        if (chosen != null)
        {
            aside.Add((chosen.goodsType, chosen.id));
            describeAnother();
        }
    }

    public void MessageToIdentyRemoveCancel() => UI_PrefabMgr.destroyWnd(WND.MSG_BACKPACK_IDENTY);

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        switch (evtInfo.btnTolvID)
        {
            case UI_TolvManager.EM_UI_BTN_ID.BTN_MESSAGEBOX_OK:
                MessageToIdentyRemoveOK();
                break;
            case UI_TolvManager.EM_UI_BTN_ID.BTN_MESSAGEBOX_CANCEL:
                MessageToIdentyRemoveCancel();
                break;
        }
    }

    /// <summary>To where the thing is used.</summary>
    public void Use() => UI_Equiment_Manager.Open(chosen?.goodsType switch
    {
        GoodsType.Fruit => UI_Equiment_Manager.MakeTab,
        GoodsType.Equipment => UI_Equiment_Manager.ChangeTab,
        _ => UI_Equiment_Manager.FarmTab,
    });

    public void OpenSell()
    {
        if (chosen == null)
        {
            return;
        }

        SpriteGoods.Picture = chosen.name;
        LabelGoodsName.Text = Texts.Get(chosen.name + "selfName");
        LabelSellGoodPer.Text = string.Format(Texts.Get("bag.each"), hub.jingpoPerGood);
        SetCount(1);
        GoSell.Active = true;
    }

    /// <summary>1 for more, -1 for less.</summary>
    public void AddCount(int way) => steps.Tap(way);

    public void HoldCount(int way) => steps.Hold(way);

    public void ReleaseCount() => steps.Release();

    public void SetMost() => SetCount(int.MaxValue);

    /// <summary>After a number was written. None at all may stand there while he thinks, but isn't sold.</summary>
    public void OnCountChanged()
    {
        if (written > most)
        {
            InputCount.Text = $"{most}";
        }

        labelTotalSellPrice.Text = UIManager.amount((long)count * hub.jingpoPerGood);
        BtnSell.Usable = count > 0;
    }

    public void BtnOkSell()
    {
        if (chosen == null || count == 0)
        {
            return;
        }

        var sale = new GoodsPack { id_ = chosen.id, type_ = (byte)chosen.goodsType, quantity_ = count };
        this.Ask(new SellGoods(LogicTime.frameCount, Lobby.Me, sale), _ => SellGoodsResponse(sale));
    }

    protected override void OnCreated()
    {
        steps = new HeldSteps(way => SetCount(count + way));
        // The hub may go before this window.
        var shared = hub;
        Listen(() => ref shared.allGood, _ => refresh());
        this.Ask(new GetBackpack(Lobby.Me));
    }

    protected override void OnStarted() => StartRoutine(showFirst());

    protected override void OnUpdate() => steps.Update();

    protected override void OnDestroyed() => MessageToIdentyRemoveCancel();

    /// <summary>The list has its height only now, and would miss the movement of the rows that it gets with it.</summary>
    private IEnumerator showFirst()
    {
        yield return null;
        ShowKind(shown);
    }

    private int written => int.TryParse(InputCount.Text, out var number) ? number : 0;

    /// <summary>As many as he wrote and has.</summary>
    private int count => Math.Clamp(written, 0, most);

    private int most => Math.Max(1, chosen?.quantity ?? 1);

    private void SetCount(int number)
    {
        InputCount.Text = Math.Clamp(number, 1, most).ToString();
        OnCountChanged();
    }

    /// <summary>It can come late, when he is about to sell something else.</summary>
    private void SellGoodsResponse(GoodsPack sale)
    {
        hub.ToastInfo(string.Format(Texts.Get("bag.sold"), UIManager.amount(sale.quantity_ * hub.jingpoPerGood)));
        if (chosen?.id == sale.id_ && (byte)chosen.goodsType == sale.type_)
        {
            GoSell.Need<EffectBkgInAndOut>().ShowEffectOut();
        }

        refresh();
    }

    /// <summary>The first thing is described, and has to be in view.</summary>
    private void showFromStart()
    {
        gridObj.Need<ScrollView>().Reset();
        describeAnother();
    }

    private void describeAnother()
    {
        refresh();
        GoEffectChangeGoods.ShowUIEffect();
    }

    private void refresh()
    {
        // What only an ended activity knew has neither name nor picture.
        var goods = PlayerManager.Instance.getGoods().Where(static item => item.quantity > 0 && item.name != "" && order.Contains(item.goodsType))
            .Where(item => shown == GoodsType.Unknown || item.goodsType == shown).Where(item => !aside.Contains((item.goodsType, item.id)))
            .Where(item => shown != GoodsType.Equipment || filter.Matches(item)).OrderBy(static item => Array.IndexOf(order, item.goodsType)).ToArray();
        chosen = Array.Find(goods, item => item.goodsType == chosen?.goodsType && item.id == chosen.id) ?? goods.FirstOrDefault();
        gridObj.Fill(goods, (GoodsCell cell, Goods item) => cell.Show(item, item == chosen, choose), static item => (item.goodsType, item.id));
        filterButton.Active = shown == GoodsType.Equipment;
        LeftNoGoodTipGo.Active = goods.Length == 0;
        wndDescription.Active = chosen != null;
        if (chosen != null)
        {
            describe(chosen);
        }
    }

    private void choose(Goods goods)
    {
        chosen = goods;
        describeAnother();
    }

    private void describe(Goods goods)
    {
        spritIcon.Picture = goods.name;
        ColorHelper.setLevelFrame(GoodsCell.levelOf(goods), IconFrame);
        selfNamelabel.Text = Texts.Get(goods.name + "selfName");
        hasCountlabel.Text = string.Format(Texts.Get("bag.have"), UIManager.amount(goods.quantity));
        purposelabel.Text = Texts.Get(goods.name + "purpose");
        deslabel.Text = Texts.Get(goods.name + "description");
        var use = goods.goodsType switch
        {
            GoodsType.Seed => "LabelPlanting",
            GoodsType.Fruit => "LabelSyis",
            GoodsType.Equipment => "LabelTransform",
            _ => null,
        };
        BtnUseGo.Object.Active = use != null;
        LabelBtnUse.Text = use == null ? "" : Texts.Get(use);
    }
}
