namespace Ostrel;

/// <summary>What every command to a compute node begins with: who speaks, and at which table. Own values start at key 5.</summary>
public readonly record struct TableHeader(long playerID, int roomID, int tableID)
{
    public const short GameID = 13;

    public static TableHeader read(NetBeanKVMap map) => new(map.getLong(1), map.getInt(3), map.getInt(4));

    public void write(NetBeanKVMap map)
    {
        map.setLong(1, playerID);
        map.setShort(2, GameID);
        map.setInt(3, roomID);
        map.setInt(4, tableID);
    }
}
