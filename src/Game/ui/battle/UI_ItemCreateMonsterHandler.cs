namespace Ostrel.Game;

/// <summary>A kind of creep to send: how many can go now, and how long the next one takes.</summary>
public partial class UI_ItemCreateMonsterHandler : Component
{
    public SceneObject Cover, lockCover;
    public Label LabelB;
    public Image ico;
    public ProgressBar cdSlider;

    public UI_WndWoodMonsterControler host;
    public string strIcoName = "";
    public int pricePer, unLockRound, itemIdx;
    public bool btnLocked;

    public void Init(int index, string icoName, int price, int numToCreate, int cdMs, int unlockRound, int myWoodNum)
    {
    }

    public void SetAsSelected(bool selected)
    {
    }

    public void UpdateCD()
    {
    }

    public void setDisable(bool disable)
    {
    }

    public void replayPress()
    {
    }
}
