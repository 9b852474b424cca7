namespace Ostrel.Game;

/// <summary>The heroes, one after another: what each can do, what he wears, and what he costs.</summary>
public partial class UI_Control_HeroWear : UI_Window
{
    private enum BUYTYPE : byte
    {
        JINGPO = 1,
        DIAMOND = 2,
    }

    private const string Stage = "HeroWearRoot";

    public Label heroName;

    /// <summary>Numbers and skills of the hero, on the first page.</summary>
    public UI_FighterFacts introduction;

    /// <summary>Moves everything but the hero and his name, or tells that another hero has come.</summary>
    public EffectHeroWearEquipInAndOut EquipRoot;
    public EffectTweenPosPlay effectTweenPosPlay;

    /// <summary>What he costs, while he isn't the player's.</summary>
    public SceneObject ContainerBuyRoot;
    public Label BuyHeroNeedJingPoLabel, BuyHeroNeedDiamondLabel;

    /// <summary>Asks in which money to pay.</summary>
    public SceneObject ContainerBuyHeroGo;
    public Image SpriteHeroBuyName;
    public Label boughtName;
    public Label LabelHeroBuyJingPo, LabelHeroBuyDiamond;

    private readonly List<MonsterBasic> heroes = [];
    private HeroWearRoot_Controller stage;
    private int currentHeroIndex;
    private bool isEqiupHide;
    private Vector2? dragged;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    private MonsterBasic hero => heroes[currentHeroIndex];

    /// <summary>None while the hero isn't the player's.</summary>
    private HeroEquipmentPack? worn => PlayerManager.Instance.getHeroEquipment(hero.name);

    private static string chosenHeroKey => PlayerManager.myPlayer?.playerID + HeroLobbyController.ChosenHero;

    public static void ToastJingPoLack() => UI_PrefabMgr.showWnd(WND.MSG_JINGPO_LACK);

    public void OnReturnClicked() => UI_PrefabMgr.setState(UISTATE.LOBBY, false);

    /// <param name="step">1 for the next one, -1 for the one before.</param>
    public void SwitchHero(int step)
    {
        currentHeroIndex = (currentHeroIndex + step + heroes.Count) % heroes.Count;
        effectTweenPosPlay.ShowUIEffect();

        // It tells of the hero before.
        EffectMessageGo.Object.Active = false;
        showHero();
        if (worn != null)
        {
            // He stands in the camp from now on. Whoever is shown first because something fits him doesn't.
            Preferences.SetText(chosenHeroKey, hero.name);
        }
    }

    /// <summary>Clears the view of the hero, or brings the rest back.</summary>
    public void LookAtHero()
    {
        isEqiupHide = !isEqiupHide;
        if (isEqiupHide)
        {
            EquipRoot.ShowEffectHide();
        }
        else
        {
            EquipRoot.ShowEffectSeen();
        }
    }

    public void OnHeroStartDrag() => dragged = Touches.Position;

    public void SelfEndDrag() => dragged = null;

    public void AskToBuy()
    {
        SpriteHeroBuyName.Picture = hero.name;
        LabelHeroBuyJingPo.Colour = Styles.Colour(PlayerManager.player.jinPo < hub.herocollectneedspiritsoul ? "bad" : "ink");
        LabelHeroBuyDiamond.Colour = Styles.Colour(PlayerManager.player.diamonds < hub.herocollectneeddiamond ? "bad" : "ink");
        ContainerBuyHeroGo.Active = true;
    }

    public void BuyForSouls()
    {
        if (PlayerManager.player.jinPo < hub.herocollectneedspiritsoul)
        {
            ToastJingPoLack();
        }
        else
        {
            buy(BUYTYPE.JINGPO);
        }
    }

    public void BuyForDiamonds()
    {
        if (PlayerManager.player.diamonds < hub.herocollectneeddiamond)
        {
            UI_ShoppingCenter_Manager.offerDiamonds(Texts.Get("MsgBoxNeedDiaToast"));
        }
        else
        {
            buy(BUYTYPE.DIAMOND);
        }
    }

    protected override void OnCreated()
    {
        stage = UI_PrefabMgr.getPrefabWithName(Stage)!.Copy().Need<HeroWearRoot_Controller>();
        heroes.AddRange(HeroWearRoot_Controller.heroNameList());
        var last = Preferences.GetText(chosenHeroKey);
        currentHeroIndex = hub.HeroNameCurCanWear == "" ? Math.Max(0, heroes.FindIndex(hero => hero.name == last)) : 0;
        // The hub may go before this window.
        var shared = hub;
        Listen(() => ref shared.allGood, _ => refresh());
        Listen(() => ref UIDelegate.Instance.errorResponse, (_, _, _) => refresh());
        this.Ask(new GetHeroEquipments(Lobby.Me), _ => refresh(), quietly: true);
        this.Ask(new GetBackpack(Lobby.Me));
    }

    protected override void OnStarted() => showHero();

    protected override void OnUpdate()
    {
        if (dragged is { } from)
        {
            stage.OnHeroDrag(from, Touches.Position);
            dragged = Touches.Position;
        }
    }

    protected override void OnDestroyed()
    {
        stage.Object.ReleaseNow();
        if (UI_TolvManager.IfAny is { } shared)
        {
            shared.HeroNameCurCanWear = "";
        }
    }

    /// <summary>What he wears and can do comes in with him, also to who had cleared the view.</summary>
    private void showHero()
    {
        isEqiupHide = false;
        EquipRoot.ShowEffectSeen();
        stage.SpwanHero(hero);
        heroName.Text = boughtName.Text = Texts.Get(hero.name);
        BuyHeroNeedJingPoLabel.Text = LabelHeroBuyJingPo.Text = UIManager.amount(hub.herocollectneedspiritsoul);
        BuyHeroNeedDiamondLabel.Text = LabelHeroBuyDiamond.Text = UIManager.amount(hub.herocollectneeddiamond);
        refresh();
    }

    private void buy(BUYTYPE money)
    {
        var wanted = hero.name;
        this.Ask(new BuyHero(LogicTime.frameCount, Lobby.Me, (byte)money, wanted), _ => BuyHeroResponse(wanted));
    }

    private void BuyHeroResponse(string bought)
    {
        ContainerBuyHeroGo.Need<EffectBkgInAndOut>().ShowEffectOut();
        Preferences.SetText(chosenHeroKey, bought);
        UI_TolvManager.ShowEffectContent("UsrAtlas_1", bought, Texts.Get(bought), 0, Texts.Get("HeroPurchaseTitle"));
        refresh();
    }
}
