namespace Ostrel.Game;

/// <summary>The view of a fighter that a player built.</summary>
public partial class Fighter : Agent
{
    private FighterLogic? fighterLogic_;

    /// <summary>A hero's aura, with a full set. It is asked for once.</summary>
    private EquipmentController? equipment_controller_;
    private bool hero_aura_initialized_;

    /// <summary>The footprint; only fighters of the local player's side have one.</summary>
    public Chassis? chassis;

    public FighterLogic? fighterLogic => fighterLogic_ ??= monster_data?.getLogicBehaviour<FighterLogic>();

    public override bool loadMonsterData(Monster monster)
    {
        if (monster.destroyed)
        {
            return false;
        }

        fighterLogic_ = monster.getLogicBehaviour<FighterLogic>();
        return fighterLogic_ != null && base.loadMonsterData(monster);
    }

    /// <summary>Back to where it was built.</summary>
    public override void respawn()
    {
        base.respawn();
        removeAllSkillEmitter();
        if (fighterLogic is { } logic)
        {
            Object.Position = logic.OriginalPositionV3;
            Object.Yaw = logic.OriginalEulerAngleY;
        }

        Object.Active = true;
        animation?.standby();
    }

    public Vector3 originalBuildPosition => fighterLogic!.OriginalPositionV3;

    /// <summary>The fighter has a new place: its footprint and the place to which it returns follow.</summary>
    public void modifyChassis(AstarDef.V2 posV2)
    {
        if (fighterLogic is { } logic)
        {
            logic.OriginalPositionV2 = posV2;
        }

        if (chassis.Alive())
        {
            chassis.modifyChunkDone(monster_data.monsterID, posV2);
        }
    }

    /// <summary>One step of a walk in the build area; nothing once the building is over.</summary>
    /// <param name="bSave">The walk ends here.</param>
    public void moveStep(AstarDef.V2 posV2, bool bSave)
    {
        if (monster_data == null || ComputeContext.battleManager.table is not { } table || table.waitingForBuildEndResponse || table.isFighting())
        {
            return;
        }

        bSave &= !table.isReplay;
        if (bSave)
        {
            Logger.Log($"monster={monster_data.monsterID}, setPosition:{posV2}");
        }

        monster_data.setPosition(posV2, bSave);
    }

    protected override void onUpdate()
    {
        if (!hero_aura_initialized_ && isDrawn && monster_data is Hero hero && hero.getEffectName() is { Length: > 0 } aura)
        {
            hero_aura_initialized_ = true;
            TriggerProtoManager.spawnAsync(aura, wear);
        }

        equipment_controller_?.show(isDrawn && !FighterMoverManager.isMovable());
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        equipment_controller_?.Object.Recycle();
        (equipment_controller_, hero_aura_initialized_) = (null, false);
    }

    private void wear(SkillTrigger? trigger)
    {
        if (hero_aura_initialized_ && trigger?.owner_ is { } aura)
        {
            var worn = aura.Spawn(Object, true);
            worn.LocalPosition = Vector3.Zero;
            equipment_controller_ = worn.Get<EquipmentController>();
        }
    }

    /// <summary>Its blocks stay its own.</summary>
    protected override void hidePlayerMonster()
    {
        getShadow().unHit();
        PlayerController.forget(monster_data);
        Object.Active = false;
    }
}
