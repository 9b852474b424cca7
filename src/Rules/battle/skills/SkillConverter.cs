/*
 * Turns a kind name and a JSON text into a skill object through a fixed table of types. The name
 * selects the class, and JsonMapper then builds an instance of it from the text. The table is
 * filled once, when the class is first used, and is only read afterwards. An unknown name is
 * reported and gives null, so a caller has to handle null as well as run check() on the result.
 */
namespace Ostrel;

/// <summary>Makes the prototype of a skill from the name of its kind and its JSON text.</summary>
public static class SkillConverter
{
    /// <summary>
    /// Keys are the bare class names, without namespace and case-sensitive: "Bite" finds Bite,
    /// "bite" finds nothing. Renaming a class therefore changes the name that the data must use. A
    /// new kind has to be listed here to be found, and listing one twice makes ToDictionary throw,
    /// which leaves the whole converter unusable.
    /// </summary>
    private static readonly Dictionary<string, Type> kinds = new Type[]
    {
        typeof(Analeptic), typeof(Ares), typeof(Asylum), typeof(Behead), typeof(Berserker), typeof(Bite), typeof(Bleed),
        typeof(BloodCraze), typeof(BloodLust), typeof(BrillianceAura), typeof(BurningBlade), typeof(ChangeOver),
        typeof(ChemicalStorm), typeof(Cobweb), typeof(ColdBreath), typeof(CommandAura), typeof(CountMultipleAttacks),
        typeof(DarkAura), typeof(DeathBeckons), typeof(Defense), typeof(Delirious), typeof(DevotionAura), typeof(Disaster),
        typeof(DragonBreath), typeof(ElectricDetonator), typeof(Electromagnetic), typeof(EnduranceAura),
        typeof(EnergyConcentration), typeof(Fanaticism), typeof(FanOfKnives), typeof(Fast), typeof(Fight), typeof(Flame),
        typeof(ForbiddenFruit), typeof(FrostNova), typeof(Grenade), typeof(GroupWind), typeof(HealingWave), typeof(IceArmor),
        typeof(IceLance), typeof(Immortal), typeof(LifeWater), typeof(LightningChain), typeof(MadeDark), typeof(Massacre),
        typeof(MPRate), typeof(Overclocking), typeof(PaladinTreat), typeof(ParalyticToxin), typeof(PoisonJavelin),
        typeof(QuakeGround), typeof(QuickRecovery), typeof(Rage), typeof(Regicide), typeof(Retract), typeof(Roar),
        typeof(RocketBomb), typeof(Seafood), typeof(SeniorWaterArmor), typeof(ShootingMark), typeof(Slam), typeof(Slave),
        typeof(SlowAura), typeof(Snowstorm), typeof(SpringWind), typeof(StormAirFountain), typeof(SweetDew),
        typeof(Temptation), typeof(ThornsAura), typeof(ThrowNet), typeof(Transfiguration), typeof(TrueshotAura),
        typeof(TwistedMind), typeof(UnholyAura), typeof(VampiricAura), typeof(WarStomp), typeof(WaterArmor), typeof(Weaken),
        typeof(Wind), typeof(Armor), typeof(AttackAndMove), typeof(AttackAndMoveAura), typeof(AttackPercent), typeof(Bang),
        typeof(BloodAura), typeof(Bounce), typeof(ChariotSputter), typeof(Corrode), typeof(CriticalHit), typeof(DeadSummon),
        typeof(Dodge), typeof(DragonSputter), typeof(FireCommand), typeof(GreatPowerWave), typeof(HitAndDodge),
        typeof(HitPercent), typeof(Howl), typeof(HPRate), typeof(LinkSputter), typeof(ManaAbsorb), typeof(ManaAttack),
        typeof(ManaAttackAndMove), typeof(MoveSpeed), typeof(MultipleAttack), typeof(NaturalArmor), typeof(RejuvenationAura),
        typeof(ShakeEarth), typeof(SingleSuckBlood), typeof(Strafe), typeof(SuckBlood), typeof(Summon), typeof(Treat),
    }.ToDictionary(kind => kind.Name);

    /// <summary>The prototype is not checked yet. None for a name that the skills of the game data don't have.</summary>
    [NoCaller("for tools that make a skill from its text")]
    public static SkillComputer? jsonStrToSkill(string? className, string jsonString)
    {
        // The null test comes first because TryGetValue throws on a null key.
        if (className != null && kinds.TryGetValue(className, out var kind))
        {
            // The cast holds only while each listed type derives from SkillComputer; a null from
            // the mapper passes through it.
            return (SkillComputer?)JsonMapper.ToObject(kind, jsonString);
        }

        // Null and unlisted names both end here; "BloodBelt", for example, is not in the table.
        Logger.Assert(false, "ClassName is error  : className=" + className);
        return null;
    }
}
