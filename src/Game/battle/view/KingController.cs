using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Game;

/// <summary>The view of a king: turns as he does, strikes and falls.</summary>
public sealed partial class KingController : Component
{
    private KingPos kingPos_;
    private Monster myData_;
    private AgentAnimation animation_;
    private Vector3 position_;
    private Vector3 eulerAngles_;

    private AgentShadow shadow_;

    /// <summary>The ring below him while he is selected.</summary>
    public AgentShadow getShadow() => shadow_ ??= new AgentShadow(Object, myData_, AgentShadow.kKingScale);

    public KingPos side { get => kingPos_; set => kingPos_ = value; }

    protected override void OnUpdate()
    {
        if (myData_ == null && !bind())
        {
            return;
        }

        if (myData_.isDead)
        {
            animation_.die(1);
            return;
        }

        if (myData_.updateUIAngle(ref eulerAngles_))
        {
            Object.Angles = eulerAngles_;
        }

        animation_.idle(false);
    }

    private bool bind()
    {
        if (KingBattle.Instance.getKingMonster(kingPos_) is not { } king)
        {
            return false;
        }

        myData_ = king;
        animation_ = new AgentAnimation(Get<ModelAnimation>(), null);
        Object.Add<KingAttacker>().init(king, animation_);
        if (SceneSwitcher.is1V1)
        {
            Object.LocalScale *= 0.9f;
        }

        if (king.updateUIPosition(ref position_))
        {
            Object.Position = position_;
        }

        eulerAngles_.Y = Object.Yaw;
        king.saveRenderBounds(Get<Renderer>(), Object);
        return true;
    }
}
