/*
 * Holds the events of one step in a separate typed list for each kind, plus at most one selection,
 * and moves them as a whole to or from a RecordStream. exchange sets the layout: round and step,
 * then the lists in a fixed order, then a flag and the selection. The playback methods of this
 * class then take the events from the lists frame by frame.
 */
namespace Ostrel;

/// <summary>What was recorded in one step of one round.</summary>
public sealed partial class RecordDetail : IRecorded
{
    public int round;
    public byte step; // a CommandLayer.RoundStep

    /// <summary>
    /// Like the other lists, it must be filled in rising order of frames: exchange keeps the order
    /// as it is, and the cursors of the playback rely on it.
    /// </summary>
    public readonly List<CreateMonster> cmList = [];
    public readonly List<DestroyMonster> dmList = [];
    public readonly List<CreateWoodMonster> cwmList = [];
    public readonly List<RemoveWoodMonster> rwmList = [];
    public readonly List<RecFeller> rfList = [];
    public readonly List<RecRoundEnd> rres = [];
    public readonly List<RecBuildEnd> rbes = [];
    public readonly List<RecGold> rgs = [];
    public readonly List<RecFood> rfs = [];
    public readonly List<RecMaxFood> rmfs = [];
    public readonly List<RecLumber> rls = [];
    public readonly List<RecLumberPerTimes> rlpts = [];
    public readonly List<RecTech> rts = [];
    public readonly List<RecIncomes> ris = [];
    public readonly List<RecTroops> rtList = [];
    public readonly List<RecMilitaryExploit> rmes = [];
    public readonly List<RecWoodMonsterPos> rwmps = [];
    public readonly List<RecProphesy> rps = [];
    public readonly List<RecRoundBegin> rrbs = [];
    public readonly List<DeadMonster> dms = [];
    public readonly List<RecWoodWindow> rwws = [];
    public readonly List<RecSetMonsterPosition> rsmps = [];
    public readonly List<RecMovePalyerMonster> rmpms = [];

    /// <summary>None where nothing was selected.</summary>
    public RecSelectMonster? rsm;

    /// <summary>The logic frames of the step: its build time and its battle.</summary>
    public int roundFrame => (rbes.Count > 0 ? rbes[0].frame : 0) + (rres.Count > 0 ? rres[0].frame : 0);

    /// <summary>
    /// Read into a new instance: lists are added to and not cleared, and an rsm that is already
    /// there would survive a flag of 0.
    /// </summary>
    public void exchange(RecordStream stream)
    {
        stream.exchange(ref round);
        stream.exchange(ref step);
        Logger.Log($"detail:round={round}, step={step}");
        // The order of these calls is the order of the bytes and has nothing to do with the order
        // in which play applies the lists. A new list put between them would make older records
        // unreadable.
        stream.exchange(cmList);
        stream.exchange(rmpms);
        stream.exchange(rsmps);
        stream.exchange(dmList);
        stream.exchange(cwmList);
        stream.exchange(rwmList);
        stream.exchange(rfList);
        stream.exchange(rres);
        stream.exchange(rbes);
        stream.exchange(rgs);
        stream.exchange(rfs);
        stream.exchange(rmfs);
        stream.exchange(rls);
        stream.exchange(rlpts);
        stream.exchange(rts);
        stream.exchange(ris);
        stream.exchange(rtList);
        stream.exchange(rmes);
        stream.exchange(rwmps);
        stream.exchange(rps);
        stream.exchange(rrbs);
        stream.exchange(dms);
        stream.exchange(rwws);
        // Since rsm may be missing, a byte says whether it follows; a reader overwrites this value
        // on the next line.
        var selected = (byte)(rsm == null ? 0 : 1);
        stream.exchange(ref selected);
        if (selected == 1)
        {
            // Makes the object when reading; when writing, a flag of 1 means that it exists.
            rsm ??= new RecSelectMonster();
            rsm.exchange(stream);
        }

        Logger.Log($"rsm:{selected}, {stream.buffer.pos}");
    }
}
