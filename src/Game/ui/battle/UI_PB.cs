namespace Ostrel.Game;

/// <summary>A bar over a unit, or a name over the king.</summary>
public partial class UI_PB : Component
{
    public ProgressBar? hp;
    public Label? lv;
    public Image? spl;

    /// <summary>Units a second; 0 while it rests.</summary>
    public float followSpeed;
}
