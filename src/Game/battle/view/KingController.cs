using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Game;

/// <summary>
/// The view of a king: turns as he does, strikes, casts and falls. The local player's king also takes the buttons of the
/// battle screen, and says who controls him and how he is.
/// </summary>
public sealed partial class KingController : Component
{
    private const float SmallMapScale = 0.9f;

    private KingPos kingPos_;
    private Monster? king_;

    /// <summary>The battle of that king. The scene stands for a while after its end, when the next one may have begun.</summary>
    private Battle? battle;
    private AgentAnimation animation_;
    private KingAttacker attacker_;
    private AgentShadow? shadow_;
    private Vector3 position_;
    private Vector3 eulerAngles_;

    /// <summary>Who controls him, for the name over his head; none while nobody does.</summary>
    private UIManager.KingControlerInfo? kcInfo_;

    /// <summary>The buttons are his.</summary>
    private bool hasButtons;
    private string notifySkillName_ = "";

    /// <summary>The local player was told in this battle what he can do with his king.</summary>
    private bool knowsCommand;

    /// <summary>Who was said to have made him stronger in this round. Computers do so every second, and their news would never leave the picture.</summary>
    private readonly HashSet<(KingMananger.UPKingType type, string name)> strengthTold = [];
    private int strengthRound;

    public KingPos side { get => kingPos_; set => kingPos_ = value; }

    /// <summary>The local player's king is in danger.</summary>
    public static bool showingHPWarning { get; private set; }

    /// <summary>Whoever asks is called only once the battle has this king.</summary>
    private Monster myData_ => king_ ?? throw new InvalidOperationException("The battle has no such king yet");

    private bool isMine => kingPos_ == KingBattle.Instance.myKingPos;
    private static bool isDisconnected => ComputeContext.battleManager.networkDisconnected_;

    /// <summary>The ring below him while he is selected.</summary>
    public AgentShadow getShadow() => shadow_ ??= new AgentShadow(Object, myData_, AgentShadow.kKingScale);

    protected override void OnUpdate()
    {
        if ((king_ ??= bind()) is not { } king || battle != Battle.Current || KingBattle.Instance.curround < 1)
        {
            return;
        }

        if (isMine && !hasButtons && !App.robotTest)
        {
            hasButtons = true;
            registerClickEvent();
        }

        if (!isDisconnected)
        {
            if (king.updateUIAngle(ref eulerAngles_))
            {
                Object.Angles = eulerAngles_;
            }

            showController();
        }

        if (isMine)
        {
            updateButtonState(KingBattle.Instance.curround);
            showSkill();
            endWarning();
        }

        king.readMsgs(MsgDir.Logic2UI, isDisconnected ? lostMessages : messages, this);
        aim();
    }

    protected override void OnDisabled()
    {
        endBattle();
        if (hasButtons)
        {
            hasButtons = false;
            unregisterClickEvent();
        }

        if (isMine)
        {
            showingHPWarning = false;
        }
    }

    protected override void OnDestroyed() => battle?.setKingTransform(kingPos_, null);

    /// <returns>None while the battle has no such king.</returns>
    private Monster? bind()
    {
        if (KingBattle.Instance.getKingMonster(kingPos_) is not { } king)
        {
            return null;
        }

        battle = Battle.Current;
        Battle.Current.setKingTransform(kingPos_, Object);
        animation_ = new AgentAnimation(Need<ModelAnimation>(), KingAttacker.AttackAnimationNames);
        attacker_ = Object.Add<KingAttacker>();
        attacker_.init(king, animation_);
        if (SceneSwitcher.is1V1)
        {
            Object.LocalScale *= SmallMapScale;
        }

        if (king.updateUIPosition(ref position_))
        {
            Object.Position = position_;
        }

        eulerAngles_.Y = Object.Yaw;
        king.saveRenderBounds(Need<Renderer>(), Object);
        makeTouchable(king.position.boundsExtends);
        findEmitters();
        return king;
    }

    private void makeTouchable(Vector3 extends)
    {
        var size = Object.WorldScale.Y;
        var body = Object.Add<CapsuleCollider>();
        body.Radius = Math.Min(extends.X, extends.Z) / size;
        body.Height = extends.Y * 2 / size;
        body.Centre = new Vector3(0, extends.Y / size, 0);
    }

    private void showController()
    {
        if (kcInfo_ == null || !CameraHelper.kVisibleDetector.Alive())
        {
            return;
        }

        kcInfo_.playerNick = KingBattle.Instance.getPlayerName(kcInfo_.playerId);
        if (kcInfo_.playerNick == "")
        {
            kcInfo_ = null;
        }
        else
        {
            CameraHelper.kVisibleDetector.worldToScreenPoint(myData_.transformPosition + new Vector3(0, myData_.headerYOffset, 0), ref kcInfo_.position);
        }

        UIManager.SetKingControlerInfo(kcInfo_);
    }

    private void showSkill()
    {
        if (KingMananger.Instance.getSkillName(kingPos_, KingBattle.Instance.curround) is { } name && name != notifySkillName_)
        {
            notifySkillName_ = name;
            UIManager.SetKingSkillIco(name);
        }
    }

    private static bool isFighting => KingBattle.Instance.step == (byte)RoundStep.Battle;

    /// <summary>The danger is over when nobody comes for him any more.</summary>
    private void endWarning()
    {
        if (showingHPWarning && (isDisconnected || !isFighting
            || KingBattle.Instance.getGoingToKingCountByPlayerPos(PlayerManager.player.position) < 1))
        {
            showHPWarning(false);
        }
    }

    private void showHPWarning(bool warning)
    {
        if (showingHPWarning == warning)
        {
            return;
        }

        showingHPWarning = warning;
        UIManager.SetKingHpWarning(warning, this);
        if (warning)
        {
            PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.RepKingView, MsgLevel.Effect, true);
        }
    }
}
