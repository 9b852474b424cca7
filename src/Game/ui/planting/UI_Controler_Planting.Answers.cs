/*
 * Turns the server's answers about the beds into what each bed shows. OnFieldInfoOk brings the
 * whole list and OnFarmResult the outcome of one action; both find a bed by its clno, and the
 * records of planted beds go through take, which works out plant, times and stage. DoFarmResult
 * adds the animation and sound of the action. Both entries also clear waitingNetLogic, the flag
 * that holds back taps and drops elsewhere in the class while an order is under way.
 */
using DoFarmType = Ostrel.Game.GoodsAction.DoFarmType;

namespace Ostrel.Game;

// What the server says of the beds.
public partial class UI_Controler_Planting
{
    /// <summary>All beds as they are now. Those that the player's level reaches are opened at once.</summary>
    public void OnFieldInfoOk(List<FarmPack> farmList)
    {
        isListAsked = waitingNetLogic = false;
        var plots = GoodsAction.Instance.getFarmBasicData();
        foreach (var field in fieldBtns)
        {
            field.NoNetLogicData = false;
            // The level needed must be in the field before it is compared with the player's below.
            // A bed without a matching plot keeps the values it had.
            if (Array.Find(plots, plot => plot.clno == field.clno) is { } plot)
            {
                (field.unlockLv, field.unlockDiamond) = (plot.unlocklevel, plot.unlockdiamond);
            }

            if (farmList.Find(farm => farm.clno_ == field.clno) is { } own)
            {
                take(field, own);
            }
            else if (PlayerManager.myPlayer.level >= field.unlockLv)
            {
                open(field);
            }
            else
            {
                field.lblUnLockLv.Text = string.Format(Texts.Get("gameLevelLv"), field.unlockLv);
                field.level = FIELD_STATE.LOCKED;
            }
        }
    }

    public void OnFarmResult(FarmPack farm, DoFarmType actionType, LinkedList<HarvestResultPack>? harvestResult = null)
    {
        UI_Equiment_Manager.instance?.freshTab();
        fCD_ContexBtnR = AfterResult;
        // A clno that no bed has changes no bed, yet the wait still ends below.
        if (Array.Find(fieldBtns, field => field.clno == farm.clno_) is { } field)
        {
            DoFarmResult(field, farm, actionType, harvestResult);
        }

        waitingNetLogic = false;
    }

    /// <summary>
    /// The bed stays UNREADY until the answer makes it READY through OnFarmResult. A tap in the
    /// meantime offers the middle tool, which calls unlock for such a bed.
    /// </summary>
    private void open(UI_PlantingField field)
    {
        field.level = FIELD_STATE.UNREADY;
        this.Ask(new UnlockField(Lobby.Me, field.clno), answer => OnFarmResult(answer.farm, DoFarmType.Unlock), quietly: true);
        if (field.clno == 1)
        {
            UI_PrefabMgr.showWnd(WND.GUIDE_PLANTING);
        }
    }

    /// <summary>The plant and its stage, as a record has them.</summary>
    private void take(UI_PlantingField field, FarmPack farm)
    {
        // Seed id 0, or an id that getSeed has nothing for, counts as an empty bed. The early
        // return leaves the former plant's name and times in the field, so they mean nothing while
        // the level is READY.
        if (farm.seedid_ == 0 || GoodsAction.Instance.getSeed(farm.seedid_) is not { } seed)
        {
            field.level = FIELD_STATE.READY;
            return;
        }

        (field.seed, field.frutNumPerHarvest, field.frutOkAllTime) = (seed.name, seed.quantity, seed.growsec);
        (field.InitHarvetTimesConfig, field.canHarvestTime, field.frutOkRemainTime) = (seed.harvesttimes, farm.remaintimes_, farm.remainsec_);
        var (before, share) = (field.level, (float)farm.remainsec_ / seed.growsec);
        // The first matching arm wins, so a plant without harvests left is NEEDREMOVE even if its
        // time has run out too. A plant harvested before regrows as GROWING2 however long it still
        // takes. Otherwise the share of time left decides: with growsec 900, 600 seconds left give
        // 0.67 and SEED, 450 give 0.5 and GROWING1, 200 give 0.22 and GROWING2.
        field.level = farm switch
        {
            { remaintimes_: < 1 } => FIELD_STATE.NEEDREMOVE,
            { remainsec_: < 1 } => FIELD_STATE.FRUIT_OK,
            _ when farm.remaintimes_ < seed.harvesttimes => FIELD_STATE.GROWING2,
            _ => share > 0.66f ? FIELD_STATE.SEED : share > 0.33f ? FIELD_STATE.GROWING1 : FIELD_STATE.GROWING2,
        };
        // Relies on the declared order of FIELD_STATE. A bed that was below GROWING1 changes
        // without the animation, and so does one that didn't advance.
        if (before >= FIELD_STATE.GROWING1 && field.level > before && field.level <= FIELD_STATE.FRUIT_OK)
        {
            field.ani.PlayLvup();
        }

        if (infoField == field)
        {
            ShowInfo(field);
        }
    }

    private void DoFarmResult(UI_PlantingField field, FarmPack farm, DoFarmType actionType, LinkedList<HarvestResultPack>? harvestResult)
    {
        var sounds = UISoundManager._instance;
        switch (actionType)
        {
            case DoFarmType.Plant:
                take(field, farm);
                // Set after take, so that a new plant starts as SEED whatever share of its time
                // the record gives.
                field.level = FIELD_STATE.SEED;
                field.ani.PlaySmoke();
                sounds?.PlaySoundEffect(sounds.Plant);
                this.Ask(new GetBackpack(Lobby.Me), quietly: true);
                break;
            case DoFarmType.SpeedUp:
                take(field, farm);
                field.ani.PlayWater();
                sounds?.PlaySoundEffect(sounds.Watering);
                this.Ask(new GetBackpack(Lobby.Me), quietly: true);
                // A ripe plant has no use for fertilizer, so the tools vanish; the bed itself
                // stays selected.
                if (field.level == FIELD_STATE.FRUIT_OK)
                {
                    goContext.Active = false;
                }

                break;
            case DoFarmType.Harvest:
                take(field, farm);
                field.ani.PlayLvup();
                sounds?.PlaySoundEffect(sounds.Harvest);
                this.Ask(new GetBackpack(Lobby.Me), quietly: true);
                tellHarvest(field, harvestResult);
                break;
            case DoFarmType.Clear:
                field.level = FIELD_STATE.READY;
                field.ani.PlaySmoke();
                sounds?.PlaySoundEffect(sounds.Uproot);
                break;
            case DoFarmType.Unlock:
                field.level = FIELD_STATE.READY;
                field.ani.PlaySmoke();
                break;
            case DoFarmType.DigUp:
                field.level = FIELD_STATE.READY;
                break;
        }
    }
}
