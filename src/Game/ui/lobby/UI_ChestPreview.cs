namespace Ostrel.Game;

/// <summary>What a chest holds, while it is pressed.</summary>
public class UI_ChestPreview : Component
{
    public Image splIco;
    public Label lblNum;
}
