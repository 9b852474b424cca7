namespace Ostrel.Game;

/// <summary>The ground of the button that a label stands on.</summary>
public class LabelSetBtnBg : Component
{
    public Image BtnBg;
}
