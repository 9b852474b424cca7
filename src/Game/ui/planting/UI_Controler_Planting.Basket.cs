/*
 * Keeps the basket of seeds and fruits, and carries goods between it and the beds. OnAllGoodsReady
 * fills both lists and the fertilizer counts; a seed dropped on a bed becomes a PlantSeed order,
 * whose answer goes to OnFarmResult; a harvest comes back through tellHarvest, which opens the
 * fruit page and lets a notice fly there. The basket folds and unfolds through dlgMaxed, while
 * showPage picks the page and leaves the folding alone.
 */
using GoodsType = Ostrel.Goods.GoodsType;

namespace Ostrel.Game;

// Seeds and fruits beside the beds, and the way of things between both.
public partial class UI_Controler_Planting
{
    private const int SeedPage = 0;

    /// <summary>More fruits of a kind than that call for the smith.</summary>
    private const int ManyFruits = 99;

    /// <summary>Grows from the button that it folds into.</summary>
    public TweenScale tslDlgMax;
    public SceneObject goDlgMin;

    /// <summary>The seeds and the fruits.</summary>
    public RecordList gd, gdFruts;
    public SceneObject goSeedsTabBtn, goFrutsTabBtn, goNoGoodsSeeds, goNoGoodsFruts, titleSeeds, titleFrut;
    public TweenAlpha frutOkToSmeltNotice;

    /// <summary>Leads from the seeds to an empty bed.</summary>
    public TweenPosition noticetpp;

    /// <summary>Leads from a tree to the fruits.</summary>
    public TweenPosition harvestTpp;
    public Label harvestNotice;
    public Image harvestNoticeIco;

    /// <summary>The bag that the player drags, or dragged last. Beds light up for nothing else.</summary>
    public SceneObject? carriedSeed;

    private bool isDlgMaxed = true;

    /// <summary>
    /// Acts on a change alone, so setting the same value twice doesn't replay the tween. The basket
    /// is activated before playing in either direction, since it has to be visible while it folds;
    /// OnDlgTssFinished hides it once it is folded.
    /// </summary>
    private bool dlgMaxed
    {
        set
        {
            if (isDlgMaxed != value)
            {
                isDlgMaxed = value;
                tslDlgMax.Object.Active = true;
                tslDlgMax.Play(value);
                goDlgMin.Active = !value;
            }
        }
    }

    public void OnAllGoodsReady(List<Goods> goodsList)
    {
        // A prop that isn't in the list counts as 0, which makes fertilize offer the shop.
        int countOf(string prop) => goodsList.Find(goods => goods.goodsType == GoodsType.Prop && goods.name == prop)?.quantity ?? 0;
        (FeiLiaoBaoCount, BigFeiLiaoCount) = (countOf(Fertilizer), countOf(BigFertilizer));
        showFertilizers();

        var fruits = goodsList.FindAll(static goods => goods.goodsType == GoodsType.Fruit);
        // The seeds come from hub.allSeed, not from the list passed in; fruits and fertilizer
        // counts do come from that list.
        show(gd, hub.allSeed, goNoGoodsSeeds);
        show(gdFruts, fruits, goNoGoodsFruts);
        // One kind alone must exceed the limit: 100 of one fruit show the notice, 60 each of two
        // kinds don't.
        frutOkToSmeltNotice.Object.Active = fruits.Exists(static fruit => fruit.quantity > ManyFruits);
    }

    public void OnEndDrag_Seeds(UI_PlantingField fieldBtn, Goods seed)
    {
        // NoNetLogicData is cleared once OnFieldInfoOk has been through the beds, so nothing can
        // be planted on a bed whose state isn't known yet. A drop that fails any of these tests is
        // ignored without a message.
        if (!fieldBtn.NoNetLogicData && !waitingNetLogic && fieldBtn.level == FIELD_STATE.READY)
        {
            order(FIELD_WAITING_LOGIC_TYPE.PLANT, new PlantSeed(Lobby.Me, seed.id, fieldBtn.clno), answer => OnFarmResult(answer.farm, GoodsAction.DoFarmType.Plant));
        }
    }

    public void OnDlgMinClicked()
    {
        closeSelection();
        // Has to follow closeSelection, which folds the basket; the other way round it would end
        // up folded.
        dlgMaxed = true;
    }

    public void OnDlgTssFinished() => tslDlgMax.Object.Active = isDlgMaxed;

    public void OnSeedsTabClick() => showPage(isFruit: false);

    public void OnFrutsTabClick() => showPage(isFruit: true);

    public void OnGoShoppingMallBtnClicked() => openShop(SeedPage);

    public void OnNoticeTweenFinish() => harvestTpp.Object.Active = false;

    private static void show(RecordList list, List<Goods> goods, SceneObject nothing)
    {
        list.Fill(goods, static (UI_PlantingBtn cell, Goods shown) => cell.Show(shown), static shown => shown.id);
        nothing.Active = goods.Count == 0;
    }

    private void showPage(bool isFruit)
    {
        (goSeedsTabBtn.Active, goFrutsTabBtn.Active) = (!isFruit, isFruit);
        Tween.PlayAll(titleSeeds, !isFruit);
        Tween.PlayAll(titleFrut, isFruit);
    }

    /// <summary>Points from the seeds to the bed that waits for one.</summary>
    private void showWay(UI_PlantingField field)
    {
        // This object doubles as the sign that the seed list is empty, as show last set it. With
        // no seeds there is nothing to point from.
        if (goNoGoodsSeeds.Active)
        {
            return;
        }

        // The position is taken without conversion, unlike the touch in ShowHarvestNotice, so the
        // bed and the pointer need parents with matching coordinates.
        noticetpp.To = field.Object.LocalPosition;
        noticetpp.Object.Active = true;
        Tween.RestartAll(noticetpp.Object);
    }

    private void tellHarvest(UI_PlantingField field, LinkedList<HarvestResultPack>? fruits)
    {
        // Covers null as well as an empty list; the basket then stays as it is.
        if (fruits is not { Count: > 0 })
        {
            return;
        }

        var count = fruits.Sum(static fruit => fruit.harvestquantity_);
        string[] kinds = [.. fruits.Select(static fruit => new Goods(GoodsType.Fruit, fruit.fruitid_, 0).name)];
        field.ani.PlayHarvest(kinds, count);
        // Names the fruit only if the harvest is a single entry. One entry of 3 reads "+3" with
        // its name and icon; entries of 2 and 3 give the general text with 5 and no icon. Entries
        // aren't merged, so two of the same fruit also get the general text.
        var kind = kinds.Length == 1 ? kinds[0] : null;
        ShowHarvestNotice(
            kind == null ? string.Format(Texts.Get("PlattingGetRandomFruits"), count) : $"+{count} {Texts.Get(kind + "selfName")}{Texts.Get("complexs")}", kind);
    }

    /// <summary>Something flies from where the player touched last to the fruits.</summary>
    private void ShowHarvestNotice(string text, string? icon)
    {
        OnDlgMinClicked();
        showPage(isFruit: true);
        harvestNotice.Text = text;
        harvestNoticeIco.Object.Active = icon != null;
        harvestNoticeIco.Picture = icon ?? "";
        // Goes from the screen to the world and then into the space of the notice's parent, in
        // which From is measured. Z is flattened to keep the flight in the plane.
        var touched = harvestTpp.Object.Parent!.ToLocal(InterfaceRoot.ToWorld(Touches.Position));
        harvestTpp.From = touched with { Z = 0 };
        harvestTpp.Object.Active = true;
        Tween.RestartAll(harvestTpp.Object);
    }
}
