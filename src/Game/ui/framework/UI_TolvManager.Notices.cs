
namespace Ostrel.Game;

// News that reach the player wherever he is in the lobby: of his guild, of the day's gift.
public partial class UI_TolvManager
{
    /// <summary>Seconds between two questions whether the new day has begun.</summary>
    private const float NewDayPause = 60;

    /// <summary>In a battle, in the room before it and while it loads nothing may come in between.</summary>
    private static bool isBusy => UI_PrefabMgr.getCurState() is UISTATE.BATTLE or UISTATE.READY || UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING);

    /// <summary>The fighter centre calls until he has been looked at.</summary>
    public void TellOfWon(MonsterBasic fighter)
    {
        RewardMonsterList.Add(new RewardMonster { monster = fighter });
        UI_MonsterCenter_Manager._instance?.MonsterShowRedDot();
    }

    public void OstrelMessage(MessageType type, OstrelPack? ostrel, OstrelMemberPack? member)
    {
        if (isBusy)
        {
            // Who fights finds a letter.
            if (UI_PrefabMgr.getCurState() == UISTATE.READY && !UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING)
                && type is MessageType.PermitJoinOstrel or MessageType.KickOutOstrel or MessageType.TransferOstrel or MessageType.AppointMember)
            {
                guildNews.missed = (type, ostrel);
            }

            return;
        }

        guildNews.guild = ostrel;
        switch (type)
        {
            case MessageType.PermitJoinOstrel when ostrel != null:
                ShowMessageInfo(Markup.Literal(ostrel.name_) + Texts.Get("OstrelCreateMsgAgree"), type);
                break;
            case MessageType.KickOutOstrel:
                if (!OstrelIsSelfLeave && UI_PrefabMgr.getCurState() == UISTATE.OSTREL_MEMBER)
                {
                    // With the room goes whatever it asks about the guild.
                    UI_PrefabMgr.setState(UISTATE.LOBBY, false);
                }

                ShowMessageInfo(Texts.Get(OstrelIsSelfLeave ? "OstrelMainMsgSelfLeave" : "OstrelMainMsgKick"), type);
                if (OstrelIsSelfLeave)
                {
                    StartRoutine(waitForOneSecondSet());
                }

                break;
            case MessageType.TransferOstrel:
                ShowMessageInfo(Texts.Get("OstrelMainMsgTrans"), type);
                break;
            case MessageType.AppointMember:
                ShowMessageInfo(Texts.Get("OstrelMainMsgAppoint"), type);
                break;
            case MessageType.PlayerOnline when member != null:
                tellNews(() => string.Format(Texts.Get("LobbyScrollOstrelMember"), Markup.Literal(member.playername_)));
                break;
            case MessageType.ApplicationListChange when OstrelMessageAtWhoUI == 1:
                UI_OstrelMain_Manager._instance?.MessageTriggerRedDot();
                break;
            case MessageType.ApplicationListChange:
                UI_Controler_Lobby._instance?.LobbyGetOstrelApply();
                break;
        }
    }

    public void OstrelInviteMessage(OstrelPack ostrel, string invitorName, long playerID)
    {
        guildNews.invitations.RemoveAll(asked => asked.guild.id_ == ostrel.id_);
        guildNews.invitations.Add((ostrel, invitorName, playerID));
        askAboutGuilds();
    }

    /// <summary>What came during the login or a battle is asked in the lobby. On the way there it would be gone before anybody reads it.</summary>
    public void askAboutGuilds()
    {
        if (isBusy || UI_PrefabMgr.getCurState() is UISTATE.LOGIN or UISTATE.LOBBYNOUI)
        {
            return;
        }

        if (guildNews.missed is var (type, about))
        {
            guildNews.missed = null;
            if (type == MessageType.KickOutOstrel == (PlayerManager.Instance.group == null))
            {
                OstrelMessage(type, about, null);
            }
        }

        var invitations = guildNews.invitations.ToArray();
        guildNews.invitations.Clear();
        foreach (var (guild, inviter, inviterID) in invitations.Where(static _ => PlayerManager.Instance.group == null))
        {
            // After each gap in the link the server tells once more what has no answer yet.
            if (!guildNews.asked.Add(guild.id_))
            {
                continue;
            }

            var question = string.Format(Texts.Get("OstrelMainInvite"), Markup.Literal(inviter), Markup.Literal(guild.name_));
            UI_MessageBoxBtnHandler? box = null;
            box = UIManager.Ask(question, ok =>
            {
                guildNews.asked.Remove(guild.id_);
                if (box?.IsAnswered == true)
                {
                    OnInviteMeToOtherOstrelMsgBoxResult(ok, guild.id_, inviterID);
                }
                else
                {
                    // Another screen came in between. The next time in the lobby he is asked again.
                    guildNews.invitations.Add((guild, inviter, inviterID));
                }
            }, "invite.join");
        }
    }

    /// <summary>After the login the day's gift comes first, if it waits.</summary>
    public void EnterLobby()
    {
        unseen.IsGiftAwaited = true;
        this.Ask(new GetSignInCalendar(Lobby.Me), GetSignInCalendarResponse);
    }

    /// <summary>Whoever stays over midnight has another gift to fetch. The server's day may begin a little later than this device's.</summary>
    public void AskAboutNewDay()
    {
        if (unseen.GiftDay != 0 && unseen.GiftDay != DateTime.UtcNow.Day && Frame.RealTime >= unseen.AskForGiftAt)
        {
            unseen.AskForGiftAt = Frame.RealTime + NewDayPause;
            this.Ask(new GetSignInCalendar(Lobby.Me), learnOfGift, quietly: true);
        }
    }

    /// <summary>Nobody has said whether it waits. The title has no other way on.</summary>
    public void EnterWithoutCalendar()
    {
        unseen.IsGiftAwaited = false;
        if (UI_PrefabMgr.getCurState() is UISTATE.LOGIN or UISTATE.LOBBYNOUI)
        {
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
    }

    private void GetSignInCalendarResponse(GetSignInCalendar.Answer calendar)
    {
        unseen.IsGiftAwaited = false;
        IsToastSign = true;
        learnOfGift(calendar);
        if (UI_PrefabMgr.getCurState() is not (UISTATE.LOGIN or UISTATE.LOBBYNOUI))
        {
            return;
        }

        if (IsTodaySign)
        {
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
        else
        {
            StartRoutine(playEffectToSign());
        }
    }

    private void learnOfGift(GetSignInCalendar.Answer calendar)
    {
        unseen.GiftDay = calendar.day;
        IsTodaySign = SignTodayIsSigned(calendar.signedDays, calendar.day);
        IsRedDotSign = !IsTodaySign;
    }

    /// <summary>The service wants the log files of some time. During a battle they can wait.</summary>
    public void ReportLogBroadcast(string reportUrl, long timeFrom, long timeTo, string preFix, byte reportOnBattle)
    {
        if (reportOnBattle == 0 && UI_PrefabMgr.getCurState() == UISTATE.BATTLE)
        {
            StartRoutine(reportLater());
            return;
        }

        foreach (var name in UploadFileHelper.GetFileName(timeFrom, timeTo) ?? [])
        {
            UploadFileHelper.HttpUploadFile(reportUrl, name, preFix, $"{PlayerManager.myPlayer?.playerID}");
        }

        // Nobody is asked twice.
        IEnumerator reportLater()
        {
            yield return Wait.Until(static () => UI_PrefabMgr.getCurState() != UISTATE.BATTLE);
            ReportLogBroadcast(reportUrl, timeFrom, timeTo, preFix, reportOnBattle);
        }
    }

    public static bool SignTodayIsSigned(int signedFlag, byte curDay) => GetNumberBit(signedFlag, curDay - 1) == 1;

    /// <summary>Confirms a notice of the hub's own, whatever screen is open.</summary>
    [NoCaller("every window hears its buttons by this name")]
    public void OnInternalBtnClicked(UI_BtnEventInfo info)
    {
        switch (info.btnTolvID)
        {
            case EM_UI_BTN_ID.MSG_DIAMOND_LACK_OK:
                UI_PrefabMgr.destroyWnd(WND.MSG_DIAMOND_LACK, WND.MSG_DIAMOND_LACK_TO_Mall);
                UI_ShoppingCenter_Manager.openDiamonds();
                break;
            case EM_UI_BTN_ID.MSG_JINGPO_LACK_OK:
                UI_PrefabMgr.destroyWnd(WND.MSG_JINGPO_LACK);
                break;
            case EM_UI_BTN_ID.BTN_TEMP_INFO_OK:
                DestroyMessageInfo();
                confirmNotice();
                break;
        }
    }

    public void ShowMessageInfo(string text, MessageType type)
    {
        guildNews.about = type;
        UI_PrefabMgr.showWnd(WND.TEMP_INFO_TOLV);
        UI_PrefabMgr.getWndComponent<UI_Controler_TmpInfo>(WND.TEMP_INFO_TOLV).Show(text);
    }

    public void DestroyMessageInfo() => UI_PrefabMgr.destroyWnd(WND.TEMP_INFO_TOLV);

    private void confirmNotice()
    {
        switch (guildNews.about)
        {
            case MessageType.PermitJoinOstrel when UI_PrefabMgr.getCurState() == UISTATE.OSTREL_CREATE:
                UI_PrefabMgr.setState(UISTATE.OSTREL_MEMBER, false);
                break;

            // Only the guild's own room is closed to him now.
            case MessageType.KickOutOstrel when UI_PrefabMgr.getCurState() == UISTATE.OSTREL_MEMBER:
                UI_PrefabMgr.setState(UISTATE.LOBBY, false);
                break;
            case MessageType.TransferOstrel:
                UI_OstrelMain_Manager._instance?.TransferToHead(guildNews.guild);
                break;
            case MessageType.AppointMember:
                UI_OstrelMain_Manager._instance?.OstrelMemberToAppoint(guildNews.guild);
                break;
        }
    }

    /// <summary>Several guilds can ask at once, each in a box of its own.</summary>
    private void OnInviteMeToOtherOstrelMsgBoxResult(bool ok, long ostrel, long inviter)
    {
        if (ok)
        {
            this.Ask(new AnswerGuildInvitation(Lobby.Me, ostrel, 1, inviter), _ => agreeJoinOstrelRes(ostrel));
        }
        else
        {
            this.Ask(new AnswerGuildInvitation(Lobby.Me, ostrel, 0, inviter), static _ => { }, quietly: true);
        }
    }

    private void agreeJoinOstrelRes(long ostrel)
    {
        if (!isBusy && PlayerManager.Instance.group?.id_ == ostrel)
        {
            // That he has left another one may still stand there.
            DestroyMessageInfo();
            UI_PrefabMgr.setState(UISTATE.OSTREL_MEMBER, false);
        }
    }

    private void refused(int command, int error, string message)
    {
        if (command == LeaveGuild.ID)
        {
            // He is still a member: if he is expelled later, he has to read so. The guild's room may be closed by now.
            OstrelIsSelfLeave = false;
        }
        else if (command == GetSignInCalendar.ID && unseen.IsGiftAwaited)
        {
            EnterWithoutCalendar();
        }
    }

    private IEnumerator waitForOneSecondSet()
    {
        yield return Wait.Seconds(1);
        OstrelIsSelfLeave = false;
    }

    private static IEnumerator playEffectToSign()
    {
        yield return Wait.Seconds(0.1f);
        UI_PrefabMgr.setState(UISTATE.DAILY_SIGN, false);
    }
}
