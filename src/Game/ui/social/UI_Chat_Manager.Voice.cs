namespace Ostrel.Game;

// What is spoken while the microphone's button is held, and what others said.
public partial class UI_Chat_Manager
{
    /// <summary>Seconds: at most so long, and when the window shows that it listens.</summary>
    private const float Longest = 10, ShownAfter = 0.4f;

    public SceneObject ChatVoiceRecordRoot;
    public Label LabelVoiceTime;

    private bool isChatVoicePress;

    /// <summary>Whoever spoke to a friend doesn't mean the one whose talk is open by the time the voice is packed.</summary>
    private Action<byte[]>? sendVoice;

    /// <summary>The line that was tapped last. Friends' lines don't hold what was spoken.</summary>
    private (object key, byte[] voice) played;

    private void ChatVoicePress()
    {
        if (!AppConfigurator.isVOIPEnable())
        {
            hub.ToastInfo(Texts.Get("UIFriend_OpenVoip"));
            return;
        }

        if (!isStillHis())
        {
            return;
        }

        if (!AudioMessageDevice.startRecord())
        {
            hub.ToastInfo(Texts.Get("chat.no_microphone"));
            return;
        }

        isChatVoicePress = true;
        sendVoice = receiverOfVoice();
    }

    /// <summary>Whoever lets go beside the button has thought better of it.</summary>
    private void ChatVoiceRelease()
    {
        if (!isChatVoicePress)
        {
            return;
        }

        var isShort = AudioMessageDevice.recordedSeconds < AudioMessageDevice.ShortestSeconds;
        if (isShort || Touches.At(Touches.Position) != line.mic)
        {
            ChatVoiceDragOut();
            if (isShort)
            {
                hub.ToastInfo(Texts.Get("ChatBattleRecordToShort"));
            }

            return;
        }

        sendSpoken();
    }

    /// <summary>What was said comes among the newest lines, so these come into view.</summary>
    private void sendSpoken()
    {
        isChatVoicePress = false;
        AudioMessageDevice.stopRecord(sendVoice);
        table.Need<ScrollView>().Reset();
    }

    /// <summary>Nothing was said.</summary>
    private void ChatVoiceDragOut()
    {
        if (isChatVoicePress)
        {
            isChatVoicePress = false;
            AudioMessageDevice.cancelRecord();
        }
    }

    internal bool IsPlaying(ChatInfo line) =>
        AudioMessageDevice.heard is { } voice && (voice == line.voice || (voice == played.voice && Equals(played.key, line.key)));

    internal void PlayVoice(ChatInfo line)
    {
        if (!line.isVoice)
        {
            return;
        }

        SoundHelper.PlaySoundClick();
        if (!AppConfigurator.isVOIPEnable())
        {
            hub.ToastInfo(Texts.Get("UIFriend_OpenVoip"));
        }
        else if (AudioMessageDevice.isPlaying)
        {
            // He hears it out, whatever he taps meanwhile.
        }
        else if (line.voice != null)
        {
            play(line.key, line.voice);
        }
        else if (friend != null && FriendChartLog.queryFriendChart(friend.playerid_).Find(other => line.key.Equals(other.sendtime_)) is { } kept)
        {
            if (FriendChartLog.queryVoiceContent(kept) is { } voice)
            {
                play(line.key, voice);
                return;
            }

            wantedVoice = kept.sendtime_;
            askVoice(kept);
        }
    }

    private void StopVoice()
    {
        ChatVoiceDragOut();
        AudioMessageDevice.Instance.StopCurrentClip();
    }

    private void play(object line, byte[] voice)
    {
        played = (line, voice);
        AudioMessageDevice.play(voice);
    }

    private Action<byte[]> receiverOfVoice()
    {
        var (to, toWho) = (friend?.playerid_ ?? 0, publicChat);
        Action<byte[]> send = to != 0 ? voice => sendToFriend(to, "", voice)
            : channel == hub.RaceTeamChat ? static voice => PlayerAction.Instance.worldChart((byte)hub.RaceTeamChat.type, "", 0, voice)
            : voice => sendToBattle(ChatContent.kAudio, voice, toWho);
        return voice =>
        {
            if (voice.Length > 0)
            {
                // Whatever is refused now isn't what was written before.
                takeBack = null;
                send(voice);
            }
            else
            {
                hub.ToastInfo(Texts.Get("UIChat_Audio_Fail"));
            }
        };
    }

    private void countVoice()
    {
        var spoken = AudioMessageDevice.recordedSeconds;
        ChatVoiceRecordRoot.Active = isChatVoicePress && spoken >= ShownAfter;
        if (!isChatVoicePress)
        {
            return;
        }

        LabelVoiceTime.Text = $"{MathF.Ceiling(Math.Max(0, Longest - spoken))}";
        if (spoken >= Longest)
        {
            sendSpoken();
        }
    }
}
