namespace Ostrel;

/// <summary>Where the wood monsters that a player bought wait for the battle.</summary>
public sealed class SummonerSpawnerLogic : UIPendingMonsters
{
    /// <summary>Half the sides of the ground around the spawner, in its own units, on the big map and on the small one.</summary>
    private const float max_range_x_ = 10, max_range_z_ = 17, max_range_1v1_ = 5;

    private Player? player_;
    private UIAction? ui_action_;

    // The spawner's placement as it was when the seat was taken: the scene belongs to the main thread.
    private Vector3 position_, scale = Vector3.One;
    private Quaternion rotation_ = Quaternion.Identity;

    public void init(Player player, Vector3 position, Quaternion rotation, Vector3 scale)
    {
        player_ = player;
        ui_action_ = UIAction.Instance;
        (position_, rotation_, this.scale) = (position, rotation, scale);
    }

    /// <summary>Puts a wood monster into the staging area and buys it first if there is none yet.</summary>
    /// <returns>None when the player can't afford it.</returns>
    public Monster? summoning(long playerID, string monsterName, Monster? monsterData, byte step)
    {
        var point = AstarDef.v3ToV2(getNewPosition());
        monsterData ??= ui_action_?.createWoodMonster(playerID, monsterName, point.x, point.z);
        if (monsterData == null)
        {
            return null;
        }

        monsterData.setPosition(point, false);
        addUIPending(monsterData, "Summoning");
        Logger.Log($"summoning:{monsterData.name} by playerID:{playerID}");
        return monsterData;
    }

    /// <summary>A spot of the staging area, the same on every client that asks in the same order.</summary>
    public Vector3 getNewPosition()
    {
        var (x, z) = BattleMode.is1V1
            ? AgentHelper.RandomPoint(max_range_1v1_, max_range_1v1_)
            : AgentHelper.RandomPoint(max_range_x_, max_range_z_);
        var turned = Space.Rotate(rotation_, new Vector3(x * scale.X, 0, z * scale.Z));
        return new Vector3(position_.X + turned.X, position_.Y + turned.Y, position_.Z + turned.Z);
    }

    public override bool visibleToMe(out bool pk)
    {
        pk = KingBattle.Instance.step == (byte)CommandLayer.RoundStep.PK;
        if (ComputeContext.battleManager._replay || Battle.Current.showsAll)
        {
            return true;
        }

        return player_ != null && PlayerManager.player is { } me && (player_.eastOrWest == me.eastOrWest || pk);
    }

    protected override bool summoning() => true;

    public void releaseAllSummoner()
    {
        Logger.Log("releaseAllSummoner");
        clearUIPendings("SummonReleaseAll");
    }

    public void logicDestroy()
    {
        releaseAllSummoner();
        ui_action_ = null;
        player_ = null;
    }
}
