namespace Ostrel.Game;

/// <summary>
/// Tries the microphone: the bar follows the voice, and afterwards one hears oneself as others do. A second tab has a line as the chat
/// has it, to write in or to speak.
/// </summary>
public sealed class UI_MicPhone_Manager : Tool_MainTab_Btn
{
    private const int MeasuredSamples = 256;

    /// <summary>The voice arrives with the frames. What the bar shows must stay behind it, even when they are slow.</summary>
    private const int Lag = SoundClip.CommonRate * 3 / 10;

    /// <summary>A page for each tab.</summary>
    public SceneObject[] tabTriggerRoot = [];

    /// <summary>The chat line: what one writes in, or the button that one holds while speaking.</summary>
    public SceneObject RootInputGo, BtnSpeak;

    /// <summary>What pressing the switch leads to.</summary>
    public Image switchPicture;

    /// <summary>One writes.</summary>
    public bool isInput;

    public SoundSource audioSelf;
    public ProgressBar level;

    /// <summary>Only what makes sense now is there.</summary>
    public SceneObject record, stop, play;

    /// <summary>In their place while there is no microphone.</summary>
    public SceneObject leave;
    public Label lblState;

    /// <summary>What speech comes to lies near 1.</summary>
    public int sensitivity = 10;

    /// <summary>The longest recording, in seconds.</summary>
    public int timeLimit = 120;

    private readonly float[] latest = new float[MeasuredSamples];
    private bool isRecording;
    private float startTime_;

    /// <summary>Of what was recorded or played just now.</summary>
    public float loudness { get; private set; }

    /// <summary>Shows the page of a tab.</summary>
    public void TiggerWho(int who)
    {
        for (var i = 0; i < tabTriggerRoot.Length; i++)
        {
            tabTriggerRoot[i].Active = i == who;
        }
    }

    public override void Out_OnTabClick(int idx)
    {
        StopRecord();
        TiggerWho(idx);
    }

    /// <summary>From writing to speaking, and back.</summary>
    public void SwitchInput()
    {
        isInput = !isInput;
        RootInputGo.Active = isInput;
        BtnSpeak.Active = !isInput;
        switchPicture.Picture = isInput ? "icon_mic" : "icon_rename";
    }

    /// <summary>The button of the chat line is let go: what was said comes back.</summary>
    public void EndSpeaking()
    {
        StopRecord();
        PlayClipData(GetClipData());
    }

    /// <summary>What was recorded; none without anything.</summary>
    public float[]? GetClipData() => audioSelf.Clip?.Samples.ToArray();

    public void PlayClipData(float[]? samplesData)
    {
        if (samplesData is { Length: > 0 })
        {
            audioSelf.Muted = false;
            audioSelf.PlayOnce(new SoundClip(samplesData));
        }
    }

    public void StartRecord()
    {
        audioSelf.Stop();
        if (Microphone.Start(timeLimit) is not { } recording)
        {
            show("mic.none");
            return;
        }

        // Loudspeakers would howl if the voice came out of them at once.
        (audioSelf.Loop, audioSelf.Muted, audioSelf.Clip) = (true, true, recording);
        (isRecording, startTime_) = (true, Frame.RealTime);
        StartRoutine(follow());
        show("mic.records");
    }

    public void StopRecord()
    {
        if (!isRecording)
        {
            return;
        }

        isRecording = false;
        Microphone.End();
        audioSelf.Stop();
        var recorded = audioSelf.Clip!;
        var length = Math.Min(Microphone.Position, recorded.Length);
        audioSelf.Clip = length > 0 ? new SoundClip([.. recorded.Samples[..length]]) : null;
        show(length > 0 ? "mic.done" : "mic.none");
    }

    public void PlayRecord()
    {
        if (!isRecording && audioSelf.Clip != null)
        {
            (audioSelf.Loop, audioSelf.Muted) = (false, false);
            audioSelf.Play();
        }
    }

    protected override void OnStarted()
    {
        InitTabs(0);
        TiggerWho(0);
    }

    protected override void OnCreated() => show(Microphone.Devices.Count > 0 ? "mic.ready" : "mic.none");

    protected override void OnUpdate()
    {
        audioSelf.ReadPlayed(latest);
        loudness = latest.Sum(Math.Abs) / MeasuredSamples * sensitivity;
        level.Value = Math.Min(1, loudness);
        if (isRecording && Frame.RealTime - startTime_ >= timeLimit)
        {
            StopRecord();
        }
    }

    protected override void OnDestroyed() => StopRecord();

    private IEnumerator follow()
    {
        while (isRecording && Microphone.Position < Lag)
        {
            yield return null;
        }

        if (isRecording)
        {
            audioSelf.Play();
        }
    }

    private void show(string state)
    {
        lblState.Key = state;
        record.Active = !isRecording && Microphone.Devices.Count > 0;
        stop.Active = isRecording;
        level.Object.Active = Microphone.Devices.Count > 0;
        leave.Active = Microphone.Devices.Count == 0;
        play.Active = !isRecording && audioSelf.Clip != null;
    }
}
