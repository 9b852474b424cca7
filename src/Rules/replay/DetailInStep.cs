using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>What the two kings did in one step of one round.</summary>
public sealed class DetailInStep : IRecorded
{
    /// <summary>What happened to one king, by kind.</summary>
    public sealed class Side
    {
        public readonly List<Ctrl> ctrls = [];
        public readonly List<Up> ups = [];
        public readonly List<Target> targets = [];
        public readonly List<HPSync> hps = [];
        public readonly List<Skill> skills = [];
        public readonly List<Treatment> treats = [];
    }

    public abstract class Entry : IRecorded
    {
        public short frame;

        public virtual void exchange(RecordStream stream) => stream.exchange(ref frame);
    }

    /// <summary>Another player leads the king.</summary>
    public sealed class Ctrl : Entry
    {
        public long player;

        public override void exchange(RecordStream stream)
        {
            base.exchange(stream);
            stream.exchange(ref player);
        }
    }

    public sealed class Up : Entry
    {
        public long player;
        public byte type;
        public byte curLv;

        public override void exchange(RecordStream stream)
        {
            base.exchange(stream);
            stream.exchange(ref player);
            stream.exchange(ref type);
            stream.exchange(ref curLv);
        }
    }

    public sealed class Target : Entry
    {
        public int targetId;

        public override void exchange(RecordStream stream)
        {
            base.exchange(stream);
            stream.exchange(ref targetId);
        }
    }

    /// <summary>The king's hit points and levels.</summary>
    public sealed class HPSync : Entry
    {
        public int kinghp;
        public byte kingattacklv, kinghplv, kinghprecoverlv;
        public int upLVAddHPRecover, upLVAddAttack, upLVAddHP;

        public override void exchange(RecordStream stream)
        {
            base.exchange(stream);
            stream.exchange(ref kinghp);
            stream.exchange(ref kingattacklv);
            stream.exchange(ref kinghplv);
            stream.exchange(ref kinghprecoverlv);
            stream.exchange(ref upLVAddHPRecover);
            stream.exchange(ref upLVAddAttack);
            stream.exchange(ref upLVAddHP);
        }
    }

    public sealed class Skill : Entry
    {
        public byte type;
        public int dirX, dirZ;

        public override void exchange(RecordStream stream)
        {
            base.exchange(stream);
            stream.exchange(ref type);
            stream.exchange(ref dirX);
            stream.exchange(ref dirZ);
        }
    }

    public sealed class Treatment : Entry
    {
        public long player;

        public override void exchange(RecordStream stream)
        {
            base.exchange(stream);
            stream.exchange(ref player);
        }
    }

    public int round;
    public byte step; // a CommandLayer.RoundStep

    private readonly Side east = new(), west = new();

    public Side side(KingPos kingPos) => kingPos == KingPos.East ? east : west;

    public static IEnumerable<T> at<T>(List<T> entries, short frame)
        where T : Entry => entries.Where(entry => entry.frame == frame);

    public void exchange(RecordStream stream)
    {
        stream.exchange(ref round);
        stream.exchange(ref step);
        stream.exchange(east.ctrls);
        stream.exchange(west.ctrls);
        stream.exchange(east.ups);
        stream.exchange(west.ups);
        stream.exchange(east.targets);
        stream.exchange(west.targets);
        stream.exchange(east.hps);
        stream.exchange(west.hps);
        stream.exchange(east.skills);
        stream.exchange(west.skills);
        stream.exchange(east.treats);
        stream.exchange(west.treats);
    }
}
