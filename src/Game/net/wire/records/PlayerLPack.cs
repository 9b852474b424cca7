namespace Ostrel.Game;

/// <summary>The own player's lobby profile, received with the login result.</summary>
[Record(0x7F33D3E9)]
public sealed partial class PlayerLPack
{
    public long playerid_;
    public short gameid_;
    public string name_; // nickname
    public byte sex_;
    public string extra_;
    // Avatar image name; the client puts its default avatar name in place of a null or empty one.
    public string image_;
    public string ip_; // address text
    public string location_;
    public short level_; // player level
    public int wins_; // battles won
    public int losts_; // battles lost
    public string computenode_; // node id of a compute server
    public int roomid_;
    public int tableid_;
    public byte onlinestatus_;
    public int exp_; // experience
    public int expthr_; // experience needed for the next level
    public long gold_;
    public string token_; // access token of the account
    public short reporttype_;
    public short personalreporttype_;
    public byte isfirstlogin_; // non-zero on the first login
    public ExploitPack exploitinfo_; // exploit levels and rates
    public byte logintype_; // kind of the login, a value of LoginType
    public long diamond_;
    public byte newplayergoodsflag_; // whether the novice packs have been taken
    // Seconds until the next free fighter collection paid in spirit souls; the client adds them to the
    // local time of arrival.
    public int freemstcspiritsoulsec_;
    public int freemstcdiamondsec_; // seconds until the next free fighter collection paid in diamonds; same use
    public long spiritsoul_;
    public LinkedList<short> goodatmst_; // ids of the fighter kinds the player is good at
    // A compressed block whose content is one tagged BVT_INTEGERLIST of fighter statistics, read together
    // with goodatmst_.
    public byte[] goodatmstcache_;
    public short bonustimeleft_;
    public LinkedList<MessagePack> maintaincemessage_; // system messages for the lobby
    public string accountid_;
    public long registetime_; // registration time
    public byte monstercollectcountleft_; // single fighter collections left
    public byte tenmonstercollectcountleft_; // ten-fold fighter collections left
    public int onlinesec_; // seconds online
    public long purchasediamonds_; // diamonds purchased in total
    public byte[] playercrypt_; // bytes that the client keeps and sends back in PlayerInfoPack.playercrypt_
    public short recordorder_; // value that the client keeps and sends back in PlayerInfoPack.recordorder_
    public long purchasedouble_; // purchase doubling value
    public LinkedList<short> collectedmonsters_; // ids of the collected fighter kinds
    public LinkedList<short> freeethniclist_; // ids of the races free to use
    public byte shareappenabled_; // 1 enables sharing the app
    public string realname_; // legal name of the account holder
    public string idcard_; // identity card number of the account holder
    public LinkedList<FreeTryMonsterPack> freetrymonsters_; // fighter kinds free to try
    public byte nicknamechanged_; // non-zero once the nickname has been changed
    public byte realnameenabled_; // non-zero enables the real-name entry
    public byte officialwebenabled_; // non-zero enables the link to the official site
    public string cdkey_; // gift code offered to a new installation
    // Race switches: bit 0 race enabled, bit 1 race training enabled, bit 2 race battles enabled.
    public byte racestep_;

    // Kept up to date from the race's readiness record.
    [NotOnWire] public long readytimeleft_;
    [NotOnWire] public long trainingReadytimeleft_;
}
