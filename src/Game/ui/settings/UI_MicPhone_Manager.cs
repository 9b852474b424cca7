namespace Ostrel.Game;

/// <summary>Tries the microphone: the bar follows the voice, and afterwards one hears oneself as others do.</summary>
public sealed class UI_MicPhone_Manager : UI_Window
{
    private const int MeasuredSamples = 256;

    /// <summary>The voice arrives with the frames. What the bar shows must stay behind it, even when they are slow.</summary>
    private const int Lag = SoundClip.CommonRate * 3 / 10;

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

    private readonly float[] latest_ = new float[MeasuredSamples];
    private bool isRecording_;
    private float startTime_;

    /// <summary>Of what was recorded or played just now.</summary>
    public float loudness { get; private set; }

    public void StartRecord()
    {
        audioSelf.Stop();
        if (Microphone.Start(timeLimit, loop: true) is not { } recording)
        {
            show("mic.none");
            return;
        }

        // Loudspeakers would howl if the voice came out of them at once.
        (audioSelf.Loop, audioSelf.Muted, audioSelf.Clip) = (true, true, recording);
        (isRecording_, startTime_) = (true, Frame.RealTime);
        StartRoutine(follow());
        show("mic.records");
    }

    public void StopRecord()
    {
        if (!isRecording_)
        {
            return;
        }

        isRecording_ = false;
        Microphone.End();
        audioSelf.Stop();
        var length = Math.Min(Microphone.Position, audioSelf.Clip.Length);
        audioSelf.Clip = length > 0 ? new SoundClip([.. audioSelf.Clip.Samples[..length]]) : null;
        show(length > 0 ? "mic.done" : "mic.none");
    }

    public void PlayRecord()
    {
        if (!isRecording_ && audioSelf.Clip != null)
        {
            (audioSelf.Loop, audioSelf.Muted) = (false, false);
            audioSelf.Play();
        }
    }

    protected override void OnCreated() => show(Microphone.Devices.Count > 0 ? "mic.ready" : "mic.none");

    protected override void OnUpdate()
    {
        audioSelf.ReadPlayed(latest_);
        loudness = latest_.Sum(Math.Abs) / MeasuredSamples * sensitivity;
        level.Value = Math.Min(1, loudness);
        if (isRecording_ && Frame.RealTime - startTime_ >= timeLimit)
        {
            StopRecord();
        }
    }

    protected override void OnDestroyed() => StopRecord();

    private IEnumerator follow()
    {
        while (isRecording_ && Microphone.Position < Lag)
        {
            yield return null;
        }

        if (isRecording_)
        {
            audioSelf.Play();
        }
    }

    private void show(string state)
    {
        lblState.Key = state;
        record.Active = !isRecording_ && Microphone.Devices.Count > 0;
        stop.Active = isRecording_;
        level.Object.Active = Microphone.Devices.Count > 0;
        leave.Active = Microphone.Devices.Count == 0;
        play.Active = !isRecording_ && audioSelf.Clip != null;
    }
}
