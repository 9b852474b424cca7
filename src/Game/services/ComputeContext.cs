/*
 * Gives the process one meeting point for its battle and script data managers. Both sit in static
 * fields, so the instance getters return the same object whichever instance is asked, and null
 * until something has set the field.
 */
namespace Ostrel.Game;

/// <summary>The root logic object of the process and the logic thread's entry.</summary>
public partial class ComputeContext : LogicObject
{
    public static ComputeContext computeContext;
    public static BattleManager battleManager;
    public static ScriptDataManager scriptDataManager;
    public static int FIX_UPDATE_TIME = 31;
    public static bool HPAndSkillDebug;

    public static ComputeContext getInstance() => throw new NotImplementedException();
    public void init() => throw new NotImplementedException();
    public void resetBattleManager() => throw new NotImplementedException();
    public BattleManager getBattleManager() => battleManager;
    public ScriptDataManager getScriptDataManager() => scriptDataManager;
}
