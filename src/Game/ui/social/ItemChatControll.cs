/*
 * Fills one row of a talk from a ChatInfo. ShowUI switches on the side that fits the speaker and
 * the other one off, then sets picture, name, time, words and touch handlers there. It keeps the
 * line and the window, because OnUpdate asks the window in turn whether that voice is being
 * played.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>A line of a talk: that of others stands left, the own one right.</summary>
public class ItemChatControll : Component
{
    private const string Voice = "[=icon_play]  [=wave][=wave]";
    private const float PulseSpeed = 6;

    public ItemChatSide other, self;

    private ChatInfo? info;
    private UI_Chat_Manager window;

    public void ShowUI(ChatInfo line, bool isShowTime, UI_Chat_Manager host)
    {
        (info, window) = (line, host);
        var side = sideOf(line);
        (self.Object.Active, other.Object.Active) = (line.isSelf, !line.isSelf);
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(line.imageName, side.Image, side.ImageFrame, false);
        side.LableLevel.Text = $"{line.level}";
        // With nobody addressed, a line that carries the title of its talk shows that title, as
        // the copies in the talk of all do.
        var addressee = line.toWhom switch
        {
            0 when line.talk != null => Texts.Get(line.talk) + "  ",
            0 => "",
            UI_Chat_Manager.kAll => Texts.Get("ChatBattleAll") + "  ",
            _ => Texts.Get(line.isEnemy ? "ChatBattleEnemy" : "ChatBattleSelf") + "  ",
        };
        if (line is { toWhom: > 0, isSelf: false })
        {
            addressee = Styles.Mark(line.isEnemy ? "theirs" : "ours", addressee);
        }

        // Only the name is made literal: the addressee may hold markup by now, which would
        // otherwise show as text.
        side.LabelName.Text = addressee + Markup.Literal(line.name);
        side.LabelName.Colour = VipInfoHelper.GetInstance().ColourOnPaper(line.vip);
        side.LabelTime.Text = line.LocalDateTime.ToString(isShowTime ? "MM.dd  HH:mm" : "MM.dd", CultureInfo.InvariantCulture);
        side.LabelContext.Text = line.isVoice ? Voice : UI_Chat_Manager.shown(line.message);
        // OnUpdate leaves lines of text alone, so a row that was dimmed for a voice has to be
        // reset here.
        side.LabelContext.Alpha = 1;
        side.Words.Tapped.Set(() => host.PlayVoice(line));
        side.Player.Tapped.Set(() => host.Mention(line));
        side.Player.LongPressed.Set(() => host.ShowPlayer(line.playerID));
    }

    private ItemChatSide sideOf(ChatInfo line) => line.isSelf ? self : other;

    /// <summary>A voice that is heard pulses.</summary>
    protected override void OnUpdate()
    {
        if (info is { isVoice: true })
        {
            // The cosine moves the alpha between 0.65 - 0.35 = 0.3 and 1.
            sideOf(info).LabelContext.Alpha = window.IsPlaying(info) ? 0.65f + 0.35f * MathF.Cos(Frame.RealTime * PulseSpeed) : 1;
        }
    }
}
