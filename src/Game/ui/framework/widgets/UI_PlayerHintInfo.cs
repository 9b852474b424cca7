namespace Ostrel.Game;

/// <summary>A small card of a player, beside what was touched.</summary>
public class UI_PlayerHintInfo : Component
{
    /// <summary>From the touch towards the middle of the screen.</summary>
    private const float Aside = 250;
    private const float Away = 173;

    public Label _nick, _exp, _win_rate, _escape_rate, _power, _mvp;

    public void Setup(string nick, int exp, int win_rate, int escape_rate, int power, int mvp)
    {
        _nick.Text = Markup.Literal(nick);
        _exp.Text = UIManager.amount(exp);
        _win_rate.Text = $"{win_rate}%";
        _escape_rate.Text = $"{escape_rate}%";
        _power.Text = power >= 1 ? $"+{power}" : $"{power}";
        _mvp.Text = $"{mvp}";
        var touched = UI_Root.Instance.tsSubPanel.ToLocal(InterfaceRoot.ToWorld(Touches.Position));
        Object.LocalPosition = new Vector3(touched.X + (touched.X > 0 ? -Aside : Aside), touched.Y + (touched.Y > 0 ? -Away : Away), 0);
    }
}
