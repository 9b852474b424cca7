namespace Ostrel.Game;

/// <summary>Welcomes the player, tells him his task and invites him to build: one after the other, and never during a fight.</summary>
public class StartupTips : ITips
{
    /// <summary>A hint and the voice that says it, how long it waits after the one before, and whether it was given.</summary>
    private sealed class Hint(Func<string> text, int guideID, float delay)
    {
        private float delay_ = delay;
        private bool isDone;

        public TreeStatus tick(TimeData time)
        {
            // Whoever comes back into a battle has been welcomed.
            if (isDone || KingBattle.Instance.curround > 1)
            {
                return TreeStatus.kSuccess;
            }

            if (TipsAudioPlayer.isPlaying || (delay_ -= time.DeltaTime) > 0)
            {
                return TreeStatus.kRunning;
            }

            if (ComputeContext.battleManager.table?.isFighting() == false)
            {
                TipsManager.tell(text(), guideID, true);
                isDone = true;
            }

            return TreeStatus.kFailure;
        }
    }

    private const int kTutorialWelcomeID = 81;
    private const int kTutorialTaskID = 82;
    private const int kDragBuildMosnterAudioID = 122;

    public StartupTips(TreeBuilder builder) => builder
        .exe("welcome audio tip", new Hint(static () => "guide_txt_81", kTutorialWelcomeID, 1).tick)
        .exe("main defense audio", new Hint(static () => ComputeContext.battleManager.table is { is2V2: true } ? "battle.twolanes" : "guide_txt_82", kTutorialTaskID, 2).tick)
        .exe("play drag monster audio", new Hint(static () => "battle.build", kDragBuildMosnterAudioID, 1).tick);

    public void Dispose()
    {
    }
}
