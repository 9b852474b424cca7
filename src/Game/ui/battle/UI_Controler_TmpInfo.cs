namespace Ostrel.Game;

/// <summary>A few words: beside what is pressed, or as news that the player confirms.</summary>
public class UI_Controler_TmpInfo : Component
{
    public Label lbl;

    public void Show(string text) => lbl.Text = text;
}
