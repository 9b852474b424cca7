/*
 * Handles taps on the beds and on up to three tools beside the selected one. OnClick_Field selects
 * a bed and, by its level, harvests, offers to unlock, points to the seeds or shows the tools; the
 * L, M and R handlers then act on selField. Orders are held back while waitingNetLogic is set, and
 * their results arrive in OnFarmResult. closeSelection is the common way out: it folds the basket,
 * clears the selection and hides the tools, so whoever wants the basket open must unfold it
 * afterwards.
 */
namespace Ostrel.Game;

// What a tap on a bed leads to: tools for the plant, its fruit, or the price of a locked bed.
public partial class UI_Controler_Planting
{
    private const string ctxNameRemove = "chanchu", ctxNameSpeed = "guangai", ctxNameSpeedBig = "daguangai";
    /// <summary>
    /// The names find the stock in the player's goods, and the ids below go into the SpeedUpField
    /// order. Each pair has to stand for the same prop.
    /// </summary>
    private const string Fertilizer = "s_feiliao", BigFertilizer = "s_highfeiliao";
    private const int FertilizerID = 2, BigFertilizerID = 4;

    /// <summary>So long the small fertilizer rests after it was ordered, and after any answer.</summary>
    private const float AfterOrder = 15, AfterResult = 0.8f;

    private const int StonePage = 1;

    public SceneObject goContext, goCtxL, goCtxM, goCtxR;
    public Image ctxL, ctxM, ctxR;
    public Label ctxLlabel, ctxMname, ctxRname;

    /// <summary>How much fertiliser is left.</summary>
    public Label ctxMlabel, ctxRlabel;

    private int FeiLiaoBaoCount, BigFeiLiaoCount;
    private float fCD_ContexBtnR;

    public void OnClick_Field(UI_PlantingField btn)
    {
        hideInfo();
        if (btn.level is FIELD_STATE.READY or FIELD_STATE.FRUIT_OK)
        {
            showPage(btn.level == FIELD_STATE.FRUIT_OK);
            dlgMaxed = true;
        }
        else
        {
            dlgMaxed = false;
        }

        // The basket above reacts even while an order is under way; selecting and acting on a bed
        // don't.
        if (waitingNetLogic)
        {
            return;
        }

        select(btn);
        goContext.Active = btn.level is not (FIELD_STATE.READY or FIELD_STATE.LOCKED);
        switch (btn.level)
        {
            case FIELD_STATE.LOCKED:
                OnUnlockFieldConfirm(btn);
                break;
            // With bed false only the middle tool shows, and OnClick_M_BTN picks between unlocking
            // and clearing by the level.
            case FIELD_STATE.UNREADY or FIELD_STATE.NEEDREMOVE:
                showTools(bed: false);
                break;
            case FIELD_STATE.READY:
                // Ends with the bed deselected and the basket open, ready for a seed to be
                // dragged.
                OnDlgMinClicked();
                showWay(btn);
                break;
            case FIELD_STATE.FRUIT_OK:
                harvest(btn);
                // Folds the basket that was opened above; tellHarvest opens it again when the
                // fruits arrive.
                closeSelection();
                break;
            default:
                showTools(bed: true);
                break;
        }
    }

    /// <summary>Digs up what still grows.</summary>
    public void OnClick_L_BTN()
    {
        if (selField is { level: >= FIELD_STATE.SEED } field)
        {
            // The question holds on to field itself, because closeSelection empties selField
            // before the player has answered.
            UIManager.Ask(Texts.Get("PlantingConfirmToRmove"), () => clear(field), "PlantingCtxRemove");
        }

        closeSelection();
    }

    /// <summary>Much fertilizer, or whatever a bed without a living plant needs.</summary>
    public void OnClick_M_BTN()
    {
        if (waitingNetLogic || selField is not { } field)
        {
            return;
        }

        // The level is looked at on the press and not when the tools were opened, as the plant may
        // have moved on since. While it grows, the tools stay open for another dose.
        if (field.isGrowing)
        {
            fertilize(field, BigFertilizerID, BigFeiLiaoCount, "NoMoreBigFertilizer");
            return;
        }

        // The local field outlives the cleared selection. A plant that has ripened meanwhile
        // matches neither case below, so the press merely closes the tools.
        closeSelection();
        if (field.level == FIELD_STATE.UNREADY)
        {
            unlock(field);
        }
        else if (field.level == FIELD_STATE.NEEDREMOVE)
        {
            clear(field);
        }
    }

    /// <summary>A little fertilizer.</summary>
    public void OnClick_R_BTN()
    {
        if (waitingNetLogic || fCD_ContexBtnR > 0 || selField is not { } field)
        {
            return;
        }

        if (!field.isGrowing)
        {
            closeSelection();
            if (field.level == FIELD_STATE.FRUIT_OK)
            {
                // It has ripened under the player's hand.
                harvest(field);
            }
        }
        else if (fertilize(field, FertilizerID, FeiLiaoBaoCount, "NoMoreFertilizer"))
        {
            // Set only if an order went out. OnFarmResult cuts it to AfterResult: an answer after
            // 2 seconds frees the button at about 2.8 seconds instead of 15.
            fCD_ContexBtnR = AfterOrder;
        }
    }

    /// <summary>A press beside everything.</summary>
    public void OnPress() => closeSelection();

    /// <summary>Nothing shows that it is below the finger but what is selected.</summary>
    public void ClearHover()
    {
        hideInfo();
        foreach (var field in fieldBtns)
        {
            if (field != selField)
            {
                field.SetSelected(false);
            }
        }
    }

    private static void openShop(int page)
    {
        UI_PrefabMgr.setState(UISTATE.SHOPPINGCENTER, false);
        UI_PrefabMgr.getWndComponent<UI_ShoppingCenter_Manager>(WND.SHOPPINGCENTER).Init(page);
    }

    private void select(UI_PlantingField? field)
    {
        // The old bed is switched off before the new one is switched on; in reverse order,
        // choosing the same bed again would leave it unmarked.
        selField?.SetSelected(false);
        selField = field;
        field?.SetSelected(true);
    }

    private void closeSelection()
    {
        dlgMaxed = false;
        // Must come before ClearHover, which spares selField; with none selected it unmarks all
        // beds.
        select(null);
        ClearHover();
        goContext.Active = false;
    }

    private void showTools(bool bed)
    {
        (goCtxL.Active, goCtxR.Active) = (bed, bed);
        (ctxL.Picture, ctxM.Picture, ctxR.Picture) = (ctxNameRemove, bed ? ctxNameSpeedBig : ctxNameRemove, ctxNameSpeed);
        ctxLlabel.Text = ctxMname.Text = Texts.Get("PlantingCtxRemove");
        // Comes last, since it reads the middle picture set above and replaces the middle name for
        // a growing plant.
        showFertilizers();
    }

    private void showFertilizers()
    {
        ctxMlabel.Text = "";
        // The picture tells which tools are up, so that new counts from OnAllGoodsReady don't put
        // a fertilizer label on the remove tool.
        if (ctxM.Picture == ctxNameSpeedBig)
        {
            (ctxMname.Text, ctxRname.Text) = (Texts.Get("s_highfeiliaoselfName"), Texts.Get("s_feiliaoselfName"));
            (ctxMlabel.Text, ctxRlabel.Text) = ($"{BigFeiLiaoCount}", $"{FeiLiaoBaoCount}");
        }
    }

    /// <summary>
    /// Returns true if an order was placed, false if the stock is empty and the shop was offered
    /// instead. The count isn't lowered here; OnAllGoodsReady sets it.
    /// </summary>
    private bool fertilize(UI_PlantingField field, int prop, int count, string noMore)
    {
        if (count > 0)
        {
            order(FIELD_WAITING_LOGIC_TYPE.SPEEDUP, new SpeedUpField(Lobby.Me, field.clno, prop), answer =>
            {
                // The can gets its picture first, because OnFarmResult starts the watering
                // animation.
                field.ani.can.Picture = prop == BigFertilizerID ? ctxNameSpeedBig : ctxNameSpeed;
                OnFarmResult(answer.farm, GoodsAction.DoFarmType.SpeedUp);
            });
            return true;
        }

        closeSelection();
        UIManager.Ask(Texts.Get(noMore), static () => openShop(StonePage), "DiamondLackToShop");
        return false;
    }

    /// <summary>Beds are bought in the order of their levels.</summary>
    private void OnUnlockFieldConfirm(UI_PlantingField btn)
    {
        // With beds locked at levels 10, 15 and 20, only the one at 10 passes. Among equal levels
        // it is the first in fieldBtns.
        if (fieldBtns.Where(static field => field.level == FIELD_STATE.LOCKED).MinBy(static field => field.unlockLv) != btn)
        {
            UIManager.CreatMessageBox(false, Texts.Get("DiamondSelMinOne"), null, 1);
            return;
        }

        if (!UIManager.CheckDiamondEnough(btn.unlockDiamond))
        {
            UI_ShoppingCenter_Manager.offerDiamonds(ask("DiamondConfirmCharge"));
            return;
        }

        UIManager.Ask(ask("DiamondConfirmLabel"), () => unlock(btn));

        string ask(string key) => string.Format(Texts.Get(key), UIManager.amount(btn.unlockDiamond), Texts.Get("DiamondConfirmTypeUnlock"));
    }
}
