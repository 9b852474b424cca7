/*
 * Shows a letter's title, time and read state in a row, and gives the letter to the callback from
 * ShowUI when tapped.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>A letter in the list.</summary>
public class ItemMailController : Component
{
    public SceneObject GoReaded, GoUnReaded, GoSelectedBg;
    public Label LabelTile, LabelTime;

    private MailPack mail;
    /// <summary>
    /// Until ShowUI replaces it, a tap has no effect.
    /// </summary>
    private Action<MailPack> open = static _ => { };

    public static string TimeOf(MailPack mail) =>
        DateTimeOffset.FromUnixTimeMilliseconds(mail.time_).ToLocalTime().ToString("yyyy-MM-dd  HH:mm", CultureInfo.InvariantCulture);

    public void ShowUI(MailPack mail, bool isOpen, Action<MailPack> open)
    {
        (this.mail, this.open) = (mail, open);
        // Read only here, so a later change needs another ShowUI.
        GoReaded.Active = mail.readed_ != 0;
        GoUnReaded.Active = mail.readed_ == 0;
        GoSelectedBg.Active = isOpen;
        LabelTile.Text = Markup.Literal(mail.title_);
        LabelTime.Text = TimeOf(mail);
    }

    public void OnTapped() => open(mail);
}
