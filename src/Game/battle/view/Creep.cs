namespace Ostrel.Game;

/// <summary>The view of a creep or of a wood monster.</summary>
public sealed class Creep : Agent
{
    private CreepLogic? creepLogic_;

    /// <summary>One has seen it come, or it was out of sight then. What happened before that is no news.</summary>
    private bool arrived;
    private bool leakShown;

    /// <summary>Tell from afar who has got through. At a king everybody has, and one wants to see the fight.</summary>
    private readonly List<SceneObject> leakMarks = [];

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
        var isNew = !arrived;
        arrived = true;
        if (isNew && !monster_data.leaked)
        {
            show(BattleMoments.Creep);
        }

        if (!leakShown && monster_data.leaked)
        {
            leakShown = true;
            if (!isNew)
            {
                show(BattleMoments.Leak);
            }

            wear("effects/state/leaked", isOverHead: false);
            wear("effects/mark/leaked", isOverHead: true);
        }

        if (leakMarks.Count > 0 && creepLogic_?.getKingAttacker() is { State: KingAttackerLogic.Status.ATTACK })
        {
            leakMarks.ForEach(static mark => mark.release());
            leakMarks.Clear();
        }
    }

    private void wear(string effect, bool isOverHead)
    {
        var worn = new SceneObject(effect, Object).Add<AuraParticleBatcher>();
        (worn.bullet_prefab_, worn.isOverHead) = (Templates.Load(effect), isOverHead);
        leakMarks.Add(worn.Object);
    }

    private void show(string moment)
    {
        if (isDrawn)
        {
            BattleMoments.show(moment, Object.Position);
        }
    }
}
