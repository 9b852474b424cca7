/*
 * Turns a click in a guild's row into an application, its withdrawal or a look at the guild. The
 * row's Info is found among the ancestors of the clicked object and goes to apply, look or send.
 * Once the server has answered, send swaps the entry in rankedGuilds and refills the lists;
 * OnCreated registers refused for an ApplyForGuild that the server turns down.
 */
using EM_UI_BTN_ID = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

// Applications to the guilds of the ranking.
public partial class UI_RankManager
{
    private SecondTap secondTap;

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        switch (evtInfo.btnTolvID)
        {
            case EM_UI_BTN_ID.BTN_OSTREL_CREATE_APPLY_JOIN:
                apply(guildOf(evtInfo));
                break;
            // Tried before the plain case below, so while secondTap is due the click ends here and
            // nothing is sent.
            case EM_UI_BTN_ID.BTN_OSTRELCREATE_CANCELAPPLY when secondTap.isDue:
                break;
            case EM_UI_BTN_ID.BTN_OSTRELCREATE_CANCELAPPLY:
                send(guildOf(evtInfo), true);
                break;
            case EM_UI_BTN_ID.BTN_ITEM_RANK_OSTREL:
                look(guildOf(evtInfo).guild.id_);
                break;
        }
    }

    private static RankOstrelInfo guildOf(UI_BtnEventInfo evtInfo) => evtInfo.senderObj.Object.GetInAncestors<ItemRankOstrelManager>()!.Info;

    private void look(long guild)
    {
        if (guild == PlayerManager.Instance.group?.id_)
        {
            UI_TolvManager._instance.ToastInfo(Texts.Get("RankOstrelSelfToast"));
        }
        else
        {
            OtherOstrelManager.Show(guild);
        }
    }

    private void apply(RankOstrelInfo info)
    {
        var guild = info.guild;
        if (PlayerManager.Instance.group != null)
        {
            UI_TolvManager._instance.ToastInfo(Texts.Get("rankHadOstrel"));
        }
        else if (UI_OstrelCreate_Manager.MayApply(guild.persons_, guild.personsthr_, guild.joinlevel_))
        {
            send(info, false);
        }
    }

    private void send(RankOstrelInfo info, bool isCancelOstrel) => this.Ask(new ApplyForGuild(Lobby.Me, info.guild.id_, (byte)(isCancelOstrel ? 1 : 0)), () =>
    {
        secondTap.Expect();
        UI_OstrelCreate_Manager.TellApplication(!isCancelOstrel);
        // The list may have changed while the server answered. Without a match IndexOf gives -1
        // and no row is touched.
        if (rankedGuilds.IndexOf(info) is var place and >= 0)
        {
            rankedGuilds[place] = info with { isApplied = !isCancelOstrel };
            fill();
        }
    });

    /// <summary>The guild is full by now, or gone.</summary>
    private void refused()
    {
        // Page 1 is asked for again to get the guilds as the server has them now; under another
        // tab, ask would request players instead.
        if (rankState == RANKSTATE.OSTREL)
        {
            ask(1);
        }
    }
}
