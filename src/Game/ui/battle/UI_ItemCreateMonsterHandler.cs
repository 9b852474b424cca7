namespace Ostrel.Game;

/// <summary>A kind of creep to send: how many can go now, and how long the next one takes. The first tap chooses it, the next ones send.</summary>
public partial class UI_ItemCreateMonsterHandler : Component
{
    /// <summary>The first entries lie in the upper half of the list.</summary>
    private const int FirstOfLowerHalf = 13;

    public SceneObject Cover, lockCover;

    /// <summary>On the chosen one: the next tap sends it.</summary>
    public SceneObject goSend;

    /// <summary>From when on it can go.</summary>
    public Label lblRound;

    /// <summary>How many can go now.</summary>
    public Label LabelB;

    /// <summary>In lumber; its colour says whether the player has so much.</summary>
    public Label price;

    /// <summary>It can't be used now.</summary>
    public SceneObject shade;
    public Image ico;
    public ProgressBar cdSlider;

    public UI_WndWoodMonsterControler host;
    public string strIcoName = "";
    public int pricePer, unLockRound, itemIdx;
    public bool btnLocked;
    public bool selected;

    private int numToCreateAll, remainNum;
    private float cdPerNum, timeAll;
    private bool disabled_;

    public int available => remainNum;

    /// <summary>Seconds until all are back.</summary>
    public float remainTime { get; private set; }

    public void Init(int index, string icoName, int price, int numToCreate, int cdMs, int unlockRound, int myWoodNum)
    {
        (itemIdx, strIcoName, pricePer, unLockRound) = (index, icoName, price, unlockRound);
        numToCreateAll = numToCreate;
        cdPerNum = cdMs / 1000f;
        timeAll = cdPerNum * numToCreate;
        btnLocked = lockCover.Active = unlockRound > 1;
        goSend.Active = !btnLocked;
        lblRound.Text = string.Format(Texts.Get("lblWave"), unlockRound);
        ico.Picture = icoName;
        this.price.Text = UIManager.amount(price);
        cdSlider.Value = 0;
        showNumber(numToCreate);
        showWhetherPaid(myWoodNum);
        SetAsSelected(false);
        setDisable(false);
    }

    public void unlock()
    {
        btnLocked = lockCover.Active = false;
        goSend.Active = true;
    }

    public void SetAsSelected(bool selected) => Cover.Active = this.selected = selected;

    public void showWhetherPaid(int lumber) => price.Colour = lumber < pricePer ? host.invalidColor : Vector4.One;

    public void setDisable(bool disable) => shade.Active = disabled_ = disable;

    public void OnTap()
    {
        if (disabled_ || ComputeContext.battleManager._replay || strIcoName.Length == 0 || !host.Alive())
        {
            return;
        }

        if (selected && !btnLocked && PlayerManager.player is { } player)
        {
            if (player.lumbers < pricePer)
            {
                UIManager.ShowAlertMsgAtCenter(UIManager.shortageText("NeedMoreWood", pricePer), true);
            }
            else if (OnCreateWoodMonster())
            {
                View.PlayerManager.Instance.CurrentPlayer?.onUICreateSummonerEvent(strIcoName);
                host.OnSendWoodMonsterOk(strIcoName);
            }
        }

        host.OnItemClicked(this, false, 0);
    }

    /// <summary>A record sends one; the creep itself comes from there, too.</summary>
    public void replayPress()
    {
        if (strIcoName.Length > 0 && host.Alive())
        {
            OnCreateWoodMonster();
            host.OnItemClicked(this, true, itemIdx < FirstOfLowerHalf ? 0 : 1);
        }
    }

    /// <summary>Takes one from the stock.</summary>
    public bool OnCreateWoodMonster()
    {
        if (remainNum < 1)
        {
            return false;
        }

        showNumber(remainNum - 1);
        remainTime += cdPerNum;
        return true;
    }

    /// <summary>Sent at these times, in milliseconds. Some of them may be back by now.</summary>
    internal void takeSent(IEnumerable<long> times, long now)
    {
        var last = now;
        foreach (var time in times.Order())
        {
            UpdateCD((time - last) / 1000f);
            OnCreateWoodMonster();
            last = time;
        }

        UpdateCD((now - last) / 1000f);
    }

    /// <summary>They come back one by one, and all together when the whole time has passed.</summary>
    public void UpdateCD(float seconds)
    {
        if (remainTime <= 0)
        {
            return;
        }

        remainTime -= seconds;
        if (remainTime <= 0)
        {
            remainTime = 0;
            showNumber(numToCreateAll);
            cdSlider.Value = 0;
            return;
        }

        var elapsed = timeAll - remainTime;
        showNumber((int)(elapsed / cdPerNum));
        cdSlider.Value = elapsed < cdPerNum ? (cdPerNum - elapsed) / cdPerNum : 0;
    }

    private void showNumber(int number)
    {
        if (remainNum != number || LabelB.Text.Length == 0)
        {
            remainNum = number;
            LabelB.Text = $"x{number}";
        }
    }
}
