namespace Ostrel.Game;

/// <summary>One thing that a hero wears.</summary>
public partial class UI_BtlDetialWeareItem : Component
{
    public Image ico;
    public bool gotItem;
}
