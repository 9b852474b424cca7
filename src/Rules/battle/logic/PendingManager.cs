namespace Ostrel;

/// <summary>
/// Holds the changes that land some logic frames after their cause, and applies them when they fall due. They
/// exist only while the table fights.
/// </summary>
public sealed class PendingManager : LogicBehaviour
{
    /// <summary>A delayed change of hit points, or of a king's mana.</summary>
    public sealed class Pending
    {
        /// <summary>The logic frame at which it falls due.</summary>
        public int frame;

        /// <summary>The change; negative is damage or a cost.</summary>
        public int hp;

        public Monster monster = null!;
        public Monster? srcMonster;
        public Pending? next;
        public int caller;
        public int[]? logParas;
    }

    /// <summary>The delayed stage of a skill.</summary>
    public sealed class PendingSkill
    {
        public SkillComputer skillComputer = null!;
        public Monster srcMonster = null!;
        public Monster targetMonster = null!;
        public int frame;
    }

    private readonly LinkedList<Pending> pendingKingMPs = new();
    private readonly LinkedList<PendingSkill> pendingSkills = new();

    /// <summary>Pending hit-point changes, newest first, and the spent records that are used again.</summary>
    private Pending? listHeader_, freeHeader_;

    /// <summary>The server's hit points of the kings, with delays that count from <see cref="serverMS_"/>.</summary>
    private LinkedList<KingHPPack>? delayEKingHPs_, delayWKingHPs_;
    private long serverMS_;

    public BehaviourID logicBehaviourID() => BehaviourID.PendingMan;

    public void init(BattleManager bm) => bm.registerStepToBattleHandler(clear);

    public void fixedUpdate(LogicObject lo)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null)
        {
            return;
        }

        if (table.isFighting())
        {
            doPending();
        }
        else
        {
            clear();
        }
    }

    public void logicDestroy()
    {
        ComputeContext.battleManager.unregToBattleHandler(clear);
        clear();
    }

    /// <summary>
    /// Changes hit points after <paramref name="frame"/> logic frames, 0 at once. In a network battle a hit on a
    /// king goes to the server instead, which decides the king's hit points.
    /// </summary>
    public void addResidualHP(int frame, Monster monster, int hp, Monster srcMonster, int caller, int[]? logParas)
    {
        if (monster.isKing && !BattleMode.pvc && (hp < 0 || KingBattle.Instance.syncingKingHPFromServer))
        {
            reportKingHit(frame, monster, hp, srcMonster);
            return;
        }

        if (frame == 0)
        {
            monster.addResidualHP(hp, srcMonster, caller, logParas);
            return;
        }

        var item = removeFirstItemFromFree() ?? new Pending();
        item.frame = LogicTime.frameCount + frame;
        item.hp = hp;
        item.monster = monster;
        item.srcMonster = srcMonster;
        item.caller = caller;
        item.logParas = logParas;
        addNewItem(item);
    }

    /// <summary>The mana of a king's area skill is paid together with its damage.</summary>
    public void addPendingKingMP(int frame, int hp, Monster monster, Monster? srcMonster) =>
        pendingKingMPs.AddLast(new Pending { frame = LogicTime.frameCount + frame, hp = hp, monster = monster, srcMonster = srcMonster });

    public void addSkillPending(SkillComputer skillComputer, Monster srcMonster, Monster targetMonster, int frame) =>
        pendingSkills.AddLast(new PendingSkill
        {
            skillComputer = skillComputer,
            srcMonster = srcMonster,
            targetMonster = targetMonster,
            frame = LogicTime.frameCount + frame,
        });

    /// <summary>The monster starts afresh: the later stages of earlier hits don't reach it any more.</summary>
    public void forgetSkills(Monster targetMonster)
    {
        for (var node = pendingSkills.First; node != null;)
        {
            var next = node.Next;
            if (node.Value.targetMonster == targetMonster)
            {
                pendingSkills.Remove(node);
            }

            node = next;
        }
    }

    public void addDelayHPs(LinkedList<KingHPPack> delayEKingHPs, LinkedList<KingHPPack> delayWKingHPs, long serverMS)
    {
        delayEKingHPs_ = delayEKingHPs;
        delayWKingHPs_ = delayWKingHPs;
        serverMS_ = serverMS;
    }

    /// <summary>The kings' mana changes stay: their cost is paid in the next fight.</summary>
    public void clear()
    {
        listHeader_ = null;
        pendingSkills.Clear();
        delayEKingHPs_?.Clear();
        delayWKingHPs_?.Clear();
    }

    /// <summary>
    /// Applies what is due. Hooks that this runs may queue new changes; those go to the front of the list and are
    /// first looked at in the next frame.
    /// </summary>
    public void doPending()
    {
        var now = LogicTime.frameCount;
        applyHitPoints(now);
        for (var node = pendingKingMPs.First; node != null;)
        {
            var next = node.Next;
            if (node.Value.frame <= now)
            {
                node.Value.monster.residualMP += node.Value.hp;
                pendingKingMPs.Remove(node);
            }

            node = next;
        }

        for (var node = pendingSkills.First; node != null;)
        {
            var item = node.Value;
            if (item.frame > now || item.targetMonster.isDead)
            {
                node = node.Next;
                continue;
            }

            item.skillComputer.delayCompute(item.srcMonster, item.targetMonster);
            var next = node.Next;
            if (node.List != null)
            {
                pendingSkills.Remove(node);
            }

            node = next;
        }

        if (delayEKingHPs_ != null || delayWKingHPs_ != null)
        {
            var serverTime = NetNtp.servertTimeMillis();
            applyServerHP(delayEKingHPs_, KingBattle.Instance.eastKingMonster_, serverTime);
            applyServerHP(delayWKingHPs_, KingBattle.Instance.westKingMonster_, serverTime);
        }
    }

    private void applyHitPoints(int now)
    {
        Pending? before = null;
        for (var item = listHeader_; item != null;)
        {
            var next = item.next;
            if (item.frame > now)
            {
                before = item;
                item = next;
                continue;
            }

            item.monster.addResidualHP(item.hp, item.srcMonster, item.caller, item.logParas);
            unlink(item, before);
            addNewItemForFree(item);
            item = next;
        }
    }

    /// <param name="before">The record before this one, as it was before the change ran its hooks.</param>
    private void unlink(Pending item, Pending? before)
    {
        if (before == null && listHeader_ != item)
        {
            for (before = listHeader_; before != null && before.next != item;)
            {
                before = before.next;
            }
        }

        if (before != null)
        {
            before.next = item.next;
        }
        else if (listHeader_ == item)
        {
            listHeader_ = item.next;
        }
    }

    private static void reportKingHit(int frame, Monster king, int hp, Monster srcMonster)
    {
        if (srcMonster == null)
        {
            Logger.LogError($"a change of a king without a cause can't be reported:{king.name} {hp}");
            return;
        }

        srcMonster.attackKingCount++;

        // The wire has 16 bits; a deadly blow beyond them must not arrive as a heal.
        var attack = new MonsterAttackPack
        {
            attack_ = (short)Math.Clamp(hp, short.MinValue, short.MaxValue),
            delayrame_ = (short)Math.Clamp(FrameManager.fixedFrameToMS(frame), short.MinValue, short.MaxValue),
            attackcount_ = srcMonster.attackKingCount,
            id_ = srcMonster.monsterID,
        };
        if (king.monsterID == (int)KingBattle.KingPos.East)
        {
            KingBattle.Instance.addEKingAttacker(attack);
        }
        else
        {
            KingBattle.Instance.addWKingAttacker(attack);
        }
    }

    private void applyServerHP(LinkedList<KingHPPack>? values, King? king, long serverTime)
    {
        if (values == null || king == null)
        {
            return;
        }

        for (var node = values.First; node != null;)
        {
            var next = node.Next;
            if (serverTime >= serverMS_ + node.Value.delayms_)
            {
                king.updateKingHPByServer(node.Value.hp_);
                values.Remove(node);
            }

            node = next;
        }
    }

    private void addNewItem(Pending item)
    {
        item.next = listHeader_;
        listHeader_ = item;
    }

    private void addNewItemForFree(Pending item)
    {
        item.monster = null!;
        item.srcMonster = null;
        item.logParas = null;
        item.next = freeHeader_;
        freeHeader_ = item;
    }

    private Pending? removeFirstItemFromFree()
    {
        var item = freeHeader_;
        if (item != null)
        {
            freeHeader_ = item.next;
            item.next = null;
        }

        return item;
    }
}
