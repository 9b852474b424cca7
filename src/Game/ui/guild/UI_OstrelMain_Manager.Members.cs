/*
 * Loads the members and lets the head appoint or expel them or hand over his post. askMembers is
 * the centre: its answer goes through OstrelMembers, which replaces members and self and then
 * redraws what depends on them. openManaging remembers the chosen player in handlerPlayerId, and
 * the deeds of the sheet act on that id. After a deed succeeds, showManaged closes the sheet and
 * asks for the members again, so the list isn't changed here ahead of the server.
 */
using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;
using OstrelRank = Ostrel.OstrelRank;

namespace Ostrel.Game;

// The members, and what the head can do with them.
public partial class UI_OstrelMain_Manager
{
    /// <summary>From the pressed button to the sheet that it opens, and how low that may hang.</summary>
    private static readonly Vector3 toSheet = new(-42, -34, 0);
    private const float LowestSheet = -150;

    public RecordList GridMember;
    public SceneObject GoReMingRoot, GoReMing;
    public Label LabelAppoint;
    public UI_BtnEventLauncher BtnAppointEvent;

    private OstrelMemberPack[] members = [];
    private long handlerPlayerId;

    private int CurrentGeneralCount => members.Count(static member => member.position_ == (byte)OstrelRank.General);

    /// <summary>
    /// 0 until the first answer has come, so nobody counts as the last member before that.
    /// </summary>
    private int CurrOstrelPeople => members.Length;

    public void TransferToHead(OstrelPack? ostrelPack) => askMembers();

    /// <summary>What was open may be closed to the new rank.</summary>
    public void OstrelMemberToAppoint(OstrelPack? ostrelPack)
    {
        close(GoApply);
        close(GoInvite);
        close(UpdatebadgeRoot);
        InputSlogan.Text = group.slogan_ ?? "";
        InputSlogan.HasFocus = false;
        askMembers();
    }

    private void askMembers(bool quietly = false) => this.getOstrelMembers(answer =>
    {
        OstrelMembers(answer);
        if (!quietly)
        {
            fadeIn(GridMember);
        }
    }, quietly);

    private void OstrelMembers(GetGuildMembers.Answer answer)
    {
        members = [.. answer.members];
        // members must be replaced first, as memberOf searches it. If the player isn't in the
        // answer, the former self stays, and with it his rank.
        self = memberOf(PlayerManager.myPlayer.playerID) ?? self;
        showRank();
        OstrelGlobalInfo();
        showPoints(answer.contribution);
        card.ShowRank(answer.rank);
        SetBtnSalaryState(answer.salaryCashed);
        showExit();
        GridMember.Fill(members, (ItemMemberShowInfo row, OstrelMemberPack member) => row.ShowMemberInfo(member, self), static member => member.playerid_);
        showActivity(answer.weekDay);
        if (GoReMingRoot.Active)
        {
            showManaging();
        }

        // Judged by the rank just taken from the answer: a new general gets the applications, a
        // soldier doesn't ask.
        if (isOfficer)
        {
            askApplications(1, quietly: true);
        }

        // With no guild the comparison with null is false, and the window stays as it is.
        if (CurrOstrelPeople >= group?.personsthr_)
        {
            close(GoApply);
        }
    }

    private void openManaging(SceneObject button)
    {
        handlerPlayerId = button.GetInAncestors<ItemMemberShowInfo>()!.info.playerid_;
        showManaging();
        var place = GoReMingRoot.ToLocal(button.Position) + toSheet;
        // A button at height -130 would put the sheet at -164; it is raised to -150. From -100 it
        // hangs at -134.
        GoReMing.LocalPosition = place with { Y = Math.Max(place.Y, LowestSheet) };
    }

    /// <summary>For as long as he is a member, and the player his head.</summary>
    private void showManaging()
    {
        var member = memberOf(handlerPlayerId);
        GoReMingRoot.Active = member != null && palyerPos == OstrelRank.ArmyCommander;
        var isGeneral = member?.position_ == (byte)OstrelRank.General;
        LabelAppoint.Text = Texts.Get(isGeneral ? "OstrelMainAssignSolider" : "OstrelMainAssignGeneral");
        // One button serves both ways: its id decides which case the click reaches, and so which
        // rank appoint gets.
        BtnAppointEvent.tolv_id = isGeneral ? ButtonId.BTN_OSTRELMAIN_ASSIGNSOLIDER : ButtonId.BTN_OSTRELMAIN_ASSIGNGENERAL;
    }

    private OstrelMemberPack? memberOf(long playerID) => Array.FindLast(members, member => member.playerid_ == playerID);

    private void appoint(OstrelRank rank)
    {
        // Only promotion is limited: with 3 generals of at most 3 it stops here, while a demotion
        // to soldier passes.
        if (rank == OstrelRank.General && CurrentGeneralCount >= group.maxgeneralcount_)
        {
            hub.ToastInfo(Texts.Get("OstrelMainGeneralMax").Replace("{0}", $"{group.maxgeneralcount_}"));
            return;
        }

        this.Ask(new AppointInGuild(Lobby.Me, guildID, handlerPlayerId, (byte)rank), _ => showManaged());
    }

    private void transfer() => askAbout(
        handlerPlayerId, "guild.transfer.ask", "guild.transfer", heir => this.Ask(new TransferGuild(Lobby.Me, guildID, heir), _ => showManaged()));

    private void askToKickOut(long playerID) => askAbout(
        playerID, "OstrelMainContributeRecordKickOutTitle", "OstrelMainKick", expelled => this.Ask(new ExpelFromGuild(Lobby.Me, guildID, expelled), _ => showManaged()));

    /// <summary>He may leave while the player thinks it over.</summary>
    private void askAbout(long playerID, string question, string deed, Action<long> whenAgreed)
    {
        if (memberOf(playerID) is not { } member)
        {
            return;
        }

        var name = Markup.Literal(member.playername_);
        // The id is handed on to the deed rather than read again from handlerPlayerId, which may
        // name another player by the time the question is answered.
        UIManager.Ask(string.Format(Texts.Get(question), name), () =>
        {
            if (memberOf(playerID) != null)
            {
                whenAgreed(playerID);
            }
            else
            {
                hub.ToastInfo(string.Format(Texts.Get("guild.member.gone"), name));
            }
        }, deed);
    }

    /// <summary>Somebody else changed them, or the guild. Nobody here waits for it.</summary>
    private void OstrelMember(OstrelPack ostrel, LinkedList<OstrelMemberPack> members) => askMembers(quietly: true);

    private void showManaged()
    {
        GoReMingRoot.Active = false;
        askMembers();
    }
}
