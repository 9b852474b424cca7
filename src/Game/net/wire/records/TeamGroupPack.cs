namespace Ostrel.Game;

/// <summary>A team group formed before a match.</summary>
[Record(0xA978FF5E)]
public sealed partial class TeamGroupPack
{
    public string teamnamewest_;
    public int power_;
    public long teamgroupid_;
    public long jointime_;
    public LinkedList<PlayerInfoPack> playerinfolist_; // the members
    public long creator_; // player id of the creator
    public int opseq_; // operation sequence; a larger value is newer
    public LinkedList<short> publicethnicidlist_;
    public byte[] crypt_; // opaque bytes
    public LinkedList<long> groupone_; // ids of the first group
    public LinkedList<long> grouptwo_; // ids of the second group
    public int ruleid_;
    public byte modeid_; // mode of the group (TeamAction.ModelType: 1 Personal, 2 Group, 3 Custom, 4 Race)
    public long creatortwo_; // creator of the second group
    public byte status_;
    public byte recordpose_; // seat position whose battle is recorded on the east side
    public byte recordposw_; // seat position whose battle is recorded on the west side
    public byte istrain_; // training mark
    public string teamnameeast_;
    public long raceteamid_;
}
