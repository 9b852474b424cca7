namespace Ostrel.Game;

/// <summary>Explains a thing while it is pressed.</summary>
public class UI_BackPackItemHint : Component
{
    public Label title, content;
}
