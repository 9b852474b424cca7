using FIELD_STATE = Ostrel.Game.UI_Controler_Planting.FIELD_STATE;

namespace Ostrel.Game;

/// <summary>A bed of the farm, with what grows on it.</summary>
public class UI_PlantingField : DropPlace, ITouchListener, IDropListener
{
    /// <summary>Each family of seeds has pictures of its own. The first word that a name contains counts.</summary>
    private static readonly string[] names = ["bingshuang", "kuangbao", "shensheng", "suiji", "xuexi", "youhun"];

    /// <summary>From 1 on.</summary>
    public short clno;
    public UI_Controler_Planting ctl;

    public SceneObject locker, bkgSel;
    public Label lblUnLockLv;

    /// <summary>What stands on the bed from the seedling to the withered tree.</summary>
    public Image[] spls = [];
    public UI_Planting_Ani ani;

    /// <summary>A grown tree is touched there, too.</summary>
    public TouchArea crown;

    /// <summary>Where the panel about the plant belongs, for a seedling.</summary>
    public SceneObject above;

    /// <summary>The player's level from which on the bed is free, and what it costs before.</summary>
    public int unlockLv, unlockDiamond;

    /// <summary>Seconds until the fruit is ripe, and those of a whole growth.</summary>
    public float frutOkRemainTime, frutOkAllTime;
    public int canHarvestTime, InitHarvetTimesConfig, frutNumPerHarvest;

    /// <summary>The server hasn't said yet what grows here.</summary>
    public bool NoNetLogicData = true;

    private FIELD_STATE level_;
    private string seedName = "";
    private bool selState;

    public FIELD_STATE level
    {
        get => level_;
        set
        {
            level_ = value;
            locker.Active = value == FIELD_STATE.LOCKED;
            for (var i = 0; i < spls.Length; i++)
            {
                spls[i].Object.Active = i == value - FIELD_STATE.SEED;
            }

            if (value < FIELD_STATE.SEED)
            {
                ctl.HideInfo(this);
            }
        }
    }

    public string seed
    {
        get => seedName;
        set
        {
            seedName = value;
            if (Array.Find(names, value.Contains) is { } family)
            {
                for (var stage = 1; stage <= 3; stage++)
                {
                    spls[stage].Picture = $"{family}_{stage}";
                }
            }
        }
    }

    /// <summary>Something stands here that isn't ripe.</summary>
    public bool isGrowing => level_ is FIELD_STATE.SEED or FIELD_STATE.GROWING1 or FIELD_STATE.GROWING2;

    public void Init()
    {
        (locker.Active, bkgSel.Active) = (false, false);
        foreach (var stage in spls)
        {
            stage.Object.Active = false;
        }
    }

    /// <summary>A bed without a plant can't be selected.</summary>
    public void SetSelected(bool sel)
    {
        selState = sel && level_ >= FIELD_STATE.SEED;
        bkgSel.Active = selState;
        if (selState && level_ <= FIELD_STATE.FRUIT_OK)
        {
            ctl.ShowInfo(this);
        }
    }

    public void OnPress(bool pressed)
    {
        if (pressed)
        {
            bkgSel.Active |= level_ > FIELD_STATE.READY;
            return;
        }

        bkgSel.Active = selState;
        ctl.ClearHover();
    }

    public void OnTap()
    {
        if (!NoNetLogicData)
        {
            ctl.OnClick_Field(this);
        }
    }

    /// <summary>An empty bed lights up below a seed.</summary>
    public void OnDragOver(SceneObject dragged)
    {
        if (level_ == FIELD_STATE.READY && !NoNetLogicData && dragged == ctl.carriedSeed)
        {
            ctl.ClearHover();
            bkgSel.Active = true;
        }
    }

    public void OnDragOut(SceneObject dragged) => bkgSel.Active = selState;

    /// <summary>A seed reaches the bed behind a tree.</summary>
    protected override void OnUpdate() => crown.Enabled = level_ >= FIELD_STATE.GROWING2 && !ctl.carriedSeed.Alive();
}
