namespace Ostrel.Game;

/// <summary>Every button and card of the battle screen. Its <see cref="idx"/> says what its gestures do.</summary>
public partial class UI_BattlefieldBtn : Component
{
    public Image Sprite;
    public Label LabelA;

    /// <summary>What the next one costs.</summary>
    public Label LabelB;

    /// <summary>What is left of the cooldown.</summary>
    public ProgressBar Slider;
    public SceneObject goLock, glow;
    public ImageAnimation flash;
    public UI_BtlBtnAni ani;

    /// <summary>The price, or the level.</summary>
    public int numTmp = -1;
    public int numTmpMax;

    /// <summary>Too dear.</summary>
    public bool disableDrag;

    /// <summary>The kind that it builds.</summary>
    public string strName = "";
    public int idx = -1;
    public bool lockedHero = true;

    public bool ClickEnabled => true;

    public void SetActive(bool active, float fCD)
    {
    }

    public void SetIco(string icoName)
    {
    }

    public void SetLabelAB(int number)
    {
    }

    public void SetAsSelected(bool selected)
    {
    }

    public void ShowFlash()
    {
    }

    public void InitCardAni()
    {
    }

    public void UpdateCd()
    {
    }

    public void SetGuideAni(string txt, bool autoClose)
    {
    }

    public void SetGuideAniWait(string txt, float waitTime, bool autoClose)
    {
    }

    public void SetDragAni(string txt, bool autoClose)
    {
    }

    public void HideGuide()
    {
    }
}
