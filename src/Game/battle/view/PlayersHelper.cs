/*
 * Shows short-lived marks on the ground, with a sound for some, and the ring for a unit's range.
 * The static methods reach the scene through getInstance and do nothing when no living component
 * is there. Marks are copies of templates placed under this object, and the release routine
 * removes the timed ones. The mark for the fighter in hand, the last wave mark and the last ring
 * are kept in fields, so that later calls can find, replace or remove them.
 */
namespace Ostrel.Game;

/// <summary>Marks on the ground for what a player has just done, and how far a fighter strikes. A battle without a scene shows none.</summary>
public sealed class PlayersHelper : Component
{
    private const string Folder = "effects/mark/";
    private const float BuildSeconds = 1.3f, UpgradeSeconds = 1.5f, MoveTargetSeconds = 0.6f, WaveSeconds = 4, RangeSeconds = 2;
    private const float RangeWidth = 0.16f;

    private static readonly Vector4 rangeColour = new(1, 0.97f, 0.84f, 0.75f);

    private static PlayersHelper? kInstance_;

    private static readonly int
        built = AudioElement.idOf("fighter built"),
        upgraded = AudioElement.idOf("fighter upgraded"),
        sold = AudioElement.idOf("fighter sold"),
        moved = AudioElement.idOf("fighter moved");

    private SceneObject? monster_move_self_effect_, current_wave_effect_, last_monster_range_;

    /// <summary>
    /// Checks that the component is still alive, as the static field alone could hold one that is
    /// already gone.
    /// </summary>
    public static PlayersHelper? getInstance() => kInstance_.Alive() ? kInstance_ : null;

    /// <summary>
    /// Without audio the invalid sound ID is passed on, and the mark appears just the same.
    /// </summary>
    public static void showBuildEffectAt(Vector3 position, bool playAudio) =>
        getInstance()?.show("build", position, BuildSeconds, playAudio ? built : AudioManager.kInvalidAudioID);

    public static void showUpgradeEffectAt(Vector3 position) => getInstance()?.show("upgrade", position, UpgradeSeconds, upgraded);

    public static void showSaleEffectAt(Vector3 position) => getInstance()?.show("sale", position, UpgradeSeconds, sold);

    /// <summary>Where a fighter is sent.</summary>
    public static void showMoveTargetEffectAt(Vector3 position)
    {
        // Once a target is given the fighter is no longer in hand, so that mark goes first.
        hideMoveSelfEffect();
        getInstance()?.show("target", position, MoveTargetSeconds, moved);
    }

    /// <summary>Which fighter the player has in hand, until that ends.</summary>
    public static void showMoveSelfEffectAt(Vector3 position)
    {
        // While the mark stands, a further call changes nothing, even with another position. It
        // must be hidden before it can appear elsewhere.
        if (getInstance() is { } helper && !helper.monster_move_self_effect_.Alive())
        {
            helper.monster_move_self_effect_ = helper.place("self", position, Quaternion.Identity);
        }
    }

    public static void hideMoveSelfEffect()
    {
        if (getInstance() is { } helper)
        {
            helper.monster_move_self_effect_.releaseImmediate();
            helper.monster_move_self_effect_ = null;
        }
    }

    /// <summary>Where the first wave will come from.</summary>
    public static void showWaveEffectAt(params ReadOnlySpan<(Vector3 position, Vector3 way)> marks)
    {
        // Ignores the call while the last mark of an earlier one still stands, so repeated calls
        // do not pile marks up.
        if (getInstance() is not { } helper || helper.current_wave_effect_.Alive())
        {
            return;
        }

        foreach (var (position, way) in marks)
        {
            // The field keeps just the last mark, which is enough for the check above: with two
            // marks both are released after 4 seconds, but the second is the one remembered.
            helper.current_wave_effect_ = helper.place("wave", position, Space.LookAlong(way));
            helper.StartRoutine(release(helper.current_wave_effect_, WaveSeconds));
        }
    }

    /// <summary>A circle as far as a unit strikes.</summary>
    /// <param name="monsterRange">Its diameter.</param>
    /// <param name="parent">Carries it until another one is shown; without one it goes by itself.</param>
    public static void showRangeEfffect(float monsterRange, Vector3 position, SceneObject? parent)
    {
        if (getInstance() is not { } helper || monsterRange <= 0)
        {
            return;
        }

        // One ring at a time: the former one goes before the field is overwritten, or nothing here
        // could remove it by name any more.
        releaseRangeEffect();
        // The ring takes a radius, so a monsterRange of 6 gives 3.
        var ring = GroundRing.create("Range", parent ?? helper.Object, monsterRange / 2, RangeWidth, rangeColour, 0.1f);
        helper.last_monster_range_ = ring;
        // With a parent the position argument is not used and no timer runs. Without one the ring
        // moves to the position, keeps its own height, and goes after 2 seconds.
        if (parent == null)
        {
            ring.Position = position with { Y = ring.Position.Y };
            helper.StartRoutine(release(ring, RangeSeconds));
        }

        ring.takeTrueSize();
    }

    public static void releaseRangeEffect()
    {
        if (getInstance() is { } helper)
        {
            helper.last_monster_range_.releaseImmediate();
            helper.last_monster_range_ = null;
        }
    }

    protected override void OnCreated() => kInstance_ = this;

    protected override void OnDestroyed()
    {
        // A newer component may have taken the field in the meantime; it must stay registered when
        // an older one is destroyed.
        if (kInstance_ == this)
        {
            kInstance_ = null;
        }
    }

    private static IEnumerator release(SceneObject mark, float seconds)
    {
        yield return Wait.Seconds(seconds);
        mark.releaseImmediate();
    }

    private void show(string mark, Vector3 position, float seconds, int sound)
    {
        // The mark is placed while the arguments are evaluated, so it is visible at once and the
        // routine has nothing but the wait and the release to do.
        StartRoutine(release(place(mark, position, Quaternion.Identity), seconds));
        AudioManager.playAudioAt(sound, position, 0);
    }

    private SceneObject place(string mark, Vector3 position, Quaternion rotation) =>
        Templates.Load(Folder + mark).Copy(parent: Object, position: position, rotation: rotation);
}
