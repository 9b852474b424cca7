/*
 * Tests the voice path: encoding and decoding with the Opus codec, playback of chat messages, and
 * recording without a microphone. The configurator, the message device and the codec are static
 * and outlive a test, so the constructor builds the first two anew inside a temporary data folder
 * and Dispose takes them down again. Tests that need playback step frames by hand, because sound
 * moves on only as frames pass.
 */
namespace Ostrel.Game.Tests;

public sealed class VoiceMessageTests : IDisposable
{
    private const int FrameLength = 960;

    private readonly TemporaryFolder folder = new();

    public VoiceMessageTests()
    {
        // The folder field is initialised before this body runs, so the configurator is built anew
        // with the data folder already pointing to the temporary one.
        AudioConfigurator.forget();
        _ = AudioConfigurator.Instance;
        _ = AudioMessageDevice.Instance;
        AudioMessageDevice.initDevice();
    }

    public void Dispose()
    {
        // The device goes first, while its folder still exists; forgetting the configurator last
        // keeps this test's settings from the next one.
        AudioMessageDevice.Instance.Dispose();
        folder.Dispose();
        AudioConfigurator.forget();
    }

    /// <summary>
    /// A sine of half amplitude: its mean absolute value is 1/π, about 0.32, which lies inside the
    /// loudness range checked after decoding.
    /// </summary>
    private static float[] Tone(int length) => [.. Enumerable.Range(0, length).Select(i => MathF.Sin(i * 0.03f) / 2)];

    /// <summary>
    /// Steps one short frame per try until the condition holds, and returns false after ten
    /// seconds.
    /// </summary>
    private static bool Reaches(Func<bool> wanted) => SpinWait.SpinUntil(
        () =>
        {
            Frame.Step(0.001f);
            return wanted();
        },
        10_000);

    [Fact]
    public void Speech_comes_back_out_of_its_message()
    {
        // One sample more than 50 frames needs a frame of its own, so 51 * 960 = 48960 samples
        // come back.
        var message = OpusCodecWapper.encode(Tone(FrameLength * 50 + 1));
        var speech = OpusCodecWapper.decode(message);
        Assert.Equal(FrameLength * 51, speech.Found().Length);
        Assert.InRange(message.Length, 500, 3000);

        // As loud as it was said, but for the codec's first moments.
        Assert.InRange(speech[(FrameLength * 10)..(FrameLength * 40)].Average(MathF.Abs), 0.2f, 0.45f);
    }

    [Theory]
    [InlineData(48000, 2, 48000, false)]
    [InlineData(16000, 1, 12000, true)]
    public void The_codec_takes_other_forms_of_sound(int rate, int channels, int bitrate, bool correctsErrors)
    {
        try
        {
            OpusCodecWapper.initCodec(rate, channels, Opus.Mode.Audio, bitrate, correctsErrors);
            var (second, message) = (rate * channels, OpusCodecWapper.encode(Tone(rate * channels)));
            // Bitrate / 8 is the bytes of one second: 12000 gives 1500, so 900 to 2250 pass.
            Assert.InRange(message.Length, bitrate / 8 * 0.6, bitrate / 8 * 1.5);
            Assert.Equal(second, OpusCodecWapper.decode(message).Found().Length);
        }
        finally
        {
            // The codec set up here is shared, so it must go even when an assertion fails.
            OpusCodecWapper.cleanupCodec();
        }
    }

    [Fact]
    public void The_codec_refuses_what_it_has_no_form_for()
    {
        Assert.Equal("inputSamplingRate", Assert.Throws<ArgumentOutOfRangeException>(static () => Opus.OpusEncoder.Create(44100, 1, Opus.Mode.Voip)).ParamName);
        Assert.Equal("inputChannels", Assert.Throws<ArgumentOutOfRangeException>(static () => Opus.OpusDecoder.Create(48000, 3)).ParamName);
        using var encoder = Opus.OpusEncoder.Create(48000, 1, Opus.Mode.Voip);
        Assert.Equal("Encoder error - BadArg", Assert.Throws<ArgumentException>(() => encoder.Bitrate = -7).Message);
    }

    [Fact]
    public void Damaged_and_endless_messages_do_no_harm()
    {
        Assert.Empty(OpusCodecWapper.decode([]).Found());
        Assert.Empty(OpusCodecWapper.decode([1, 0, 0]).Found());
        Assert.Null(OpusCodecWapper.decode([9, 0, 0, 0, 1]));
        Assert.Null(OpusCodecWapper.decode([255, 255, 255, 255, 1]));
        Assert.InRange(OpusCodecWapper.decode(new byte[64000]).Found().Length, 0, 11 * SoundClip.CommonRate);
    }

    [Fact]
    public void A_spoken_line_is_heard_and_leaving_the_chat_ends_it()
    {
        UIDelegate.Instance.showChart(1, 1, [1, 2, 3], 2);
        UIDelegate.Instance.showChart(1, 2, OpusCodecWapper.encode(Tone(SoundClip.CommonRate)), 2);
        Assert.True(Reaches(() => AudioMessageDevice.isPlaying));

        AudioMessageDevice.cleanupDevice();
        Assert.False(AudioMessageDevice.isPlaying);

        AudioMessageDevice.initDevice();
        AudioConfigurator.Instance.VOIP = false;
        // The tone is queued while VOIP is off and a frame passes; it must not start once VOIP is
        // on again.
        AudioMessageDevice.Instance.addLast(Tone(SoundClip.CommonRate));
        Frame.Step(0.02f);
        AudioConfigurator.Instance.VOIP = true;
        Frame.Step(0.02f);
        Assert.False(AudioMessageDevice.isPlaying);
    }

    [Fact]
    public void Without_a_microphone_nothing_is_sent()
    {
        Assert.False(AudioMessageDevice.startRecord());
        Frame.Step(2);
        AudioMessageDevice.stopRecord(static _ => Assert.Fail("something was heard"));
        Frame.Step(0.02f);
    }
}
