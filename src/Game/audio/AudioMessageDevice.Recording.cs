using System.Collections.Concurrent;

namespace Ostrel.Game;

// From the microphone to the server.
public sealed partial class AudioMessageDevice
{
    private const float ShortestSeconds = 1;

    /// <summary>The microphone ends by itself; then the last second may be cut off in the middle of a word.</summary>
    private const float kMaxTime = 11, LongestSentSeconds = 10;

    private const byte kTeam = 1;
    private const int SeatsOfSide = 4;

    public delegate void NotifyChatManagerToSaveAndSendAudio(byte[] audioBytes);
    public delegate void NotifyChatManagerAudioLengthLess();
    public delegate void NotifyChatManagerAudioSendSuccess();

    /// <summary>The chat window sends messages to friends and race teams itself.</summary>
    public NotifyChatManagerToSaveAndSendAudio notifyChatManagerToSaveAndSendAudio;

    /// <summary>Nothing was said.</summary>
    public NotifyChatManagerAudioLengthLess notifyChatManagerAudioLengthLess;
    public NotifyChatManagerAudioSendSuccess notifyChatManagerAudioSendSuccess;

    /// <summary>Encoded messages on their way back to the main thread, which sends them.</summary>
    private readonly ConcurrentQueue<(byte[] message, byte toWhom)> encoded_ = new();

    private SoundClip clip_;
    private float last_timer_;

    public bool isWriting => clip_ != null && Microphone.IsRecording;

    public static void startRecord()
    {
        if (AudioConfigurator.isVOIPEnable())
        {
            kInstance_?.start();
        }
    }

    /// <param name="toWhom">1 for the own side, 2 for all.</param>
    public static void stopRecord(byte toWhom) => kInstance_?.end(toWhom);

    public void start()
    {
        if (isWriting)
        {
            return;
        }

        AudioManager.muteAll();
        clip_ = Microphone.Start(kMaxTime);
        last_timer_ = Frame.RealTime;
    }

    public void end(byte toWho)
    {
        Microphone.End();
        AudioManager.resumeAll();
        var (recording, seconds) = (clip_, Frame.RealTime - last_timer_);
        clip_ = null;

        // Voices may have been switched off meanwhile: then nobody hears what was said.
        if (!AudioConfigurator.isVOIPEnable())
        {
            return;
        }

        if (seconds < ShortestSeconds)
        {
            UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + Texts.Get("VoiceRecordLengthLimit"));
        }
        else if (recording != null)
        {
            var length = (int)((seconds >= kMaxTime ? LongestSentSeconds : seconds) * SoundClip.CommonRate);
            _addRunner(() => encoded_.Enqueue((OpusCodecWapper.encode(recording.Samples[..length]), toWho)));
        }
    }

    /// <summary>The seats that hear a message after the battle, the speaker's own included.</summary>
    internal static LinkedList<long> audienceOf(byte toWho, long speaker, ReadOnlySpan<long> seats)
    {
        if (toWho == kTeam)
        {
            seats = seats.Slice(seats.LastIndexOf(speaker) < SeatsOfSide ? 0 : SeatsOfSide, SeatsOfSide);
        }

        LinkedList<long> audience = new();
        foreach (var player in seats)
        {
            if (player != 0)
            {
                audience.AddLast(player);
            }
        }

        return audience;
    }

    private void sendEncoded()
    {
        while (encoded_.TryDequeue(out var voice))
        {
            if (voice.message.Length == 0)
            {
                notifyChatManagerAudioLengthLess?.Invoke();
            }
            else if (send(voice.message, voice.toWhom))
            {
                notifyChatManagerAudioSendSuccess?.Invoke();
            }
        }
    }

    private bool send(byte[] message, byte toWho)
    {
        if (UI_TolvManager._instance?.tabType is UI_TolvManager.TABTYPESELECT.FRIEND or UI_TolvManager.TABTYPESELECT.TEAM)
        {
            notifyChatManagerToSaveAndSendAudio?.Invoke(message);
            return notifyChatManagerToSaveAndSendAudio != null;
        }

        if (UI_PrefabMgr.getCurState() == UISTATE.FINAL)
        {
            var audience = audienceOf(toWho, PlayerManager.player?.playerID ?? 0, UI_Controler_BattleField.tablePlayerIds);
            TeamAction.Instance.showDownChart(audience, kAudio, message, toWho);
        }
        else
        {
            UIAction.Instance.chart(kAudio, toWho, message);
        }

        return true;
    }
}
