/*
 * Checks that bundles hand out the assets of the game: figures for the units, and the same effects
 * and sounds that direct loading gives.
 */
using Ostrel.Pack;

namespace Ostrel.Game.Tests;

public class BundleTests
{
    [Fact]
    public void Every_unit_comes_out_of_its_bundle_as_a_figure_with_clips()
    {
        var data = new GameData(new Workshop(Workshop.SourcesOfThisRepository));
        var bundles = new[] { "fighters.ab", "creeps.ab", "summoners.ab" }.Select(Bundle.Load).ToArray();
        foreach (var kind in data.All.Where(kind => kind != data.King))
        {
            // Bundles without this name drop out through OfType, and Single then demands exactly
            // one that has it.
            var prototype = Assert.Single(bundles.Select(bundle => bundle.Get<SceneObject>(kind.Name)).OfType<SceneObject>());
            // Works on a copy, which is released below, so the prototype in the bundle stays as it
            // was.
            var figure = prototype.Copy(kind.Name);
            Assert.NotEmpty(figure.Need<ModelAnimation>().Clips);
            Assert.True(figure.Need<SkinnedRenderer>().WorldBounds.Extents.Y > 0.1f, kind.Name);
            figure.ReleaseNow();
        }
    }

    [Fact]
    public void Effects_and_sounds_are_those_of_the_packaged_files()
    {
        var (effects, sounds) = (Bundle.Load("skill_effects.ab"), Bundle.Load("audios_en.ab"));

        // Same compares references: bundle and direct loading must share one instance, not equal
        // copies.
        Assert.Same(Templates.Load("effects/skills/m_iceLance_xp"), effects.Get<SceneObject>("m_iceLance_xp"));
        Assert.Same(SoundClip.Find("sounds/event_king_hit"), sounds.Get<SoundClip>("event_king_hit"));
        Assert.Equal(sounds.AssetNames, Bundle.Load("audios_cn.ab").AssetNames);
    }
}
