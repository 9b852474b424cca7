/*
 * Lists recorded battles: the tabs up to FourAgainstFour ask the server, and Own reads what
 * OwnRecords holds. Out_OnTabClick resets the pager and sets ruleId, which ask sends along and
 * compares again when the answer comes. Both ways end in SaveRecordListInfoAndShowUI, which
 * converts the packs, merges them into records and draws the grid. The last server tab is written
 * to a file for the account, and OnStarted opens it again.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>Battles to watch again: those that the server keeps, by their size, and the last ones of this device.</summary>
public class UI_Record_Manager : Tool_MainTab_Btn
{
    /// <summary>
    /// Tab indices. The first two bound the tabs whose rule id is RL_1V1 plus the index; Own lies
    /// outside that range and has no rule id.
    /// </summary>
    private const int OneAgainstOne = 0, FourAgainstFour = 2, Own = 3;

    public SceneObject GoNoList, GoHaveList;
    public Label LabelNoList;
    public RecordList gridRecord;

    private readonly List<RecordInfo> records = [];

    /// <summary>The size of the battles that are shown; 0 for the player's own.</summary>
    private int ruleId;

    private ScrollViewDragHandler pages => gridRecord.Need<ScrollViewDragHandler>();

    private static UI_TolvManager hub => UI_TolvManager._instance;

    private static string account => PlayerManager.player.playerID.ToString(CultureInfo.InvariantCulture);

    public override void Out_OnTabClick(int idx)
    {
        pages.FirstPageReset(records);
        LabelNoList.Text = Texts.Get(idx == Own ? "record.own.how" : "record.none.how");
        if (idx == Own)
        {
            ruleId = 0;
            var (battles, me) = (OwnRecords.list(), PlayerManager.myPlayer);
            // Only battles seen through this player's eyes take his present data; those with
            // another firstperspective_ stay as they were stored.
            battles.FindAll(battle => battle.firstperspective_ == me.playerID).ForEach(battle => Record.takePlayer(battle, me));
            SaveRecordListInfoAndShowUI(0, battles);
            return;
        }

        (ruleId, hub.lastRepalyWho, hub.RecordRuleId) = (RecordHelper.RL_1V1 + idx, idx, RecordHelper.RL_1V1 + idx);
        // Own has returned above, so only a server tab is remembered for the next opening.
        RecordHelper.createAndWriteRepalyFile(account, hub.isRepay, idx);
        // Nothing is known yet, so the notice for an empty list waits for the answer; show draws
        // the reset list meanwhile.
        GoNoList.Active = false;
        show();
        ask(1);
    }

    public void OnReturnLobbyClicked()
    {
        UIAction.Instance.clearAllCmdResend();
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);
    }

    /// <summary>Fills the list with a hundred battles, for whoever works on it.</summary>
    public void testData()
    {
        const int Many = 100, Fighters = 12, Creeps = 6, Kinds = 10, Fewer = 5;
        var kinds = ComputeContext.scriptDataManager.scriptData;
        // The numbers vary with the id so that rows differ. Id 23 skips 23 % 10 * 12 = 36 monsters
        // and takes 12 - 3 = 9, then skips 3 creeps and takes 6 - 3 = 3.
        SaveRecordListInfoAndShowUI(0, Enumerable.Range(1, Many).Select(id => new RecordPack
        {
            id_ = id,
            ruleid_ = ruleId,
            name_ = $"Wanderer {id}",
            level_ = (short)(12 + (id * 7 % 20)),
            power_ = 1500 + (id * 830 % 9000),
            winrate_ = (byte)(40 + (id * 11 % 35)),
            mvplv_ = id * 5 % 40,
            viplv_ = (short)(id * 3 % 11),
            lastround_ = 10 + (id * 4 % 20),
            roundstep_ = (byte)CommandLayer.RoundStep.Battle,
            rectime_ = DateTimeOffset.UtcNow.AddHours(-id).ToUnixTimeMilliseconds(),
            playermst_ = new(kinds.playerMonsterBasics.Skip(id % Kinds * Fighters).Take(Fighters - (id % Fewer)).Select(static kind => kind.mID)),
            woodmst_ = new(kinds.woodBasics.Skip(id % Kinds).Take(Creeps - (id % Fewer)).Select(static kind => kind.mID)),
        }));
    }

    public void OnScrollViewLoadItem() => ask(pages.currPage);

    protected override void OnCreated()
    {
        pages.onLoadItem += OnScrollViewLoadItem;
    }

    protected override void OnStarted()
    {
        hub.lastRepalyWho = RecordHelper.LoadLastReplayWhoFormFile(account);
        // A stored number outside 0 to 2 opens FourAgainstFour: 3 or -1 becomes 2.
        var tab = hub.lastRepalyWho is >= OneAgainstOne and <= FourAgainstFour ? hub.lastRepalyWho : FourAgainstFour;
        InitTabs(tab);
        Out_OnTabClick(tab);
    }

    private void ask(int page)
    {
        // A copy, since the answer's lambda would otherwise read ruleId as it is by then, and the
        // comparison would be true for any tab.
        var asked = ruleId;
        this.Ask(new GetRecords(Lobby.Me, asked, "", page, App.Instance.logicVersion, Record.Version), answer =>
        {
            // Another list may be open by now.
            if (asked == ruleId)
            {
                GetRecordsResponse(answer.records);
            }
        });
    }

    private void GetRecordsResponse(LinkedList<RecordPack>? answer)
    {
        // A null or empty answer makes this false, so the flags and the file change only when
        // there is something to watch.
        if (answer?.Count > 0)
        {
            (hub.isRepay, hub.isReplayRedDot) = (1, false);
            RecordHelper.createAndWriteRepalyFile(account, hub.isRepay, hub.lastRepalyWho);
        }

        // An empty answer goes on too, since the notice for an empty list is set there.
        SaveRecordListInfoAndShowUI(pages.currPage, answer ?? []);
    }

    private void SaveRecordListInfoAndShowUI(int page, IEnumerable<RecordPack> packList)
    {
        // Must be read before TakePage adds rows. The fade then runs for the first rows of a list
        // and not for each page added below.
        var isNew = records.Count == 0;
        pages.TakePage(records, page, packList.Select(infoOf), static record => record.id_);
        show();
        GoNoList.Active = records.Count == 0;
        if (isNew)
        {
            gridRecord.Need<TweenAlpha>().Restart();
        }
    }

    /// <summary>
    /// A member that isn't copied here keeps its default in the list; the last four are no
    /// constructor arguments and are easily forgotten.
    /// </summary>
    private static RecordInfo infoOf(RecordPack record) =>
        new(record.id_, record.name_, record.lastround_, record.roundstep_, record.rectime_, record.downloadcount_, record.image_,
            record.playermst_, record.woodmst_, record.level_, record.power_, record.winrate_, record.mvplv_)
        {
            viplv_ = record.viplv_,
            ruleid_ = record.ruleid_,
            firstperspective_ = record.firstperspective_,
            duration_ = record.duration_,
        };

    private void show()
    {
        gridRecord.Fill(
            records,
            (Item_RecordController row, RecordInfo record) =>
            {
                row.ShowUI(record);
                // Set at each fill, as a row may be given another battle. Opening Own again
                // rereads OwnRecords and draws what it lists by then.
                row.lost = () => Out_OnTabClick(Own);
            },
            static record => record.id_);
        GoHaveList.Active = records.Count > 0;
    }
}
