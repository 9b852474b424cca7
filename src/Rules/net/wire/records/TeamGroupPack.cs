namespace Ostrel;

/// <summary>A team group formed before a match.</summary>
[Record(0xA978FF5E)]
public sealed partial class TeamGroupPack
{
    public string teamnamewest_;
    public int power_;
    public long teamgroupid_;
    public long jointime_;
    public LinkedList<PlayerInfoPack> playerinfolist_;
    public long creator_;
    public int opseq_; // operation sequence; a larger value is newer
    public LinkedList<short> publicethnicidlist_;
    public byte[] crypt_;
    public LinkedList<long> groupone_;
    public LinkedList<long> grouptwo_;
    public int ruleid_;
    public byte modeid_; // a ModelType
    public long creatortwo_;
    public byte status_;
    public byte recordpose_; // seat position whose battle is recorded on the east side
    public byte recordposw_; // seat position whose battle is recorded on the west side
    public byte istrain_;
    public string teamnameeast_;
    public long raceteamid_;
}
