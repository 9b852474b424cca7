namespace Ostrel;

/// <summary>One lumberjack. It adds lumber to its owner at a fixed interval of logic time.</summary>
public sealed partial class Sprite
{
    /// <summary>
    /// A server allows half a minute until it hears of a new lumberjack, and counts no wood that he has cut before. What is left of it is for the way of
    /// the news when the link is back.
    /// </summary>
    private const int LongestUnheardMS = 25_000;

    public int spriteID;
    public Player player;

    /// <summary>The logic frame up to which lumber was credited.</summary>
    internal int lastCutFrame;

    /// <summary>Its place in the scene, kept for the view.</summary>
    public Vector3 position, angles;

    private SpriteInfo? spriteInfo;

    /// <summary>He was hired on a dead link, and the server can't know of him yet.</summary>
    private bool isUnheardOf = !BattleMode.pvc && ComputeContext.battleManager is { _replay: false, networkDisconnected_: true };
    private readonly int lastUnheardFrame = LogicTime.frameCount + FrameManager.msToFixedFrames(LongestUnheardMS);

    public Sprite(int spriteID, Player player)
    {
        this.spriteID = spriteID;
        this.player = player;
        lastCutFrame = LogicTime.frameCount;
    }

    /// <summary>The check of one logic frame.</summary>
    public void computeLumbers()
    {
        if (player == null)
        {
            Logger.Assert(false, "Player is null");
            return;
        }

        var now = LogicTime.frameCount;
        if (BattleMode.pvc && Battle.Current.isCountPaused)
        {
            lastCutFrame = now;
            return;
        }

        isUnheardOf &= ComputeContext.battleManager.networkDisconnected_;
        if (isUnheardOf && now > lastUnheardFrame)
        {
            lastCutFrame = now;
            return;
        }

        spriteInfo ??= ComputeContext.scriptDataManager.scriptData.spriteInfo;
        if ((now - lastCutFrame) * ComputeContext.FIX_UPDATE_TIME < spriteInfo.cutLumberIntervalMS)
        {
            return;
        }

        var lumber = player.cutLumberPerTimes;
        player.changeLumber(lumber, false, false);
        if (BattleMode.pvc)
        {
            player.totalCutLumbers += lumber;
        }

        lastCutFrame = now;
        if (player.isMyPlayer && !ComputeContext.battleManager.networkDisconnected_)
        {
            player.postMsg(MsgDir.Logic2UI, MsgID.FellerFlyNum, MsgLevel.Effect, false, [spriteID, lumber]);
        }
    }

    /// <summary>
    /// Credits the cuts of a span that the player skipped. What is left of the span counts toward the next cut.
    /// </summary>
    public void cutLumber(int intervalMS)
    {
        spriteInfo ??= ComputeContext.scriptDataManager.scriptData.spriteInfo;
        int interval = spriteInfo.cutLumberIntervalMS;
        var frameMS = ComputeContext.FIX_UPDATE_TIME;
        var now = LogicTime.frameCount;
        var total = intervalMS + frameMS * (now - lastCutFrame);
        var cuts = interval > 0 ? total / interval : 0;
        var restFrames = (total - cuts * interval) / frameMS;
        lastCutFrame = restFrames > 0 ? now - restFrames : now;
        if (cuts < 1)
        {
            return;
        }

        var lumber = cuts * player.cutLumberPerTimes;
        player.changeLumber(lumber, false, true);
        player.totalCutLumbers += lumber;
    }
}
