/*
 * Passes calls from the battle, the guide and records on to the parts of the battle screen, which
 * keep the state behind these names. Instance members need their part to be set; the static ones
 * can be asked without holding a screen, and kingModeStore answers false when there is no battle.
 * SetKingHp is the one method that serves two parts, since one report of a king's life concerns
 * both the bars and the tools. The OnClickKing...Success methods go to tuhook instead of a part,
 * and read it at each call because FiniGuide puts a new hook in its place.
 */
namespace Ostrel.Game;

// The names by which the battle, the guide and records know the screen, and which part does it.
public partial class UI_Controler_BattleField
{
    /// <summary>The king's tools are shown, not the build cards.</summary>
    public static bool kingModeStore => UI_PrefabMgr.isBattle()?.modes.isKing == true;

    /// <summary>Who sits at the table, 0 for nobody. It is known until the next battle.</summary>
    public static long[] tablePlayerIds => seats.players;

    // Round and time.
    public int roundCountDown => clock.secondsLeft;
    /// <summary>
    /// OnBuildStart sets it from the level of the round, together with an unknown countdown.
    /// countDown reads it so that the reminders for beginners come in wave 1 only.
    /// </summary>
    public int waveIdx => clock.wave;
    public bool announcesRound => rounds.isAnnouncing;

    // What is told.
    public void AddAlertMsg(string title, string? text, int vipLevel) => lines.Tell(title, text, vipLevel);

    public void OnAlertMsg(string text) => lines.ShowNote(text);

    public void closeAlertMsg() => lines.HideNote();

    /// <summary>
    /// The sign stands for the broken link, so the value is turned round: online = false shows it.
    /// OnCreated calls this once as well, because the link may be lost before the screen exists.
    /// </summary>
    public void SetOnlineNotice(bool online) => lines.offline.Active = !online;

    /// <summary>
    /// Of the message only its type is passed on; what was said comes from the chart.
    /// </summary>
    public void WorldChartResponse(MessagePack message, ChartPack chart) => lines.ShowLobby(message.messagetype_, chart);

    // Players, words, pause and the way out.
    public UI_BattlefieldBtn goInfoBtn => players.button;
    /// <summary>
    /// Read through players.table, so that table has to exist before anyone asks for its lines.
    /// </summary>
    public UI_InfoPanLine[] infoPanList => players.table.infoPanList;
    /// <summary>
    /// While this is true, OnUpdate lets the table follow the battle in each frame, and the back
    /// key closes the table before it looks at anything else below it.
    /// </summary>
    public bool infoPanVisable => players.isOpen;

    public void SwitchInfoPan() => players.Switch();

    [NoCaller("for a guide that opens the table itself")]
    public void onShowInfoPan() => players.Show();

    public void onHideInfoPan() => players.Hide();

    /// <summary>
    /// The explanations are reached by a static call, so the screen hands itself over with the
    /// button's index and picture name.
    /// </summary>
    public void OnShowTmpInfo(int btnIdx, string icoName) => ButtonExplanations.Show(this, btnIdx, icoName);

    public void OnTextChatBtnClicked() => words.Open();

    public void OnPausedBtnClicked() => pause.Switch();

    public void OnExitBtnClicked() => pause.AskToLeave();

    /// <summary>
    /// Goes straight to pause.Leave with the answer, without the question that OnExitBtnClicked
    /// asks through AskToLeave.
    /// </summary>
    [NoCaller("answers for the player where no question stands")]
    public void ExitConfirmMsgBoxResult(bool ok) => pause.Leave(ok);

    // Cards and what they build.
    public UI_BattlefieldBtn btnRandom => cards.prophecy;
    public UI_BattlefieldBtn btnChooseHero => cards.hero;
    public UI_BattlefieldBtn[] btnCreatMonster => cards.cards;
    /// <summary>
    /// Setting it has an effect on the screen: followPlayer shows new gold and lumber, and what
    /// they allow, only while this is true. The army is followed either way.
    /// </summary>
    [NoCaller("tells tests that the cards are dealt")]
    public bool ProphesyResultReady { get => cards.isReady; set => cards.isReady = value; }
    /// <summary>
    /// May be null, so callers test it first, as CloseChoices and closeSheet do.
    /// </summary>
    public UI_WndHeroController? chooseHeroCtl => building.heroes;

    public void OnClickRandomCard() => cards.Draw();

    public void SetChooseHeroBtnIcoName(string icoName) => cards.SetHero(icoName);

    public Vector2 GetMonsterBuildBtnScreenPos(int btnIdx, out SceneObject? ts) => cards.PixelOf(btnIdx, out ts);

    public int getBtnIdxFromName(string monsterName) => cards.Find(monsterName);

    public bool CheckDragValidForArea() => building.SeesArea();

    public void OnDragCreatMonster(string mstName, int uiBtnId) => building.DropFighter(mstName, uiBtnId);

    public void OnFastCreatMonster(string mstName, bool isHero, int uiBtnId) => building.BuildAnywhere(mstName, isHero, uiBtnId);

    /// <summary>
    /// mst may be null, so btnID is what tells which button the answer belongs to.
    /// </summary>
    public void OnDragCreateMonsterResult(int btnID, Monster? mst) => building.OnBuilt(btnID, mst);

    public void OnClickOpenHeroWnd() => building.OpenHeroes();

    public void LoadChooseHeroWnd() => building.LoadHeroes();

    public void OnClickFastReady() => building.HurryUp();

    // Lumberjacks, axes and food.
    public UI_BattlefieldBtn btnFarmer => economy.farmer;
    public UI_BattlefieldBtn btnWood => economy.wood;
    public UI_BattlefieldBtn btnPopulation => economy.population;

    public static bool checkFarmerValid() => UI_BtlEconomy.CanHire();

    [NoCaller("for a tip about axes, as there is one about lumberjacks")]
    public static bool checkWoodValid() => UI_BtlEconomy.CanSharpen();

    [NoCaller("for a tip about food, as there is one about lumberjacks")]
    public static bool checkClickPopulationValid() => UI_BtlEconomy.CanFeed();

    public void OnClickFarmer() => economy.Hire();

    public void OnClickWood() => economy.Sharpen();

    public void OnClickPopulation() => economy.Feed();

    public void OnAlertPopuLack() => economy.PointToFood();

    // Creeps.
    public UI_BattlefieldBtn btnOpenWoodMonsterWnd => creeps.button;
    /// <summary>
    /// May be null, so test it before use.
    /// </summary>
    [NoCaller("tells tests whether the creeps are open")]
    public UI_WndWoodMonsterControler? wnd_wood_controller_ => creeps.window;

    public void OnClickOpenWoodMonsterWnd() => creeps.Open();

    public void OnNoticeWoodMonsterLaunched() => creeps.OnSent();

    // A unit's menu.
    public UI_BtlCondition? condition => menu.condition;
    public List<SceneObject> menu_itemList => menu.items;
    public UI_ItemBtlMenu? menuUpItem => menu.firstUpgrade;

    /// <param name="salePrice">0 for a unit that can't be sold.</param>
    /// <param name="dicUpgradeList">Gold by kind; may be none.</param>
    public bool ShowMenu(int monsterId, int salePrice, Dictionary<string, int>? dicUpgradeList) => menu.Open(monsterId, salePrice, dicUpgradeList);

    public void ShowMonsterCondition(int monsterId) => menu.ShowCondition(monsterId);

    /// <summary>
    /// Closes the menu alone, as countDown does at 0 seconds. Where the details should go too, use
    /// OnMenuCloseClicked(true), as the start of a round and a click on the field do.
    /// </summary>
    public void OnMenuClose() => menu.Close();

    public void OnMenuCloseClicked(bool hideDetialInfo) => menu.CloseWithDetails(hideDetialInfo);

    public void OnMenuItemMoveClicked() => menu.Move();

    public void OnMenuItemInfoClicked() => menu.ShowDetails();

    public void OnMenuItemSaleClicked() => menu.Sell();

    public void OnMenuItemUpgradeClicked(string mstName, bool moneyEnough, int needMoneyNum, int srcMonsterId) =>
        menu.Upgrade(mstName, moneyEnough, needMoneyNum, srcMonsterId);

    // The king.
    public SceneObject btnSwitchHomeAndKing => modes.button;
    public UI_BattlefieldBtn btnKing => kingTools.lead;
    /// <summary>
    /// The one king's button that SetBtnActive gives a waiting time. OnUpdate runs it down by
    /// battleSeconds, so it stands still while training or a record is paused and runs faster in a
    /// faster record.
    /// </summary>
    public UI_BattlefieldBtn btnKingSkill => kingTools.skill;
    /// <summary>
    /// For this and the three upgrades below, the guide has a say in SetBtnActive: a change is made
    /// only if the guide has no opinion (null) or wants the same. With active = true and showHeal =
    /// false the button stays as it was.
    /// </summary>
    public UI_BattlefieldBtn btnKingTreatment => kingTools.heal;
    public UI_BattlefieldBtn btnKingLife => kingTools.health;
    public UI_BattlefieldBtn btnKingAtk => kingTools.attack;
    public UI_BattlefieldBtn btnKingRecovery => kingTools.recovery;

    /// <summary>The camera goes along.</summary>
    [NoCaller("for templates with another switch")]
    public void SwitchMode() => modes.Switch();

    /// <summary>
    /// Takes the mode that is wanted, while SwitchMode names none and depends on the present one.
    /// </summary>
    public void SetKingMode(bool kingMode) => modes.TurnTo(kingMode);

    public void OnClickGetKingControl() => kingTools.Lead();

    public void OnClickKingTreatment() => kingTools.Heal();

    public void OnClickKingIncreaseAtk() => kingTools.RaiseAttack();

    public void OnClickKingIncreaseRecovery() => kingTools.RaiseRecovery();

    public void OnClickKingIncreaseLife() => kingTools.RaiseHealth();

    public void OnPressKingSkill() => kingTools.AimSkill();

    public void OnReleaseKingSkill() => kingTools.CastSkill();

    /// <summary>
    /// The name is also a text key: the explanation of the skill button looks it up, and an empty
    /// name brings the text for a king without a skill.
    /// </summary>
    public void SetKingSkillIco(string name) => kingTools.SetSkill(name);

    public void SetCatchKingControlNoticIcoVisable(bool visible) => modes.ShowAsked(visible);

    /// <summary>
    /// Any player's treatment has the whole table follow, so playerId makes no difference here.
    /// </summary>
    public void SetTreatKingTrigered(long playerId) => players.Follow();

    public void SetHealBtnAnimation(bool show) => kingTools.Warn(show);

    /// <summary>
    /// Called for either king. The bars show both, but the king's tools concern the player's own
    /// king only.
    /// </summary>
    public void SetKingHp(int kingPos, uint curValue, uint maxValue)
    {
        // The position comes as a number, so the player's side is cast to compare them. For a
        // player in the east, a report on the western king gives false and changes the bars alone.
        var isOwn = kingPos == (int)_myPlayer.eastOrWest;
        kingBars.Show((KingBattle.KingPos)kingPos, isOwn, curValue, maxValue);
        if (isOwn)
        {
            // The tools get the present life without the maximum.
            kingTools.OnLife(curValue);
        }
    }

    public void OnTeamMateUpKing(KingMananger.UPKingType type) => kingTools.PointTo(type);

    /// <summary>
    /// Tells the guide which upgrade has succeeded, so that a lesson waiting for it can go on; the
    /// king's tools are not touched. The two methods below do the same for attack and recovery.
    /// </summary>
    public void OnClickKingHpSuccess() => tuhook.kingUpgradedAction(UpKingType.Health);

    public void OnClickKingAtkSuccess() => tuhook.kingUpgradedAction(UpKingType.Attack);

    public void OnClickKingRecSuccess() => tuhook.kingUpgradedAction(UpKingType.Regeneration);
}
