namespace Ostrel.Game;

/// <summary>The view of a creep or of a wood monster.</summary>
public sealed class Creep : Agent
{
    private CreepLogic creepLogic_;

    public override bool loadMonsterData(Monster monster)
    {
        if (monster is not { destroyed: false })
        {
            return false;
        }

        creepLogic_ = monster.getLogicBehaviour<CreepLogic>();
        return creepLogic_ != null && base.loadMonsterData(monster);
    }
}
