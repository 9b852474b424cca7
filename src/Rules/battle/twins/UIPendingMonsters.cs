namespace Ostrel;

/// <summary>
/// New monsters on their way from the logic to the view. The logic queues them, the view takes once a frame those
/// that it may show; each is handed over at most once, the newest first.
/// </summary>
public abstract class UIPendingMonsters
{
    private sealed class MonsterItem(Monster monster, MonsterItem? next)
    {
        public readonly Monster monster = monster;
        public MonsterItem? next = next;
    }

    private readonly Lock lock_ = new();
    private MonsterItem? monsters_;

    /// <summary>Handed over, but still in the staging area: kept for their dots on the mini-map.</summary>
    private MonsterItem? removed_;

    /// <summary>Whether the local player may see this owner's monsters.</summary>
    /// <param name="pk">The battle is in a PK phase.</param>
    public abstract bool visibleToMe(out bool pk);

    /// <summary>The monsters only matter here while they wait in the staging area.</summary>
    protected abstract bool summoning();

    /// <param name="desc">Names the caller, for whoever debugs it.</param>
    public void addUIPending(Monster m, string desc)
    {
        lock (lock_)
        {
            monsters_ = new MonsterItem(m, monsters_);
        }
    }

    /// <summary>Appends the monsters whose view is to be made now.</summary>
    /// <param name="forSelf">The seat is the local player's or its mate's: its monsters get a view even when out of sight.</param>
    /// <returns>Whether there was anything to look at.</returns>
    public bool getUIPendings(List<Monster> monsters, bool forSelf, string desc)
    {
        if (monsters_ == null || (!visibleToMe(out _) && !Battle.Current.showsAll))
        {
            return false;
        }

        var isSummoner = summoning();
        lock (lock_)
        {
            MonsterItem? before = null;
            for (var item = monsters_; item != null;)
            {
                var next = item.next;
                if (stays(item.monster, isSummoner, forSelf, monsters))
                {
                    before = item;
                }
                else
                {
                    if (before == null)
                    {
                        monsters_ = next;
                    }
                    else
                    {
                        before.next = next;
                    }

                    if (isSummoner && isWaiting(item.monster))
                    {
                        item.next = removed_;
                        removed_ = item;
                    }
                }

                item = next;
            }
        }

        return true;
    }

    /// <summary>A dot for every monster that has no view of its own yet.</summary>
    public void saveMapInfo(byte dotColor, int maxMapItems, PlayerControllerLogic.MapInfo[] mapInfos, ref int mapI)
    {
        var isSummoner = summoning();
        lock (lock_)
        {
            for (var item = monsters_; item != null && mapI < maxMapItems; item = item.next)
            {
                mapInfos[mapI++] = dotOf(item.monster, dotColor);
            }

            MonsterItem? before = null;
            for (var item = removed_; item != null; item = item.next)
            {
                if (isSummoner && !isWaiting(item.monster))
                {
                    if (before == null)
                    {
                        removed_ = item.next;
                    }
                    else
                    {
                        before.next = item.next;
                    }

                    continue;
                }

                if (mapI >= maxMapItems)
                {
                    return;
                }

                mapInfos[mapI++] = dotOf(item.monster, dotColor);
                before = item;
            }
        }
    }

    public void clearUIPendings(string desc)
    {
        lock (lock_)
        {
            monsters_ = null;
            removed_ = null;
        }
    }

    private static bool isWaiting(Monster monster) => monster.inStagingArea && !monster.destroyed;

    private static bool stays(Monster monster, bool isSummoner, bool forSelf, List<Monster> toShow)
    {
        if (isSummoner && !isWaiting(monster))
        {
            return false;
        }

        // Who falls before anybody has seen him rises with the next round, and is shown then.
        var create = monster.toCreateUIComponent;
        if (create == 0 && (!forSelf || monster.isDead))
        {
            return true;
        }

        if (create >= 0)
        {
            toShow.Add(monster);
        }

        return false;
    }

    private static PlayerControllerLogic.MapInfo dotOf(Monster monster, byte dotColor) => new()
    {
        monsterID = monster.monsterID,
        color = dotColor,
        position = monster.position,
        logicPosV2 = monster.logicPosV2,
        hp = PlayerControllerLogic.MaxHPValue,
    };
}
