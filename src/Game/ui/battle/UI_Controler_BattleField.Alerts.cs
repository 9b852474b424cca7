/*
 * Turns what the battle, its players and the lobby report into text on the screen. Chat at the
 * table goes from OnChatResponse through AddAlertMsg into three shifting lines, while lobby chat
 * and the guide's notes have a fading label each. Round and duel results are put together in
 * OnShowAlertMsg and passed to UIManager. The routine announceRound leads through a round's
 * beginning: it waits for a duel's result window to go, shows the plate, and ends with the hint at
 * the own card.
 */
namespace Ostrel.Game;

using MessageType = Voice.MessageType;

// What the battle and other players say.
public partial class UI_Controler_BattleField
{
    /// <summary>The battle's ground is still covered when the first round begins.</summary>
    private const float FirstAlertDelay = 1.3f;

    private const float DuelResultDelay = 0.4f;

    private const byte ToOwnSide = 1;
    private const int WorldChat = 3;
    private const int GuildChat = 4;
    private const int TeamChat = 11;

    /// <summary>Three lines of alerts and chat, the newest first. They fade together.</summary>
    public SceneObject tsChatMsgPin;
    /// <summary>
    /// Entry i here and entry i of msg1 make one line, so both arrays need the same length.
    /// </summary>
    public Label[] msg0;
    public UISymbolLabel[] msg1;

    /// <summary>The lobby's chat, then the guide's note.</summary>
    public Label[] lblSysMsgs;
    public UISymbolLabel[] lblSysMsgSymbol;
    public TweenAlpha[] lblSysMsgTaa;

    /// <summary>The wave, as the table of players has it.</summary>
    private string lblSysMonsterName = "", lblSysMonsterCbtNum = "", lblSysMonsterCharactor = "";

    /// <summary>
    /// Read when the plate is shown, which can be after a delay, so it has to hold the coming wave
    /// by then. A duel doesn't read it.
    /// </summary>
    private LevelInfo cachedLevelInfo_;
    internal bool isPkWave;

    /// <summary>The first round's plate is followed by a hint at the own card.</summary>
    private bool hintsAtOwnFighter_;

    /// <summary>From the beginning of a round until its plate has gone.</summary>
    public bool announcesRound { get; private set; }

    /// <param name="text">None for a message that stands in the title alone.</param>
    /// <param name="vipLevel">Of the player who speaks; below 0 for nobody.</param>
    public void AddAlertMsg(string title, string text, int vipLevel)
    {
        // Goes from the oldest line up, since the other way would copy the newest into every line.
        // With A, B, C shown, a new D gives D, A, B.
        for (var i = msg0.Length - 1; i > 0; i--)
        {
            msg0[i].Text = msg0[i - 1].Text;
            msg1[i].text = msg1[i - 1].text;
            // The style moves along with the text, because the colours of a VIP belong to the
            // speaker and not to the line.
            var (older, newer) = (msg1[i].Get<Label>(), msg1[i - 1].Get<Label>());
            (older.Colour, older.Outline, older.OutlineColour) = (newer.Colour, newer.Outline, newer.OutlineColour);
            (older.Shadow, older.ShadowColour) = (newer.Shadow, newer.ShadowColour);
        }

        msg0[0].Text = title;
        msg1[0].text = text ?? "";
        if (vipLevel >= 0)
        {
            VipInfoHelper.GetInstance().SetVipNameFontColor(vipLevel, msg1[0].Get<Label>(), false, false, false);
        }

        showLines();
        tsChatMsgPin.Get<TableLayout>().LayOut();
        tsChatMsgPin.Get<TweenAlpha>().Restart();
    }

    /// <summary>
    /// The texts are emptied when the fade ends; otherwise the next message would push them down a
    /// line and bring them back into view.
    /// </summary>
    public void OnChatMsgPinTweenFinish()
    {
        Array.ForEach(msg0, static title => title.Text = "");
        Array.ForEach(msg1, static text => text.text = "");
        showLines();
    }

    /// <summary>What says nothing has no ground either.</summary>
    private void showLines()
    {
        foreach (var (title, text) in msg0.Zip(msg1))
        {
            title.Object.Active = title.Text.Length > 0;
            text.Object.Active = text.text.Length > 0;
            title.Object.Parent.Active = title.Object.Active || text.Object.Active;
            foreach (var ground in title.Object.Parent.GetAllInTree<Anchor>())
            {
                ground.LayOut();
            }

            title.Object.Parent.Get<TableLayout>().LayOut();
        }
    }

    /// <summary>A note of the guide.</summary>
    public void OnAlertMsg(string text)
    {
        if (!string.IsNullOrEmpty(text))
        {
            lblSysMsgs[1].Text = text;
            lblSysMsgTaa[1].Restart();
        }
    }

    public void closeAlertMsg()
    {
        lblSysMsgTaa[1].Stop();
        // Stopping alone would leave the note at the alpha it had reached.
        lblSysMsgTaa[1].Get<Panel>().Alpha = 0;
    }

    /// <summary>Somebody speaks in the lobby.</summary>
    public void WorldChartResponse(MessagePack message, ChartPack chart)
    {
        if (message.messagetype_ is not (WorldChat or GuildChat or TeamChat))
        {
            return;
        }

        lblSysMsgs[0].Text = message.messagetype_ switch
        {
            WorldChat => Texts.Get("LobbyChatWorld"),
            TeamChat => Texts.Get("LobbyChatTeam"),
            _ => lblSysMsgs[0].Text,
        };
        VipInfoHelper.GetInstance().SetVipNameFontColor(chart.viplv_, lblSysMsgSymbol[0].Get<Label>(), true, false, false);
        lblSysMsgSymbol[0].text = Markup.Literal($"{chart.name_}:{chart.context_}");
        lblSysMsgTaa[0].Restart();
    }

    public void OnLogicNoticeUIVoiceChatEnd()
    {
    }

    /// <summary>One thing after another: how the duel ended, who comes now, and what the player could do.</summary>
    /// <param name="delay">Until the ground is seen, or the duel's end is told.</param>
    private IEnumerator announceRound(float delay)
    {
        announcesRound = true;
        // The fixed wait gives the duel's result window time to open, since looking at once could
        // find none and go on. With 0 both waits are left out and the plate comes immediately.
        if (delay > 0)
        {
            yield return Wait.Seconds(delay);
            yield return Wait.Until(static () => !UI_PrefabMgr.getWndVisable(WND.PK_VICTORY_EFFECT) && !UI_PrefabMgr.getWndVisable(WND.PK_DRAW_EFFECT)
                && !UI_PrefabMgr.getWndVisable(WND.PK_FAILURE_EFFECT));
        }

        DoShowRoundAlert();
        yield return Wait.Until(static () => !UI_PrefabMgr.getWndVisable(WND.ROUND_ALERT));
        announcesRound = false;
        // Tested after the plate has gone, because meanwhile the time may have run out or the
        // player may have chosen a fighter. The flag is cleared below in either case, so a missed
        // hint isn't made up for later.
        if (hintsAtOwnFighter_ && roundCountDown > 0 && btnCreatMonster[^1].strName.Length == 0)
        {
            btnCreatMonster[^1].SetGuideAni(Texts.Get("guide_txt_71"), false);
        }

        hintsAtOwnFighter_ = false;
    }

    private void DoShowRoundAlert()
    {
        UI_PrefabMgr.showWnd(WND.ROUND_ALERT);
        var alert = UI_PrefabMgr.getWndComponent<UI_Controler_RoundAlert>(WND.ROUND_ALERT);
        if (!isNormalMode)
        {
            alert?.BeBrief();
        }

        // A duel has no army or kind to tell, so both texts are emptied; otherwise those of the
        // wave before would stay.
        if (isPkWave)
        {
            alert?.ShowDuel();
            (lblSysMonsterName, lblSysMonsterCbtNum, lblSysMonsterCharactor) = (Texts.Get("PKWarningTitle"), "", "");
            UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + Texts.Get("guide_txt_120"));
            return;
        }

        var name = Texts.Get(cachedLevelInfo_.monsterName);
        var kind = UIAction.Instance.getMonsterBasic(cachedLevelInfo_.monsterName);
        lblSysMonsterCbtNum = $"{(int)cachedLevelInfo_.troops}";
        lblSysMonsterCharactor = kind == null ? "" : string.Format(Texts.Get("battle.wavetypes"), Texts.Get("AttackType" + kind.attackType), Texts.Get("ArmorType" + kind.armorType));
        lblSysMonsterName = $"{string.Format(Texts.Get("lblWave_Info"), (int)cachedLevelInfo_.level)} {name}";
        alert?.ShowWave(string.Format(Texts.Get("EnemyWarningTitle"), (int)cachedLevelInfo_.level), cachedLevelInfo_.monsterName, name, lblSysMonsterCbtNum, lblSysMonsterCharactor);
    }

    private void OnChatResponse(long player, byte contextType, byte[] context, byte toWhom)
    {
        // An ID of 0 or less isn't looked up, so it can't match an entry of 0 in the table. The
        // seat found is also the index for the name and VIP level below.
        var seat = player > 0 ? Array.IndexOf(tablePlayerIds, player) : -1;
        if (seat < 0)
        {
            return;
        }

        // A phrase arrives as its number in text form: 7 reads BTL_PREDIC_CHAT_7 in this player's
        // language. For audio the content isn't read, and an unknown type gives an empty text,
        // which is dropped below.
        var text = (MessageType)contextType switch
        {
            MessageType.kText => Markup.Literal(ConvertHelper.ToUTFString(context)),
            MessageType.kPhrase => Texts.Get("BTL_PREDIC_CHAT_" + ConvertHelper.ToUTFString(context)),
            MessageType.kAudio => Texts.Get("VoicePlayed"),
            _ => "",
        };
        if (string.IsNullOrEmpty(text))
        {
            return;
        }

        var title = (MessageType)contextType == MessageType.kAudio ? "BtlMsgTitle" : toWhom == ToOwnSide ? "TeamMsgTitle" : "BtlChatMsgTitle";
        AddAlertMsg(Texts.Get(title), $"{Markup.Literal(tableNick[seat])}: {text}", tablePlayerVipLv[seat]);
    }

    private void OnShowAlertMsg(MsgType type, UIList values)
    {
        var message = type switch
        {
            MsgType.RoundStatistic => roundText(values),
            MsgType.PKResult => duelText(values.getProperty<int>(0), values.getProperty<int>(1)),
            MsgType.KingSkill => Texts.Get("AlertKingSkill") + Texts.Get(values.getProperty<string>(0)),
            _ => "",
        };
        if (message.Length > 0)
        {
            UIManager.ShowAlertMsg(message);
        }
    }

    /// <summary>What the last round brought.</summary>
    private static string roundText(UIList values)
    {
        // The values are known by their position alone, so this order has to match the sender's.
        // Despite the names, each is printed as an amount of gold.
        var (kingKills, income, merits, captives) = (values.getProperty<int>(0), values.getProperty<int>(1), values.getProperty<int>(2), values.getProperty<int>(3));
        var gold = Texts.Get("Gold");
        // With 30, 0, 12 and 5 in the four places, the lines for king kills, captives and merits
        // follow in this order, and the one for income is left out.
        return Texts.Get("BtlReportMsgTitle")
            + (kingKills != 0 ? $"{Texts.Get("KingKillMonsterGet")}{kingKills}{gold}\n" : "")
            + (captives >= 1 ? $"{Texts.Get("GetGoldFromSlave")}{captives}{gold}\n" : "")
            + (income >= 1 ? $"{Texts.Get("CurrentIncome")}{income}{gold}\n" : "")
            + (merits >= 1 ? $"{Texts.Get("GetGoldFromProtectKing")}{merits}{gold}" : "");
    }

    private static string duelText(int result, int gold)
    {
        // Besides making the text this opens the window whose end announceRound waits for. A
        // result of 1 with 0 gold opens the victory window, reads PkResult1 and adds no line for
        // gold. The window depends on the sign alone, but the text needs a key for the exact
        // number.
        UI_PrefabMgr.showWnd(result switch { > 0 => WND.PK_VICTORY_EFFECT, 0 => WND.PK_DRAW_EFFECT, _ => WND.PK_FAILURE_EFFECT });
        return $"{Texts.Get("BtlReportMsgTitle")}{Texts.Get("PkResult")}{Texts.Get("PkResult" + result)}{(gold >= 1 ? $"\n{Texts.Get("GetGold")}{gold}" : "")}[-]";
    }
}
