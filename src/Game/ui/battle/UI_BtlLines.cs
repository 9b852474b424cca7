namespace Ostrel.Game;

/// <summary>What is told: news of the battle and what its players say, the lobby's talk, notes of the guide, and that the connection is lost.</summary>
public class UI_BtlLines : Component
{
    private const int GuildChat = 3;
    private const int WorldChat = 4;
    private const int TeamChat = 11;

    /// <summary>Of all that is told. Below are the icon of the chat and, as it comes nearer, the field.</summary>
    private const int MostHeight = 190;

    /// <summary>Three lines of news and talk, the newest first. They fade together.</summary>
    public SceneObject news;
    public Label[] titles;
    public UISymbolLabel[] texts;

    /// <summary>Who speaks in the lobby.</summary>
    public TweenAlpha lobby;
    public Label lobbyTitle;
    public UISymbolLabel lobbyText;

    public TweenAlpha guide;
    public Label guideText;
    public SceneObject offline;

    /// <summary>The ground of the newest line.</summary>
    private bool isRed;

    /// <summary>The newest line asks whether he leaves. One more press can cost him the battle, so all others stay below it.</summary>
    private static bool isAsking => App.Instance.quitStep_ is App.QuitStep.PressedInBattle or App.QuitStep.PromptedInBattle;

    /// <summary>News that still stand there move to the top instead of filling the lines; players may repeat themselves.</summary>
    /// <param name="text">None for a message that stands in the title alone.</param>
    /// <param name="vipLevel">Of the player who speaks; below 0 for nobody.</param>
    public void Tell(string title, string? text, int vipLevel)
    {
        var known = text == null ? Array.FindIndex(titles, line => line.Text == title) : -1;
        var first = isAsking ? 1 : 0;
        for (var i = known < 0 ? titles.Length - 1 : known; i > first; i--)
        {
            move(i - 1, i);
        }

        titles[first].Text = title;
        texts[first].text = text ?? "";
        if (vipLevel >= 0)
        {
            VipInfoHelper.GetInstance().SetVipNameFontColor(vipLevel, texts[first].Need<Label>(), false, false, false);
        }

        showLines();
        news.Need<TableLayout>().LayOut();
        news.Need<TweenAlpha>().Restart();
    }

    /// <summary>What was told no longer holds: older lines close the gap.</summary>
    public void TakeBack(string title)
    {
        var place = Array.FindIndex(titles, line => line.Text == title);
        if (place < 0)
        {
            return;
        }

        for (var i = place; i < titles.Length - 1; i++)
        {
            move(i + 1, i);
        }

        (titles[^1].Text, texts[^1].text) = ("", "");
        showLines();
        news.Need<TableLayout>().LayOut();
    }

    /// <summary>The news have faded.</summary>
    public void Forget()
    {
        Array.ForEach(titles, static title => title.Text = "");
        Array.ForEach(texts, static text => text.text = "");
        showLines();
    }

    public void ShowNote(string text)
    {
        if (!string.IsNullOrEmpty(text))
        {
            guideText.Text = text;
            guide.Restart();
        }
    }

    public void HideNote() => hide(guide);

    /// <summary>Somebody speaks in the lobby.</summary>
    public void ShowLobby(int talk, ChartPack said)
    {
        if (talk is not (WorldChat or GuildChat or TeamChat))
        {
            return;
        }

        lobbyTitle.Text = Texts.Get(talk switch
        {
            GuildChat => "LobbyChatOstrel",
            WorldChat => "LobbyChatWorld",
            _ => "LobbyChatTeam",
        });
        VipInfoHelper.GetInstance().SetVipNameFontColor(said.viplv_, lobbyText.Need<Label>(), true, false, false);
        lobbyText.text = Markup.Literal($"{said.name_}: {(said.contexttype_ == ChatContent.kAudio ? Texts.Get("VoicePlayed") : said.context_)}");
        showLines();
        lobby.Need<TableLayout>().LayOut();
        lobby.Restart();
    }

    /// <summary>A player at the table speaks.</summary>
    public void OnTalk(long player, byte contextType, byte[] context, byte toWhom)
    {
        if (UI_Controler_BattleField.seats.Find(player) is not { } speaker)
        {
            return;
        }

        var text = contextType switch
        {
            ChatContent.kText => Markup.Literal(ConvertHelper.ToUTFString(context)),
            ChatContent.kPhrase => UI_ControlerBtlChat.PhraseOf(ConvertHelper.ToUTFString(context)),
            ChatContent.kAudio => Texts.Get("VoicePlayed"),
            _ => "",
        };
        if (!string.IsNullOrEmpty(text))
        {
            var title = contextType == ChatContent.kAudio ? "BtlMsgTitle" : toWhom == UI_Chat_Manager.kTeam ? "TeamMsgTitle" : "BtlChatMsgTitle";
            Tell(Texts.Get(title), $"{Markup.Literal(speaker.name)}: {text}", speaker.vipLevel);
        }
    }

    public void OnNews(MsgType type, UIList values)
    {
        var message = type switch
        {
            MsgType.RoundStatistic => roundText(values),
            MsgType.PKResult => duelText(values.getProperty<int>(0), values.getProperty<int>(1)),

            // The guide says what it does, too.
            MsgType.KingSkill when !TuMain.isRunning => Texts.Get("AlertKingSkill") + Texts.Get(values.getProperty<string>(0)),
            _ => "",
        };
        if (message.Length > 0)
        {
            UIManager.ShowAlertMsg(message);
        }
    }

    protected override void OnUpdate()
    {
        // A fighter's card lies over them. They wait for it.
        news.Active = lobby.Object.Active = !UI_PrefabMgr.getWndVisable(WND.DETIAL_INFO);
        if (isRed != isAsking)
        {
            isRed = isAsking;
            titles[0].Object.ChildByPath("Ground")!.Need<Image>().Colour = Styles.Colour(isRed ? "bad" : "ground");
        }

        // So does the chat, but it may stay open until they are no longer true.
        if (UI_Chat_Manager.isOpen)
        {
            hide(lobby);
            if (titles[0].Text.Length > 0)
            {
                Forget();
            }
        }
    }

    private static void hide(TweenAlpha line)
    {
        line.Stop();
        line.Need<Panel>().Alpha = 0;
    }

    private void move(int from, int to)
    {
        (titles[to].Text, texts[to].text) = (titles[from].Text, texts[from].text);
        var (source, target) = (texts[from].Need<Label>(), texts[to].Need<Label>());
        (target.Colour, target.Outline, target.OutlineColour) = (source.Colour, source.Outline, source.OutlineColour);
        (target.Shadow, target.ShadowColour) = (source.Shadow, source.ShadowColour);
    }

    /// <summary>The lobby's talk and the oldest ones wait while long ones leave them no room.</summary>
    private void showLines()
    {
        var (height, gap) = (0f, news.Need<TableLayout>().Gap.Y);
        foreach (var (title, text) in titles.Zip(texts).Append((lobbyTitle, lobbyText)))
        {
            showLine(title, text);
            var line = title.Object.Parent!;
            height += line.Active ? Math.Max(title.Size.Y, text.Need<Label>().Size.Y) + gap : 0;
            line.Active &= height <= MostHeight;
        }

        // It stands on the lower end of all.
        lobby.Need<Anchor>().Top.Y = news.Need<Anchor>().Top.Y - height;
    }

    /// <summary>What says nothing has no ground either.</summary>
    private static void showLine(Label title, UISymbolLabel text)
    {
        title.Object.Active = title.Text.Length > 0;
        text.Object.Active = text.text.Length > 0;
        title.Object.Parent!.Active = title.Object.Active || text.Object.Active;

        // Who speaks stands beside the first of several lines, and both on one ground.
        var furtherLines = text.Object.Active ? Math.Max(0, text.Need<Label>().Size.Y - title.Size.Y) : 0;
        var titleGround = title.Object.ChildByPath("Ground")!.Need<Anchor>();
        titleGround.Bottom.Y = -titleGround.Top.Y - furtherLines;
        foreach (var ground in title.Object.Parent.GetAllInTree<Anchor>())
        {
            ground.LayOut();
        }

        title.Object.Parent.Need<TableLayout>().LayOut();
    }

    /// <summary>What the last round brought.</summary>
    private static string roundText(UIList values)
    {
        var (kingKills, income, merits, captives) = (values.getProperty<int>(0), values.getProperty<int>(1), values.getProperty<int>(2), values.getProperty<int>(3));
        var gold = Texts.Get("Gold");
        return Texts.Get("BtlReportMsgTitle")
            + (kingKills != 0 ? $"{Texts.Get("KingKillMonsterGet")}{kingKills}{gold}\n" : "")
            + (captives >= 1 ? $"{Texts.Get("GetGoldFromSlave")}{captives}{gold}\n" : "")
            + (income >= 1 ? $"{Texts.Get("CurrentIncome")}{income}{gold}\n" : "")
            + (merits >= 1 ? $"{Texts.Get("GetGoldFromProtectKing")}{merits}{gold}" : "");
    }

    private static string duelText(int result, int gold)
    {
        var ribbon = result switch { > 0 => WND.PK_VICTORY_EFFECT, 0 => WND.PK_DRAW_EFFECT, _ => WND.PK_FAILURE_EFFECT };
        var prize = gold >= 1 ? $"{Texts.Get("GetGold")}{gold}" : "";
        UI_PrefabMgr.showWnd(ribbon);
        UI_PrefabMgr.getWndComponent<UI_DestroySelfGameObject>(ribbon).prize?.Text = prize;
        return $"{Texts.Get("BtlReportMsgTitle")}{Texts.Get("PkResult")}{Texts.Get("PkResult" + result)}{(prize.Length > 0 ? "\n" + prize : "")}[-]";
    }
}
