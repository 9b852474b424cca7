namespace Ostrel;

// Recorded battles.

[Command(370, Replaces = true, Retries = 0)]
public partial record SaveRecord(long playerID, [Zipped] RecordPack? description, [Zipped] byte[]? battle);

/// <summary>Without a name those of all players.</summary>
[Command(371, Replaces = true)]
public partial record GetRecords(long playerID, int ruleID, string name, int page, int logicVersion, int recordVersion)
{
    public partial record Answer([Zipped] LinkedList<RecordPack> records);
}

[Command(372, Replaces = true)]
public partial record DownloadRecord(long playerID, long recordID)
{
    public partial record Answer(long recordID, [Zipped] byte[] battle);
}
