using System.Globalization;

namespace Ostrel.Game;

/// <summary>A battle of the past: who recorded it, how far it went, and with whom he fought.</summary>
public class Item_RecordController : Component
{
    public Image ImageIcon, ImageIconVipFrame, SpriteXuanZhang;
    public Label LabelLevel, labelName, LabelPower, LabelMvp, LabelWinRate, LabelRound, LabelTime;

    /// <summary>What doesn't fit in is left out.</summary>
    public Image[] fighters = [], creeps = [];

    private RecordInfo info;

    public void ShowUI(RecordInfo record)
    {
        info = record;
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(record.image_, ImageIcon, ImageIconVipFrame, false);
        labelName.Text = Markup.Literal(record.name_);
        LabelLevel.Text = string.Format(Texts.Get("gameLevelLv"), record.level_);
        UI_TolvManager.XunZhang(SpriteXuanZhang, record.power_);
        LabelPower.Text = UIManager.amount(record.power_);
        LabelMvp.Text = string.Format(Texts.Get("record.best"), record.mvplv_);
        LabelWinRate.Text = string.Format(Texts.Get("record.won"), record.winrate_);
        LabelRound.Text = string.Format(Texts.Get((CommandLayer.RoundStep)record.roundstep_ == CommandLayer.RoundStep.PK ? "record.showdown" : "lblWave"), record.lastround_);
        LabelTime.Text = DateTimeOffset.FromUnixTimeMilliseconds(record.rectime_).ToLocalTime().ToString("yy-MM-dd HH:mm", CultureInfo.InvariantCulture);
        show(fighters, record.playermst_);
        show(creeps, record.woodmst_);
    }

    public void OnPlayBtnClicked()
    {
        if (info == null)
        {
            return;
        }

        var hub = UI_TolvManager._instance;
        hub.Await(UI_TolvManager.EM_Net_Cmd.RecordDownLoadCmdID);
        RecordAction.Instance.downloadRecord(info.id_);
    }

    private static void show(Image[] places, LinkedList<short> kinds)
    {
        var known = (kinds ?? []).Select(static kind => ComputeContext.scriptDataManager.getMonsterBasic(kind)).Where(static kind => kind != null).ToArray();
        for (var i = 0; i < places.Length; i++)
        {
            places[i].Object.Active = i < known.Length;
            if (i < known.Length)
            {
                places[i].Picture = known[i].name;
            }
        }
    }
}
