using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// A hero: its level decides its attack and hit points, and each of up to six pieces of equipment adds a skill. Six pieces
/// of one set add the set's aura.
/// </summary>
public class Hero : Monster
{
    /// <summary>What the hero wears; none before the first upgrade.</summary>
    public HeroEquipmentPack? equipmentPack;

    /// <summary>The effects of the worn pieces, in the order in which they were put on.</summary>
    public List<EquipmentComputer> equipmentComputers = [];

    /// <summary>The set's aura, with a full set.</summary>
    public SkillComputer? packSkillComputer;

    /// <summary>The pieces so far are all of one set.</summary>
    public bool isPack = true;
    public byte type;

    /// <summary>The level of the set's weakest piece.</summary>
    public byte equipmentLevel;

    /// <summary>Hit points that a piece of equipment lent for this round.</summary>
    public int addHP;

    public Hero(int id, MonsterBasic basic, KingPos kingPos, byte playerPos)
        : base(id, basic, kingPos, playerPos)
    {
    }

    /// <summary>Gives the hero its level, place, skills and equipment, also when the table takes it back after a sale.</summary>
    public override void upgrade(int heroLevel, HeroEquipmentPack? equipmentPack, V2 posV2, bool buildMoveEnd)
    {
        buff = null;
        var byLevel = monsterBasic.upgradeInfo ??= ComputeContext.scriptDataManager.getHeroUpgradeInfo(monsterBasic.name);
        var known = byLevel == null ? 0 : Math.Min(byLevel.attacks.Length, byLevel.hps.Length);
        if (heroLevel > Math.Max(known, 1))
        {
            Logger.LogError($"{name} has no level {heroLevel}, takes {known}");
            heroLevel = known;
        }

        if (byLevel != null && heroLevel >= 2)
        {
            level = heroLevel;
            minAttack = maxAttack = byLevel.attacks[heroLevel - 1];
            hp = byLevel.hps[heroLevel - 1];
        }
        else
        {
            minAttack = monsterBasic.minAttack;
            maxAttack = monsterBasic.maxAttack;
            hp = monsterBasic.hp;
        }

        Logger.Log($"{name} HP:{hp} minAttack:{minAttack} maxAttack:{maxAttack} monsterID:{monsterID}");
        makeHpFull(heroLevel >= 2 ? 193 : 203);
        setPosition(posV2, buildMoveEnd);
        takeOffEquipments();
        addSkillComputer();
        this.equipmentPack = equipmentPack;
        putOnEquipments();
    }

    /// <summary>Adds the effects of the worn pieces and of the full set behind the hero's own skills.</summary>
    public override void putOnEquipments()
    {
        if (equipmentPack == null)
        {
            return;
        }

        addEquipmentComputer(equipmentPack.armor_);
        addEquipmentComputer(equipmentPack.belt_);
        addEquipmentComputer(equipmentPack.caliga_);
        addEquipmentComputer(equipmentPack.helmet_);
        addEquipmentComputer(equipmentPack.ring_);
        addEquipmentComputer(equipmentPack.weapon_);

        List<SkillComputer> skills = [.. skillComputers ?? []];
        foreach (var effect in equipmentComputers)
        {
            // The other effects keep the id 0, and with it share one sequence of draws.
            if (effect.skillType is SkillComputer.SkillType.Aura or SkillComputer.SkillType.Loop)
            {
                carry(effect);
            }

            skills.Add(effect);
        }

        if (isPack && type != 0)
        {
            var auraName = Equipment.ES_Prefix + type + Equipment.ES_Suffix;
            packSkillComputer = ComputeContext.scriptDataManager.needSkillComputer(auraName).clone();
            packSkillComputer.monsterID = monsterID;
            packSkillComputer.sendToPlayerPos = sendToPlayerPos;
            ComputeContext.battleManager.skillManager.addAuraOrLoopSkill(packSkillComputer);
            skills.Add(packSkillComputer);
            Logger.Log($"Hero equip:monsterName={basicName}, equipName={auraName}");
        }

        if (skills.Count > 0)
        {
            skillComputers = [.. skills];
        }
    }

    public override List<Equipment> getEquipments() => [.. equipmentComputers.Select(effect => effect.equipment)];

    public override string? getEquipmentAura() => packSkillComputer?.skillName;

    public override string? getEffectName() =>
        packSkillComputer == null ? null : Equipment.ES_Prefix + type + "_" + equipmentLevel + Equipment.ES_Suffix;

    public override PlayerMonsterPack toPack(V2 pos)
    {
        var pack = base.toPack(pos);
        pack.equipment_ = equipmentPack;
        return pack;
    }

    public override int[]? getSkillValue(string skillName)
    {
        if (string.IsNullOrEmpty(skillName))
        {
            return null;
        }

        foreach (var skill in skillComputers ?? [])
        {
            if (skill.skillName == skillName)
            {
                return skill.getCurrentValue(skillName == getEquipmentAura() ? equipmentLevel : level);
            }
        }

        return null;
    }

    /// <summary>The hero keeps the attack and hit points of its level.</summary>
    public override void resetField()
    {
        hp -= addHP;
        addHP = 0;
        residualHP_ = hp;
        residualMP = mp;
        hpChangeRate_ = monsterBasic.hpRecover;
        mpChangeRate = monsterBasic.mpRecover;
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{name} HP={hp} hpChangeRate:{hpChangeRate}");
        }

        resetBaseField();
    }

    /// <summary>A hero that is built again must not carry the skills of its first life besides the new ones.</summary>
    private void takeOffEquipments()
    {
        skillComputers = null;
        equipmentComputers.Clear();
        packSkillComputer = null;
        isPack = true;
        type = 0;
        equipmentLevel = 0;
    }

    /// <summary>An empty position breaks the set, an unknown id does not.</summary>
    private void addEquipmentComputer(int equipmentID)
    {
        if (equipmentID <= 0)
        {
            isPack = false;
            return;
        }

        var equipment = ComputeContext.scriptDataManager.getEquipment(equipmentID);
        if (equipment == null)
        {
            return;
        }

        var effect = (EquipmentComputer)ComputeContext.scriptDataManager.needSkillComputer(equipment.name).clone();
        effect.buildCompute(this);
        equipmentComputers.Add(effect);
        if (!isPack)
        {
            return;
        }

        if (type == 0)
        {
            type = equipment.type;
            equipmentLevel = equipment.level;
        }

        isPack = equipment.type == type;
        if (isPack)
        {
            equipmentLevel = Math.Min(equipmentLevel, equipment.level);
        }
    }
}
