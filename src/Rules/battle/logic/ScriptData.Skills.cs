/*
 * Declares a field for each skill prototype of the battle table and names the fields again in two
 * lists, singleSkills and skillArrays. The load walks the single skills first and the members of
 * the arrays last, so an id follows from the place in these lists and not from where a field is
 * declared. Both lists read the fields at the moment of the call, so the load needs the fields
 * filled beforehand. isListed puts its question to the same lists on nearly empty instances, and
 * so needs no table.
 */
namespace Ostrel;

/// <summary>The prototypes of all skills, in the order in which they get their ids.</summary>
public partial class ScriptData
{
    /// <summary>
    /// From here to eSacredAura each field holds one prototype. checkSkillComputer throws on null,
    /// so a table that leaves out even one of them doesn't load. A new field must also be entered
    /// in singleSkills, or it is neither checked nor numbered.
    /// </summary>
    public Analeptic analeptic;
    public Ares ares;
    public Asylum asylum;
    public Behead behead;
    public Berserker berserker;
    public Bite bite;
    public Bleed bleed;
    public BloodCraze bloodCraze;
    public BloodLust bloodLust;
    public BrillianceAura brillianceAura;
    public BurningBlade burningBlade;
    public ChangeOver changeOver;
    public ChemicalStorm chemicalStorm;
    public Cobweb cobweb;
    public ColdBreath coldBreath;
    public CommandAura commandAura;
    public CountMultipleAttacks countMultipleAttacks;
    public DarkAura darkAura;
    public Defense defense;
    public Delirious delirious;
    public DevotionAura devotionAura;
    public Disaster disaster;
    public DragonBreath dragonBreath;
    public ElectricDetonator electricDetonator;
    public Electromagnetic electromagnetic;
    public EnduranceAura enduranceAura;
    public EnergyConcentration energyConcentration;
    public FanOfKnives fanOfKnives;
    public Fast fast;
    public Fight fight;
    public Flame flame;
    public ForbiddenFruit forbiddenFruit;
    public FrostNova frostNova;
    public Grenade grenade;
    public GroupWind groupWind;
    public HealingWave healingWave;
    public IceArmor iceArmor;
    public IceLance iceLance;
    public Immortal immortal;
    public LifeWater lifeWater;
    public LightningChain lightningChain;
    public MadeDark madeDark;
    public Massacre massacre;
    public MPRate mpRate;
    public Overclocking overclocking;
    public PaladinTreat paladinTreat;
    public ParalyticToxin paralyticToxin;
    public QuakeGround quakeGround;
    public QuickRecovery quickRecovery;
    public Rage rage;
    public Regicide regicide;
    public Retract retract;
    public Roar roar;
    public RocketBomb rocketBomb;
    public Seafood seafood;
    public SeniorWaterArmor seniorWaterArmor;
    public ShootingMark shootingMark;
    public Slave slave;
    public SlowAura slowAura;
    public Snowstorm snowstorm;
    public SpringWind springWind;
    public StormAirFountain stormAirFountain;
    public SweetDew sweetDew;
    public Temptation temptation;
    public ThornsAura thornsAura;
    public Transfiguration transfiguration;
    public TrueshotAura trueshotAura;
    public TwistedMind twistedMind;
    public UnholyAura unholyAura;
    public VampiricAura vampiricAura;
    public WaterArmor waterArmor;
    public Weaken weaken;
    public Wind wind;
    public Fanaticism fanaticism;
    public ThrowNet throwNets;
    public Slam slam;
    public PoisonJavelin poisonJavelin;
    public DeathBeckons deathBeckons;
    public WarStomp warStomp;
    /// <summary>
    /// isListed goes by the name of the field, so kingWarStomp is found and the name of its type,
    /// KingQuakeGround, is not.
    /// </summary>
    public KingQuakeGround kingWarStomp;
    public KingSacrifice kingSacrifice;
    public Mirror mirror;
    public EBloodAura eBloodAura;
    public EBrutalAura eBrutalAura;
    public EFrostAura eFrostAura;
    public EGhostAura eGhostAura;
    public ESacredAura eSacredAura;

    /// <summary>
    /// From here on a field holds several prototypes of one class. Each element is a skill of its
    /// own, with its own id and a skillName that no other skill may have. One more element in an
    /// array moves up the ids of the elements after it, of the arrays that follow and of the
    /// equipment effects.
    /// </summary>
    public Armor[] armors;
    public AttackAndMove[] aams;
    public AttackAndMoveAura[] aamas;
    public AttackPercent[] attackPercents;
    public Bang[] bangs;
    public BloodAura[] bloodAuras;
    public Bounce[] bounces;
    public ChariotSputter[] chariotSputters;
    public Corrode[] corrodes;
    public CriticalHit[] criticalHits;
    public DeadSummon[] deadSummons;
    public Dodge[] dodges;
    public DragonSputter[] dragonSputters;
    public FireCommand[] fireCommands;
    public GreatPowerWave[] greatPowerWaves;
    public HitAndDodge[] hitAndDodges;
    public HitPercent[] hitPercents;
    public Howl[] howls;
    public HPRate[] hpRates;
    public LinkSputter[] linkSputters;
    public ManaAbsorb[] manaAbsorbs;
    public ManaAttack[] manaAttacks;
    public ManaAttackAndMove[] manaAttackAndMoves;
    public MoveSpeed[] moveSpeeds;
    public MultipleAttack[] multipleAttacks;
    public NaturalArmor[] naturalArmors;
    public RejuvenationAura[] rejuvenationAuras;
    public ShakeEarth[] shakeEarths;
    public SingleSuckBlood[] singleSuckBloods;
    public Strafe[] strafes;
    public SuckBlood[] suckBloods;
    public Summon[] summons;
    public Treat[] treats;
    /// <summary>
    /// The one array that checkSkillArrays lets pass with no elements; it then uses up no ids.
    /// </summary>
    public KingShockWave[] shockWave;

    /// <summary>Whether the field stands in one of the lists below. A skill in no list has no number, and whoever carries it can't be built.</summary>
    internal static bool isListed(string key) => new ScriptData().skillArrays().Any(array => array.key == key) || Array.Exists(probe(key).singleSkills(), static skill => skill != null);

    /// <summary>
    /// Builds an instance in which at most the named field is set. If singleSkills then returns
    /// anything but nulls, that field must be in its list. An unknown name sets nothing, so the
    /// answer becomes no.
    /// </summary>
    private static ScriptData probe(string key)
    {
        var data = new ScriptData();
        // GetField finds public fields only and minds upper and lower case. Array fields are
        // passed over here because isListed has already compared their names with the keys of
        // skillArrays.
        if (typeof(ScriptData).GetField(key) is { FieldType.IsArray: false } field)
        {
            // Only being non-null counts, so the new object needs no data, but its class must have
            // a constructor without parameters.
            field.SetValue(data, Activator.CreateInstance(field.FieldType));
        }

        return data;
    }

    /// <summary>
    /// The position is the id: analeptic gets 1, ares 2 and eSacredAura, the 87th, gets 87, so the
    /// first element of armors gets 88. Swapping two entries swaps their ids, and even an entry
    /// added at the end moves the ids of all array skills up by one.
    /// </summary>
    private SkillComputer[] singleSkills() =>
    [
        analeptic, ares, asylum, behead, berserker, bite, bleed, bloodCraze, bloodLust, brillianceAura, burningBlade,
        changeOver, chemicalStorm, cobweb, coldBreath, commandAura, countMultipleAttacks, darkAura, defense,
        delirious, devotionAura, disaster, dragonBreath, electricDetonator, electromagnetic, enduranceAura,
        energyConcentration, fanOfKnives, fast, fight, flame, forbiddenFruit, frostNova, grenade, groupWind,
        healingWave, iceArmor, iceLance, immortal, lifeWater, lightningChain, madeDark, massacre, mpRate,
        overclocking, paladinTreat, paralyticToxin, quakeGround, quickRecovery, rage, regicide, retract, roar,
        rocketBomb, seafood, seniorWaterArmor, shootingMark, slave, slowAura, snowstorm, springWind,
        stormAirFountain, sweetDew, temptation, thornsAura, transfiguration, trueshotAura, twistedMind, unholyAura,
        vampiricAura, waterArmor, weaken, wind, fanaticism, throwNets, slam, poisonJavelin, deathBeckons, warStomp,
        kingWarStomp, kingSacrifice, mirror, eBloodAura, eBrutalAura, eFrostAura, eGhostAura, eSacredAura,
    ];

    /// <summary>
    /// Pairs each array with its field name, which isListed compares and checkSkillArrays prints.
    /// The order of the pairs, and within them of the elements, continues the numbering after the
    /// single skills. The arrays are passed as SkillComputer[] by array covariance, without a copy:
    /// reading is fine, but storing an element of another class would throw
    /// ArrayTypeMismatchException.
    /// </summary>
    private (string key, SkillComputer[] skills)[] skillArrays() =>
    [
        (nameof(armors), armors),
        (nameof(aams), aams),
        (nameof(aamas), aamas),
        (nameof(attackPercents), attackPercents),
        (nameof(bangs), bangs),
        (nameof(bloodAuras), bloodAuras),
        (nameof(bounces), bounces),
        (nameof(chariotSputters), chariotSputters),
        (nameof(corrodes), corrodes),
        (nameof(criticalHits), criticalHits),
        (nameof(deadSummons), deadSummons),
        (nameof(dodges), dodges),
        (nameof(dragonSputters), dragonSputters),
        (nameof(fireCommands), fireCommands),
        (nameof(greatPowerWaves), greatPowerWaves),
        (nameof(hitAndDodges), hitAndDodges),
        (nameof(hitPercents), hitPercents),
        (nameof(howls), howls),
        (nameof(hpRates), hpRates),
        (nameof(linkSputters), linkSputters),
        (nameof(manaAbsorbs), manaAbsorbs),
        (nameof(manaAttacks), manaAttacks),
        (nameof(manaAttackAndMoves), manaAttackAndMoves),
        (nameof(moveSpeeds), moveSpeeds),
        (nameof(multipleAttacks), multipleAttacks),
        (nameof(naturalArmors), naturalArmors),
        (nameof(rejuvenationAuras), rejuvenationAuras),
        (nameof(shakeEarths), shakeEarths),
        (nameof(singleSuckBloods), singleSuckBloods),
        (nameof(strafes), strafes),
        (nameof(suckBloods), suckBloods),
        (nameof(summons), summons),
        (nameof(treats), treats),
        (nameof(shockWave), shockWave),
    ];
}
