namespace Ostrel;

/// <summary>The fighters that the account may build.</summary>
public partial class PlayerManager
{
    /// <summary>Names of the fighters whose race is free for the account.</summary>
    public List<string> freeEthnicIds = [];

    /// <summary>Names of the fighters that the account owns.</summary>
    public List<string> collectedMonsters = [];

    /// <summary>Fighters lent to the account for a time.</summary>
    public List<FreeTryMonsterPack> treeTryMonstersList = [];

    public void setCollectedMonsters(IReadOnlyCollection<short> collectedMIDs)
    {
        if (collectedMIDs is { Count: > 0 })
        {
            var data = ComputeContext.scriptDataManager;
            collectedMonsters = [.. collectedMIDs.Select(data.getMonsterBasic).OfType<MonsterBasic>().Select(basic => basic.name)];
        }
    }

    public void setCollectedMonsters(IReadOnlyCollection<MonsterCollectPack> collectedMonsterPacks)
    {
        if (collectedMonsterPacks is { Count: > 0 })
        {
            collectedMonsters = [.. collectedMonsterPacks.Select(pack => pack.mstname_)];
        }
    }

    public void setCollectedMonsters(IReadOnlyCollection<string> activatedMonsters)
    {
        if (activatedMonsters is { Count: > 0 })
        {
            collectedMonsters = [.. activatedMonsters];
        }
    }

    public void setCollectedMonster(string name)
    {
        lock (gate)
        {
            if (!string.IsNullOrEmpty(name) && !collectedMonsters.Contains(name))
            {
                collectedMonsters = [.. collectedMonsters, name];
            }
        }
    }

    /// <summary>The kinds that the account owns, then those it is trying.</summary>
    public List<short> getCollectedMonsters()
    {
        var data = ComputeContext.scriptDataManager;
        List<short> kinds = [.. collectedMonsters.Select(data.getMonsterBasic).OfType<MonsterBasic>().Select(basic => basic.mID)];
        foreach (var trial in treeTryMonstersList)
        {
            if (!kinds.Contains(trial.mid_))
            {
                kinds.Add(trial.mid_);
            }
        }

        return kinds;
    }

    public void setTreeTryMonsters(IReadOnlyCollection<FreeTryMonsterPack> treetrymonsters)
    {
        if (treetrymonsters is { Count: > 0 })
        {
            treeTryMonstersList = [.. treetrymonsters];
        }
    }

    /// <summary>All other trials are over.</summary>
    public void keepTrials(List<FreeTryMonsterHelper> trials) =>
        treeTryMonstersList = treeTryMonstersList.FindAll(lent => trials.Exists(trial => trial.mid_ == lent.mid_));

    /// <summary>A timer for each fighter on trial; none without any.</summary>
    public List<FreeTryMonsterHelper>? getTreeTryMonsters()
    {
        var trials = treeTryMonstersList;
        var data = ComputeContext.scriptDataManager;
        return trials.Count == 0 ? null
            : [.. trials.Where(trial => data.getMonsterBasic(trial.mid_) != null).Select(trial => new FreeTryMonsterHelper(trial.mid_, trial.secondleft_, 1))];
    }

    /// <summary>Takes the races that are free for the account, and names their fighters.</summary>
    public void changeFreeEthnicIds(IReadOnlyCollection<short> ethnicIds)
    {
        if (ethnicIds != null)
        {
            var fighters = ComputeContext.scriptDataManager.scriptData.playerMonsterBasics;
            freeEthnicIds = [.. fighters.SelectMany(basic => ethnicIds.Where(id => id == basic.ethnicID).Select(_ => basic.name))];
        }
    }
}
