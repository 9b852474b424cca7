using System.Globalization;
using OstrelRank = Ostrel.Game.OstrelAction.OstrelRank;

namespace Ostrel.Game;

/// <summary>A member of a guild. Held, the row shows the player's card.</summary>
public class ItemMemberShowInfo : Component
{
    public Image Image, SpriteVip, SpriteXuanZhang;
    public Label LabelRoleName, LabelLevel, LabelPosition, LabelXunZhang, LabelGxToday, LabelGxTotal, LabelVip;
    public SceneObject BtnHandlerGo, GovipRoot;

    /// <summary>Marks the player's own row.</summary>
    public SceneObject GoSelf;

    public OstrelMemberPack info { get; private set; }

    /// <param name="member">Who is shown.</param>
    /// <param name="self">The player's own place in the guild.</param>
    public void ShowMemberInfo(OstrelMemberPack member, OstrelMemberPack self)
    {
        info = member;
        var rank = (OstrelRank)member.position_;
        LabelRoleName.Text = Markup.Literal(NameLengthHelper.ProcessLength(member.playername_));
        VipInfoHelper.GetInstance().SetVipNameFontColor(member.viplv_, LabelRoleName, true, false, false);
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(member.image_, Image, SpriteVip, member.online_ == 0);
        GovipRoot.Active = member.viplv_ > 0;
        LabelVip.Text = $"V{member.viplv_}";
        LabelLevel.Text = Texts.Get("gameLevelLv").Replace("{0}", $"{member.level_}");
        LabelPosition.Text = Texts.Get(rank switch { OstrelRank.ArmyCommander => "OstrelMainHead", OstrelRank.General => "OstrelMainGeneral", _ => "OstrelMainSolider" });
        LabelXunZhang.Text = member.combatpower_.ToString("N0", CultureInfo.InvariantCulture);
        UI_TolvManager.XunZhang(SpriteXuanZhang, member.combatpower_);
        LabelGxToday.Text = $"{member.todaycontribution_}";
        LabelGxTotal.Text = $"/ {member.totalcontribution_}";
        BtnHandlerGo.Active = self?.position_ == (byte)OstrelRank.ArmyCommander && rank != OstrelRank.ArmyCommander;
        var isSelf = member.playerid_ == self?.playerid_;
        GoSelf.Active = isSelf;
        LabelPosition.Colour = Styles.Colour(isSelf ? "good_light" : "ink");
        LabelGxToday.Colour = Styles.Colour(isSelf ? "good_light" : "money");
        LabelGxTotal.Colour = Styles.Colour(isSelf ? "good_light" : "soft");
    }

    public void OnLongPress() => UIManager.ShowPlayerHintInfo(info.goodatmst_ ?? [], info.online_, info.level_, info.playername_, info.playerid_, info.combatpower_, info.winrate_,
        info.mvplv_, info.troopslv_, info.killlv_, info.woodlv_, info.spiritlv_, info.image_, info.viplv_, true, info.jointime_, null);

    public void OnSelfRelease() => UI_PrefabMgr.OnToolTipEnd();
}
