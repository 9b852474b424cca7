namespace Ostrel.Game;

// What the VIP levels cost and grant, as the server tells it.
public partial class VipInfoHelper
{
    public const int VipMaxLv = 10;

    /// <summary>Bought diamonds from which on a player holds each level.</summary>
    public int[] Vipdiamond = [];
    public byte[] Vipspeedup = [], Vipexp = [], MonstercollectDisCount = [];

    /// <summary>1 where a level unlocks the first, second or third frame.</summary>
    public byte[] ImgFrame = [], ImghighFrame = [], ImgexpFrame = [];

    /// <summary>All diamonds that the player has bought.</summary>
    public int AllCharge;

    /// <summary>Whoever shows levels learns first what they are.</summary>
    public void Ask(Component window, Action learned) => window.Ask(new GetVipInfo(Lobby.Me), answer =>
    {
        take(answer.info);
        learned();
    });

    private void take(VipInfoPack info)
    {
        table = info;
        Vipdiamond = [.. info.diamond_];
        (Vipspeedup, Vipexp, MonstercollectDisCount) = (info.speedup_, info.exp_, info.monstercollect_);
        (ImgFrame, ImghighFrame, ImgexpFrame) = (info.img_, info.imghigh_, info.imgexp_);
        AllCharge = (int)Math.Min(info.purchasediamonds_, int.MaxValue);
    }

    /// <summary>Everybody has the first one.</summary>
    public bool HasFrame(string frame, int vipLevel)
    {
        byte[][] grants = [[], ImgFrame, ImghighFrame, ImgexpFrame];
        var index = Array.IndexOf(framesVip, frame);
        return index == 0 || (index > 0 && vipLevel < grants[index].Length && grants[index][vipLevel] == 1);
    }

    public int GetVipNext(int selfVip) => Math.Min(selfVip + 1, VipMaxLv);

    /// <summary>From the beginning of a level to the next one; the last one is as long as the one before.</summary>
    public int GetSelfVipNeedDiamond(int selfVip) => selfVip > VipMaxLv ? 0 : Vipdiamond[GetVipNext(selfVip)] - Vipdiamond[GetVipNext(selfVip) - 1];

    public int GetSelfVipHaveDiamondCurLevel(int selfVip) =>
        selfVip > VipMaxLv ? 0 : Math.Min(AllCharge, Vipdiamond[VipMaxLv]) - Vipdiamond[GetVipNext(selfVip) - 1];

    public int GoNextVipNeedCharge(int selfVip) => selfVip == VipMaxLv ? 0 : Vipdiamond[selfVip + 1] - AllCharge;

    /// <summary>The best frame that a level unlocks.</summary>
    public void SetVipClickImage(int idx, Image sprite) =>
        sprite.Picture = framesVip[ImgexpFrame[idx] == 1 ? 3 : ImghighFrame[idx] == 1 ? 2 : ImgFrame[idx] == 1 ? 1 : 0];
}
