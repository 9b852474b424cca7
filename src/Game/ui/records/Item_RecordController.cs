/*
 * Shows one recorded battle as a row and starts its replay on a click. ShowUI keeps the record in
 * info, which OnPlayBtnClicked needs: before the first ShowUI a click does nothing. When an own
 * battle can't be loaded, the row calls lost, through which UI_Record_Manager opens the list of
 * own battles again.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>A battle of the past: who recorded it, how far it went, and with whom he fought.</summary>
public class Item_RecordController : Component
{
    public Image ImageIcon, ImageIconVipFrame, SpriteXuanZhang;
    public Label LabelLevel, labelName, LabelPower, LabelMvp, LabelWinRate, LabelRound, LabelTime;

    /// <summary>More than fit in can be drawn to the side.</summary>
    public RecordList gridBing, gridWood;

    /// <summary>One of the player's own battles can't be played any more.</summary>
    public Action? lost;

    private RecordInfo? info;

    public void ShowUI(RecordInfo record)
    {
        info = record;
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(record.image_, ImageIcon, ImageIconVipFrame, false);
        labelName.Colour = VipInfoHelper.GetInstance().ColourOnPaper(record.viplv_);
        NameLengthHelper.Show(labelName, record.name_);
        LabelLevel.Text = string.Format(Texts.Get("gameLevelLv"), record.level_);
        UI_TolvManager.XunZhang(SpriteXuanZhang, record.power_);
        LabelPower.Text = UIManager.amount(record.power_);
        LabelMvp.Text = string.Format(Texts.Get("record.best"), record.mvplv_);
        LabelWinRate.Text = string.Format(Texts.Get("record.won"), record.winrate_);
        // lastround_ goes into either text; the round step decides whether it is called a showdown
        // or a wave.
        LabelRound.Text = string.Format(Texts.Get((CommandLayer.RoundStep)record.roundstep_ == CommandLayer.RoundStep.PK ? "record.showdown" : "lblWave"), record.lastround_);
        // Milliseconds since 1970 in UTC, shown in the device's time zone: 1700000000000 gives
        // "23-11-14 22:13" where the zone is UTC. The invariant culture keeps calendar and
        // separators the same in each language.
        LabelTime.Text = DateTimeOffset.FromUnixTimeMilliseconds(record.rectime_).ToLocalTime().ToString("yy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        show(gridBing, record.playermst_);
        show(gridWood, record.woodmst_);
    }

    public void OnPlayBtnClicked()
    {
        // The order counts: downloadRecord does the work, and isOwn is asked only after it
        // returned false.
        if (info != null && !RecordAction.downloadRecord(this, info) && OwnRecords.isOwn(info.id_))
        {
            lost?.Invoke();
        }
    }

    /// <summary>
    /// A null list goes to Fill as an empty one, and kinds that the script data doesn't know are
    /// left out, so a grid may show fewer than the record names.
    /// </summary>
    private static void show(RecordList grid, LinkedList<short>? kinds) => grid.Fill(
        (kinds ?? []).Select(static kind => ComputeContext.scriptDataManager.getMonsterBasic(kind)).Where(static kind => kind != null),
        static (ItemGoodSoliderManager cell, MonsterBasic kind) =>
        {
            // ShowUI takes no argument, so the kind must be set first.
            cell.basic = kind;
            cell.ShowUI();
        });
}
