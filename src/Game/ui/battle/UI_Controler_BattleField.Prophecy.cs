/*
 * Forwards the names for cards and prophecy to the cards part, which keeps the state;
 * ProphesyResultReady can also be set from here.
 */
namespace Ostrel.Game;

// The names by which others know the cards and the prophecy.
public partial class UI_Controler_BattleField
{
    public UI_BtlCards cards;

    public UI_BattlefieldBtn btnRandom => cards.prophecy;
    public UI_BattlefieldBtn btnChooseHero => cards.hero;
    public UI_BattlefieldBtn[] btnCreatMonster => cards.cards;
    public int curProphesyIndex => cards.drawn;
    /// <summary>
    /// Once curProphesyIndex reaches it, explanation gives button 26 its text for the maximum.
    /// </summary>
    public int randomCardMax => cards.most;
    public bool RandomCardInited => cards.isDealt;
    public bool ProphesyResultReady { get => cards.isReady; set => cards.isReady = value; }

    public void OnClickRandomCard() => cards.Draw();

    public void SetOwnFighter(string kindName, int price) => cards.SetOwn(kindName, price);
}
