/*
 * Prepares the guided battle: build seconds by round, the kinds on offer, the monster slot, the
 * kings' skills and the visible buttons. The build seconds sit in one array, which answers the
 * hook and stepSecondPast and is copied to the battle. The slot is only borrowed:
 * clearMonstersInSlot puts the player's lists aside, setMonstersInSlot may then fill it, and
 * restoreMonstersInSlot must come last.
 */
namespace Ostrel.Game;

// What the guided battle has of its own: kinds, skills, times, and buttons that come one by one.
public sealed partial class TuCommon
{
    /// <summary>A battle seldom lasts longer.</summary>
    public const int Rounds = 30;

    private const int FoodLimit = 200;

    /// <summary>Seconds to build by round; 0 leaves the round's own.</summary>
    private readonly int[] waveDurationBak_ = new int[Rounds + 1];

    /// <summary>The player's own fighters, for after the guide.</summary>
    private List<string> collectedMonsters = [];
    private List<FreeTryMonsterPack> treeTryMonsters = [];

    /// <summary>
    /// Takes a wave from 0 to Rounds; 31 would throw here, though preRoundBuildSecond answers 0 for
    /// it.
    /// </summary>
    public void changeBuildDuration(int wave, int second)
    {
        hook_.preRoundBuildSecond = preRoundBuildSecond;
        waveDurationBak_[wave] = second;
        // The battle gets a copy, so it learns of a change in the array only by this assignment.
        Battle.Current.guidedSeconds = [.. waveDurationBak_];
        // A running count is shortened, never lengthened: 20 cuts 35 seconds left to 20, but
        // leaves 12 as they are.
        if (wave == getCurrentRound() && second < PlayerControllerLogic.timeCountDown)
        {
            PlayerControllerLogic.timeCountDown = second;
        }
    }

    /// <summary>A battle can last longer than the guide has thought of.</summary>
    public int preRoundBuildSecond(int round) => round is >= 0 and <= Rounds ? waveDurationBak_[round] : 0;

    public void setMonstersToBuild(LinkedList<string> monsterNames)
    {
        if (monsterNames.Count > 0 && PlayerManager.myPlayer is { } player)
        {
            player.buildMonsterNames = monsterNames;
            UIDelegate.Instance.showProphesyResult(monsterNames, 0);
        }
    }

    public void setMonstersInSlot(string? monsterName)
    {
        if (!string.IsNullOrEmpty(monsterName))
        {
            PlayerManager.Instance.collectedMonsters = [monsterName];
        }
    }

    public void clearMonstersInSlot()
    {
        // A second call before the restore would save the empty lists over the player's own.
        var account = PlayerManager.Instance;
        (collectedMonsters, treeTryMonsters) = (account.collectedMonsters, account.treeTryMonstersList);
        (account.collectedMonsters, account.treeTryMonstersList) = ([], []);
    }

    public void restoreMonstersInSlot() =>
        (PlayerManager.Instance.collectedMonsters, PlayerManager.Instance.treeTryMonstersList) = (collectedMonsters, treeTryMonsters);

    public void setKingSkill(string westKingSkill, string eastKingSkill)
    {
        if (!string.IsNullOrEmpty(westKingSkill) && !string.IsNullOrEmpty(eastKingSkill))
        {
            // East goes first here, unlike in this method's parameters; if either name is missing,
            // neither king gets a skill.
            KingMananger.Instance.addKingSkill(new([eastKingSkill]), new([westKingSkill]), ServerHelper.Instance.getKingSkillStartRounds());
        }
    }

    [NoCaller("for guided battles with larger armies")]
    public void noFoodLimit()
    {
        // Without a table the loop has nothing to do.
        foreach (var player in ComputeContext.battleManager.table?.players ?? [])
        {
            player?.changeMaxFoods(FoodLimit, true, true);
        }
    }

    public void hideButtonsForTu()
    {
        var effect = TuMain.effect;
        effect.showMonsterSlot(OpenOrClose.Close);
        effect.showPlayerInfoBtn(OpenOrClose.Close);
        effect.showHeroBar(OpenOrClose.Close);
        effect.showSummonButton(OpenOrClose.Close);
        effect.showChatButton(OpenOrClose.Close);
        effect.showProphesyButton(OpenOrClose.Close);
        effect.showViewSwitchButton(OpenOrClose.Close);
        effect.showBuildLumbermenButton(OpenOrClose.Close);
        effect.showUpgradeLumberingButton(OpenOrClose.Close);
        effect.showUpgradeFoodButton(OpenOrClose.Close);
    }
}
