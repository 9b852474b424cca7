namespace Ostrel;

/// <summary>A battle of the record list, as the list's screen keeps it.</summary>
public class RecordInfo(
    long id, string name, int lastround, byte roundstep, long rectime, long downloadcount, string image, LinkedList<short> playermst,
    LinkedList<short> woodmst, short level, int power, byte winrate, int mvplv)
{
    public int ruleid_;
    public long id_ = id;
    public string name_ = name;
    public int lastround_ = lastround;

    /// <summary>A <see cref="CommandLayer.RoundStep"/>: the fight or the PK in which the battle ended.</summary>
    public byte roundstep_ = roundstep;

    /// <summary>Milliseconds since 1970, UTC.</summary>
    public long rectime_ = rectime;
    public long downloadcount_ = downloadcount;
    public string image_ = image;

    /// <summary>Kinds of the player's fighters, and of the wood monsters that he sent.</summary>
    public LinkedList<short> playermst_ = playermst, woodmst_ = woodmst;
    public short level_ = level;
    public int power_ = power;
    public byte winrate_ = winrate;
    public int mvplv_ = mvplv;
    public int viplv_;

    /// <summary>Whose client recorded it, and how many seconds it lasted.</summary>
    public long firstperspective_;
    public int duration_;
}
