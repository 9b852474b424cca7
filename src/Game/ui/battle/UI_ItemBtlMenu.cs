namespace Ostrel.Game;

/// <summary>One thing that can be done with a unit.</summary>
public partial class UI_ItemBtlMenu : Component
{
    private const float GuideSeconds = 6;

    public enum EM_ITEM_TYPE
    {
        UNKNOWN = 0,
        INFO = 1,
        SALE = 2,
        UPGRADE = 3,
        MOVE = 4,
    }

    public Image Sprite;

    /// <summary>The price of an upgrade, or what a sale brings.</summary>
    public Label? LabelA;

    /// <summary>The army that a hero's next level takes. It shows while the player's is smaller.</summary>
    public Label? army;
    public EM_ITEM_TYPE type;

    /// <summary>With the lock the item does nothing; the arrow says that the upgrade can be paid.</summary>
    public SceneObject? goGuideAni;
    public SceneObject goLock;
    public SceneObject? arroAni;

    public UI_Controler_BattleField? host;
    public string strName = "";
    public bool moneyEnough = true;
    public int needMoneyNum, neededArmy;
    public int srcMonsterId;

    /// <summary>How an upgrade's price looks that one can pay.</summary>
    private Vector4? payable;

    /// <summary>Gold and army change while the menu is open.</summary>
    public void ShowWhetherPaid(int gold, int troops, Vector4 tooDear)
    {
        if (type == EM_ITEM_TYPE.UPGRADE && LabelA != null)
        {
            payable ??= LabelA.Colour;
            moneyEnough = gold >= needMoneyNum;
            var isArmyLarge = troops >= neededArmy;
            arroAni?.Active = moneyEnough && isArmyLarge;
            if (army != null)
            {
                army.Object.Active = !isArmyLarge;
                army.Text = UIManager.amount(neededArmy);
                army.Colour = tooDear;
            }

            if (!goLock.Active)
            {
                LabelA.Colour = moneyEnough ? payable.Value : tooDear;
            }
        }
    }

    public void OnClickBtn()
    {
        UI_PrefabMgr.destroyWnd(WND.DETIAL_INFO);
        if (ComputeContext.battleManager._replay || !host.Alive() || goLock.Active)
        {
            return;
        }

        switch (type)
        {
            case EM_ITEM_TYPE.INFO:
                host.OnMenuItemInfoClicked();
                break;
            case EM_ITEM_TYPE.SALE:
                host.OnMenuItemSaleClicked();
                break;
            case EM_ITEM_TYPE.UPGRADE when strName.Length > 0:
                host.OnMenuItemUpgradeClicked(strName, moneyEnough, needMoneyNum, srcMonsterId);
                break;
            case EM_ITEM_TYPE.MOVE:
                host.OnMenuItemMoveClicked();
                break;
        }
    }

    public void OnLongPress()
    {
        if (type == EM_ITEM_TYPE.UPGRADE)
        {
            UIManager.ShowDetialInfo(strName);
        }
    }

    /// <summary>The guide has other plans: neither the thing nor its price counts now.</summary>
    public void Lock()
    {
        goLock.Active = true;
        LabelA?.Colour = Styles.Colour("shaded");
    }

    [NoCaller("for a guide that lets the player read first; today's points at once")]
    public void SetGuideAniWait(string txt, float waitTime, bool autoClose)
    {
        SetGuideAni(txt, autoClose);
        if (waitTime > 0 && goGuideAni.Alive())
        {
            goGuideAni.Need<UI_GuideSign>().PointAfter(waitTime);
        }
    }

    public void SetGuideAni(string txt, bool autoClose)
    {
        if (!goGuideAni.Alive())
        {
            return;
        }

        goGuideAni.Active = true;
        UI_BattlefieldBtn.write(goGuideAni, txt);
        if (autoClose)
        {
            TaskManager.addTask(GuideSeconds, () =>
            {
                if (goGuideAni.Alive())
                {
                    goGuideAni.Active = false;
                }
            });
        }
    }
}
