namespace Ostrel;

/// <summary>The own player's lobby profile, received with the login result.</summary>
[Record(0x7F33D3E9)]
public sealed partial class PlayerLPack
{
    public long playerid_;
    public short gameid_;
    public string name_;
    public byte sex_;
    public string extra_;
    // Avatar image name; the client puts its default avatar name in place of a null or empty one.
    public string image_;
    public string ip_;
    public string location_;
    public short level_;
    public int wins_;
    public int losts_;
    public string computenode_;
    public int roomid_;
    public int tableid_;
    public byte onlinestatus_;
    public int exp_;
    public int expthr_;
    public long gold_;
    public string token_;
    public short reporttype_;
    public short personalreporttype_;
    public byte isfirstlogin_;
    public ExploitPack? exploitinfo_;
    public byte logintype_;
    public long diamond_;
    public byte newplayergoodsflag_; // whether the novice packs have been taken
    // Seconds until the next free fighter collection paid in spirit souls; the client adds them to the
    // local time of arrival.
    public int freemstcspiritsoulsec_;
    public int freemstcdiamondsec_;
    public long spiritsoul_;
    public LinkedList<short> goodatmst_;
    // A compressed block whose content is one tagged BVT_INTEGERLIST of fighter statistics, read together
    // with goodatmst_.
    public byte[] goodatmstcache_;
    public short bonustimeleft_;
    public LinkedList<MessagePack> maintaincemessage_;
    public string accountid_;
    public long registetime_;
    public byte monstercollectcountleft_;
    public byte tenmonstercollectcountleft_;
    public int onlinesec_;
    public long purchasediamonds_;
    public byte[] playercrypt_; // goes back to the server in PlayerInfoPack
    public short recordorder_; // goes back to the server in PlayerInfoPack
    public long purchasedouble_;
    public LinkedList<short> collectedmonsters_;
    public LinkedList<short> freeethniclist_; // ids of the races free to use
    public byte shareappenabled_; // 1 enables sharing the app
    public string realname_; // legal name of the account holder
    public string idcard_; // identity card number of the account holder
    public LinkedList<FreeTryMonsterPack> freetrymonsters_;
    public byte nicknamechanged_;
    public byte realnameenabled_; // non-zero enables the real-name entry
    public byte officialwebenabled_; // non-zero enables the link to the official site
    public string cdkey_; // gift code offered to a new installation
    // Race switches: bit 0 race enabled, bit 1 race training enabled, bit 2 race battles enabled.
    public byte racestep_;

    // Kept up to date from the race's readiness record.
    [NotOnWire] public long readytimeleft_;
    [NotOnWire] public long trainingReadytimeleft_;
}
