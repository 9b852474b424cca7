namespace Ostrel.Game;

/// <summary>A part of the battle screen. Of the others it knows what the screen shows of them.</summary>
public abstract class UI_BtlPart : Component
{
    protected static UI_Controler_BattleField screen => UI_PrefabMgr.ctlBtl ?? throw new InvalidOperationException("There is no battle screen");
}
