namespace Ostrel.Game;

/// <summary>One piece of equipment with what it does in battle.</summary>
public class UI_WornPiece : Component
{
    public Image icon, level;
    public Label title, effect;

    /// <param name="piece">None for an empty place.</param>
    /// <param name="otherwise">What is said then.</param>
    public void Show(Equipment? piece, string otherwise)
    {
        icon.Object.Active = level.Object.Active = piece != null;
        icon.Picture = piece?.name ?? "";
        ColorHelper.setLevelFrame(piece?.level ?? -1, level);
        title.Text = piece == null ? "" : Texts.Get(piece.name + "selfName");
        effect.Text = piece == null ? otherwise : Texts.Get(piece.name + "description");
    }
}
