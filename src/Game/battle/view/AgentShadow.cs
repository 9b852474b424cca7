/*
 * Marks one unit or king with a coloured ring made for its owner object. setHit asks typeOf for
 * the side and creates the ring in the matching colour, unHit releases it, and ring_ holds the
 * current one between the two, so a selection can be renewed or ended at any time.
 */
namespace Ostrel.Game;

/// <summary>The ring below a selected unit or king: green for the player's own, blue for allies, red for enemies.</summary>
public sealed class AgentShadow(SceneObject owner, Monster monster, float scale)
{
    public enum ShadowType
    {
        kRed = 1,
        kBlue = 2,
        kGreen = 3,
    }

    public const float kKingScale = 3;

    private const float Radius = 1.05f, Width = 0.17f, Fill = 0.16f;
    private const byte UnknownColour = 255;

    private static readonly Vector4 red = new(0.95f, 0.27f, 0.2f, 0.95f), blue = new(0.36f, 0.62f, 0.98f, 0.95f), green = new(0.5f, 0.95f, 0.36f, 0.95f);

    private SceneObject? ring_;

    [NoCaller("tells tests whether the ring shows")]
    public bool hitActive => ring_.Alive();

    public void setHit()
    {
        // Without this a second call would overwrite ring_ and leave the former ring with nobody
        // to release it.
        unHit();
        ring_ = GroundRing.create("Selection", owner, Radius * scale, Width * scale, typeOf(monster) switch
        {
            ShadowType.kRed => red,
            ShadowType.kBlue => blue,
            _ => green,
        }, Fill);
    }

    public void unHit()
    {
        ring_.releaseImmediate();
        ring_ = null;
    }

    /// <summary>The small map has settled it for whoever is on it.</summary>
    internal static ShadowType typeOf(Monster monster)
    {
        if (monster.dotColor != UnknownColour)
        {
            // The small map counts the other way round: 0 gives green, 1 blue and 2 red.
            return (ShadowType)(ShadowType.kGreen - monster.dotColor);
        }

        var me = PlayerManager.player;
        return !monster.isKing && !monster.isCountMonster ? ShadowType.kRed
            : monster.builderPos == me?.position ? ShadowType.kGreen
            : monster.kingPos == me?.eastOrWest ? ShadowType.kBlue : ShadowType.kRed;
    }
}
