namespace Ostrel;

/// <summary>One side's king. His hit points are the server's; clients report the hits.</summary>
internal sealed class KingState(MonsterBasic basic, KingInfo prices)
{
    public KingState(MonsterBasic basic, KingInfo prices, KingSyncPack now, KingBattle.KingPos side)
        : this(basic, prices) => (HitPoints, HealthLevel, RecoveryLevel, AttackLevel) = side == KingBattle.KingPos.East
            ? (now.ekinghp_, now.ekinghplv_, now.ekinghprecoverlv_, now.ekingattacklv_)
            : (now.wkinghp_, now.wkinghplv_, now.wkinghprecoverlv_, now.wkingattacklv_);

    /// <summary>Which seats have told of a hit, a bit for each.</summary>
    private readonly Dictionary<(int Monster, short Count), int> hits = [];

    public int HitPoints { get; set; } = basic.hp;

    public byte HealthLevel { get; private set; }

    public byte RecoveryLevel { get; private set; }

    public byte AttackLevel { get; private set; }

    /// <summary>Who steers him in this round; 0 for nobody.</summary>
    public long Controller { get; set; }

    /// <summary>Who has asked that player for him and waits for the answer; 0 for nobody.</summary>
    public long Asker { get; set; }

    /// <summary>The frame of the running fight in which he carries out his latest order.</summary>
    public int LastOrder { get; set; }

    public bool IsDead => HitPoints <= 0;

    public int Most => basic.hp + (prices.upLVAddHP * HealthLevel);

    /// <summary>Every client reports the same hits: each counts once, when enough of them have told it.</summary>
    /// <param name="isPossible">Asked once for each hit.</param>
    public void Take(byte seat, IEnumerable<MonsterAttackPack> attacks, int needed, Predicate<MonsterAttackPack> isPossible)
    {
        foreach (var attack in attacks)
        {
            var hit = (attack.id_, attack.attackcount_);
            var before = hits.GetValueOrDefault(hit);
            hits[hit] = before | (1 << seat);
            if (!IsDead && attack.attack_ < 0 && hits[hit] != before && BitOperations.PopCount((uint)hits[hit]) == needed && isPossible(attack))
            {
                Hit(-attack.attack_);
            }
        }
    }

    public void Hit(int points) => HitPoints = Math.Max(0, HitPoints - points);

    public void Heal(int points) => HitPoints = IsDead ? 0 : Math.Min(Most, HitPoints + points);

    /// <summary>Once a second.</summary>
    public void Recover() => Heal(basic.hpRecover + (prices.upLVAddHPRecover * RecoveryLevel));

    /// <summary>With its build step: who takes him then steers him in the fight.</summary>
    public void BeginRound() => (Controller, Asker) = (0, 0);

    public void BeginFight() => hits.Clear();

    /// <summary>The round of his latest upgrade.</summary>
    public int LastUpgrade { get; private set; }

    /// <summary>The level reached, or 0 when there is none left.</summary>
    public byte Upgrade(KingMananger.UPKingType type, int round)
    {
        LastUpgrade = round;
        switch (type)
        {
            case KingMananger.UPKingType.UpHP when HealthLevel < prices.maxUPHPCount:
                // The share of health that he has stays.
                HitPoints += (int)((long)prices.upLVAddHP * HitPoints / Most);
                return ++HealthLevel;
            case KingMananger.UPKingType.UpRecover when RecoveryLevel < prices.maxUPHPRecoverCount:
                return ++RecoveryLevel;
            case KingMananger.UPKingType.UpAttack when AttackLevel < prices.maxUPAttackCount:
                return ++AttackLevel;
            default:
                return 0;
        }
    }
}
