/*
 * Maps each kind of animation to the name of the clip that plays it.
 */
namespace Ostrel.Game;

/// <summary>The names of the clips that units have.</summary>
public static class AnimationDefine
{
    public enum Type
    {
        None = 0,
        Standby = 1,
        Idle = 2,
        Walk = 3,
        Attack = 4,
        Die = 5,
        Skill = 6,
    }

    public const string kDie = "die";
    public const string kWalk = "walk";
    public const string kStandby = "standby";
    public const string kIdle = "idle";
    public const string kAttack = "attack";

    /// <summary>
    /// None, Skill and values outside the enum end up at idle, so a caller gets a name in any case.
    /// </summary>
    public static string name(Type type) => type switch
    {
        Type.Standby => kStandby,
        Type.Walk => kWalk,
        Type.Attack => kAttack,
        Type.Die => kDie,
        _ => kIdle,
    };
}
