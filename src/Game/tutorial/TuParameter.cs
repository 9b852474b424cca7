namespace Ostrel.Game;

/// <summary>What a step of the guide tells its action.</summary>
public sealed class TuParameter
{
    public string? monsterName;

    /// <summary>Tips to show and to speak, in their order; both belong together by their places.</summary>
    public int[] txtID = [], audioID = [];

    /// <summary>The only kind that the fighter may become.</summary>
    public string newMonsterName = ItemsOnOpMenu.AllUpgrade;
    public bool waitingLastSoundEnd = true;
    public bool noteAtCenter;
    public bool blockUI_;

    /// <summary>Rounds in which the step waits for the player though it doesn't elsewhere; 0 for a free place.</summary>
    public int blockInRound1, blockInRound2, blockInRound3;

    /// <summary>Nothing else can be done until the player has done it.</summary>
    public bool blockUI
    {
        get => blockUI_ || (TuMain.comm.getCurrentRound() is >= 1 and var round && (blockInRound1 == round || blockInRound2 == round || blockInRound3 == round));
        set => blockUI_ = value;
    }

    public int blockInRound
    {
        set
        {
            if (blockInRound1 == 0)
            {
                blockInRound1 = value;
            }
            else if (blockInRound2 == 0)
            {
                blockInRound2 = value;
            }
            else if (blockInRound3 == 0)
            {
                blockInRound3 = value;
            }
        }
    }
}
