/*
 * Keeps the kings' skill sets and their actions by step, and turns them into bytes and back. pack
 * and unpack run the same exchange with a writing or a reading stream, so both follow one order:
 * the skill sets after a byte count, then the steps after an int count. Reading appends to the
 * lists, so unpack needs a KingRec whose lists are still empty.
 */
namespace Ostrel;

/// <summary>The second part of a battle's record: what the two kings did, and who led them.</summary>
public sealed partial class KingRec
{
    /// <summary>The kings' skills as they were set for the battle.</summary>
    public sealed class SkillInfo : IRecorded
    {
        public int saveRound;
        public LinkedList<string> eSkillNames = [];
        public LinkedList<string> wSkillNames = [];

        /// <summary>From which round each skill works.</summary>
        public LinkedList<int> startRounds = [];

        public void exchange(RecordStream stream)
        {
            stream.exchange(ref saveRound);
            exchange(stream, eSkillNames);
            exchange(stream, wSkillNames);
            // The count takes one byte, which leaves room for 255 rounds.
            var count = (byte)startRounds.Count;
            stream.exchange(ref count);
            var rounds = startRounds.ToArray();
            for (var i = 0; i < count; i++)
            {
                // When reading, the array was copied from a list that was still empty, so it has
                // no element i. The 0 is only a place for the stream to fill.
                var round = stream.isReading ? 0 : rounds[i];
                stream.exchange(ref round);
                if (stream.isReading)
                {
                    startRounds.AddLast(round);
                }
            }
        }

        private static void exchange(RecordStream stream, LinkedList<string> names)
        {
            var count = (byte)names.Count;
            stream.exchange(ref count);
            var written = names.ToArray();
            for (var i = 0; i < count; i++)
            {
                var type = stream.isReading ? (byte)0 : getSkillType(written[i]);
                stream.exchange(ref type);
                if (stream.isReading)
                {
                    names.AddLast(getSkillName(type));
                }
            }
        }
    }

    /// <summary>
    /// The index is the byte that stands in a record. New names belong at the end, as an insertion
    /// would shift the numbers that records already written use for the later skills.
    /// </summary>
    private static readonly string[] skillNames = ["", "k_xianji_xp", "k_jianta_xp", "k_chongjibo_xp"];

    public readonly LinkedList<SkillInfo> skillInfos_ = [];
    public readonly List<DetailInStep> details_ = [];

    /// <summary>
    /// Lives in the current battle, so a change of Battle.Current changes the record, too.
    /// </summary>
    public static KingRec? Instance { get => Battle.Current.kingRecord; set => Battle.Current.kingRecord = value; }

    public static KingRec createInstance() => Instance = new KingRec();

    /// <summary>0 for a skill that can't be recorded.</summary>
    public static byte getSkillType(string name) => (byte)Math.Max(0, Array.IndexOf(skillNames, name));

    /// <summary>
    /// A byte past the table, here 4 or more, doesn't throw.
    /// </summary>
    public static string getSkillName(byte type) => type < skillNames.Length ? skillNames[type] : "";

    public void pack(NetBuf buf) => exchange(new RecordStream(buf, false));

    public bool unpack(NetBuf buf, int version)
    {
        exchange(new RecordStream(buf, true));
        return true;
    }

    private void exchange(RecordStream stream)
    {
        var count = (byte)skillInfos_.Count;
        stream.exchange(ref count);
        var infos = skillInfos_.ToArray();
        for (var i = 0; i < count; i++)
        {
            var info = stream.isReading ? skillInfos_.AddLast(new SkillInfo()).Value : infos[i];
            info.exchange(stream);
        }

        var steps = details_.Count;
        stream.exchange(ref steps);
        for (var i = 0; i < steps; i++)
        {
            // Each step is added just before it is read, so details_[i] is the new one as long as
            // the list started empty.
            if (stream.isReading)
            {
                details_.Add(new DetailInStep());
            }

            details_[i].exchange(stream);
        }
    }
}
