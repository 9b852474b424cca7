namespace Ostrel.Game;

/// <summary>One thing that a hero wears. Held, it tells what it does.</summary>
public partial class UI_BtlDetialWeareItem : Component
{
    public Image ico;
    public bool gotItem;

    /// <summary>Grows while it is held.</summary>
    public TweenScale tsl;

    public void OnPress()
    {
        if (gotItem)
        {
            UIManager.OnShowItemHint(Texts.Get(ico.Picture + "selfName"), Texts.Get(ico.Picture + "description"));
            tsl.PlayForward();
        }
    }

    public void OnRelease()
    {
        if (gotItem)
        {
            tsl.PlayReverse();
        }
    }
}
