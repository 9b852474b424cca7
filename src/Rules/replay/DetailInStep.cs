/*
 * Holds the recorded actions of both kings in one step of one round, grouped by side and kind.
 * KingRec adds entries while recording, and its playback picks them by frame through at. Each
 * exchange serves writing and reading alike, since the stream's direction decides whether a field
 * is stored or filled. The order of the exchange calls is therefore the layout of the bytes, and
 * moving, adding or dropping one makes records already written unreadable.
 */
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
        /// <summary>
        /// Taken from Logger.frameID_ when recording. It is compared exactly in playback, and as a
        /// short it ends at 32767.
        /// </summary>
        public short frame;

        /// <summary>
        /// The overrides call this first, so the frame leads the bytes of an entry.
        /// </summary>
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
        /// <summary>
        /// The levels run attack, hit points, recovery, but the amounts below run recovery, attack,
        /// hit points. Fields mixed up within either group have the same type and would still
        /// compile.
        /// </summary>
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
        /// <summary>
        /// Comes from KingRec.getSkillType, which gives 0 for a name missing from its table.
        /// </summary>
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

    /// <summary>
    /// Any value other than East gives the west side.
    /// </summary>
    public Side side(KingPos kingPos) => kingPos == KingPos.East ? east : west;

    /// <summary>
    /// Lazy: the list is searched while the caller loops, so adding to it during that loop would
    /// throw. Entries with the same frame keep the order in which they were recorded.
    /// </summary>
    public static IEnumerable<T> at<T>(List<T> entries, short frame)
        where T : Entry => entries.Where(entry => entry.frame == frame);

    public void exchange(RecordStream stream)
    {
        stream.exchange(ref round);
        stream.exchange(ref step);
        // Logged after the two exchanges, so that the values are also the right ones when reading.
        Logger.Log($"kingDetail:round={round}, step={step}");
        stream.exchange(east.ctrls, "ctrls_e");
        stream.exchange(west.ctrls, "ctrls_w");
        stream.exchange(east.ups, "ups_e");
        stream.exchange(west.ups, "ups_w");
        stream.exchange(east.targets, "targets_e");
        stream.exchange(west.targets, "targets_w");
        stream.exchange(east.hps, "hps_e");
        stream.exchange(west.hps, "hps_w");
        stream.exchange(east.skills, "skills_e");
        stream.exchange(west.skills, "skills_w");
        stream.exchange(east.treats, "treats_e");
        stream.exchange(west.treats, "treats_w");
    }
}
