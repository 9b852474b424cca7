namespace Ostrel.Game;

/// <summary>A player, or the heading of a side, in the table of players.</summary>
public class UI_InfoPanLine : Component
{
    public Label nick, tek, army, income, wood, reword, lblGolds;
    public Label? lblTreatKing;
    public Image? ico, vipFream;

    /// <summary>He heals the king.</summary>
    public SceneObject? goTreatKing;

    public Vector4 FontColorSelf = Vector4.One, EffectColorSelf = Vector4.One;
    public Vector4 FontColorOther = Vector4.One, EffectColorOther = Vector4.One;

    /// <summary>The name keeps the colour of its VIP level.</summary>
    public void SetColor(bool self)
    {
        foreach (var label in new[] { tek, army, income, wood, reword, lblGolds, lblTreatKing })
        {
            if (label.Alive())
            {
                label.Colour = self ? FontColorSelf : FontColorOther;
                label.OutlineColour = self ? EffectColorSelf : EffectColorOther;
            }
        }
    }

    /// <summary>All numbers at once.</summary>
    public void SetNumbers(string text) =>
        tek.Text = army.Text = income.Text = wood.Text = reword.Text = lblGolds.Text = text;
}
