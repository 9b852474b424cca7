/*
 * Takes in what is said in the world, the guild, a room or a battle. Each handler turns its
 * message into a ChatInfo and hands it to take, which stores it in its ChatChannel and redraws the
 * lines if that talk is on view, or else the cards. The field channel, set by open, decides which
 * of the two it is. listenToChannels connects the handlers, so nothing arrives before it has run.
 */
namespace Ostrel.Game;

// What is said among many. The own lines are there as soon as they are sent.
public partial class UI_Chat_Manager
{
    private const int NewsPriority = 9;

    /// <summary>Flashes what is said elsewhere.</summary>
    public Label LabelWorldChatHint;
    public TweenAlpha tweenOstrelWorldOne;

    /// <summary>A player's words in a label: emoticons become pictures, and nothing else in them has a meaning.</summary>
    public static string shown(string words) => UISymbolLabel.withPictures(Markup.Literal(words));

    private void listenToChannels()
    {
        Listen(() => ref PlayerDelegate.Instance.worldChartResponse, WorldChartResponse);
        Listen(() => ref PlayerDelegate.Instance.trumpetUsedResponse, takeSent);
        Listen(() => ref TeamDelegate.Instance.teamChartResponse, teamChartRes);
        Listen(() => ref UIDelegate.Instance.charResponse, OnChatResponse);
        Listen(() => ref TeamDelegate.Instance.showDownChartResponse, showDownChartRes);
        // The guild has a talk of its own.
        Listen(() => ref OstrelDelegate.Instance.agreeJoinOstrelResponse, showCards);
    }

    private void open(ChatChannel chat)
    {
        showPage(ChatUISecondRoot, Texts.Get(chat.title));
        channel = chat;
        (hub.chatState, hub.chatLastState, hub.tabType) = (chat.state, chat.last, chat.tab);
        chat.MarkSeen();
        if (chat == hub.AllChat)
        {
            // Talks with a number copy their lines into the talk of all, so whoever opens it has
            // seen theirs too.
            foreach (var one in channels().Where(static one => one.type > 0))
            {
                one.MarkSeen(chat.lines);
            }
        }

        showWriting();
        showLines();
        table.Need<ScrollView>().Reset();
        fadeIn(table);
    }

    private void WorldChartResponse(MessagePack message, ChartPack line)
    {
        // The talk is looked up first, so a message without one never reaches ChatSendtimeAdd. A
        // repeated message ends here, before the broadcast and the battle get it.
        if (hub.ChatOf(message.messagetype_) is not { } chat || !hub.ChatSendtimeAdd(line.sendtime_))
        {
            return;
        }

        if (line.useprop_ != 0 && chat == hub.WorldChat)
        {
            hub.EnqueInLastBeforeLoop(new UI_TolvManager.GameBroadCast(() => shown(line.context_), () => shown(line.name_) + ": ", NewsPriority, false, 1));
        }

        UI_PrefabMgr.isBattle()?.WorldChartResponse(message, line);
        var info = ChatInfo.of(line);
        // Own text is in the talk since it was sent, but an own voice is added only now. The check
        // stands below the broadcast and the battle because they get own lines too.
        if (info is { isSelf: true, isVoice: false })
        {
            return;
        }

        take(chat, info);
        // Flashes only while some talk is open that doesn't show the line: a world line does so
        // over the guild, but not over the world or the talk of all.
        if ((friend != null || channel != null) && channel != chat && channel != hub.AllChat)
        {
            LabelWorldChatHint.Text = $"{Texts.Get(chat.title)}  {shown(line.name_)}: {(info.isVoice ? Texts.Get("VoicePlayed") : shown(line.context_))}";
            tweenOstrelWorldOne.Restart();
        }
    }

    private void teamChartRes(PlayerInfoPack speaker, byte type, byte[] words)
    {
        if (ChatInfo.of(speaker, words) is { isSelf: false } line)
        {
            take(hub.RoomChat, line);
        }
    }

    private void OnChatResponse(long playerID, byte type, byte[] content, byte toWhom)
    {
        // The message names its speaker only by number, so the rest comes from his seat. Without a
        // table or a seat it is dropped.
        if (ComputeContext.battleManager.table is { } table && Array.Find(table.players, player => player?.playerID == playerID) is { } seat)
        {
            takeFromBattle(
                new ChartPack { playerid_ = playerID, name_ = seat.playerName, image_ = seat.avatarName, level_ = (short)seat.level, viplv_ = seat.vipLv },
                type, content, toWhom);
        }
    }

    /// <summary>After the battle its players talk on, while they look at the result.</summary>
    private void showDownChartRes(ChartPack line)
    {
        if (UI_PrefabMgr.getCurState() == UISTATE.FINAL)
        {
            // The bytes in audio_ can be text as well; contexttype_ tells which.
            takeFromBattle(line, line.contexttype_, line.audio_, line.towhomtype_);
        }
    }

    /// <summary>Prepared words only run over the field.</summary>
    private void takeFromBattle(ChartPack speaker, byte type, byte[]? content, byte toWhom)
    {
        if (content == null || type is not (ChatContent.kText or ChatContent.kAudio))
        {
            return;
        }

        // Whoever isn't in the audience of the team counts as an enemy.
        var line = ChatInfo.of(speaker, type, content, toWhom, !audienceOf(kTeam).Contains(speaker.playerid_));
        if (line is not { isSelf: true, isVoice: false })
        {
            take(hub.BattleChat, line);
        }
    }

    private void take(ChatChannel chat, ChatInfo line)
    {
        // The copy goes in before the redraw below, which may be showing the talk of all. Its
        // title tells the reader where it was said.
        if (chat.type > 0)
        {
            hub.AllChat.Add(line with { talk = chat.title }, true);
        }

        // A talk without a number isn't copied, so it counts as closed while the talk of all is on
        // view.
        var isOpen = chat == channel || (channel == hub.AllChat && chat.type > 0);
        chat.Add(line, isOpen || line.isSelf);
        if (isOpen)
        {
            showLines();
        }
        else
        {
            showCards();
        }
    }
}
