namespace Ostrel.Game;

/// <summary>
/// Every button and card of the battle screen. Its <see cref="idx"/> says what it does: 0 is the hero, 1 to 6 are dealt kinds, 7 the
/// player's own one; 8 hires lumberjacks, 9 sharpens axes, 10 buys food; 11 to 16 belong to the king (skill, lead, heal, attack,
/// recovery, health); 17 opens the creeps to send, 20 is a hero to choose, 22 pauses, 23 begins the fight, 26 draws the prophecy,
/// 27 opens the table of players.
/// </summary>
public partial class UI_BattlefieldBtn : Component
{
    private const int Hero = 0;
    private const int LastDealt = 6;
    private const int Own = 7;
    private const int Farmer = 8;
    private const int Wood = 9;
    private const int Population = 10;
    private const int KingSkill = 11;
    private const int KingControl = 12;
    private const int KingTreatment = 13;
    private const int KingAttack = 14;
    private const int KingRecovery = 15;
    private const int KingLife = 16;
    private const int Creeps = 17;
    private const int HeroEntry = 20;
    private const int Pause = 22;
    private const int FastReady = 23;
    private const int Prophecy = 26;
    private const int Players = 27;

    /// <summary>Stands before a price, once there is one.</summary>
    internal const string PriceIcon = "icon_gold";

    public Image? Sprite;
    public Label? LabelA;

    /// <summary>What the next one costs.</summary>
    public Label? LabelB;

    /// <summary>What is left of the cooldown.</summary>
    public ProgressBar? Slider;
    public SceneObject? goLock, glow, flash;

    /// <summary>Over a hero whom the player doesn't own.</summary>
    public SceneObject? padlock;
    public UI_BtlBtnAni? ani;

    /// <summary>The price, or the level.</summary>
    public int numTmp = -1;
    public int numTmpMax;

    /// <summary>Too dear.</summary>
    public bool disableDrag;

    /// <summary>The kind that it builds; empty for none.</summary>
    public string strName = "";
    public int idx = -1;
    public bool lockedHero = true;

    private UI_MaskAnimation? maskAni_;
    private bool clickEnabled = true;
    private SceneObject? cardAni;
    private float cd;
    private float cdMax = 1;

    public bool ClickEnabled => clickEnabled;

    private static UI_Controler_BattleField? ctlBtl => UI_PrefabMgr.isBattle();

    /// <summary>A card that can be dragged into the field.</summary>
    private bool builds => idx is >= Hero and <= Own or HeroEntry;

    /// <param name="fCD">Seconds until it can be used again; 0 for no cooldown.</param>
    public void SetActive(bool active, float fCD)
    {
        // The king's skill comes back when it has recharged, whoever asks.
        if (idx == KingSkill && cd > 0)
        {
            return;
        }

        if (fCD > 0 && Slider != null && !active)
        {
            cd = cdMax = fCD;
            Slider.Value = 1;
        }

        if (goLock.Alive())
        {
            goLock.Active = !active;
        }

        clickEnabled = active;
        if (idx is >= KingAttack and <= KingLife)
        {
            SetAsSelected(active);
        }
    }

    public void UpdateCd(float seconds)
    {
        if (cd > 0)
        {
            cd = Math.Max(0, cd - seconds);
            Slider?.Value = cd / cdMax;
        }
    }

    public void SetIco(string icoName)
    {
        if (idx is > Hero and <= LastDealt)
        {
            maskAni_ ??= add(WND.BTL_BTN_MASK_ANI).Need<UI_MaskAnimation>();
            maskAni_.SetIcon(icoName);
        }

        Sprite?.Picture = icoName;
        if (builds)
        {
            LabelA?.Icon = PriceIcon;
        }

        if (idx == KingSkill)
        {
            SetActive(true, 0);
        }
    }

    public void SetLabelAB(int number)
    {
        if (number != numTmp)
        {
            LabelA?.Text = $"{number}/{numTmpMax}";
            numTmp = number;
        }
    }

    public void SetAsSelected(bool selected)
    {
        if (glow.Alive())
        {
            glow.Active = selected;
        }
    }

    /// <summary>What it built stands in the field.</summary>
    public void ShowFlash()
    {
        if (flash.Alive())
        {
            flash.Active = true;
            Tween.RestartAll(flash);
        }
    }

    /// <summary>Shines on the prophecy.</summary>
    public void InitCardAni()
    {
        if (idx == Prophecy)
        {
            cardAni ??= add(WND.BTL_CARD_ANI);
        }
    }

    /// <summary>A prophecy that can't be drawn doesn't shine.</summary>
    public void ShowCardAni(bool shines) => cardAni?.Active = shines;

    protected override void OnCreated()
    {
        if (!builds && goLock.Alive())
        {
            goLock.Active = false;
        }

        if (Slider != null)
        {
            Slider.Value = 0;
        }

        Get<TouchArea>()?.LongPressed.Add(explain);
    }

    protected override void OnDisabled()
    {
        pressed = false;
        lift(false);
    }

    private SceneObject add(WND template) => UI_PrefabMgr.getPrefab(template).Copy(parent: Object);
}
