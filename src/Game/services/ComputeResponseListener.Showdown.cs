namespace Ostrel.Game;

public partial class ComputeResponseListener
{
    /// <summary>Main thread: the experience that a battle against the computer earned.</summary>
    public void pvcShowDownRes(int addExp, int exp, int expThr, short level, long op)
    {
        var me = PlayerManager.myPlayer;
        me.exp = exp;
        me.expthr = expThr;
        me.level = level;
        UIDelegate.Instance.pvcShowDownRes(addExp, op);
    }
}
