/*
 * Plays generated tones and checks what comes out, sample by sample or by peak level. Tests that
 * open a DiskSound run in real time and read its output file; the others have no device and move
 * time with Frame.Step alone. Listener and source sit on separate scene objects, so each can be
 * placed, turned or switched off by itself.
 */
using static System.MathF;

namespace Ostrel.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    private const int Rate = SoundClip.CommonRate;

    private readonly SoundListener ears = new SceneObject("Ears").Add<SoundListener>();
    private readonly SoundSource source = new SceneObject("Source").Add<SoundSource>();

    public void Dispose()
    {
        ears.Object.ReleaseNow();
        source.Object.ReleaseNow();
    }

    [Fact]
    public void AClipReachesTheLoudspeakersAsItIs()
    {
        using var sound = new DiskSound();
        var tone = Tone(0.2f);
        source.PlayOnce(tone);
        Assert.True(source.IsPlaying);
        DiskSound.WaitUntil(() => !source.IsPlaying);
        DiskSound.Wait(0.1f);

        var heard = sound.Hear();
        Assert.Equal(heard, sound.Hear(right: true));
        Assert.InRange(heard.Length, tone.Length - 2, tone.Length);
        // The tone's first sample is sin 0 = 0, which Hear trims as silence, so heard[0] matches
        // sample 1. The last sample is left out of the comparison.
        Assert.Equal(tone.Samples[1..^1].ToArray(), heard[..(tone.Length - 2)]);
    }

    /// <summary>
    /// Full level is expected at 6, a quarter at 153.5, which is midway between 7 and 300, and
    /// nothing at 300. To one side, the far ear gets 0.3. At yaw 90 the listener faces +X, so a
    /// source at +Z is on its left.
    /// </summary>
    [Theory]
    [InlineData(0, 6, 0, 1, 1)]
    [InlineData(0, 153.5f, 0, 0.25f, 0.25f)]
    [InlineData(0, 300, 0, 0, 0)]
    [InlineData(7, 0, 0, 0.3f, 1)]
    [InlineData(7, 0, 180, 1, 0.3f)]
    [InlineData(0, 7, 90, 1, 0.3f)]
    public void APlaceIsHeardByDistanceAndSide(float x, float z, float yaw, float left, float right)
    {
        using var sound = new DiskSound();
        ears.Object.Yaw = yaw;
        source.Object.Position = new Vector3(x, 0, z);
        source.Positional = true;
        source.PlayOnce(Tone(0.05f));
        DiskSound.WaitUntil(() => !source.IsPlaying);
        DiskSound.Wait(0.05f);
        // The tone itself peaks at 0.5, so the expected share is scaled by that.
        Assert.Equal(0.5f * left, Peak(sound.Hear()), 0.01f);
        Assert.Equal(0.5f * right, Peak(sound.Hear(right: true)), 0.01f);
    }

    [Fact]
    public void ALoopGoesOnWithoutASeamAndStopsWithoutAClick()
    {
        // The clip of 0.05 seconds holds exactly 440 * 0.05 = 22 periods, so its end meets its
        // start without a jump.
        using var sound = new DiskSound();
        (source.Clip, source.Loop) = (Tone(0.05f), true);
        source.Play();
        DiskSound.Wait(0.2f);
        source.Paused = true;
        Assert.False(source.IsPlaying);
        DiskSound.Wait(0.1f);
        source.Paused = false;
        source.Volume = 0.5f;
        DiskSound.Wait(0.1f);
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
        DiskSound.Wait(0.1f);

        // The added zero makes the final drop to silence count as a step too.
        float[] heard = [.. sound.Hear(), 0];
        var steepest = heard.Zip(heard.Skip(1), static (one, next) => Abs(next - one)).Max();
        // A sine of height 0.5 changes by at most 0.5 * 2π * 440 / Rate from one sample to the
        // next. A click at the seam, pause, volume change or stop would exceed that and the small
        // allowance.
        Assert.InRange(steepest, 0, 0.5f * 2 * PI * 440 / Rate + 0.003f);
        Assert.True(heard.Count(static level => level == 0) > 0.05f * Rate, "The pause is missing");
        // Looks near the end, where the volume is halved to 0.25, but leaves out the last 500
        // samples, where stopping may already lower the level.
        Assert.Equal(0.25f, Peak(heard[^2000..^500]), 0.01f);
    }

    [Fact]
    public void SoundsLieOnTopOfEachOtherAndAreNeverCutOff()
    {
        using var sound = new DiskSound();
        source.PlayOnce(Tone(0.1f, rate: 24000));
        // Longer than the tone of 0.1 seconds, so the first sound is over before the others start
        // and its peak can be measured alone.
        DiskSound.Wait(0.15f);
        for (var i = 0; i < 20; i++)
            source.PlayOnce(Tone(0.1f));
        DiskSound.Wait(0.2f);
        var heard = sound.Hear();
        Assert.Equal(0.5f, Peak(heard[..(Rate / 10)]), 0.01f);
        // Twenty tones in step would add up to 20 * 0.5 = 10; the mix must stay loud yet below 1.
        Assert.InRange(Peak(heard), 0.9f, 0.9801f);
    }

    [Fact]
    public void NothingIsHeardWithoutAListenerOrWhileMuted()
    {
        using var sound = new DiskSound();
        source.Muted = true;
        source.PlayOnce(Tone(0.1f));
        // An unheard sound still counts as playing and ends by itself, whether it is muted or has
        // no listener.
        Assert.True(source.IsPlaying);
        DiskSound.WaitUntil(() => !source.IsPlaying);
        source.Muted = false;
        ears.Enabled = false;
        source.PlayOnce(Tone(0.1f));
        Assert.True(source.IsPlaying);
        DiskSound.WaitUntil(() => !source.IsPlaying);
        Assert.Empty(sound.Hear());
    }

    [Fact]
    public void WithoutADeviceSoundsTakeTheirTime()
    {
        source.Clip = new SoundClip(Rate);
        source.Play();
        // The clip lasts one second: 0.6 is within it, 1.2 is past its end.
        Frame.Step(0.6f);
        Assert.True(source.IsPlaying);
        Frame.Step(0.6f);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        Frame.Step(5);
        Assert.True(source.IsPlaying);
        source.Object.Active = false;
        // Play on an inactive object isn't kept for later: nothing plays once the object is active
        // again.
        source.Play();
        source.Object.Active = true;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void WhatWasJustPlayedCanBeRead()
    {
        var ramp = new SoundClip(1000);
        for (var i = 0; i < ramp.Length; i++)
            ramp.Samples[i] = i / 1000f;
        source.Volume = 0.5f;
        source.PlayOnce(ramp);
        // Plays 480 samples; the tiny extra keeps rounding from making it 479.
        Frame.Step(480f / Rate + 1e-6f);
        var latest = new float[500];
        source.ReadPlayed(latest);
        // The newest sample comes last, so 480 played samples fill indexes 20 to 499 and zeros
        // stand before them. Index 21 holds ramp sample 1, 0.001 * 0.5, and the last holds sample
        // 479, 0.479 * 0.5 = 0.2395.
        Assert.Equal([0, 0, 0.0005f], latest[19..22]);
        Assert.Equal(0.2395f, latest[^1], 1e-6f);
    }

    [Fact]
    public void TheMicrophoneFillsAClip()
    {
        var spoken = Tone(1).Samples.ToArray();
        using var sound = new DiskSound(spoken);
        Assert.Null(Microphone.Start(1, device: "none of that name"));
        Assert.False(Microphone.IsRecording);

        var recording = Microphone.Start(0.2f, device: Microphone.Devices[0])!;
        Assert.True(Microphone.IsRecording);
        DiskSound.WaitUntil(() => !Microphone.IsRecording);
        Assert.Equal((Rate / 5, Rate / 5), (recording.Length, Microphone.Position));
        Assert.Equal(0.5f, Peak(recording.Samples.ToArray()), 0.01f);

        recording = Microphone.Start(0.1f, loop: true)!;
        DiskSound.Wait(0.3f);
        Assert.True(Microphone.IsRecording);
        // After 0.3 seconds a clip of 0.1 has been filled more than once, so the position must
        // have wrapped.
        Assert.InRange(Microphone.Position, 0, recording.Length - 1);
        Microphone.End();
        Assert.False(Microphone.IsRecording);
    }

    [Fact]
    public void ClipsAreKeptAsWaveFiles()
    {
        var clip = new SoundClip([0, 1, -1, 0.25f, 2, 0], 2, 32000);
        var content = SoundFiles.Write(clip);
        var back = SoundFiles.Read("clip", content);
        Assert.Equal((2, 32000, 3), (back.Channels, back.Rate, back.Length));
        // Six values in 2 channels make a length of 3. The 2 is limited to 1 on writing, and
        // rounding hides the loss of precision in the file.
        Assert.Equal([0, 1, -1, 0.25f, 1, 0], back.Samples.ToArray().Select(static level => Round(level * 1000) / 1000));

        // A part that claims more than the file has, and one of 8 bits a sample.
        content[40]++;
        Assert.Throws<InvalidDataException>(() => SoundFiles.Read("clip", content));
        // In a plain WAV header byte 40 starts the data length and byte 34 the bits per sample.
        // The first is restored so that the second fault is tested alone.
        content[40]--;
        content[34] = 8;
        Assert.Throws<InvalidDataException>(() => SoundFiles.Read("clip", content));
    }

    /// <summary>
    /// Max throws on an empty array, so silence is answered with 0 here.
    /// </summary>
    private static float Peak(float[] levels) => levels.Length == 0 ? 0 : levels.Max(Abs);

    private static SoundClip Tone(float seconds, int rate = Rate)
    {
        var clip = new SoundClip((int)(seconds * rate), 1, rate);
        for (var i = 0; i < clip.Length; i++)
            clip.Samples[i] = 0.5f * Sin(2 * PI * 440 * i / rate);
        return clip;
    }
}
