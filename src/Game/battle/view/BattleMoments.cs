namespace Ostrel.Game;

/// <summary>What shows for a moment where a battle takes a turn: somebody comes, gets through, or steps onto the ground of the duel.</summary>
public static class BattleMoments
{
    public const string Creep = "effects/summon/creep", Leak = "effects/mark/leak", OurFighter = "effects/summon/blue", TheirFighter = "effects/summon/red";

    private const float Seconds = 1;

    public static void show(string moment, Vector3 place)
    {
        if (EffectSight.sees(place))
        {
            SkillHitController.create(Templates.Load(moment), place, Quaternion.Identity, Seconds);
        }
    }
}
