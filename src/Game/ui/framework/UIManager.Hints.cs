/*
 * Opens a small window and fills it with what the caller passes in. Each method goes through hint,
 * which shows the window and returns its component, and does nothing more if there is none. The
 * player's card is the largest: it is closed and opened anew, then filled with the player's
 * numbers and a grid of the kinds he is good at.
 */
namespace Ostrel.Game;

// Small windows that explain what the player points at. Those that a press opens go with its end.
public partial class UIManager
{
    public static void ShowTmpInfo(string str) => hint<UI_Controler_TmpInfo>(WND.HINT_TEXT)?.Show(str);

    public static void OnShowItemHint(string title, string description)
    {
        if (hint<UI_BackPackItemHint>(WND.BACK_PACK_ITEM_HINT) is { } shown)
        {
            (shown.title.Text, shown.content.Text) = (title, description);
        }
    }

    /// <param name="rewardType">1 for diamonds, 2 for spirit souls.</param>
    public static void OnShowChestPreview(byte rewardType, int rewardNum)
    {
        if (hint<UI_ChestPreview>(WND.CHEST_PREVIEW) is not { } shown)
        {
            return;
        }

        // For any other type the picture stays as it is.
        shown.splIco.Picture = rewardType switch { 1 => "zuanshitubiao", 2 => "jingpo", _ => shown.splIco.Picture };
        shown.lblNum.Text = amount(rewardNum);
    }

    public static void OnShowBuildupMonsterHint(string monsterName)
    {
        if (hint<MonsterDetailControll>(WND.BUILDUP_MONSTER_DETAIL) is { } shown)
        {
            // ShowUI takes no argument, so the name has to be set before it is called.
            shown.monsterName = monsterName;
            shown.ShowUI();
        }
    }

    /// <summary>The card of another player.</summary>
    /// <param name="goodatmst">Numbers of the kinds he is good at; not needed with <paramref name="basics"/>.</param>
    /// <param name="onlineState">0 while he is away.</param>
    /// <param name="jointime_">Milliseconds since 1970; 0 outside of a guild.</param>
    public static void ShowPlayerHintInfo(LinkedList<short> goodatmst, byte onlineState, short lv, string playerName, long playerId, int combatPower,
        byte winRate, int mvpLv, int troopslv, int killlv, int woodlv, int spiritlv, string icoName, int vipLv, bool isShowJoinTimeLabel,
        long jointime_, List<MonsterBasic>? basics)
    {
        // An open card is closed first, because showKinds only adds cells and would put these
        // behind those of the player before.
        UI_PrefabMgr.destroyWnd(WND.PLAYER_INFO_HINT);
        if (hint<ItemLongPressShowUI>(WND.PLAYER_INFO_HINT) is not { } card)
        {
            return;
        }

        card.friendId = playerId;
        // A given list wins, even an empty one. Otherwise the numbers are looked up, and null
        // numbers give no kinds.
        showKinds(card.GridGoodMst, basics ?? kindsOf(goodatmst));
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(icoName, card.ImageIcon, card.ImageIconVipFrame, onlineState == 0);
        // Both are needed: a time of 0 hides the label even if the caller wants it. The text below
        // is written in either case.
        card.LabelJoinTime.Object.Active = jointime_ > 0 && isShowJoinTimeLabel;
        var joined = UI_TolvManager.UTCToLocalTimeAndShow(jointime_);
        card.LabelJoinTime.Text = string.Format(Texts.Get("PropJoinOstrelTime"), joined.Year, joined.Month, joined.Day, joined.Hour, joined.Minute);
        UI_Chat_Manager.ShowGoAddFriend(card.goAddFriend, playerId);
        // The name may hold anything its player typed, so it goes through Markup.Literal before it
        // is shown.
        card.LabelName.Text = Markup.Literal(ServerHelper.nameOf(playerId, playerName));
        card.LabelName.Colour = VipInfoHelper.GetInstance().ColourOnPaper(vipLv);
        card.LabelID.Text = $"{playerId}";
        card.LabelXunZhang.Text = UIManager.amount(combatPower);
        card.LabelWinRate.Text = $"{winRate}%";
        (card.LabelMvp.Text, card.LabelTroop.Text, card.LabelKill.Text) = ($"{mvpLv}", $"{troopslv}", $"{killlv}");
        (card.LabelWood.Text, card.LabelSpirit.Text) = ($"{woodlv}", $"{spiritlv}");
    }

    /// <summary>In the order of the game data; a number that is named twice gives two.</summary>
    internal static List<MonsterBasic> kindsOf(LinkedList<short>? numbers) => numbers == null
        ? []
        : [.. ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.SelectMany(kind => numbers.Where(number => number == kind.mID).Select(_ => kind))];

    /// <summary>
    /// Cells already in the grid stay, so a caller that fills it again has to empty it first.
    /// </summary>
    internal static void showKinds(GridLayout grid, List<MonsterBasic> kinds)
    {
        foreach (var kind in kinds)
        {
            var cell = UI_PrefabMgr.getPrefab(WND.ITEM_RANK_GOODSOLIDER).Copy(parent: grid.Object).Need<ItemGoodSoliderManager>();
            cell.basic = kind;
            cell.ShowUI();
        }

        // Once, after the last cell is in.
        grid.LayOut();
    }

    /// <summary>
    /// The window is shown before its component is asked for. Callers must expect null and then
    /// leave the window alone.
    /// </summary>
    private static T? hint<T>(WND type) where T : class
    {
        UI_PrefabMgr.showWnd(type);
        return UI_PrefabMgr.getWndComponent<T>(type);
    }
}
