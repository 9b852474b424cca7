// The four listener interfaces are named all over the game, so they can be written without their holder.

namespace Ostrel;

/// <summary>
/// The one way between the game and its servers. A request is sent and forgotten; its answer, if any, comes
/// later as a call of a response operation. The listeners are installed once, at start-up.
/// </summary>
public sealed partial class CommandLayer
{
    /// <summary>The steps of a round, as the wire records carry them.</summary>
    public enum RoundStep : byte
    {
        Unknow = 0,
        Join = 1,
        Loading = 2,
        Building = 3,
        BuildEnd = 4,
        Battle = 5,
        PKBuilding = 6,
        PKBuildEnd = 7,
        PK = 8,
        Showdown = 9,
        RoundEnd = 10,
        PKRoundEnd = 11,
        Ready4Showdown = 12,
    }

    private static CommandLayer? ins_;

    private RequestListener? reql_, pvcReql_;
    private ResponseListener? resl_;
    private UIResponseListener? uiResl_;

    public static CommandLayer Instance => ins_ ??= new CommandLayer();

    public void setRequestListener(RequestListener? rl) => reql_ = rl;

    public void setPvcRequestListener(RequestListener? pvcRl) => pvcReql_ = pvcRl;

    public void setResponseListener(ResponseListener? rl, UIResponseListener? uiResl)
    {
        resl_ = rl;
        uiResl_ = uiResl;
    }

    /// <summary>The network's listener, whatever is being played.</summary>
    public RequestListener? getNetRequestListener() => reql_;

    /// <summary>The listener to use now; none while a record is played back, and then nothing is sent.</summary>
    public RequestListener? getRequestListener()
    {
        if (BattleMode.pvc)
        {
            // Whoever plays a battle against the computer back wants no server to answer again.
            return ComputeContext.battleManager.table is { isReplay: true } ? null : pvcReql_;
        }

        return ComputeContext.battleManager._replay ? null : reql_;
    }

    /// <summary>None before the game has begun, and once it has ended.</summary>
    public ResponseListener? getResponseListener() => resl_;

    public UIResponseListener? getUIResponseListener() => uiResl_;
}
