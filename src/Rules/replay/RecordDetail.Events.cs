/*
 * Defines the events that a battle record can hold, each with its own layout in a RecordStream.
 * One exchange method serves both directions: a field passed by ref is written when the stream
 * writes and overwritten when it reads, so the order of the calls is the format. RecordDetail
 * holds the events and runs them through the stream; on reading, an empty object is made first and
 * then filled. During playback the frame is compared with the current logic frame, and Replay
 * carries the event out. RecValue, RecSeatValue and RecPlace share one layout among events that
 * differ only in meaning.
 */
namespace Ostrel;

// What can be recorded in a step. Each event holds the logic frame within its step.
public sealed partial class RecordDetail
{
    /// <summary>Where the battle stood.</summary>
    public sealed class RecRound : IRecorded
    {
        public long op;
        public int curround;
        public byte step; // a CommandLayer.RoundStep

        /// <summary>
        /// Copies the three values, so a later change to the pack doesn't reach the record;
        /// getRoundInfoPack is the way back.
        /// </summary>
        public static RecRound create(RoundInfoPack roundInfo) => new() { op = roundInfo.opseq_, curround = roundInfo.curround_, step = roundInfo.step_ };

        public RoundInfoPack getRoundInfoPack() => new() { opseq_ = op, curround_ = curround, step_ = step };

        /// <summary>
        /// There is no frame here, because a RecRound is nested in a RecRoundEnd or RecBuildEnd,
        /// whose own frame counts for it.
        /// </summary>
        public void exchange(RecordStream stream)
        {
            stream.exchange(ref op);
            stream.exchange(ref curround);
            stream.exchange(ref step);
        }
    }

    /// <summary>The equipment ids that a hero wore.</summary>
    public sealed class HeroEuipment : IRecorded
    {
        public int helmet, ring, weapon, caliga, armor, belt;

        public static HeroEuipment create(HeroEquipmentPack worn) => new()
        {
            helmet = worn.helmet_,
            ring = worn.ring_,
            weapon = worn.weapon_,
            caliga = worn.caliga_,
            armor = worn.armor_,
            belt = worn.belt_,
        };

        public HeroEquipmentPack toPack() => new() { helmet_ = helmet, ring_ = ring, weapon_ = weapon, caliga_ = caliga, armor_ = armor, belt_ = belt };

        /// <summary>
        /// Puts out six 32-bit ids without a flag; CreateMonster has already marked in the stream
        /// whether they follow at all.
        /// </summary>
        public void exchange(RecordStream stream)
        {
            stream.exchange(ref helmet);
            stream.exchange(ref ring);
            stream.exchange(ref weapon);
            stream.exchange(ref caliga);
            stream.exchange(ref armor);
            stream.exchange(ref belt);
        }
    }

    public abstract class RecEvent : IRecorded
    {
        /// <summary>The logic frame since the step began.</summary>
        public short frame;

        /// <summary>The playback has told the screens that it is coming.</summary>
        public bool isNotified;

        /// <summary>
        /// A subclass must exchange the frame itself, at the place its layout gives it. isNotified
        /// stays out of the stream: it belongs to one playback, so a freshly read event starts with
        /// false.
        /// </summary>
        public abstract void exchange(RecordStream stream);
    }

    public sealed class CreateMonster : RecEvent
    {
        public byte playerPos;
        public int monsterID;
        public short mID;
        public int xPoint, zPoint;
        public int level;
        /// <summary>
        /// Null when there is nothing to record, which the stream keeps apart from a set of ids by
        /// a leading byte.
        /// </summary>
        public HeroEuipment? equipment;

        public MonsterBasic? basic; // of the game data; none for an unknown kind

        /// <summary>
        /// The seat and the id come before the frame here, while the other events begin with the
        /// frame. Changing that order would make existing records unreadable.
        /// </summary>
        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref playerPos);
            stream.exchange(ref monsterID);
            stream.exchange(ref frame);
            stream.exchange(ref mID);
            stream.exchange(ref xPoint);
            stream.exchange(ref zPoint);
            stream.exchange(ref level);
            // When writing, the flag follows from equipment; when reading, this first value is
            // replaced by the one in the stream. After a 1 come six ids, after a 0 the next byte
            // already belongs to whatever follows this event.
            var worn = (byte)(equipment == null ? 0 : 1);
            stream.exchange(ref worn);
            if (worn == 1)
            {
                // Only a reader can find null here, since a writer enters this block only with
                // equipment present.
                equipment ??= new HeroEuipment();
                equipment.exchange(stream);
            }

            if (stream.isReading)
            {
                // The kind isn't in the stream, so it is looked up as soon as mID is known.
                // Without a data manager it is null, and Replay.createMonster then leaves the
                // event out.
                basic = ComputeContext.scriptDataManager?.getMonsterBasic(mID);
            }
        }
    }

    public sealed class DestroyMonster : RecEvent
    {
        public int monsterID;
        /// <summary>
        /// Has two effects: a 1 keeps playDestroyed from announcing a removal, as the upgrade is
        /// announced instead, and in a PVC battle a value other than 0 makes Replay queue the
        /// removal.
        /// </summary>
        public byte isUpgrade; // 1 when an upgrade replaced it
        /// <summary>
        /// Has an effect only on a wood monster; any other fighter is destroyed in spite of it.
        /// </summary>
        public byte isMove; // 1 when a wood monster went to the staging area

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref monsterID);
            stream.exchange(ref isUpgrade);
            stream.exchange(ref isMove);
        }
    }

    public sealed class CreateWoodMonster : RecEvent
    {
        public short mID;
        public byte kingPos;
        /// <summary>
        /// Decides whether the playback announces the monster ahead of time, which it does only for
        /// the local player's seat.
        /// </summary>
        public byte playerPos;
        public byte battletowhompos; // the seat that it is sent to
        public int monsterID;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref mID);
            stream.exchange(ref kingPos);
            stream.exchange(ref playerPos);
            stream.exchange(ref battletowhompos);
            stream.exchange(ref monsterID);
        }
    }

    public sealed class RemoveWoodMonster : RecEvent
    {
        public int monsterID;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref monsterID);
        }
    }

    /// <summary>A new lumberjack.</summary>
    public sealed class RecFeller : RecEvent
    {
        public int spiritID;
        public byte playerPos;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref spiritID);
            stream.exchange(ref playerPos);
        }
    }

    public sealed class RecRoundEnd : RecEvent
    {
        /// <summary>
        /// Must not be null: exchange fills this object in place in both directions and writes no
        /// flag for it.
        /// </summary>
        public RecRound recRound = new();
        public byte pkResult;
        public int addGoldByKing;
        public int pkGolds;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref pkResult);
            stream.exchange(ref addGoldByKing);
            stream.exchange(ref pkGolds);
            recRound.exchange(stream);
        }
    }

    public sealed class RecBuildEnd : RecEvent
    {
        public RecRound recRound = new();

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            recRound.exchange(stream);
        }
    }

    /// <summary>A value of the local player.</summary>
    public abstract class RecValue : RecEvent
    {
        /// <summary>
        /// One field under one name lets a single exchange serve the subclasses, which only give it
        /// a public name. No seat is recorded, so Replay applies food and its maximum to myPlayer.
        /// </summary>
        protected int value_;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref value_);
        }
    }

    public sealed class RecFood : RecValue
    {
        public int food { get => value_; set => value_ = value; }
    }

    public sealed class RecMaxFood : RecValue
    {
        public int maxFood { get => value_; set => value_ = value; }
    }

    public sealed class RecRoundBegin : RecValue
    {
        /// <summary>
        /// Replaces the build time that the game data gives for the round, in
        /// Replay.notifyRoundBegin.
        /// </summary>
        public int buildSec { get => value_; set => value_ = value; }
    }

    /// <summary>A value of any seat.</summary>
    public abstract class RecSeatValue : RecEvent
    {
        /// <summary>
        /// The seat that the value belongs to; in RecWoodMonsterPos it is the seat that the monster
        /// is sent against. It follows the value in the stream.
        /// </summary>
        public byte playerPos;
        protected int value_;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref value_);
            stream.exchange(ref playerPos);
        }
    }

    public sealed class RecGold : RecSeatValue
    {
        public int gold { get => value_; set => value_ = value; }
    }

    public sealed class RecLumber : RecSeatValue
    {
        public int lumber { get => value_; set => value_ = value; }
    }

    public sealed class RecLumberPerTimes : RecSeatValue
    {
        /// <summary>
        /// An absolute value, not a difference: Replay assigns it to the player as it stands, and
        /// does the same with tech and exploit.
        /// </summary>
        public int cutLumber { get => value_; set => value_ = value; }
    }

    public sealed class RecTech : RecSeatValue
    {
        public int tech { get => value_; set => value_ = value; }
    }

    public sealed class RecIncomes : RecSeatValue
    {
        public int incomes { get => value_; set => value_ = value; }
    }

    public sealed class RecTroops : RecSeatValue
    {
        public int troops { get => value_; set => value_ = value; }
    }

    public sealed class RecMilitaryExploit : RecSeatValue
    {
        public int exploit { get => value_; set => value_ = value; }
    }

    /// <summary>A wood monster goes against another seat.</summary>
    public sealed class RecWoodMonsterPos : RecSeatValue
    {
        /// <summary>
        /// The shared value carries an id here and not an amount.
        /// </summary>
        public int monsterID { get => value_; set => value_ = value; }
    }

    /// <summary>The fighters that the local player may build.</summary>
    public sealed class RecProphesy : RecEvent
    {
        /// <summary>
        /// Null and empty are the same to the stream: both are written as a count of 0 and come
        /// back as null, which Replay.prophesy passes over.
        /// </summary>
        public LinkedList<string>? canBuildMonsters;
        public int cardCount;
        public int prophesyIndex;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref cardCount);
            stream.exchange(ref prophesyIndex);
            // The count has 16 bits, so the list must stay within 32767 names. A reader gets its
            // count from the next line, whatever was worked out here.
            var count = (short)(canBuildMonsters?.Count ?? 0);
            stream.exchange(ref count);
            if (!stream.isReading)
            {
                foreach (var name in canBuildMonsters ?? [])
                {
                    // A foreach variable can't be passed by ref, so a copy goes to the stream.
                    var written = name;
                    stream.exchange(ref written);
                }

                return;
            }

            // Starts a new list, so reading replaces the names instead of adding to them. With a
            // count of 3 and one missing text, all three are taken from the stream but the list
            // ends with two names.
            var names = canBuildMonsters = count > 0 ? [] : null;
            for (var i = 0; i < count; i++)
            {
                string? name = null;
                stream.exchange(ref name);
                if (name != null)
                {
                    names?.AddLast(name);
                }
            }
        }
    }

    public sealed class DeadMonster : RecEvent
    {
        public int deadMonsterID;
        /// <summary>
        /// With 0 there is no killer, and no one's skills are told of the kill.
        /// </summary>
        public int srcMonsterID; // the killer
        /// <summary>
        /// Whose kill it is when a system monster dies; Replay.deadFromNetwork uses it for nothing
        /// else.
        /// </summary>
        public long playerID;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref deadMonsterID);
            stream.exchange(ref srcMonsterID);
            stream.exchange(ref playerID);
        }
    }

    /// <summary>The window of the wood monsters.</summary>
    public sealed class RecWoodWindow : RecEvent
    {
        public byte openOrClose;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref openOrClose);
        }
    }

    /// <summary>A place in thousandths of a unit.</summary>
    public abstract class RecPlace : RecEvent
    {
        /// <summary>
        /// The two subclasses share this layout but not the effect: RecSetMonsterPosition moves the
        /// monster in the logic, while RecMovePalyerMonster only sends a message to the view.
        /// </summary>
        public int monsterID;
        public int xPoint, zPoint;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref monsterID);
            stream.exchange(ref xPoint);
            stream.exchange(ref zPoint);
        }
    }

    /// <summary>Where a build move ended.</summary>
    public sealed class RecSetMonsterPosition : RecPlace;

    /// <summary>Where a fighter was told to go.</summary>
    public sealed class RecMovePalyerMonster : RecPlace;

    /// <summary>The collected fighter that the local player chose for this battle.</summary>
    public sealed class RecSelectMonster : RecEvent
    {
        /// <summary>
        /// Used only for a notice ahead of its frame; nothing is applied when the frame itself
        /// comes.
        /// </summary>
        public short mID;

        public override void exchange(RecordStream stream)
        {
            stream.exchange(ref frame);
            stream.exchange(ref mID);
        }
    }
}
