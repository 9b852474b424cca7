using DoFarmType = Ostrel.Game.GoodsAction.DoFarmType;

namespace Ostrel.Game;

/// <summary>The farm: nine beds on which seeds grow by the server's clock, and beside them what there is to plant.</summary>
public partial class UI_Controler_Planting : Component
{
    /// <summary>What a bed shows.</summary>
    public enum FIELD_STATE
    {
        LOCKED,

        /// <summary>The player has its level; the server is asked to open it.</summary>
        UNREADY,
        READY,
        SEED,
        GROWING1,

        /// <summary>Also between two harvests.</summary>
        GROWING2,
        FRUIT_OK,

        /// <summary>It has borne all its fruit.</summary>
        NEEDREMOVE,
    }

    /// <summary>What was ordered last, for the log of an answer that never comes.</summary>
    public enum FIELD_WAITING_LOGIC_TYPE { UNLOCK, DIGUP, PLANT, REMOVE, HARVEST, SPEEDUP }

    /// <summary>The panel about a plant rises with its crown.</summary>
    private const int RisePerStage = 13;

    private static readonly int[] farmCommands =
        [PlantSeed.ID, GetFarms.ID, HarvestField.ID, ClearField.ID, UnlockField.ID, DigUpField.ID, SpeedUpField.ID];

    /// <summary>In the order of their numbers.</summary>
    public UI_PlantingField[] fieldBtns = [];

    /// <summary>What is said of the selected plant.</summary>
    public SceneObject goFieldInfoPan;
    public ProgressBar pb;
    public Label pbText, infoName, infoDis;
    public Image infoIco;

    /// <summary>The wind over the fields.</summary>
    public SceneObject goBkgAni;

    /// <summary>Heard when the farm opens.</summary>
    public SoundProvider soundA;

    private UI_PlantingField? selField;

    /// <summary>The plant whose panel is open.</summary>
    private UI_PlantingField? infoField;

    /// <summary>One order at a time.</summary>
    private bool waitingNetLogic;
    private FIELD_WAITING_LOGIC_TYPE? ordered;
    private float waited;

    /// <summary>A list of the beds is on its way, or is to be asked for.</summary>
    private bool isListAsked, isListDue;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    /// <summary>From the largest unit that counts down to seconds.</summary>
    public static string getTimeResult(int sec)
    {
        (int size, string tag)[] units = [(86400, "TimeDayTag"), (3600, "TimeHourTag"), (60, "TimeMinutesTag"), (1, "TimeSecondsTag")];
        var text = "";
        foreach (var (size, tag) in units)
        {
            if (text != "" || sec >= size || size == 1)
            {
                text += $"{sec / size}{Texts.Get(tag)}";
                sec %= size;
            }
        }

        return text;
    }

    /// <summary>Opens the panel above a plant.</summary>
    public void ShowInfo(UI_PlantingField field)
    {
        infoField = field;
        goFieldInfoPan.Active = true;
        goFieldInfoPan.LocalPosition = field.Object.LocalPosition + field.above.LocalPosition + new Vector3(0, (field.level - FIELD_STATE.SEED) * RisePerStage, 0);
        infoIco.Picture = field.seed;
        infoName.Text = Texts.Get(field.seed + "_tree") + UIManager.remark(string.Format(Texts.Get("PlantingStillCanHarvest"), field.canHarvestTime));
        infoDis.Text = string.Format(Texts.Get(field.seed + "_tree_dis"), field.frutNumPerHarvest, field.InitHarvetTimesConfig);
        showTime();
    }

    /// <summary>Closes it, if it is this one's.</summary>
    public void HideInfo(UI_PlantingField field)
    {
        if (infoField == field)
        {
            hideInfo();
        }
    }

    protected override void OnCreated()
    {
        hideInfo();
        goContext.Active = goDlgMin.Active = harvestTpp.Object.Active = noticetpp.Object.Active = false;
        goNoGoodsSeeds.Active = goNoGoodsFruts.Active = frutOkToSmeltNotice.Object.Active = false;
        showPage(isFruit: false);
        for (var i = 0; i < fieldBtns.Length; i++)
        {
            (fieldBtns[i].clno, fieldBtns[i].ctl) = ((short)(i + 1), this);
            fieldBtns[i].Init();
        }

        Listen(() => ref UIDelegate.Instance.errorResponse, onErrorResponse);
        // The hub may go before this window.
        var shared = hub;
        Listen(() => ref shared.allGood, OnAllGoodsReady);
        Frame.Suspended += onSuspended;
        AtEnd(() => Frame.Suspended -= onSuspended);

        goBkgAni.Active = true;
        UISoundManager._instance?.PlaySoundEffect(soundA);
        this.Ask(new GetBackpack(Lobby.Me), quietly: true);
        beginWait();
        askForList(quietly: false);
    }

    protected override void OnUpdate()
    {
        foreach (var field in fieldBtns)
        {
            if (field.isGrowing && field.frutOkRemainTime > 0 && field.canHarvestTime > 0)
            {
                field.frutOkRemainTime -= Frame.Delta;
                isListDue |= field.frutOkRemainTime <= 0;
            }
        }

        // An answer that got lost must not lock the farm.
        if (waitingNetLogic && (waited += Frame.RealDelta) > hub.timeOfOut)
        {
            Logger.Log($"the farm's server doesn't answer to {(ordered is { } order ? $"{order}" : "its list")}");
            (waitingNetLogic, isListAsked, isListDue) = (false, false, true);
        }

        if (isListDue && !isListAsked && !waitingNetLogic)
        {
            askForList();
        }

        fCD_ContexBtnR -= Math.Min(fCD_ContexBtnR, Frame.Delta);
        showTime();
    }

    private void hideInfo()
    {
        infoField = null;
        goFieldInfoPan.Active = false;
    }

    private void showTime()
    {
        if (infoField != null)
        {
            var left = Math.Max(0, infoField.frutOkRemainTime);
            pb.Object.Active = infoField.isGrowing && left > 0;
            pb.Value = infoField.frutOkAllTime > 0 ? 1 - (left / infoField.frutOkAllTime) : 0;
            pbText.Text = getTimeResult((int)left);
        }
    }

    private void askForList(bool quietly = true)
    {
        (isListAsked, isListDue) = (true, false);
        this.Ask(new GetFarms(Lobby.Me), answer => OnFieldInfoOk([.. answer.farms ?? []]), quietly);
    }

    /// <param name="order">None for the list of all beds.</param>
    private void beginWait(FIELD_WAITING_LOGIC_TYPE? order = null) => (waitingNetLogic, ordered, waited) = (true, order, 0);

    private void order<T, TAnswer>(FIELD_WAITING_LOGIC_TYPE order, Request<T, TAnswer> request, Action<TAnswer> done)
        where T : Request<T, TAnswer>
        where TAnswer : Message<TAnswer>
    {
        beginWait(order);
        this.Ask(request, done);
    }

    private void harvest(UI_PlantingField field) => order(
        FIELD_WAITING_LOGIC_TYPE.HARVEST, new HarvestField(Lobby.Me, field.clno), answer => OnFarmResult(answer.farm, DoFarmType.Harvest, answer.fruits));

    private void clear(UI_PlantingField field) =>
        order(FIELD_WAITING_LOGIC_TYPE.REMOVE, new ClearField(Lobby.Me, field.clno), answer => OnFarmResult(answer.farm, DoFarmType.Clear));

    private void unlock(UI_PlantingField field) =>
        order(FIELD_WAITING_LOGIC_TYPE.UNLOCK, new UnlockField(Lobby.Me, field.clno), answer => OnFarmResult(answer.farm, DoFarmType.Unlock));

    private void onErrorResponse(int cmdID, int errorCode, string msg)
    {
        if (farmCommands.Contains(cmdID))
        {
            isListAsked &= cmdID != GetFarms.ID;

            // The beds aren't as they look. A list opens beds by itself, so the refusal of that would go round and round.
            isListDue |= cmdID is not (GetFarms.ID or UnlockField.ID);
            waitingNetLogic = false;
        }
    }

    /// <summary>Plants grew on while the program slept.</summary>
    private void onSuspended(bool suspended) => isListDue |= !suspended;
}
