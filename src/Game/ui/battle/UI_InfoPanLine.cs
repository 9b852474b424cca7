namespace Ostrel.Game;

/// <summary>A player, or the heading of a side, in the table of players.</summary>
public class UI_InfoPanLine : Component
{
    public Label nick, tek, army, income, wood, reword, lblTreatKing, lblGolds;
    public Image ico, vipFream;

    /// <summary>He heals the king.</summary>
    public SceneObject goTreatKing;
}
