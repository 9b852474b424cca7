using System.Runtime.CompilerServices;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>Each test finds the game as at its start: no battle, no account, an empty scene. What has been read from files stays read.</summary>
internal static class CleanStage
{
    [ModuleInitializer]
    internal static void Listen() => HearingFramework.Ended += Clean;

    private static void Clean()
    {
        UI_Root.End();
        if (AudioMessageDevice.isAlive)
        {
            AudioMessageDevice.Instance.Dispose();
        }

        foreach (var component in Scenes.All<Component>(hiddenToo: true))
        {
            if (component.Alive())
            {
                var top = component.Object;
                while (top.Parent is { } parent)
                {
                    top = parent;
                }

                top.ReleaseNow();
            }
        }

        // The program has one from the start, and takes what comes back without it for the program's end.
        _ = ObjectPool.instance;
        ThreadStepper.stopRun();
        Battle.startAnew();
        Session.StartAnew();
        PlayerManager.CreatePlayerManager();
        PlayerManager.player = null!;
        ComputeContext.scriptDataManager = null!;

        // What nobody has answered is asked again, by whoever plays next.
        NetConnAdmin.Instance.cancelAllCmdResend();
        NetGatewayRequest.Instance.cancelAllCmdResend();

        // The pack tool knows only the sounds that it packs.
        Asset.Register(static name => new SoundName { Name = name });
        (BattleMode.pvc, BattleMode.pvcDifficulty, BattleMode.is1V1, BattleMode.isSuspended, BattleMode.logicVerFromServer) = (false, 0, true, false, 0);
        (UIManager.novicePacksStateInLogin, Frame.Scale) = (false, 1);
        (Clock.Ahead, Clock.Pace, Clock.Correction) = (TimeSpan.Zero, 1, TimeSpan.Zero);
    }
}
