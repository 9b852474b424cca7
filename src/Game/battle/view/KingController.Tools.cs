/*
 * Connects the buttons of the battle screen with the local player's king. Clicks arrive as events
 * of UIManager, are checked here and go on to KingBattle as requests; updateButtonState works the
 * other way and switches the buttons by the state of the king. A skill takes two steps: pressing
 * asks for command of the king if nobody has it, letting go casts or starts to aim.
 * confirmBtnFlashing_ in KingBattle says that a mate's request is waiting, and it changes what the
 * control button means.
 */
using ButtonId = Ostrel.Game.UIManager.EM_BATTLEFIELD_BTN_ID;
using LabelId = Ostrel.Game.UIManager.EM_BATTLEFIELD_LABEL_ID;
using UPKingType = Ostrel.KingMananger.UPKingType;

namespace Ostrel.Game;

// The king's buttons on the battle screen.
public sealed partial class KingController
{
    /// <summary>Whether he gives the king to a mate.</summary>
    private UI_MessageBoxBtnHandler? handover;

    private bool isAlone => playsAlone(kingPos_);

    /// <summary>Nobody has to ask for a king whom he plays for alone.</summary>
    internal static bool playsAlone(KingBattle.KingPos side) => ComputeContext.battleManager.table is { } table
        && (side == KingBattle.KingPos.East ? table.eastPlayerCount : table.westPlayerCount) < 2;

    /// <summary>The local player taps his king: he wants to play him.</summary>
    public void onClicked()
    {
        // Before the first round there is nothing to command, and the other side's king isn't his
        // to play.
        if (KingBattle.Instance.curround < 1 || !isMine)
        {
            return;
        }

        // The screen turns to the king even in a record or when a mate commands him. Only the
        // request below depends on that; a controller of 0 means nobody.
        UIManager.SetUIModeGoKing();

        // Whoever watches a record commands nobody.
        if (!ComputeContext.battleManager._replay && KingBattle.Instance.getKingController(kingPos_, KingBattle.Instance.curround) == 0)
        {
            KingBattle.Instance.requestKingControl(kingPos_);
        }
    }

    /// <summary>The screen turns away from the king: a mate who waits for him gets him.</summary>
    public static void releaseKingControlIfFlashing()
    {
        if (KingBattle.Instance.confirmBtnFlashing_)
        {
            endRequest();
            // False gives the king away, as in the answer of the message box, where a yes is
            // passed on turned round.
            KingBattle.Instance.kingControlConfirmed(KingBattle.Instance.myKingPos, false);
        }
    }

    /// <summary>
    /// Notice and flag go together. With the flag left standing, the next click on the control
    /// button would be taken for an answer instead of a request.
    /// </summary>
    private static void endRequest()
    {
        UIManager.SetCatchKingControlNotice(false);
        KingBattle.Instance.confirmBtnFlashing_ = false;
    }

    /// <summary>
    /// Has to be paired with unregisterClickEvent: a controller that stays registered goes on
    /// answering clicks, and one registered twice sends each request twice. A new button needs a
    /// line in both methods.
    /// </summary>
    private void registerClickEvent()
    {
        UIManager.ui_event_KingSkillStart += onKingSkillStart;
        UIManager.ui_event_KingSkillEnd += onKingSkillEnd;
        UIManager.ui_event_KingGetControlClicked += onKingGetControlClicked;
        UIManager.ui_event_KingTreatmentClicked += onKingTreatmentClicked;
        UIManager.ui_event_KingIncreaseLifeClicked += onKingIncreaseLifeClicked;
        UIManager.ui_event_KingIncreaseATK += onKingIncreaseATK;
        UIManager.ui_event_KingIncreaseRecovery += onKingIncreaseRecovery;
    }

    /// <summary>
    /// Removal works because the same named methods are given as above; a lambda written here anew
    /// wouldn't be found.
    /// </summary>
    private void unregisterClickEvent()
    {
        UIManager.ui_event_KingSkillStart -= onKingSkillStart;
        UIManager.ui_event_KingSkillEnd -= onKingSkillEnd;
        UIManager.ui_event_KingGetControlClicked -= onKingGetControlClicked;
        UIManager.ui_event_KingTreatmentClicked -= onKingTreatmentClicked;
        UIManager.ui_event_KingIncreaseLifeClicked -= onKingIncreaseLifeClicked;
        UIManager.ui_event_KingIncreaseATK -= onKingIncreaseATK;
        UIManager.ui_event_KingIncreaseRecovery -= onKingIncreaseRecovery;
    }

    private void onKingIncreaseLifeClicked(object? sender) => upgrade(UPKingType.UpHP);

    private void onKingIncreaseATK(object? sender) => upgrade(UPKingType.UpAttack);

    private void onKingIncreaseRecovery(object? sender) => upgrade(UPKingType.UpRecover);

    private void upgrade(UPKingType type)
    {
        // Too little lumber ends it before any request, and the label names the price, or 0 if
        // none is known for the type.
        if (!KingMananger.Instance.checkLumber(kingPos_, type))
        {
            UIManager.AlertLabel(LabelId.WOOD, ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo.priceOf(type)?.lumber ?? 0);
            return;
        }

        KingBattle.Instance.requestKingPurchase(kingPos_, type, KingMananger.Instance.getPlayerOPSeq());
        // The screen is told of success right after the request, without waiting for an answer.
        // That is why showStronger leaves out the player's own purchases.
        switch (type)
        {
            case UPKingType.UpHP:
                UIManager.OnClickKingHpSuccess();
                break;
            case UPKingType.UpAttack:
                UIManager.OnClickKingAtkSuccess();
                break;
            default:
                UIManager.OnClickKingRecSuccess();
                break;
        }
    }

    private void onKingTreatmentClicked(object? sender)
    {
        // A king at full life needs no treatment, so no request is sent.
        if (myData_.residualHP >= myData_.hp)
        {
            UIManager.AlertLabel(LabelId.NO_NEED_TREATMENT_KING, 0);
        }
        else
        {
            KingBattle.Instance.requestTreatment(kingPos_, myData_);
        }
    }

    /// <summary>Asks for the king, or answers a mate who has asked for him.</summary>
    private void onKingGetControlClicked(object? sender)
    {
        var battle = KingBattle.Instance;
        // With no mate waiting, the click is the player's own wish to command.
        if (!battle.confirmBtnFlashing_)
        {
            battle.requestKingControl(kingPos_);
            return;
        }

        var asker = battle.getPlayerName(battle.controlgraber_);
        // The box answers yes for giving, while kingControlConfirmed takes true for keeping, hence
        // the negation. The box is kept in handover so that endBattle can remove it if it is still
        // open.
        handover = UIManager.CreatMessageBox(true, string.Format(Texts.Get("DeliverConfirm"), asker == "" ? Texts.Get("Teammate") : asker),
            gives => battle.kingControlConfirmed(battle.myKingPos, !gives), 1);
        endRequest();
    }

    /// <summary>
    /// Asks already at the press, so that the king may be his by the time the button is let go and
    /// onKingSkillEnd looks.
    /// </summary>
    private void onKingSkillStart(object? sender)
    {
        var battle = KingBattle.Instance;
        if (canCast() && !battle.hasKingControl(kingPos_, battle.curround) && battle.getKingController(kingPos_, battle.curround) == 0)
        {
            battle.requestKingControl(kingPos_);
        }
    }

    private void onKingSkillEnd(object? sender)
    {
        var battle = KingBattle.Instance;
        if (!canCast())
        {
            return;
        }

        // Somebody else in command earns a label. If nobody is, the request from the press is
        // still on its way, and the click ends in silence.
        if (!battle.hasKingControl(kingPos_, battle.curround) && !isAlone)
        {
            if (battle.getKingController(kingPos_, battle.curround) != 0)
            {
                UIManager.AlertLabel(LabelId.NEED_CONTROL_KING_FIRST, 0);
            }

            return;
        }

        // The quake has no direction, so it goes off and cools down at once. Any other skill that
        // can be cast is aimed first; aim starts its cooldown when the player taps, so giving up
        // costs nothing.
        if (notifySkillName_ == KingMananger.King_QuakeGround)
        {
            coolDown();
            handleQuakeGround(true);
        }
        else
        {
            startAiming();
        }
    }

    /// <summary>The sacrifice begins by itself.</summary>
    private bool canCast() => notifySkillName_ is not ("" or KingMananger.King_Immo);

    /// <summary>
    /// Divided as a float to keep the fraction: 12500 becomes 12.5.
    /// </summary>
    private void coolDown() => UIManager.SetBtnActive(ButtonId.BTN_KING_SKILL, false, KingMananger.Instance.getCDMS(notifySkillName_) / 1000f);

    private void updateButtonState(int round)
    {
        var battle = KingBattle.Instance;
        var lives = !myData_.isDead;
        // Only the status handed out counts here; the returned value isn't used.
        KingMananger.Instance.getSkillStatus(kingPos_, out var skill);
        // Command or playing alone is the same condition that onKingSkillEnd checks, so the two
        // should change together. The logic has the last word through takesSkillOrders.
        var casts = lives && canCast() && skill == KingMananger.KingSkillStatus.Enabled && (isAlone || battle.hasKingControl(kingPos_, round))
            && myData_.getLogicBehaviour<KingControllerLogic>() is { takesSkillOrders: true };
        // A dead king's buttons are all off, whatever else would allow them.
        UIManager.SetBtnActive(ButtonId.BTN_KING_CATCH, lives, 0);
        UIManager.SetBtnActive(ButtonId.BTN_KING_SKILL, casts, 0);
        UIManager.SetBtnActive(ButtonId.BTN_KING_TREATMENT, lives && battle.canTreat(kingPos_), 0);
        UIManager.SetBtnActive(ButtonId.BTN_KING_INCREASE_RECOVERY, lives && KingMananger.Instance.getUPKingStatus(kingPos_, UPKingType.UpRecover), 0);
        UIManager.SetBtnActive(ButtonId.BTN_KING_INCREASE_LIFE, lives && KingMananger.Instance.getUPKingStatus(kingPos_, UPKingType.UpHP), 0);
        UIManager.SetBtnActive(ButtonId.BTN_KING_INCREASE_ATK, lives && KingMananger.Instance.getUPKingStatus(kingPos_, UPKingType.UpAttack), 0);
    }
}
