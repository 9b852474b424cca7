namespace Ostrel;

/// <summary>The portal at a lane's end: sends each fighter that reaches it to a free spot before its side's king.</summary>
public sealed class PortalMonitorLogic
{
    private AgentAndTransform transform_ = null!;
    private AgentAndTransform? waypoint_;

    /// <summary>Shared by all portals of the side, so that no two fighters get the same spot.</summary>
    private FighterRally? fighter_rally_;
    private string staging_area_name_ = null!;
    private V2 staging_area_position_;
    private int staging_area_euler_;
    private Player? player_;
    private int leakedRound_;

    /// <summary>The last round in which a fighter of the seat went through, 0 for never.</summary>
    public int fighterLeakedRound => leakedRound_;

    /// <summary>Where fighters from the bar between the lanes turn to first, or none.</summary>
    public AgentAndTransform? getWaypoint() => waypoint_;

    public AgentAndTransform getTransform() => transform_;

    public void setPlayer(Player p, AgentAndTransform? waypoint, AgentAndTransform transform, string staging_area_name, V2 staging_area_position,
        int staging_area_euler)
    {
        player_ = p;
        waypoint_ = waypoint;
        transform_ = transform;
        staging_area_name_ = staging_area_name;
        staging_area_position_ = staging_area_position;
        staging_area_euler_ = staging_area_euler;
        fighter_rally_ = FighterRally.getRally((int)p.eastOrWest);
    }

    /// <summary>A unit has reached the portal.</summary>
    /// <returns>Its new target, or none when it goes nowhere.</returns>
    public AgentAndTransform? setAgentReached(IAgent agent)
    {
        if (agent == null)
        {
            Logger.Log("agent == null");
            return null;
        }

        var monster = agent.getMonsterData();
        if (agent is not FighterLogic fighter)
        {
            Logger.Log($"Agent {monster?.name} is not fighter.");
            return null;
        }

        player_?.postMsg(MsgDir.Logic2UI, MsgID.PortalEffect, MsgLevel.Effect, true, 1, monster.logicPosV2);
        return changeFighterToDestination(fighter, monster);
    }

    public void resetRound()
    {
        fighter_rally_?.resetRound();
        player_?.postMsg(MsgDir.Logic2UI, MsgID.PortalEffect, MsgLevel.UIMessage, true, 0);
    }

    public void logicDestroy()
    {
        resetRound();
        fighter_rally_?.logicDestroy();
        fighter_rally_ = null;
        player_ = null;
    }

    private AgentAndTransform? changeFighterToDestination(FighterLogic fighter, Monster monster)
    {
        if (monster.leaked)
        {
            return null;
        }

        var battle = KingBattle.Instance;
        if (battle.step != (byte)CommandLayer.RoundStep.Battle)
        {
            Logger.Log($"changeFighterToDestination step:{battle.step} error, monster:{monster.name}");
            return null;
        }

        if (fighter_rally_ is not { } rally)
        {
            return null;
        }

        monster.leaked = true;
        leakedRound_ = Math.Max(leakedRound_, battle.curround);
        fighter.changeStateWhenLostAgent(AgentStateID.Idle);
        fighter.changeStateToIdle();

        var pathFinder = fighter.getPathFinder();
        var destination = placeAt(rally.getOffset(offset => pathFinder.isVisibleAt(placeAt(offset))));
        fighter.moveToDestination(destination, staging_area_euler_);
        Logger.Log($"fighter {fighter.name()} move to rally. DstPos:{destination.x}_{destination.z}, SaPos:{staging_area_position_.x}_{staging_area_position_.z}, monsterData={monster.name}");
        rally.attachFighter(fighter);
        return new AgentAndTransform { transformName = staging_area_name_, posV2 = destination };
    }

    private V2 placeAt(Tuple<int, int> offset) => staging_area_position_ + new V2(offset.first, offset.second);
}
