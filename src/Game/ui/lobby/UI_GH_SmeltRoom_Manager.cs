using ActionType = Ostrel.Game.GoodsAction.ActionType;
using GoodsType = Ostrel.Goods.GoodsType;

namespace Ostrel.Game;

/// <summary>The smithy: makes equipment out of fruit, turns a piece into one of another set, or raises several equal ones to the next level.</summary>
public class UI_GH_SmeltRoom_Manager : Component
{
    /// <summary>What an order takes besides its stones.</summary>
    private readonly record struct Recipe(int quantity, int stone, int stones);

    /// <summary>So long a new piece is shown, and nothing else can be ordered.</summary>
    private const float EffectDuring = 1.7f;

    /// <summary>By then it has come out of the fire.</summary>
    private const float ForgingSeconds = 0.5f;

    private const string Scene = "SmithyRoot";

    private static readonly ActionType[] works = [ActionType.Smelt, ActionType.Transform, ActionType.Upgrade];

    public UI_SmeltPlace material, stone, result;
    public SceneObject fruits, pieces, kinds;

    /// <summary>Pieces of every set are listed.</summary>
    public Toggle allKinds;
    public Label CtlNoContent;
    public RecordList fruitList, pieceList;

    /// <summary>What a piece does now, and on its next level.</summary>
    public SceneObject comparison;

    /// <summary>The list of pieces ends so far above the sheet's foot: with a comparison below it, and without.</summary>
    public Anchor pieceGround;
    public float footAboveComparison, footAlone;
    public UI_WornPiece now, then;
    public EffectMessageCtl GoEffectMessage;

    /// <summary>Glows behind a new piece.</summary>
    public SceneObject GoEquipEffect;

    /// <summary>What flies from the material and the stones into the new piece.</summary>
    public EffectSmeltTrans GoEffectTrans;
    public Button BtnHandler;
    public Label centerBtnLbl;

    private SceneObject scene;
    private ActionType work = ActionType.Smelt;
    private Goods? chosen;

    /// <summary>By the player, or worked on already. Otherwise it is whatever there is enough of.</summary>
    private bool isPicked;
    private Goods? made;
    private int kind;
    private float shownFor = EffectDuring;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    private bool isBusy => shownFor < EffectDuring;

    /// <param name="idx">0 makes, 1 changes, 2 raises.</param>
    public void Out_OnTabClick(int idx)
    {
        (work, chosen, made, isPicked) = (works[idx], null, null, false);
        centerBtnLbl.Text = Texts.Get(work switch { ActionType.Smelt => "LabelSyis", ActionType.Transform => "LabelTransform", _ => "LabelAdvance" });
        allKinds.On = true;
        refresh();
        pieceList.Need<ScrollView>().Reset();
        UI_Equiment_Manager.instance?.sendMessageGetInfo();
    }

    /// <param name="kind">Number of a set; 0 for all.</param>
    public void ShowKind(int kind)
    {
        this.kind = kind;
        refresh();
        pieceList.Need<ScrollView>().Reset();
    }

    public void OnSmeltBtnClicked()
    {
        if (chosen == null || isBusy || recipeOf(chosen) is not { } recipe)
        {
            return;
        }

        if (chosen.quantity < recipe.quantity)
        {
            hub.ToastInfo(Texts.Get("MaterialNotEnough"));
            return;
        }

        if (held(recipe.stone) < recipe.stones)
        {
            buyStones(recipe.stone);
            return;
        }

        switch (work)
        {
            case ActionType.Smelt:
                this.Ask(new SmeltFruit(LogicTime.frameCount, Lobby.Me, chosen.id, 1));
                break;
            case ActionType.Transform:
                this.Ask(new TransformEquipment(LogicTime.frameCount, Lobby.Me, chosen.id));
                break;
            default:
                this.Ask(new UpgradeEquipment(LogicTime.frameCount, Lobby.Me, chosen.id));
                break;
        }
    }

    protected override void OnCreated()
    {
        scene = UI_PrefabMgr.getPrefabWithName(Scene)!.Copy();
        Listen(() => ref GoodsDelegate.Instance.doEquipment, DoEquipment);
        Listen(() => ref GoodsDelegate.Instance.buyPropResult_, (_, _, _) => refresh());
        Listen(() => ref UIDelegate.Instance.errorResponse, (_, _, _) => refresh());
        // The hub may go before this window.
        var shared = hub;
        Listen(() => ref shared.allGood, BackpackGoods);
    }

    protected override void OnUpdate()
    {
        if (isBusy && (shownFor += Frame.Delta) >= EffectDuring)
        {
            UI_Equiment_Manager.instance?.OpenCollider();
            refresh();
        }
    }

    protected override void OnDestroyed() => scene.ReleaseNow();

    private static int held(int stone) => GoodsAction.Instance.getGoods(GoodsType.Stone, stone)?.quantity ?? 0;

    private static void buyStones(int stone)
    {
        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        var shop = UI_PrefabMgr.getWndComponent<UI_QuickBuy_Manager>(WND.WND_QUICKBUY);
        shop.goodsName = new Goods(GoodsType.Stone, stone, 0).name;
        shop.ShowUI();
    }

    private Recipe? recipeOf(Goods goods) => work switch
    {
        ActionType.Smelt => GoodsAction.Instance.getSmeltFruit(goods.id) is { } smelt ? new(smelt.quantity, smelt.stoneid, smelt.stonequantity) : null,
        ActionType.Transform => GoodsAction.Instance.getEquipmentTransform(goods.id) is { } change ? new(1, change.stoneid, change.quantity) : null,
        _ => GoodsAction.Instance.getEquipmentUpgrade(goods.id) is { } raise ? new(raise.quantity, raise.stoneid, raise.stonequantity) : null,
    };

    private void BackpackGoods(List<Goods> goods)
    {
        chosen = isPicked ? chosen : null;
        refresh();
    }

    private void DoEquipment(ActionType type, Goods goods)
    {
        (isPicked, shownFor) = (isPicked || type == work, 0);
        BtnHandler.Usable = false;
        UI_Equiment_Manager.instance?.CloseCollider();
        var sounds = UISoundManager._instance;
        sounds?.PlaySoundEffect(type switch { ActionType.Smelt => sounds.SysiSound, ActionType.Transform => sounds.TransSound, _ => sounds.UpgradeSound });
        GoEffectTrans.ShowUIEffect();
        StartRoutine(showMade(type, goods));
    }

    /// <summary>One order can bring several pieces; the last one is shown. He may have turned to another work meanwhile.</summary>
    private IEnumerator showMade(ActionType type, Goods goods)
    {
        yield return Wait.Seconds(ForgingSeconds);
        made = type == work ? goods : null;
        if (made != null && work == ActionType.Transform)
        {
            // Who isn't content with it presses again, and means this one.
            chosen = made;
        }

        GoEffectMessage.StringContent = Texts.Get(goods.name + "selfName");
        GoEffectMessage.ShowUIEffect();
        refresh();
    }

    private void refresh()
    {
        var makes = work == ActionType.Smelt;
        fruits.Active = makes;
        pieces.Active = kinds.Active = !makes;
        pieceGround.Bottom.Y = work == ActionType.Upgrade ? footAboveComparison : footAlone;
        var all = makes ? allFruit() : GoodsAction.Instance.getGoods(work);
        var offered = makes || kind == 0 ? all : all.FindAll(piece => piece.type == kind);

        // What he works on stays, whichever set the list shows. Once it is used up, none of his other pieces goes into the fire unasked.
        chosen = isPicked ? all.Find(isChosen) : offered.Find(isChosen) ?? offered.Find(isReady) ?? offered.FirstOrDefault();
        CtlNoContent.Object.Active = offered.Count == 0;
        CtlNoContent.Text = Texts.Get(work == ActionType.Transform ? "NoTransGood" : "NoUpgradeGood");
        (makes ? fruitList : pieceList).Fill(offered, (GoodsCell cell, Goods goods) => show(cell, goods), static goods => goods.id);
        showSum();

        bool isChosen(Goods goods) => goods.id == chosen?.id;
    }

    private void show(GoodsCell cell, Goods goods)
    {
        cell.Show(goods, goods == chosen, choose);
        if (cell.title.Alive())
        {
            cell.count.Colour = Styles.Colour(isReady(goods) ? "good" : "pale");
        }
    }

    private void choose(Goods goods)
    {
        if (!isBusy)
        {
            (chosen, made, isPicked) = (goods, null, true);
            refresh();
        }
    }

    /// <summary>Also those that the player has none of.</summary>
    private static List<Goods> allFruit() =>
    [
        .. ComputeContext.scriptDataManager.goodsData.fruits.Select(static fruit =>
            GoodsAction.Instance.getGoods(GoodsType.Fruit, fruit.getID()) ?? new Goods(GoodsType.Fruit, fruit.getID(), 0)),
    ];

    private bool isReady(Goods goods) => recipeOf(goods) is { } recipe && goods.quantity >= recipe.quantity;

    private void showSum()
    {
        var recipe = chosen == null ? null : recipeOf(chosen);
        material.Show(chosen, chosen?.quantity ?? 0, recipe?.quantity ?? 0);
        stone.Show(recipe is { } needs ? new Goods(GoodsType.Stone, needs.stone, 0) : null, recipe is { } has ? held(has.stone) : 0, recipe?.stones ?? 0);

        // A level higher is the next id.
        var raised = work == ActionType.Upgrade && chosen != null && recipe != null ? new Goods(GoodsType.Equipment, chosen.id + 1, 1) : null;
        result.Show(made ?? raised, 0, 0);
        GoEquipEffect.Active = made != null;
        comparison.Active = raised != null;
        if (chosen != null && raised != null)
        {
            now.Show(GoodsAction.Instance.getEquipmentByID(chosen.id), "");
            then.Show(GoodsAction.Instance.getEquipmentByID(raised.id), "");
        }

        BtnHandler.Usable = chosen?.quantity >= recipe?.quantity && !isBusy;
    }
}
