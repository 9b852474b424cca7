namespace Ostrel.Game;

/// <summary>Plays the battles that the servers keep.</summary>
public static class RecordAction
{
    /// <summary>Plays a record, after its download unless it is kept on the device.</summary>
    /// <param name="asker">Where it was chosen. Who has left there meanwhile doesn't want to see it any more.</param>
    /// <param name="record">Which one, as the list describes it.</param>
    /// <returns>False when it can't be played, and is gone from this device.</returns>
    public static bool downloadRecord(Component asker, RecordInfo record)
    {
        var recID = record.id_;
        if (ReplayFile.readReplay(recID) is { } kept && (OwnRecords.isOwn(recID) || isOf(kept, record)))
        {
            if (play(kept))
            {
                return true;
            }

            ReplayFile.remove(recID);
            return false;
        }

        if (OwnRecords.isOwn(recID))
        {
            return Record.refuse("it isn't on the device any more");
        }

        asker.Ask(new DownloadRecord(Lobby.Me, recID), answer => downloadRecordRes(recID, answer.battle));
        return true;
    }

    /// <summary>Only a record that can be played is kept: the others are asked for anew.</summary>
    private static void downloadRecordRes(long recID, byte[]? battle)
    {
        if (battle == null)
        {
            Record.refuse($"{recID} came empty");
        }
        else if (play(battle))
        {
            ReplayFile.writeReplay(recID, battle);
        }
    }

    /// <summary>Each server numbers its records from 1 on: the one that is kept may be of another.</summary>
    private static bool isOf(byte[] battle, RecordInfo description) =>
        Record.read(battle) is { } record && (record.startInfo.myPlayerID, record.duration) == (description.firstperspective_, description.duration_);

    /// <summary>Until the field is there, nobody chooses another record or goes elsewhere.</summary>
    private static bool play(byte[] battle)
    {
        var isPlayable = Record.replay(battle);
        if (isPlayable)
        {
            UI_Controler3DLoading.Show(true, false);
        }

        return isPlayable;
    }
}
