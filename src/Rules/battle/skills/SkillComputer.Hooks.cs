namespace Ostrel;

/// <summary>The moments at which a skill can act. A kind overrides those it needs.</summary>
public abstract partial class SkillComputer
{
    /// <summary>Keeps a monster out of the aura.</summary>
    public virtual bool isEffect(Monster monster) => true;

    /// <summary>The monsters that the aura may reach.</summary>
    public virtual List<Monster>? getMonsters(Monster skillMonster, int caller) => null;

    /// <summary>The aura reaches a monster anew.</summary>
    public virtual void addAura(Monster monster)
    {
    }

    /// <summary>One frame of a loop skill; true counts towards the seat's quota.</summary>
    public virtual bool loopCompute(Monster skillMonster) => false;

    [NoCaller("for skills that begin then")]
    public virtual void compute(ComputeFactor factor)
    {
    }

    /// <summary>The copy was attached to its monster.</summary>
    public virtual void buildCompute(Monster monster)
    {
    }

    /// <summary>The monster dies in a fighting step; it may be revived here.</summary>
    public virtual void deadCompute(Monster monster)
    {
    }

    /// <summary>A monster that carries this skill's effect dies.</summary>
    public virtual void beDeadCompute(Monster monster, Monster skillMonster)
    {
    }

    /// <summary>The round's battle starts.</summary>
    public virtual void startCompute(Monster monster)
    {
    }

    /// <summary>The monster lost hit points; whether it dies is decided after this.</summary>
    public virtual void hpCompute(Monster monster)
    {
    }

    [NoCaller("for skills that begin then")]
    public virtual void clickCompute(Monster monster)
    {
    }

    /// <summary>The gold that a sale refunds, or -1 to leave it to the other skills.</summary>
    public virtual int saleCompute(Monster monster) => -1;

    /// <summary>The monster starts an attack.</summary>
    public virtual void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
    }

    /// <summary>The attack is over, whether or not it hit.</summary>
    public virtual void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
    }

    /// <summary>The monster killed another.</summary>
    public virtual void fightEndComputeForDead(Monster monster, Monster targetMonster, ComputeFactor? factor)
    {
    }

    /// <summary>The carrier, <paramref name="targetMonster"/>, is hit by <paramref name="monster"/>.</summary>
    public virtual void befightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
    }

    /// <summary>A monster that received this skill's effect is hit.</summary>
    public virtual void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
    }

    /// <summary>A monster that carries this skill's effect attacks.</summary>
    public virtual void skillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
    }

    /// <summary>The carrier may dodge an attack.</summary>
    public virtual void dodgeCompute(Monster targetMonster, ComputeFactor factor)
    {
    }

    /// <summary>The attack may reach further targets.</summary>
    public virtual void multiCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
    }

    /// <summary>A delayed effect falls due on a living target.</summary>
    public virtual void delayCompute(Monster monster, Monster targetMonster)
    {
    }

    /// <summary>Undoes the aura's values on a monster, with the level that applied them.</summary>
    public virtual void removeAura(Monster monster, int maxLevelIndex)
    {
    }

    public virtual void removeMonsterSkill(Monster monster)
    {
    }

    [NoCaller("for skills that begin then")]
    public virtual bool checkTimeLimit(Monster monster, SkillInfo skillInfo) => false;

    /// <summary>Whether a time-limited effect on its own carrier has ended.</summary>
    public virtual bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo) => false;

    /// <summary>Whether a time-limited effect that the monster received has ended.</summary>
    public virtual bool removeTimeLimitBeSkill(Monster monster, SkillInfo skillInfo) => false;

    [NoCaller("for skills that begin then")]
    public virtual void beCompute(Monster targetMonster)
    {
    }

    /// <summary>Ends lasting effects whose time is up; true when none is left to watch.</summary>
    public virtual bool removeMonsterID() => false;

    /// <summary>The monster was reset, and has lost with everything else what this skill's hits left on it.</summary>
    public virtual void forget(Monster monster) { }

    /// <summary>Clears the kind's own state between rounds.</summary>
    public virtual void resetSkill(Monster monster)
    {
    }

    public virtual int getCDMS() => 0;

    /// <summary>The values that the account and hero screens show for a level.</summary>
    public virtual int[]? getCurrentValue(int level) => null;

    /// <summary>The reach that the view's range indicator shows.</summary>
    public virtual int getRange() => 0;
}
