namespace Ostrel;

/// <summary>The verdict on a skill prototype's parameters when the game data is loaded.</summary>
public static class SkillParameters
{
    /// <summary>Reports the parameters when they are not valid, and hands the verdict on.</summary>
    public static bool accept(bool valid, string parameters)
    {
        if (!valid)
        {
            Logger.Assert(false, "Param is invalid:" + parameters);
        }

        return valid;
    }
}
