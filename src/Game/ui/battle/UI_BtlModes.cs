namespace Ostrel.Game;

/// <summary>Switches between the build cards and the king's tools: the ones sink below the edge, the others rise in their place.</summary>
public class UI_BtlModes : UI_BtlPart
{
    /// <summary>The button among those that <see cref="ButtonExplanations"/> knows.</summary>
    private const int Number = 19;

    /// <summary>The game has turned by itself while the player's finger was on its way to the button: so long a tap means what stood there before.</summary>
    private const float SurpriseSeconds = 1;

    /// <summary>Where a picture takes longer, as when the game goes to a castle full of fighters, nobody has seen the new button meanwhile.</summary>
    private const float LongestPicture = 0.25f;

    public SceneObject button;
    public Image picture;
    public Label word;

    /// <summary>The player leads the king; somebody asks for him, which is answered in the king's view.</summary>
    public SceneObject leads, isAsked;
    public TweenPosition buildTools, kingTools;

    /// <summary>The king's tools are shown.</summary>
    public bool isKing;
    public bool isTurning;

    /// <summary>The guided first battle shows the hero and who leads the king later, or never.</summary>
    public bool offersHero, offersKing;

    /// <summary>For so long the button takes no tap.</summary>
    private float surprise;

    public void Begin() => kingTools.Object.Active = leads.Active = isAsked.Active = false;

    /// <summary>The camera goes along.</summary>
    public void Switch()
    {
        var toKing = !isKing;

        // Where the guide keeps the player, the camera stays with what it points at.
        if (surprise > 0 || !screen.tuhook.preViewSwitchAction(toKing ? ViewType.King : ViewType.Build))
        {
            return;
        }

        View.PlayerManager.Instance.CurrentPlayer?.onUISwithHomeKingEvent(toKing ? 1 : 0);
        if (toKing)
        {
            screen.CloseChoices();
        }

        TurnTo(toKing);
        surprise = 0;
    }

    public void ShowAsked(bool isShown)
    {
        isAsked.Active = isShown && !isKing;
        screen.kingTools.isAsked.Active = isShown;
    }

    /// <summary>Held, the button tells what it is for.</summary>
    public void Explain() => screen.OnShowTmpInfo(Number, "");

    public void TurnTo(bool king)
    {
        if (king == isKing || !screen.tuhook.preViewSwitchAction(king ? ViewType.King : ViewType.Build))
        {
            return;
        }

        surprise = SurpriseSeconds;
        isTurning = true;
        isKing = king;
        screen.tueffect.onViewSwitch();
        if (king)
        {
            isAsked.Active = false;
            kingTools.Object.Active = true;
            screen.kingTools.Enter();
        }
        else
        {
            // Who turns away from a teammate's question lets him have the king.
            KingController.releaseKingControlIfFlashing();
            buildTools.Object.Active = true;
            screen.kingTools.Calm();
        }

        kingTools.Play(king);
        buildTools.Play(king);
        picture.Picture = king ? "btl_lbl_home" : "btl_lbl_king";
        word.Key = king ? "battle.base" : "battle.king";
        screen.kingTools.lead.Object.Active = king && offersKing;
        screen.cards.hero.Object.Active = !king && offersHero;
    }

    public void OnTurned()
    {
        isTurning = false;
        if (isKing)
        {
            screen.economy.FinishOrders();
            buildTools.Object.Active = false;
            screen.kingTools.Urge();
        }
        else
        {
            kingTools.Object.Active = false;
        }

        screen.tuhook.viewSwitchedAction(isKing ? ViewType.King : ViewType.Build);
    }

    protected override void OnUpdate() => surprise -= Math.Min(Frame.RealDelta, LongestPicture);
}
