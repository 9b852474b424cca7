namespace Ostrel.Game;

/// <summary>Shows a fight at a king: on the king himself, and on every unit that has come to one.</summary>
public sealed partial class KingAttacker : Component
{
    private static readonly MsgTable<KingAttacker, MsgID> messages = new MsgTable<KingAttacker, MsgID>()
        .on(MsgID.KingAttackEffect, view => view.strike());

    private Monster myData_;
    private AgentAnimation animation_;
    private int attackRate_;

    public void init(Monster data, AgentAnimation animation) => (myData_, animation_) = (data, animation);

    /// <summary>The fight is over: nobody watches it from close by any more.</summary>
    public void stopZoom() { }

    protected override void OnUpdate()
    {
        if (myData_ is not { isDead: false } || animation_ == null)
        {
            return;
        }

        myData_.readMsgs(MsgDir.Logic2UI, messages, this);
    }

    private void strike()
    {
        if (attackRate_ != myData_.attackRate)
        {
            attackRate_ = myData_.attackRate;
            AgentAnimation.checkAttackPeriod(animation_, myData_, false);
        }

        animation_.attack(0);
    }
}
