namespace Ostrel.Game;

/// <summary>Rises from a contribution: what it brought the day's score, the guild and the member.</summary>
public class EffectJXCtl : Component
{
    public Label LabelHYD, LabelExp, LabelGx;

    /// <param name="isUpGx">It was paid in diamonds.</param>
    public void ShowUIEffect(bool isUpGx)
    {
        LabelHYD.Text = string.Format(Texts.Get("OstrelMainHYD"), isUpGx ? 3 : 1);
        LabelExp.Text = string.Format(Texts.Get("OstrelMainExp"), isUpGx ? 20 : 10);
        LabelGx.Text = string.Format(Texts.Get("OstrelMainGxValue"), isUpGx ? 20 : 10);
        Object.Active = true;
        Tween.RestartAll(Object);
    }
}
