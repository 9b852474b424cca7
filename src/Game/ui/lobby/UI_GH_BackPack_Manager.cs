using GoodsType = Ostrel.Goods.GoodsType;

namespace Ostrel.Game;

/// <summary>All that the player has, what each thing is for, and what it brings when he sells it.</summary>
public class UI_GH_BackPack_Manager : UI_Window
{
    private const int SmeltTab = 1, ChangeTab = 2;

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
    private GoodsType shown_;

    /// <summary>What the player doesn't want to see until he opens the bag anew.</summary>
    private readonly HashSet<(GoodsType, int)> aside_ = [];
    private HeldSteps steps_;
    private Goods? chosen_;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void OnReturnLobbyClicked()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
    }

    public void ShowKind(GoodsType kind)
    {
        (shown_, chosen_) = (kind, null);
        refresh();
        var place = 0;
        foreach (var cell in gridObj.Object.Children.Where(static cell => cell.Active).Select(static cell => cell.Get<TweenAlpha>()).OfType<TweenAlpha>())
        {
            cell.Delay = place++ * StepSeconds;
            cell.Restart();
        }
    }

    /// <summary>The choice of the filter has changed.</summary>
    public void OnFiltered()
    {
        chosen_ = null;
        refresh();
    }

    /// <summary>Asks whether the thing is to make room. Nothing is lost by it.</summary>
    public void ShowMessageToIdentyRemove() => UI_PrefabMgr.showWnd(WND.MSG_BACKPACK_IDENTY, Object);

    public void MessageToIdentyRemoveOK()
    {
        MessageToIdentyRemoveCancel();
        if (chosen_ != null)
        {
            aside_.Add((chosen_.goodsType, chosen_.id));
            refresh();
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
    public void Use()
    {
        var tab = chosen_?.goodsType switch { GoodsType.Fruit => SmeltTab, GoodsType.Equipment => ChangeTab, _ => 0 };
        UI_PrefabMgr.setState(UISTATE.EQUIPMENT, false);
        if (tab != 0)
        {
            var works = UI_PrefabMgr.getWndComponent<UI_Equiment_Manager>(WND.EQUIPMENT);
            works.Internal_OnTabClickStart(tab);
            works.Internal_OnTabClickEnd(tab);
        }
    }

    public void OpenSell()
    {
        if (chosen_ == null)
        {
            return;
        }

        SpriteGoods.Picture = chosen_.name;
        LabelGoodsName.Text = Texts.Get(chosen_.name + "selfName");
        LabelSellGoodPer.Text = string.Format(Texts.Get("bag.each"), hub.jingpoPerGood);
        SetCount(1);
        GoSell.Active = true;
    }

    /// <summary>1 for more, -1 for less.</summary>
    public void AddCount(int way) => steps_.Tap(way);

    public void HoldCount(int way) => steps_.Hold(way);

    public void ReleaseCount() => steps_.Release();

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
        if (chosen_ == null || count == 0)
        {
            return;
        }

        var sale = new GoodsPack { id_ = chosen_.id, type_ = (byte)chosen_.goodsType, quantity_ = count };
        this.Ask(new SellGoods(LogicTime.frameCount, Lobby.Me, sale), _ => SellGoodsResponse());
    }

    protected override void OnCreated()
    {
        steps_ = new HeldSteps(way => SetCount(count + way));
        // The hub may go before this window.
        var shared = hub;
        Listen(() => ref shared.allGood, _ => refresh());
        this.Ask(new GetBackpack(Lobby.Me));
    }

    protected override void OnStarted() => refresh();

    protected override void OnUpdate() => steps_.Update();

    protected override void OnDestroyed() => MessageToIdentyRemoveCancel();

    private int written => int.TryParse(InputCount.Text, out var number) ? number : 0;

    /// <summary>As many as he wrote and has.</summary>
    private int count => Math.Clamp(written, 0, most);

    private int most => Math.Max(1, chosen_?.quantity ?? 1);

    private void SetCount(int number)
    {
        InputCount.Text = Math.Clamp(number, 1, most).ToString();
        OnCountChanged();
    }

    private void SellGoodsResponse()
    {
        hub.ToastInfo(string.Format(Texts.Get("bag.sold"), labelTotalSellPrice.Text));
        GoSell.Need<EffectBkgInAndOut>().ShowEffectOut();
        refresh();
    }

    private void refresh()
    {
        // What only an ended activity knew has neither name nor picture.
        var goods = PlayerManager.Instance.getGoods().Where(static item => item.quantity > 0 && item.name != "" && order.Contains(item.goodsType))
            .Where(item => shown_ == GoodsType.Unknown || item.goodsType == shown_).Where(item => !aside_.Contains((item.goodsType, item.id)))
            .Where(item => shown_ != GoodsType.Equipment || filter.Matches(item)).OrderBy(static item => Array.IndexOf(order, item.goodsType)).ToArray();
        chosen_ = Array.Find(goods, item => item.goodsType == chosen_?.goodsType && item.id == chosen_.id) ?? goods.FirstOrDefault();
        gridObj.Fill(goods, (GoodsCell cell, Goods item) => cell.Show(item, item == chosen_, choose), static item => (item.goodsType, item.id));
        filterButton.Active = shown_ == GoodsType.Equipment;
        LeftNoGoodTipGo.Active = goods.Length == 0;
        wndDescription.Active = chosen_ != null;
        if (chosen_ != null)
        {
            describe(chosen_);
        }
    }

    private void choose(Goods goods)
    {
        chosen_ = goods;
        refresh();
        GoEffectChangeGoods.ShowUIEffect();
    }

    private void describe(Goods goods)
    {
        spritIcon.Picture = goods.name;
        IconFrame.Object.Active = goods.goodsType == GoodsType.Equipment;
        ColorHelper.setLevelFrame(goods.level, IconFrame);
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
