/*
 * Turns the login answer into the local player and his account, on fresh game data. A LoginOK
 * message leads to doLogin, which renews the script data, starts the local server's setup and, if
 * there is a login pack, has createMyPlayer build the player and fillAccount load the rest into
 * PlayerManager.Instance. Success or failure, one LoginOK notice goes back to the view with the
 * player or null and an error code.
 */
namespace Ostrel;

/// <summary>Sets up the account that logged in.</summary>
public sealed partial class BattleManager
{
    /// <summary>
    /// Told to the login screen when the game data can't be used: without an answer it would wait for ever.
    /// </summary>
    public const int GameDataError = -1;

    private static void doLogin(PlayerLPack? login, LinkedList<HeroEquipmentPack>? heroEquipments, OstrelPack? ostrel, OstrelMemberPack? ostrelMember,
        int errorCode, ComPack? settings, PlayerInfoPack? info, long myRaceTeamID)
    {
        // Stays null when there is no login pack; the caller's error code then goes out unchanged
        // unless the setup itself throws.
        Player? player = null;
        try
        {
            // Has to come before the settings are stored, because comData is kept on this new
            // object.
            ComputeContext.scriptDataManager = new ScriptDataManager();
            ServerHelper.Instance.init();
            if (login != null)
            {
                // Must precede fillAccount: it calls CreatePlayerManager, and fillAccount writes
                // to PlayerManager.Instance.
                player = createMyPlayer(login);
                fillAccount(login, heroEquipments ?? [], ostrel, ostrelMember);
                ComputeContext.scriptDataManager.comData = settings ?? new ComPack();
                PlayerManager.Instance.setPlayerInfoPack(info);
            }
        }
        catch (Exception e)
        {
            // Whatever is wrong with the data, the screen must hear of it.
            Logger.LogError($"login failed, the game data can't be used:{e}");
            // The exception may have come after the player was built, so he is taken out of the
            // answer: the view gets no half-filled account.
            player = null;
            // An error that the caller brought along is kept: 0 becomes -1, but 5 stays 5.
            if (errorCode == 0)
            {
                errorCode = GameDataError;
            }
        }

        // Stands after the catch so that both outcomes reach it. The values go as an untyped list,
        // so their order must match what the receiver expects.
        ComputeContext.battleManager.postMsg(MsgDir.Logic2UI, MsgID.LoginOK, MsgLevel.CannotDiscard, true, [player, errorCode, login, myRaceTeamID]);
    }

    private static Player createMyPlayer(PlayerLPack login)
    {
        // Written back into the pack, because the same pack goes on to the view in the answer and
        // must name the same avatar as the player.
        login.image_ = PlayerManager.avatarOf(login.image_);
#pragma warning disable RS0030 // when the lobby's next free collection comes
        // The pack tells waiting times in seconds; added to this one moment they become points in
        // time in UTC. A wait of 90 ends 90 seconds after it, and the draws left are reckoned from
        // the same moment.
        var now = DateTime.UtcNow;
#pragma warning restore RS0030
        // Line breaks are cut out of the name, so it always stays on one line.
        var player = new Player
        {
            playerID = login.playerid_,
            accountID = login.accountid_,
            playerName = login.name_.Replace("\r", "").Replace("\n", ""),
            diamonds = login.diamond_,
            payDoubleFlag = login.purchasedouble_,
            nextJinPoCollectTime = now.AddSeconds(login.freemstcspiritsoulsec_),
            nextDiamondsCollectTime = now.AddSeconds(login.freemstcdiamondsec_),
            jinPo = login.spiritsoul_,
            level = login.level_,
            isGetNovicePacks = login.newplayergoodsflag_,
            avatarName = login.image_,
            wins = login.wins_,
            losts = login.losts_,
            exp = login.exp_,
            expthr = login.expthr_,
            registeTime = login.registetime_,
            onlineSec = login.onlinesec_,
            sex = login.sex_,
            playerCrypt = login.playercrypt_,
            recordOrder = login.recordorder_,
            myInfo = new MyInfo { idCard = login.idcard_, realName = login.realname_ },
        };
        player.setDrawsLeft(login.monstercollectcountleft_, login.tenmonstercollectcountleft_, now);
        // The exploit info is optional; without it the player keeps what he was constructed with.
        if (login.exploitinfo_ != null)
        {
            player.setExploitInfo(login.exploitinfo_);
        }

        PlayerManager.CreatePlayerManager();
        PlayerManager.player = player;
        return player;
    }

    private static void fillAccount(PlayerLPack login, LinkedList<HeroEquipmentPack> heroEquipments, OstrelPack? ostrel, OstrelMemberPack? ostrelMember)
    {
        var account = PlayerManager.Instance;
        PlayerManager.checkMessagePacks(login.maintaincemessage_);
        account.message_ = login.maintaincemessage_;
        account.group = ostrel;
        account.member = ostrelMember;
        account.initHeroEquipments(heroEquipments);
        account.setCollectedMonsters(login.collectedmonsters_);
        account.setTreeTryMonsters(login.freetrymonsters_);
        account.changeFreeEthnicIds(login.freeethniclist_);

        // The statistics come gzipped. If unpacking gives null or no bytes, the account's monster
        // statistics are left untouched.
        if (ZipHelper.ungzipBytes(login.goodatmstcache_) is { Length: > 0 } statistics)
        {
            var buf = NetBuf.wrap(statistics);
            // The type check comes first on the same buffer, and the list is read only if it
            // doesn't report null.
            if (!NetPackUtil.checkNullType(BeanValueType.BVT_INTEGERLIST, buf))
            {
                account.initMonsterStatistics(NetPackUtil.getIntListValue(buf), login.goodatmst_);
            }
        }
    }
}
