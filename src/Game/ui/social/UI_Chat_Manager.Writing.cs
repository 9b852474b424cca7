using TABTYPESELECT = Ostrel.Game.UI_TolvManager.TABTYPESELECT;

namespace Ostrel.Game;

// The line to write in, which each kind of talk has its own one of, and what is sent from it.
public partial class UI_Chat_Manager
{
    private const int SeatsOfSide = 4, Emoticons = 15;

    /// <summary>Between two lines to the whole world.</summary>
    private const float WorldWaitSeconds = 15;

    private enum Writing { World, Common, Battle, Friend, Team }

    /// <summary>One for each kind of talk; only one shows.</summary>
    public ChatLine[] whichChat = [];

    /// <summary>In battles: for whom it is said.</summary>
    public Label LabelToWho;
    public Button ToWho;

    /// <summary>The strip over the line for the world: when one may write again, and how many trumpets are left.</summary>
    public Label LabelWorldToast, LabelLabaCount;
    public SceneObject GoRootEmotion;
    public RecordList emotions;

    private byte publicChat = kTeam;
    private float worldWait;

    /// <summary>Undoes the newest own line, until the server has taken it.</summary>
    private Action? takeBack;

    private Writing writing => hub.tabType switch
    {
        TABTYPESELECT.WORLD => Writing.World,
        TABTYPESELECT.BATTLE => Writing.Battle,
        TABTYPESELECT.FRIEND => Writing.Friend,
        TABTYPESELECT.TEAM => Writing.Team,
        _ => Writing.Common,
    };

    /// <summary>Where all talks are read together, one speaks to the world.</summary>
    private ChatChannel? addressed => channel == hub.AllChat ? hub.WorldChat : channel;

    private ChatLine line => whichChat[(int)writing];

    private InputField input => line.input;

    private static int trumpets => GoodsAction.Instance.getGoods(Goods.GoodsType.Prop, (int)PropInfo.PropID.Trumpet)?.quantity ?? 0;

    /// <summary>Those who hear what is said to the own side or to all, the speaker included.</summary>
    public static LinkedList<long> audienceOf(byte toWho)
    {
        ReadOnlySpan<long> seats = UI_Controler_BattleField.tablePlayerIds;
        if (toWho == kTeam)
        {
            seats = seats.Slice(seats.LastIndexOf(PlayerManager.myPlayer?.playerID ?? 0) < SeatsOfSide ? 0 : SeatsOfSide, SeatsOfSide);
        }

        LinkedList<long> audience = new();
        foreach (var player in seats)
        {
            if (player != 0)
            {
                audience.AddLast(player);
            }
        }

        return audience;
    }

    private void OnSend()
    {
        if (takeText() is not { } text || !isStillHis())
        {
            return;
        }

        if (friend != null)
        {
            sendToFriend(friend.playerid_, text, null);
        }
        else if (addressed == hub.WorldChat && worldWait > 0)
        {
            hub.ToastInfo(Texts.Get("chatWorldWaitToast"));
            return;
        }
        else if (addressed is { } chat)
        {
            send(chat, text);
            worldWait = chat == hub.WorldChat ? WorldWaitSeconds : worldWait;
        }

        input.Text = "";
        table.Need<ScrollView>().Reset();
    }

    /// <summary>Costs a trumpet, doesn't wait, and everybody reads it wherever he is.</summary>
    public void OnSendTrumpet()
    {
        if (takeText() is not { } text)
        {
            return;
        }

        if (trumpets < 1)
        {
            buyTrumpets();
            return;
        }

        PlayerAction.Instance.worldChart((byte)hub.WorldChat.type, text, 1, null);
        takeMine(hub.WorldChat, ChatInfo.ofMine(text));
        input.Text = "";
        table.Need<ScrollView>().Reset();
    }

    public void OnToWho()
    {
        publicChat = publicChat == kTeam ? kAll : kTeam;
        showToWho();
    }

    public void ClickSpaceCloseEmotionRoot() => GoRootEmotion.Active = false;

    /// <summary>Names a player in what is being written.</summary>
    internal void Mention(ChatInfo line)
    {
        if (friend != null)
        {
            return;
        }

        var (name, text) = ($"@{line.name} ", RemoveLastSymbol(input.Text));
        input.Text = text.Contains(name) ? text : text + (text.Length == 0 || text.EndsWith(' ') ? name : " " + name);
        input.HasFocus = true;
    }

    private void prepareWriting()
    {
        WhenRefused(refuseLine, SendChannelChat.ID, SendShowDownChat.ID, SendFriendChat.ID);
        emotions.Fill(
            Enumerable.Range(1, Emoticons).Select(static number => $"#{number:00}"),
            (SceneObject cell, string code) =>
            {
                cell.Below("Picture")!.Need<Image>().Picture = code;
                cell.Need<Button>().Tapped.Set(() =>
                {
                    GoRootEmotion.Active = false;
                    input.Insert(code);
                    input.HasFocus = true;
                });
            });
        foreach (var one in whichChat)
        {
            one.input.Submitted.Add(OnSend);
            one.send.Tapped.Add(OnSend);
            one.faces.Tapped.Add(() => GoRootEmotion.Active = !GoRootEmotion.Active);
            one.mic.Pressed.Add(ChatVoicePress);
            one.mic.Released.Add(ChatVoiceRelease);
        }
    }

    private void showWriting()
    {
        foreach (var one in whichChat)
        {
            one.Object.Active = one == line;
            one.input.Text = "";
        }

        GoRootEmotion.Active = false;
        leaveRoomBelow(table, line.Need<Widget>().Height);
        showTrumpets(trumpets);

        // Two have nobody to keep a secret from.
        ToWho.Usable = audienceOf(kAll).Count > 2;
        publicChat = ToWho.Usable ? publicChat : kAll;
        showToWho();
        input.HasFocus = true;
    }

    private void showToWho() => LabelToWho.Key = publicChat == kTeam ? "ChatBattleSelf" : "ChatBattleAll";

    private void showTrumpets(int count) => LabelLabaCount.Text = Texts.Get("ChatLabaHave").Replace("{0}", UIManager.amount(count));

    private void countWorldWait(float seconds)
    {
        worldWait = Math.Max(0, worldWait - seconds);
        LabelWorldToast.Object.Active = worldWait > 0;
        if (worldWait > 0)
        {
            LabelWorldToast.Text = Texts.Get("chatWorldWait").Replace("{0}", $"{MathF.Ceiling(worldWait)}");
        }
    }

    /// <summary>What is written and may be sent. Otherwise the player reads why not.</summary>
    private string? takeText()
    {
        var text = RemoveLastSymbol(input.Text);
        if ((channel == null && friend == null) || hub.IsRefused(ref text, input))
        {
            return null;
        }

        if (!string.IsNullOrWhiteSpace(text))
        {
            return UI_TolvManager.GetUtf8String(text);
        }

        hub.ToastInfo(Texts.Get("ChatNullToast"));
        return null;
    }

    /// <summary>He may have lost his guild, his team or the friend while he wrote. Then he reads so.</summary>
    private bool isStillHis()
    {
        var why = friend != null ? isMyFriend(friend.playerid_) ? null : "UIFriend_NotYourFriend"
            : channel == hub.GuildChat && PlayerManager.Instance.group == null ? "ChatOstrelToast"
            : channel == hub.RaceTeamChat && UIManager.getLobbyData().raceTeamID == 0 ? "chat.no_team"
            : null;
        if (why != null)
        {
            hub.ToastInfo(Texts.Get(why));
        }

        return why == null;
    }

    /// <summary>Half an emoticon at the end goes.</summary>
    internal static string RemoveLastSymbol(string text)
    {
        var cut = text.IndexOf('#', Math.Max(0, text.Length - 2));
        return cut < 0 ? text : text[..cut];
    }

    private void send(ChatChannel chat, string text)
    {
        if (chat.type > 0)
        {
            PlayerAction.Instance.worldChart((byte)chat.type, text, 0, null);
        }
        else if (chat == hub.RoomChat)
        {
            TeamAction.Instance.teamChart(ChatContent.kText, ConvertHelper.ToUTFBytes(text));
        }
        else
        {
            sendToBattle(ChatContent.kText, ConvertHelper.ToUTFBytes(text), publicChat);
        }

        takeMine(chat, ChatInfo.ofMine(text, chat == hub.BattleChat ? publicChat : (byte)0));
    }

    private void takeMine(ChatChannel chat, ChatInfo line)
    {
        take(chat, line);
        remember(line.message, () =>
        {
            chat.Remove(line);
            hub.AllChat.Remove(line);
        });
    }

    /// <param name="words">They go back to where they were written.</param>
    private void remember(string words, Action forget)
    {
        var talk = (channel, friend);
        takeBack = () =>
        {
            forget();
            showLines();
            showCards();
            if (talk == (channel, friend) && input.Text.Length == 0)
            {
                input.Text = words;
            }
        };
    }

    /// <summary>The server has taken a line for many.</summary>
    private void takeSent(int trumpetsLeft)
    {
        takeBack = null;
        showTrumpets(trumpetsLeft);
    }

    private void refuseLine()
    {
        takeBack?.Invoke();
        takeBack = null;
    }

    private static void sendToBattle(byte type, byte[] content, byte toWho)
    {
        if (UI_PrefabMgr.getCurState() == UISTATE.FINAL)
        {
            TeamAction.Instance.showDownChart(audienceOf(toWho), type, content, toWho);
        }
        else
        {
            UIAction.Instance.chart(type, toWho, content);
        }
    }

    private void buyTrumpets()
    {
        ClickSpaceCloseEmotionRoot();
        UI_PrefabMgr.showWnd(WND.WND_QUICKBUY);
        var shop = UI_PrefabMgr.getWndComponent<UI_QuickBuy_Manager>(WND.WND_QUICKBUY);
        shop.goodsName = "s_laba";
        shop.ShowUI();
        shop.notityBuySuc += () => showTrumpets(trumpets);
    }
}
