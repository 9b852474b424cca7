namespace Ostrel;

/// <summary>The account of a player without a server: enough to meet the computer.</summary>
[FromData]
public class LocalProfile
{
    public long playerID;
    public short level;
    public short[] freeRaces;
    public string hero;
    public short[] collectedMonsters;
    public short startGold;

    /// <summary>What VIP levels give, a number for each level.</summary>
    public short[] dailyFertilizers, dailyProphecyCards, packFighters, packEquipment;

    /// <summary>As the game knows it without a server.</summary>
    public VipInfoPack vipGifts => new()
    {
        dailymanure_ = bytes(dailyFertilizers),
        dailyprophesycard_ = bytes(dailyProphecyCards),
        sendmonster_ = bytes(packFighters),
        sendequipment_ = bytes(packEquipment),
        sendspiritsoul_ = new LinkedList<int>(),
        sendprophesycard_ = new byte[packFighters.Length],
    };

    public static LocalProfile load() => JsonMapper.ToObject<LocalProfile>(JsonLoader.readTable("Profile.txt"));

    /// <summary>Logs in the way a server's answer does.</summary>
    public void logIn()
    {
        var login = new PlayerLPack
        {
            playerid_ = playerID,
            name_ = Texts.Get("final.player"),
            level_ = level,
            nicknamechanged_ = 1,
            freeethniclist_ = new LinkedList<short>(freeRaces),
            collectedmonsters_ = new LinkedList<short>(collectedMonsters),
        };
        var settings = new ComPack { initgold_ = startGold, recroundid_ = int.MaxValue };
        ComputeContext.battleManager.postMsg(MsgDir.UI2Logic, MsgID.LoginOK, MsgLevel.CannotDiscard, true,
            login, new LinkedList<HeroEquipmentPack>([new() { playerid_ = playerID, heroname_ = hero }]), null, null, 0, settings, new PlayerInfoPack(), 0L);
    }

    private static byte[] bytes(short[] levels) => Array.ConvertAll(levels, static number => (byte)number);
}
