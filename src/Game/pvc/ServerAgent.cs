/*
 * Takes the waiting Pvc messages in each logic frame and hands each, by the id in its first
 * argument, to the listener for the table or the handler for the kings. Only a battle report is
 * answered later: its counts are kept until the delay has passed, and then the round is ended with
 * them. init must run before the first fixedUpdate, which reads messages through bm_.
 */
namespace Ostrel.Game;

/// <summary>The local server: reads each logic frame what the players asked for and answers as the game's servers would.</summary>
public class ServerAgent : LogicBehaviour
{
    /// <summary>The round goes on a little over a second after its battle was reported over.</summary>
    private const int RoundEndDelayMS = 1000;

    private static List<MsgID> _idToRcv;

    private BattleManager bm_;
    private bool isDoRoundEnd;
    private int myCount;
    private int enemyCount;
    private int lastFrame;

    public void init(BattleManager bm) => bm_ = bm;

    /// <summary>After the path search (9), before skills (14) and pending effects (15).</summary>
    public BehaviourID logicBehaviourID() => BehaviourID.LeakMon;

    public void logicDestroy()
    {
    }

    public void fixedUpdate(LogicObject lo)
    {
        // Checked before new messages are read, so a report starts its wait in the frame it
        // arrives. The limit must be exceeded: at 50 ms a frame, 20 frames aren't enough and 21
        // are.
        if (isDoRoundEnd && (LogicTime.frameCount - lastFrame) * ComputeContext.FIX_UPDATE_TIME > RoundEndDelayMS)
        {
            // Cleared first, so one report ends the round once.
            isDoRoundEnd = false;
            PvcResponseListener.Instance.roundEnd(myCount, enemyCount);
        }

        _idToRcv ??= [MsgID.Pvc];
        var messages = bm_.rcvMsg(MsgDir.UI2Logic, _idToRcv);
        for (var message = messages; message != null; message = message.next)
        {
            answer(message.args);
        }
    }

    /// <summary>
    /// The arguments are unboxed, so a sender must box exactly the type cast here; an int where a
    /// short is expected throws.
    /// </summary>
    private void answer(object[] args)
    {
        var listener = PvcResponseListener.Instance;
        var kings = PvcResponseHandler.Instance;
        switch ((ServerHelper.PvcID)args[0])
        {
            case ServerHelper.PvcID.Join:
                // A new battle drops a round end still waiting from before.
                isDoRoundEnd = false;
                listener.buildStart();
                break;
            case ServerHelper.PvcID.Prophesy:
                listener.prophesyResult((short)args[2]);
                break;
            case ServerHelper.PvcID.BuildFinish:
                listener.buildEnd();
                break;
            case ServerHelper.PvcID.BattleInfo:
                // A second report during the wait replaces the counts and starts the wait again.
                isDoRoundEnd = true;
                myCount = (int)args[1];
                enemyCount = (int)args[2];
                lastFrame = LogicTime.frameCount;
                break;
            case ServerHelper.PvcID.LvUp:
                kings.lvUp((byte)args[1], (long)args[2]);
                break;
            case ServerHelper.PvcID.Treatment:
                kings.treatKing((KingBattle.KingPos)args[1], (long)args[2]);
                break;
            case ServerHelper.PvcID.SyncKing:
                break;
            case ServerHelper.PvcID.KingControl:
                kings.kingControl((int)args[1]);
                break;
            case ServerHelper.PvcID.DestoryMonster:
                listener.monsterDestroyed((long)args[1], (int)args[2], (RoundInfoPack)args[3], (int)args[4], (int)args[5], (int)args[6]);
                break;
        }
    }
}
