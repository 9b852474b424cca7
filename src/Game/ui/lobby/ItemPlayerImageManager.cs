namespace Ostrel.Game;

/// <summary>A picture or a frame that the player could choose.</summary>
public class ItemPlayerImageManager : Component
{
    public Image ImageSprite;

    /// <summary>The player's own, within a frame.</summary>
    public Image Face;
    public SceneObject MaskGo;

    /// <summary>It is his already, or why he can't have it.</summary>
    public Label LabelHave;

    private Action? tapped;

    public void Show(string picture, bool chosen, string state, Action tapped)
    {
        ImageSprite.Picture = picture;
        MaskGo.Active = chosen;
        LabelHave.Text = state;
        this.tapped = tapped;
    }

    public void OnTapped() => tapped?.Invoke();
}
