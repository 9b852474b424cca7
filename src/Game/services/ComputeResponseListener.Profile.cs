/*
 * Takes the server's answers about the account and writes them into PlayerManager.myPlayer, the
 * one player object these methods share, or into account, which holds goods and collected
 * monsters. Balances such as diamonds and jinPo arrive as new totals and replace the old figure;
 * nothing is added up here. Where a screen has to react, playerDelegate is called last, after the
 * new state is in place.
 */
namespace Ostrel.Game;

/// <summary>The player's profile and collection, achievements, sign-in and tasks.</summary>
public partial class ComputeResponseListener
{

    /// <summary>
    /// An empty or null name or path means no change, so the player keeps the one he has. With
    /// playerName "" and a new imagePath, the avatar changes and the name stays. The diamonds are
    /// overwritten in either case.
    /// </summary>
    public void setPlayerAvatarRes(long diamonds, string playerName, string imagePath)
    {
        var me = PlayerManager.myPlayer;
        me.diamonds = diamonds;
        me.playerName = string.IsNullOrEmpty(playerName) ? me.playerName : playerName;
        me.avatarName = string.IsNullOrEmpty(imagePath) ? me.avatarName : imagePath;
    }

    public void collectMonsterRes(long leftSpiritsouls, long leftDiamonds, string monsterName, LinkedList<GoodsPack> goods, int idlequantity,
        int nextJinPoCollectTime, int nextDiamondsCollectTime, byte leftCount, byte tenLeftCount, byte[] playerCrypt)
    {
        account.setCollectedMonster(monsterName);
        account.changeGoods(goods);
        var me = PlayerManager.myPlayer;
        // The two collect times arrive as seconds still to wait and are stored as UTC moments: 300
        // becomes now plus five minutes. One reading of the clock serves both times and the draws
        // left, so they can't drift apart.
        var now = DateTime.UtcNow;
        me.nextJinPoCollectTime = now.AddSeconds(nextJinPoCollectTime);
        me.nextDiamondsCollectTime = now.AddSeconds(nextDiamondsCollectTime);
        me.setDrawsLeft(leftCount, tenLeftCount, now);
        me.diamonds = leftDiamonds;
        me.jinPo = leftSpiritsouls;
        me.playerCrypt = playerCrypt;
        account.setIdleQuantity(idlequantity);
    }

    public void buyHeroRes(long leftSpiritsouls, long leftDiamonds, HeroEquipmentPack? heroEquipmentPack)
    {
        PlayerManager.myPlayer.diamonds = leftDiamonds;
        PlayerManager.myPlayer.jinPo = leftSpiritsouls;
        // Stays null when the pack is missing or names no hero. The balances are written all the
        // same, and showBuyHero is still called, so whoever listens must cope with null.
        MonsterBasic? hero = null;
        if (!string.IsNullOrEmpty(heroEquipmentPack?.heroname_))
        {
            hero = gameData.getMonsterBasic(heroEquipmentPack.heroname_);
            account.buyHeroAddEquipPack(heroEquipmentPack);
        }

        playerDelegate.showBuyHero(hero);
    }

    public void getActivatedMonstersRes(LinkedList<string> monsterNames, LinkedList<short> ethnicIds)
    {
        account.setCollectedMonsters(monsterNames);
        account.changeFreeEthnicIds(ethnicIds);
    }

    /// <summary>
    /// A null playerInfo leaves everything as it was, playerCrypt included. Losses aren't sent but
    /// derived as total battles minus the wins known here, and they can't fall: with 50 battles and
    /// 30 wins the server's figure is 20, yet a local count of 22 stays 22.
    /// </summary>
    public void refreshPlayerRes(PlayerInfoPack? playerInfo, byte[] playerCrypt)
    {
        if (playerInfo == null)
        {
            return;
        }

        var me = PlayerManager.myPlayer;
        me.power = playerInfo.power_;
        me.exploitLv = playerInfo.exploitlv_;
        me.escapeRate = playerInfo.escaperate_;
        me.escapeCount = playerInfo.escapecount_;
        me.killLv = playerInfo.killlv_;
        me.level = playerInfo.level_;
        me.mvpLv = playerInfo.mvplv_;
        me.spiritLv = playerInfo.spiritlv_;
        me.troopsLv = playerInfo.troopslv_;
        me.vipLv = playerInfo.viplv_;
        me.woodLv = playerInfo.woodlv_;
        me.winRate = playerInfo.winrate_;

        // A battle that he has left has no result that would tell him.
        me.losts = Math.Max(me.losts, playerInfo.totalcount_ - me.wins);
        me.playerName = playerInfo.name_;
        me.avatarName = playerInfo.image_;
        me.registeTime = playerInfo.registertime_;
        me.sex = playerInfo.sex_;
        me.playerCrypt = playerCrypt;
        account.setPlayerInfoPack(playerInfo);
    }

    public void appShareRes(long myDiamond) => PlayerManager.myPlayer.diamonds = myDiamond;

    public void varifyRealNameRes(byte result, string idCard, string realName)
    {
        // Zero is the result that stores the identity; with any other value myInfo stays as it
        // was.
        if (result == 0)
        {
            PlayerManager.myPlayer.myInfo = new MyInfo { idCard = idCard, realName = realName };
        }
    }

    public void reportLogBroadcast(string reportUrl, long timeFrom, long timeTo, string preFix, byte reportOnBattle)
    {
        // The address has to pass LogReports before any screen hears of the request, and the
        // prefix is cleaned on the way. A refused address ends in a log line.
        if (LogReports.isAllowed(reportUrl))
        {
            playerDelegate.reportLogBroad(reportUrl, timeFrom, timeTo, LogReports.cleanPrefix(preFix), reportOnBattle);
        }
        else
        {
            Logger.Log($"log files don't go to {reportUrl}");
        }
    }

    public void cashAchievementRes(long diamands, AchievementPack achievement) => PlayerManager.myPlayer.diamonds = diamands;

    public void signInRes(int signedFlag, GoodsPack goodsPack)
    {
        // The goods are booked before the result is shown, so a screen that reads the account then
        // finds them there.
        account.changeGoods(goodsPack);
        playerDelegate.showSignInResult(signedFlag);
    }

    public void cashDailyTaskRewardRes(LinkedList<DailyQuestPack> dailyTasks, int score, long spiritSoul, long diamond)
    {
        PlayerManager.myPlayer.jinPo = spiritSoul;
        PlayerManager.myPlayer.diamonds = diamond;
    }
}
