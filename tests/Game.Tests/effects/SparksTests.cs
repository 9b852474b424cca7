/*
 * Steps the game clock by hand and counts the particles in flight through `flying`. Each emitter
 * is built below one window object, so hiding the window hides the emitter, and Dispose releases
 * the window after each test.
 */
namespace Ostrel.Game.Tests;

public sealed class SparksTests : IDisposable
{
    private readonly SceneObject window = new("Window");

    public void Dispose() => window.ReleaseNow();

    [Fact]
    public void What_flies_up_once_does_so_from_its_beginning_each_time_it_is_shown()
    {
        var sparks = new SceneObject("Sparks", window).Add<Particle2D>();
        (sparks.sprites, sparks.looping, sparks.playOnce, sparks.spwnRate) = (["shizi_star"], false, true, 0.1f);
        Frame.Step(0.02f);
        var first = sparks.flying;
        window.Active = false;
        // A minute passes while the window is hidden, so a clock that had run on would show up in
        // the count below.
        Frame.Step(60);
        Assert.Equal(0, sparks.flying);

        window.Active = true;
        Frame.Step(0.02f);
        Assert.Equal((1, 1), (first, sparks.flying));
    }

    /// <summary>A clock that can't tell two of them apart would let them come without an end.</summary>
    [Fact]
    public void Sparks_fly_evenly_though_the_game_has_run_for_a_week()
    {
        const float Week = 7 * 86400;
        // At 604800 seconds neighbouring float values lie 0.0625 apart, more than the 0.02 between
        // two sparks.
        Frame.Step(Week);
        var sparks = new SceneObject("Sparks", window).Add<Particle2D>();
        (sparks.sprites, sparks.spwnRate) = (["shizi_star"], 0.02f);
        sparks.Reset();
        TestInterface.Wait(0.1f);
        var flying = sparks.flying;
        sparks.Object.ReleaseNow();

        // Other tests have younger clocks.
        Frame.Step(-Week);
        // One spark each 0.02 seconds makes about five in 0.1; the room up to eight allows for
        // uneven steps.
        Assert.InRange(flying, 5, 8);
    }

    [Fact]
    public void Fruits_of_a_harvest_fly_once_though_the_farm_is_opened_again()
    {
        var harvest = Templates.Load("ui/planting/bed").Copy("Bed", window).GetInTree<UI_Planting_Ani>().Found();
        harvest.PlayHarvest(["shizi_star"], 3);
        Frame.Step(0.02f);
        Assert.NotEqual(0, harvest.fruits.flying);

        window.Active = false;
        window.Active = true;
        Frame.Step(0.02f);
        Assert.Equal(0, harvest.fruits.flying);
    }
}
