namespace Ostrel.Game;

/// <summary>What members give to their guild and get from it.</summary>
public partial class ComputeResponseListener
{
    public void cashDailyOstrelSalaryRes(long spiritsoul) => PlayerManager.myPlayer.jinPo = spiritsoul;

    public void contributeRes(long spiritsoul, long diamond, OstrelPack ostrel)
    {
        (PlayerManager.myPlayer.jinPo, PlayerManager.myPlayer.diamonds) = (spiritsoul, diamond);
        account.group = ostrel;
    }

    public void cashOstrelRewardRes(GoodsPack goodsPack, OstrelPack ostrel)
    {
        account.group = ostrel;
        account.changeGoods(goodsPack);
    }

    /// <summary>Screens also look at other guilds.</summary>
    public void lookAtOstrel(OstrelPack ostrel, byte isNotMyOstrel)
    {
        if (isNotMyOstrel == 0)
        {
            account.group = ostrel;
        }
    }

    public void freshOstrelMonstersRes(LinkedList<string> monsterNames, long diamond, int purchaseFlag, byte leftCount) =>
        PlayerManager.myPlayer.diamonds = diamond;

    /// <summary>In a battle against the computer nobody else says who is the player's.</summary>
    public void buyOstrelMonstersRes(string monsterName) => account.setCollectedMonster(monsterName);
}
