using EquipmentPosition = Ostrel.Equipment.EquipmentPosition;

namespace Ostrel.Game;

/// <summary>A place of a hero for one piece of equipment. What is worn there comes off when it is dragged away.</summary>
public class EquipPosControll : DragItem
{
    public EquipmentPosition place;

    /// <summary>What is worn, the colour of its level, and the shape of what is missing.</summary>
    public Image icon, iconFrame, shape;

    /// <summary>The hero isn't the player's.</summary>
    public SceneObject iconLockGo;

    /// <summary>The backpack has something for this empty place.</summary>
    public SceneObject redDot;

    /// <summary>Around the place that the list beside it is for.</summary>
    public SceneObject chosen;

    public Equipment? CurrentEquipmentInfo { get; private set; }

    public int EquipHasSetId => CurrentEquipmentInfo?.getID() ?? 0;

    /// <param name="worn">None for an empty place.</param>
    public void Show(Equipment? worn, bool isBought)
    {
        CurrentEquipmentInfo = worn;
        icon.Picture = worn?.name ?? "";
        icon.Object.Active = iconFrame.Object.Active = worn != null;
        ColorHelper.setLevelFrame(worn?.level ?? -1, iconFrame);
        shape.Object.Active = worn == null && isBought;
        iconLockGo.Active = !isBought;
        redDot.Active = isBought && worn == null && GoodsAction.Instance.getEquipmentByPos(place).Count > 0;
    }

    public void OnTapped() => Object.GetInAncestors<UI_Control_HeroWear>()?.ChoosePlace(this);

    public void OnLongPress()
    {
        if (CurrentEquipmentInfo is { name: var name })
        {
            UIManager.OnShowItemHint(Texts.Get(name + "selfName"), Texts.Get(name + "description"));
        }
    }

    public override bool Accepts(Vector2 direction) => CurrentEquipmentInfo != null && base.Accepts(direction);

    /// <summary>Let go where it was, it stays on.</summary>
    protected override void OnDropped(DropPlace? target)
    {
        if (Touches.At(Touches.Position)?.Object != Object)
        {
            Object.GetInAncestors<UI_Control_HeroWear>()?.takeOffEquipment(this);
        }
    }
}
