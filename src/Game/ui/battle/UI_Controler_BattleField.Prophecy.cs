namespace Ostrel.Game;

// The draw of the kinds that can be built.
public partial class UI_Controler_BattleField
{
    public UI_BattlefieldBtn btnRandom;
    public TweenAlpha taaBtnCreatMonsters;

    public int curProphesyIndex;
    public int randomCardMax = 10;

    /// <summary>Prophecies that a race still allows; -1 while unknown.</summary>
    public int raceRandomCardMax_ = -1;
    public bool RandomCardInited;

    /// <summary>The cards have kinds; gold and lumber are shown from now on.</summary>
    public bool ProphesyResultReady;

    public void OnClickRandomCard()
    {
    }

    private void SetupProphesyResult(LinkedList<string> monsterNames, int cardNum)
    {
    }

    private void MyBuyPropResult(Goods.GoodsType type, int id, int quantity)
    {
    }
}
