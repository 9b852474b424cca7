/*
 * Records from the microphone and plays the take back, with Recorder tying the buttons, bars and
 * label of a template together. Record starts a take or ends the running one, and Play ends it and
 * plays what there is. OnUpdate keeps recorded, the count of samples so far, which both the label
 * and Play rely on after the recording has ended.
 */
namespace Ostrel.Stage;

public sealed class Recording : Exhibit
{
    public override string About => "the microphone: record, watch the level, play it back";

    public override void Show() => Templates.Load("ui/samples/recording").Copy("Recording", InterfaceRoot.Main.Object).Add<Recorder>();

    private sealed class Recorder : Component
    {
        private const float Longest = 10;
        private readonly float[] latest = new float[2048];
        private SoundSource source = null!;
        private Label said = null!;
        private ProgressBar time = null!;
        private ProgressBar level = null!;
        private SoundClip? clip;
        private int recorded;

        protected override void OnCreated()
        {
            Object.Add<SoundListener>();
            source = Object.Add<SoundSource>();
            var content = Object.ChildByPath("Window/Content")!;
            said = content.Child("Said")!.Get<Label>()!;
            time = content.Child("Time")!.Get<ProgressBar>()!;
            level = content.Child("Level")!.Get<ProgressBar>()!;
            content.Child("Record")!.Get<Button>()!.Tapped.Add(Record);
            content.Child("Play")!.Get<Button>()!.Tapped.Add(Play);
        }

        protected override void OnUpdate()
        {
            if (Microphone.IsRecording)
            {
                recorded = Microphone.Position;
                // At 5000 samples the window is 2952 to 5000. At 500 it starts at 0 and fills only
                // part of latest, so the rest is cleared first, or old samples would count towards
                // the level.
                var from = Math.Max(0, recorded - latest.Length);
                latest.AsSpan().Clear();
                clip!.Samples[from..recorded].CopyTo(latest);
            }
            else
            {
                source.ReadPlayed(latest);
            }

            time.Value = recorded / (Longest * SoundClip.CommonRate);
            // The root lifts quiet sounds: a peak of 0.04 fills a fifth of the bar.
            level.Value = MathF.Sqrt(latest.Max(MathF.Abs));
        }

        private void Record()
        {
            source.Stop();
            if (Microphone.IsRecording)
            {
                Microphone.End();
                said.Text = $"{(float)recorded / SoundClip.CommonRate:0.0} seconds.";
                return;
            }

            // Stays null without a microphone, which is why Play checks it.
            clip = Microphone.Start(Longest);
            said.Text = clip == null ? "There is no microphone." : $"Speak: {Microphone.Devices[0]}";
        }

        private void Play()
        {
            Microphone.End();
            if (clip != null && recorded > 0)
            {
                // Only the recorded part is copied into a new clip, so three seconds of speech
                // don't drag the silent rest of ten behind them.
                source.PlayOnce(new SoundClip(clip.Samples[..recorded].ToArray()));
            }
        }
    }
}
