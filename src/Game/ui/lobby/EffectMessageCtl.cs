namespace Ostrel.Game;

/// <summary>Tells what has just been made or put on, and goes by itself.</summary>
public class EffectMessageCtl : Component
{
    /// <summary>What stands below it; may be empty, and then the label keeps its text.</summary>
    public string StringPuls = "";
    public string StringContent = "";

    /// <summary>The first one may be missing.</summary>
    public Label LabelContent;
    public Label? LabelPlusContext;

    public void ShowUIEffect()
    {
        if (!string.IsNullOrEmpty(StringPuls) && LabelPlusContext.Alive())
        {
            LabelPlusContext.Text = StringPuls;
        }

        LabelContent.Text = StringContent;
        Object.Active = true;
        Tween.RestartAll(Object);
    }
}
