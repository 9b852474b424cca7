namespace Ostrel;

/// <summary>
/// What skills add to the kind's values. Each sum has the monster's own part, which a round's reset clears, and that of
/// <see cref="buff"/>, which stays. The caller numbers only name the place in log lines.
/// </summary>
public partial class Monster
{
    private const int SlowestPercent = -60;

    private ProtectedInt armorPoint_ = 0;
    private ProtectedInt attackPercent_ = 0;
    private ProtectedInt speedPercent_ = 0;
    private ProtectedInt attackRatePercent_ = 0;
    protected ProtectedInt hpChangeRate_ = 0;
    private ProtectedInt suckBloodPercent_ = 0;
    private ProtectedInt bouncePercent_ = 0;
    private ProtectedInt farBouncePercent_ = 0;
    private ProtectedInt mpChangePercent_ = 0;

    /// <summary>Flat points on every attack.</summary>
    public ProtectedInt attackPoint = 0;

    /// <summary>Chance to dodge an attack, in percent.</summary>
    public ProtectedInt dodgePercent = 0;
    public ProtectedInt mpChangeRate = 0;

    /// <summary>The fraction of mana that the next regeneration adds up.</summary>
    public short surplusChangeMP;

    /// <summary>None until a skill or a piece of equipment adds to it.</summary>
    public SkillBuff? buff;

    public int armorPoint => armorPoint_ + (buff?.armorPoint ?? 0);
    public int attackPercent => attackPercent_ + (buff?.attackPercent ?? 0);
    public int speedPercent => speedPercent_ + (buff?.speedPercent ?? 0);
    public int attackRatePercent => attackRatePercent_ + (buff?.attackRatePercent ?? 0);
    public int hpChangeRate => hpChangeRate_ + (buff?.hpChangeRate ?? 0);
    public int suckBloodPercent => suckBloodPercent_ + (buff?.suckPercent ?? 0);

    /// <summary>Damage returned to near attackers, in percent.</summary>
    public int bouncePercent => bouncePercent_ + (buff?.bouncePercent ?? 0);

    /// <summary>Damage returned to the attackers whom the near bounce doesn't answer.</summary>
    public int farBouncePercent => farBouncePercent_ + (buff?.farBouncePercent ?? 0);

    public int mpChangePercent
    {
        get => mpChangePercent_;
        set => mpChangePercent_ = Math.Max(value, 0);
    }

    /// <summary>What percents and points add to an attack; any percent other than 0 changes it by at least one point.</summary>
    public int addAttackPoint => percentOf(maxAttack, attackPercent) + attackPoint;

    public int attackIntervalFrames => attackRate * 32 / 1000;

    public void addArmorPoint(int value, int caller)
    {
        armorPoint_ += value;
        logStat("{0} armorPoint_:{1} armorPoint:{2} caller:{3}", armorPoint_, value, caller);
    }

    public void addAttackPercent(int value, int caller)
    {
        attackPercent_ += value;
        logStat("{0} attackPercent_:{1} attackPercent:{2} caller:{3}", attackPercent_, value, caller);
    }

    public void addAttackRatePercent(int value, int caller)
    {
        attackRatePercent_ += value;
        logStat("{0} attackRatePercent_:{1} attackRatePercent:{2} caller:{3}", attackRatePercent_, value, caller);
    }

    public void addBouncePercent(int value, int caller)
    {
        bouncePercent_ += value;
        logStat("{0} bouncePercent_:{1} bouncePercent:{2} caller:{3}", bouncePercent_, value, caller);
    }

    public void addFarBouncePercent(int value, int caller)
    {
        farBouncePercent_ += value;
        logStat("{0} farBouncePercent_:{1} farBouncePercent:{2} caller:{3}", farBouncePercent_, value, caller);
    }

    public void addSuckBloodPercent(int value, int caller)
    {
        suckBloodPercent_ += value;
        logStat("{0} suckBloodPercent_:{1} suckBloodPercent:{2} caller:{3}", suckBloodPercent_, value, caller);
    }

    public void addHpChangeRate(int value) => hpChangeRate_ += value;

    /// <summary>Adds to the speed percentage. Slows never take more than 60 percent in all.</summary>
    public void setMoveSpeed(int percent, int caller)
    {
        speedPercent_ += percent;
        var sum = speedPercent;
        int basic = monsterBasic.moveSpeed;
        moveSpeed = sum < SlowestPercent ? basic - basic * 6 / 10 : basic + basic * sum / 100;
        if (sum != 0)
        {
            logStat("{0} moveSpeed:{1} percent:{2} caller:{3}", moveSpeed, percent, caller);
        }
    }

    /// <summary>Adds to the attack-rate percentage: 100 halves the interval, -100 doubles it.</summary>
    public void setAttackRate(int percent, int caller)
    {
        attackRatePercent_ += percent;
        var sum = attackRatePercent;
        int basic = monsterBasic.attackRate;
        attackRate = sum > 0 ? basic * 100 / (sum + 100) : basic - basic * sum / 100;
        if (sum != 0)
        {
            logStat("{0} attackRate:{1} percent:{2} caller:{3}", attackRate, percent, caller);
        }
    }

    /// <summary>A share of a value that is never lost in rounding: at least one point for any percentage but 0.</summary>
    private static int percentOf(int value, int percent)
    {
        var hundredfold = value * percent;
        return hundredfold is >= 100 or <= -100 ? hundredfold / 100 : Math.Sign(percent);
    }

    private void logStat(string format, int now, int change, int caller)
    {
        if (ComputeContext.HPAndSkillDebug && change != 0)
        {
            Logger.Log(string.Format(format, name, now, change, caller));
        }
    }
}
