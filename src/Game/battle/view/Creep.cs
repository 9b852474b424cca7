namespace Ostrel.Game;

/// <summary>The view of a creep or of a wood monster.</summary>
public sealed class Creep : Agent
{
    private CreepLogic? creepLogic_;

    /// <summary>One has seen it come, or it was out of sight then. What happened before that is no news.</summary>
    private bool arrived_;
    private bool leakShown_;

    public override bool loadMonsterData(Monster monster)
    {
        if (monster.destroyed)
        {
            return false;
        }

        creepLogic_ = monster.getLogicBehaviour<CreepLogic>()!;
        return creepLogic_ != null && base.loadMonsterData(monster);
    }

    protected override void onUpdate()
    {
        var isNew = !arrived_;
        arrived_ = true;
        if (isNew && !monster_data.leaked)
        {
            show(BattleMoments.Creep);
        }

        if (!leakShown_ && monster_data.leaked)
        {
            leakShown_ = true;
            if (!isNew)
            {
                show(BattleMoments.Leak);
            }

            wear("effects/state/leaked", isOverHead: false);
            wear("effects/mark/leaked", isOverHead: true);
        }
    }

    private void wear(string effect, bool isOverHead)
    {
        var worn = new SceneObject(effect, Object).Add<AuraParticleBatcher>();
        (worn.bullet_prefab_, worn.isOverHead) = (Templates.Load(effect), isOverHead);
    }

    private void show(string moment)
    {
        if (isDrawn)
        {
            BattleMoments.show(moment, Object.Position);
        }
    }
}
