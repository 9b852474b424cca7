namespace Ostrel.Game;

/// <summary>Some seeds or fruits beside the beds. Seeds are dragged onto a bed.</summary>
public class UI_PlantingBtn : DragItem, ITouchListener
{
    public Label lbl;
    public Image seedico;

    private Goods goods_;

    /// <summary>What is being carried. The cell may show something else by the time it is put down.</summary>
    private Goods carried;

    private bool isFrut => goods_.goodsType == Goods.GoodsType.Fruit;

    public void Show(Goods goods)
    {
        goods_ = goods;
        seedico.Picture = goods.name;
        lbl.Text = $"{goods.quantity}";
    }

    public void OnPress(bool pressed)
    {
        if (pressed && Moving == null)
        {
            UIManager.OnShowItemHint(Texts.Get(goods_.name + "selfName"), Texts.Get(goods_.name + "description"));
        }
    }

    public override void OnDragStart()
    {
        UI_PrefabMgr.OnToolTipEnd();
        if (isFrut)
        {
            UI_ErrorNotice.OnNotice(Texts.Get("PlantingDragFrutError"));
            return;
        }

        carried = goods_;
        base.OnDragStart();
    }

    /// <summary>Only the bag itself is carried, and rises from its place.</summary>
    protected override void OnCarried(SceneObject moving)
    {
        Object.GetInAncestors<UI_Controler_Planting>()!.carriedSeed = moving;
        moving.Need<Image>().Enabled = false;
        moving.Child("Count")!.Active = false;
        Tween.RestartAll(moving.Child("Picture")!);
        moving.Child("Shadow")!.Active = true;
    }

    protected override void OnDropped(DropPlace? place)
    {
        if (place is UI_PlantingField field && carried.quantity > 0)
        {
            field.ctl.OnEndDrag_Seeds(field, carried);
        }
    }
}
