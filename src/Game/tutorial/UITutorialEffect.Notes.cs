using System.Globalization;

namespace Ostrel.Game;

// What the guide says: a tip has a number for its text and its sound.
public sealed partial class UITutorialEffect
{
    /// <summary>A tip needs its time also for who hears nothing.</summary>
    private const float LeastSeconds = 2.5f;

    /// <summary>The numbers of the spoken tips' sounds.</summary>
    private static readonly Dictionary<int, int> AudioKeyDic = new[]
    {
        1..4, 7..26, 28..29, 33..41, 43..47, 51..52, 54..65, 67..68, 71..94, 96..109, 112..117, 119..124, 126..127, 132..132, 134..136, 138..139, 141..141, 143..150,
    }.SelectMany(static tips => Enumerable.Range(tips.Start.Value, tips.End.Value - tips.Start.Value + 1)).ToDictionary(static tip => tip, soundOf);

    /// <summary>Asks to close the window.</summary>
    private const int CloseNote = 62;

    /// <summary>What is being said, 0 for nothing, and when it began.</summary>
    private int lastAudio;
    private float speaksSince;

    /// <summary>A hand on the cross of a window that is to be closed.</summary>
    private SceneObject? crossSign;

    /// <summary>All tips that are spoken.</summary>
    public static IReadOnlyCollection<int> spokenTips => AudioKeyDic.Keys;

    public static bool getAudioIDWithTutorialID(int tutorialID, out int audioID) => AudioKeyDic.TryGetValue(tutorialID, out audioID);

    public void playSound(int id)
    {
        if (!getAudioIDWithTutorialID(id, out var sound))
        {
            return;
        }

        if (lastAudio != 0)
        {
            AudioManager.stopAudio(lastAudio);
        }

        AudioManager.playAudioAt(sound, Vector3.Zero, 0);
        (lastAudio, speaksSince) = (sound, Frame.Time);
    }

    public void stopSound(int id)
    {
        if (getAudioIDWithTutorialID(id, out var sound))
        {
            AudioManager.stopAudio(sound);
            lastAudio = lastAudio == sound ? 0 : lastAudio;
        }
    }

    public bool isSoundPlaying() => lastAudio != 0 && (Frame.Time < speaksSince + LeastSeconds || AudioManager.isPlaying(lastAudio));

    public void showNote(int txtID, bool autoClose, bool centerPosition)
    {
        if (txtID <= 0)
        {
            return;
        }

        fallSilent();
        if (!centerPosition)
        {
            btlCtl.OnAlertMsg(textOf(txtID));
        }
        else
        {
            // What is said beside the players' button would lie below the note.
            btlCtl.goInfoBtn.HideGuide();
            var note = UIManager.OpenNote(textOf(txtID), false);
            note.nKey = txtID;
            if (autoClose)
            {
                note.Setup(AudioKeyDic.GetValueOrDefault(txtID));
            }
        }

        if (txtID == CloseNote && (isWoodMonsterWndVisable() ? woodWindow : (Component?)slotWindow) is { } window)
        {
            crossSign = pointAt(window.Object.Below("Close")!, "");
            crossSign.Need<UI_GuideSign>().HandDistance = 0;
        }
    }

    public void closeNote(int txtID)
    {
        if (txtID == CloseNote)
        {
            crossSign.releaseImmediate();
            crossSign = null;
        }

        if (txtID > 0 && window<UI_Timer>(WND.ALERT_MSG)?.nKey == txtID)
        {
            UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        }
    }

    public void showTxtWarning(string? monsterName, int txtID)
    {
        if (txtID > 0)
        {
            UI_ErrorNotice.OnNotice(textOf(txtID));
        }
    }

    /// <summary>Each thing is said alone, and a fight begins without words.</summary>
    public void fallSilent()
    {
        UI_PrefabMgr.destroyWnd(WND.ALERT_MSG);
        btlCtl.closeAlertMsg();
    }

    public bool isBusy() => isSoundPlaying() || Input.IsHeld(Key.MouseLeft) || AgentMoveController.isMoving || btlCtl.infoPanVisable || btlCtl.menu_itemList.Count > 0
        || isWoodMonsterWndVisable() || slotWindow != null || Scenes.Any<UI_GuideDrag>() != null || Scenes.All<UI_GuideSign>().Any(static sign => sign.Arrow.ActiveInTree);

    public bool isRoundAnnounced() => btlCtl.announcesRound;

    private static string textOf(int txtID) => txtID == 0 ? "" : Texts.Get($"guide_txt_{txtID}");

    /// <summary>The description numbers sounds by their names, and those of the tips differ only in the tip's own number.</summary>
    private static int soundOf(int tip)
    {
        const int beginning = -1234885405, ending = 92945;
        var hash = beginning;
        foreach (var digit in tip.ToString(CultureInfo.InvariantCulture))
        {
            hash = unchecked(hash * 31 + digit);
        }

        return unchecked(hash * 31 * 31 * 31 + ending);
    }
}
