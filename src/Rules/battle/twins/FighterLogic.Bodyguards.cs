/*
 * Summoned fighters are tied to their summoner from both sides: it lists them, and each points
 * back to it. spawnBodyguard builds a bodyguard, picks its first state by where the summoner is,
 * and then links the two. respawn and logicDestroy of the summoner destroy the whole list, while a
 * bodyguard destroyed alone leaves it through leaveSummoner.
 */
namespace Ostrel;

/// <summary>The fighters that a fighter has summoned. They go with it.</summary>
public sealed partial class FighterLogic
{
    private LinkedList<FighterLogic>? bodyguards_;

    /// <summary>For a bodyguard: who summoned it.</summary>
    private FighterLogic? bodyGuardParent_;

    public override void spawnBodyguard(Monster monster)
    {
        if (monster is null)
        {
            Logger.Assert(false, "nobody summoned by " + monsterDataName_);
            return;
        }

        if (!monster.isSummonMonster)
        {
            return;
        }

        Logger.Log($"fighter {monsterDataName_} summoning bodyguard:{monster.name}");
        var bodyguard = PlayerControllerLogic._doGeneratePlayerMonster(monster);
        if (bodyguard is null)
        {
            Logger.Assert(false, "no logic for the bodyguard " + monster.name);
            return;
        }

        // A bodyguard of a leaked fighter is already behind the portal, so losing its target must
        // leave it idle instead of sending it to the portal.
        if (monster_data_.leaked)
        {
            monster.leaked = true;
            bodyguard.changeStateWhenLostAgent(AgentStateID.Idle);
            bodyguard.changeStateToIdle();
        }
        else
        {
            bodyguard.setCurrentStateWithID(AgentStateID.WalkToPortal);
        }

        bodyguard.bodyGuardParent_ = this;
        (bodyguards_ ??= new()).AddLast(bodyguard);
        if (KingBattle.Instance.step == AstarPathBehaviour.PKState)
        {
            // A prey at v2Zero counts as having no place, so the bodyguard then heads for the
            // common ground.
            if (prey_ is not null && prey_.posV2 != AstarDef.v2Zero)
            {
                bodyguard.pkWalk(prey_.transformName, prey_.posV2);
            }
            else
            {
                bodyguard.pkWalk(PKManagerLogic.GroundName, PKManagerLogic.pkGround);
            }
        }

        Logger.Log($"create {monsterDataName_} fighter bodyguard. monster:{monster.name}");
    }

    public void removeBodyGuard(FighterLogic bodyguard) => bodyguards_?.Remove(bodyguard);

    /// <summary>Each of them takes itself off its summoner's list, so that must not be the one that is walked.</summary>
    private void destroyBodyguards()
    {
        if (bodyguards_ is not { Count: > 0 } leaving)
        {
            return;
        }

        // Bodyguards of bodyguards go too, since logicDestroy comes back here for each one's own
        // list.
        bodyguards_ = new();
        foreach (var bodyguard in leaving)
        {
            bodyguard.logicDestroy();
        }
    }

    /// <summary>
    /// Does nothing for a fighter that nobody summoned, or when called again.
    /// </summary>
    private void leaveSummoner()
    {
        bodyGuardParent_?.removeBodyGuard(this);
        bodyGuardParent_ = null;
    }
}
