namespace Ostrel.Game;

/// <summary>Texts of refusals on the battlefield.</summary>
public static class UIErrorHelper
{
    /// <summary>A fighter was dropped on another one's place.</summary>
    public const string kBuildFighterConflict = "_FighterConflict_";

    /// <summary>He was dropped beside the build areas.</summary>
    public const string kBuildOutside = "_FighterOutside_";
}
