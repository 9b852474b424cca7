namespace Ostrel.Game;

/// <summary>The view of one player: binds a seat to its place on the map.</summary>
public partial class PlayerController : Component
{
    /// <summary>The lane's area first, then the two along the aisle, which have "AisleBarrack" in their names.</summary>
    public Barrack[] barracks = [];
    public CreepSpawner creep_spawner;
    public SummonerSpawner summoner_spawner;
    public PortalMonitor portal_monitor;
    public LeakMonsterMonitor leak_monster_monitor;

    /// <summary>The player's base point where one player holds two seats; may be missing.</summary>
    public SceneObject anchor_2v2;

    public Player Data;
    public PlayerControllerLogic Logic;

    public Barrack[] getMyBarracks() => throw new NotImplementedException();
    public bool buildLumberjack() => throw new NotImplementedException();
    public bool isMyMonster(Monster m) => throw new NotImplementedException();
}
