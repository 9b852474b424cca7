/*
 * Fills a row from a member's pack and adapts it to the player's own place in the guild.
 * ShowMemberInfo keeps the pack in info, and OnLongPress later reads the card's values from there,
 * so the row must be filled before it is held.
 */
using OstrelRank = Ostrel.OstrelRank;

namespace Ostrel.Game;

/// <summary>A member of a guild. Held, the row shows the player's card.</summary>
public class ItemMemberShowInfo : Component
{
    public OstrelPerson person;
    public Image SpritePosition;
    public Label LabelPosition, LabelGxToday, LabelGxTotal;
    public SceneObject BtnHandlerGo;

    /// <summary>Marks the player's own row.</summary>
    public SceneObject GoSelf;

    public OstrelMemberPack info { get; private set; }

    /// <param name="member">Who is shown.</param>
    /// <param name="self">The player's own place in the guild; none in the guild of others.</param>
    public void ShowMemberInfo(OstrelMemberPack member, OstrelMemberPack? self)
    {
        info = member;
        Need<ItemMemberClickStyle>().Follow(member.playerid_);
        person.ShowUI(member.playername_, member.image_, member.viplv_, member.level_, member.combatpower_, member.online_ == 0);
        var rank = (OstrelRank)member.position_;
        // A rank other than the two named ones gets the soldier's text, and below it no picture.
        LabelPosition.Text = Texts.Get(rank switch { OstrelRank.ArmyCommander => "OstrelMainHead", OstrelRank.General => "OstrelMainGeneral", _ => "OstrelMainSolider" });
        SpritePosition.Picture = rank switch { OstrelRank.ArmyCommander => "icon_crown", OstrelRank.General => "icon_shield", _ => "" };
        LabelGxToday.Text = UIManager.amount(member.todaycontribution_);
        LabelGxTotal.Text = $"/ {member.totalcontribution_:N0}";
        // Only a commander sees this, and not on a commander's row. With self null the comparison
        // is false, so it stays hidden in other guilds.
        BtnHandlerGo.Active = self?.position_ == (byte)OstrelRank.ArmyCommander && rank != OstrelRank.ArmyCommander;
        // A null self matches no id, so no row is marked.
        GoSelf.Active = member.playerid_ == self?.playerid_;
    }

    /// <summary>
    /// A missing goodatmst_ is passed as an empty list.
    /// </summary>
    public void OnLongPress() => UIManager.ShowPlayerHintInfo(info.goodatmst_ ?? [], info.online_, info.level_, info.playername_, info.playerid_, info.combatpower_, info.winrate_,
        info.mvplv_, info.troopslv_, info.killlv_, info.woodlv_, info.spiritlv_, info.image_, info.viplv_, true, info.jointime_, null);
}
