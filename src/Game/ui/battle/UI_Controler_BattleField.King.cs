namespace Ostrel.Game;

// The king's life, his tools, and the switch between them and the build cards.
public partial class UI_Controler_BattleField
{
    private const uint DefaultKingHp = 5000;

    /// <summary>The kings' full life, as far as it is known before the screen opens.</summary>
    public static uint kingHpMaxInit = DefaultKingHp;

    /// <summary>The king's tools are shown, not the build cards.</summary>
    public static bool kingModeStore;

    public UI_BattlefieldBtn btnKing, btnKingSkill, btnKingTreatment, btnKingLife, btnKingAtk, btnKingRecovery;
    public SceneObject btnSwitchHomeAndKing, goCatchKingCtlNoticeIco, selfKingControlingTag, goKingHpWarning;
    public Image modeBtnSpl;
    public Label modeBtnWord;
    public TweenPosition kingToolFoldTween, monsterToolFoldTween;
    public TweenPosition[] kingToolsAniTppList;
    public TweenAlpha[] kingToolsAniTaaList;
    public SceneObject tsKingPbPin;

    /// <summary>By west and east; the bars by own and other side.</summary>
    public Label lblLKingHP, lblRKingHP;
    public ProgressBar hpKingL, hpKingR;

    public string kingSkillName = "";
    public int kingCurHpLv = -1, kingCurAtkLv = -1, kingCurRecLv = -1;
    public KingInfo kinfo;
    public King _myKing;
    public bool heroBtnShow, kingBtnShow, homeAndKingToolsTweeing, HealBtnAniShow;

    public void OnClickGetKingControl()
    {
    }

    public void OnClickKingTreatment()
    {
    }

    public void OnClickKingIncreaseAtk()
    {
    }

    public void OnClickKingIncreaseRecovery()
    {
    }

    public void OnClickKingIncreaseLife()
    {
    }

    public void OnPressKingSkill()
    {
    }

    public void OnReleaseKingSkill()
    {
    }

    public void SwitchMode()
    {
    }

    public void SetKingMode(bool kingMode)
    {
    }

    public void OnKingToolFoldTweenFinish()
    {
    }

    public void SetKingSkillIco(string name)
    {
    }

    public void SetCatchKingControlNoticIcoVisable(bool visible)
    {
    }

    public void SetTreatKingTrigered(long playerId)
    {
    }

    public void SetHealBtnAnimation(bool show)
    {
    }

    public void SetKingHp(int kingPos, uint curValue, uint maxValue)
    {
    }

    /// <summary>In each frame while the own king lives.</summary>
    public void UpdateMyKingInfo()
    {
    }

    public void OnTeamMateUpKing(KingMananger.UPKingType type)
    {
    }

    public void OnClickKingHpSuccess()
    {
    }

    public void OnClickKingAtkSuccess()
    {
    }

    public void OnClickKingRecSuccess()
    {
    }
}
