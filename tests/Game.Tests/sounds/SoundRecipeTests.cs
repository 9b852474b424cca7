/*
 * Checks how the text of a sound recipe becomes notes and samples, and which faults a wrong one
 * reports. Read feeds Recipe.Read from strings in place of files and gathers the faults in a list,
 * and Synthesiser.Render turns the recipe into a clip whose samples are measured. Tune is also
 * tested alone, without a recipe around it.
 */
using Ostrel.Pack;

namespace Ostrel.Game.Tests;

public sealed class SoundRecipeTests
{
    private readonly List<string> faults = [];

    [Fact]
    public void ATuneIsReadWithItsLengthsChordsAndRepeats()
    {
        var tune = new Tune();
        // A length holds until the next one is given, also in the next Add. So a4 and the chord
        // last 0.5 each, the two rounds of x and rest fill beats 1 to 5, and f#4 takes the last:
        // 0.5 + 0.5 + 2 * 2 + 1 = 6.
        tune.Add("a4:0.5 c5+bb3! | 2( x:1 - )");
        tune.Add("f#4");
        Assert.Equal(6, tune.Beats);
        Assert.Equal([(0, 0.5f), (0.5f, 0.5f), (0.5f, 0.5f), (1, 1), (3, 1), (5, 1)], tune.Notes.Select(note => (note.Start, note.Length)));
        // A struck x has no pitch and gives 0. Rests aren't among the notes but still move the
        // time on, which is why the second x starts at 3.
        Assert.Equal([440, 523.25f, 233.08f, 0, 0, 369.99f], tune.Notes.Select(note => MathF.Round(note.Pitch, 2)));
        // The mark after the chord makes both of its notes louder, not just the one it is written
        // at.
        Assert.Equal(tune.Notes[1].Loudness, tune.Notes[2].Loudness);
        Assert.True(tune.Notes[1].Loudness > tune.Notes[0].Loudness);
    }

    [Theory]
    [InlineData("layer a\nwave sinus", "sounds/x.sound:2: wave: 'sinus' is none of")]
    [InlineData("layer a // ok\n\nshape 1 0@0.2 1@0.1", ":3: shape: needs its changes in the order of time")]
    [InlineData("layer a\nnotes c4 h4", ":2: notes: 'h4' is no note")]
    [InlineData("layer a\nnotes 2( c4 d4", ":2: notes: has a '(' without its ')'")]
    [InlineData("layer a\nlike kazoo", ":2: like: there is no instrument 'kazoo'")]
    [InlineData("layer a\nroom 1 -2", ":2: room: is unknown in a layer")]
    [InlineData("room 1 -2", ":1: room: takes how much and for how many seconds")]
    [InlineData("layer a\nlike lute", "sounds/instruments/lute.instrument:1: pitch: takes values above 0")]
    [InlineData("loops 4\nlayer drum\nnotes x x x", "drum: has 3 beats, but the tune loops after 4")]
    [InlineData("wave sine", ":1: wave: is unknown; before the first layer stand")]
    public void MistakesAreToldWithTheirLine(string recipe, string fault)
    {
        // The instrument's text is wrong on purpose, but it matters only to the recipe that says
        // "like lute". That fault must name the instrument's own path and line.
        Read(recipe, "pitch 0");
        Assert.Contains(fault, faults[0]);
    }

    [Fact]
    public void ASoundBeginsAndEndsAtNothingAndKeepsItsPeak()
    {
        var clip = Synthesiser.Render(Read("peak 0.5\nroom 0.3 0.2\nlayer a\nwave noise\nshape 1 1@0.1"));
        // The shape starts and ends at full strength, so the ends are silent only if the clip is
        // faded there.
        Assert.Equal((0, 0), (clip.Samples[0], clip.Samples[^1]));
        Assert.Equal(0.5f, clip.Samples.ToArray().Max(MathF.Abs), 0.01f);
        Assert.InRange(clip.Seconds, 0.1f, 0.4f);
    }

    /// <summary>The last note rings on where the loop begins.</summary>
    [Fact]
    public void ALoopHasNoSeam()
    {
        var clip = Synthesiser.Render(Read("tempo 120\nloops 2\nroom 0.3 1\nlayer a\npitch 220\nshape 0 1@0.1 0@2\nrelease 1\nnotes - x"));
        var samples = clip.Samples.ToArray();
        // At tempo 120 two beats last one second, so the loop has exactly as many samples as the
        // rate, though the note rings on beyond it.
        Assert.Equal(SoundClip.CommonRate, samples.Length);
        var steepest = samples.Zip(samples.Skip(1), static (one, next) => MathF.Abs(next - one)).Max();
        // The step from the last sample back to the first may be no greater than the steepest step
        // within the clip.
        Assert.InRange(MathF.Abs(samples[0] - samples[^1]), 0, steepest);
        // The first beat is a rest, so any sound here is the end of the note, carried over from
        // behind the loop's end.
        Assert.True(samples[..2000].Max(MathF.Abs) > 0.2f);
    }

    /// <summary>A plucked string is as long as its note, to a fraction of a sample.</summary>
    [Theory]
    [InlineData("a4", 440)]
    [InlineData("g5", 783.99f)]
    public void StringsAreInTune(string note, float pitch)
    {
        var samples = Synthesiser.Render(Read($"layer a\nwave string\npitch {note}\nshape 1 1@1")).Samples.ToArray();
        const int vibrations = 20;
        var expected = vibrations * SoundClip.CommonRate / pitch;
        // Finds the shift at which the sound is most like itself, within 30 samples of the
        // expected one. A shift is a whole number of samples, so 20 vibrations are measured at
        // once to notice an error of a fraction of a sample in each.
        var measured = Enumerable.Range((int)expected - 30, 60).MaxBy(lag => Enumerable.Range(4000, 8000).Sum(i => samples[i] * samples[i + lag]));
        Assert.Equal(expected, measured, expected * 0.001f);
    }

    /// <summary>
    /// Any other path gives null, which is how the unknown instrument 'kazoo' comes to be missing.
    /// </summary>
    private Recipe Read(string text, string instrument = "") => Recipe.Read("sounds/x.sound", file => file switch
    {
        "sounds/x.sound" => text,
        "sounds/instruments/lute.instrument" => instrument,
        _ => null,
    }, faults);
}
