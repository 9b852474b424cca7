/*
 * Turns a refused command and its error code into what the player sees. showErrorResponse logs the
 * refusal, tells the diamond mall, and then goes through a switch whose special cases come before
 * two tables of plain texts. The same code can mean different things, so many cases also look at
 * the command, at the server's message or at the window that is open. Some answers only show
 * words, either in a window that stays or as a passing toast, while others change the screen or
 * hand the matter to the gift window or the lobby.
 */
namespace Ostrel.Game;

// What the player sees when the server refuses something.
public partial class UIManager
{
    /// <summary>
    /// Command numbers, compared with cmdID below; they are not error codes, though they lie in the
    /// same range.
    /// </summary>
    private const int SetGuildLevel = 266, SayToMany = 400, SayAfterBattle = 402, SayToFriend = 415;

    /// <summary>Refusals that need no more than words.</summary>
    private static readonly Dictionary<int, string> errorTexts = new()
    {
        [409] = "price.changed",
        [ErrorCodes.Ec_Too_Many_Tries] = "login.too_many",
        [452] = "Ec_Bad_UserNamePwd",
        [453] = "Ec_Bad_Password",
        [454] = "Ec_Bad_EmailOrPhone",
        [455] = "Ec_Bad_Account_key",
        [457] = "Ec_Diamond_Not_Enough",
        [458] = "Ec_Already_Handled",
        [459] = "Ec_Backpack_Pack_Idlequantity_Not_Enough",
        [460] = "Ec_Goods_Not_Enough",
        [461] = "EC_Exists_Same_Nick_Name",
        [462] = "EC_Exists_Same_Ostrel_Name",
        [463] = "EC_Exists_Bad_Word",
        [467] = "EC_Spiritsoul_Not_Enough",
        [470] = "EC_Ostrel_Locked",
        [471] = "Ec_Player_Level_Not_Enough",
        [483] = "redPacketTimeout",
        [501] = "Ec_Not_Available",
        [600] = "Ec_Purchase_Closed",
    };

    /// <summary>
    /// Codes answered by a passing toast. The cases for 515, 653 and 654 also read their keys from
    /// here by index, so taking one of these entries out would make them throw.
    /// </summary>
    private static readonly Dictionary<int, string> errorToasts = new()
    {
        [500] = "server.failed",
        [515] = "RoomIsNotValid",
        [653] = "raceReadyError_NextTurn",
        [654] = "raceReadyError_MatchAnotherDay",
        [657] = "raceInviteError_OtherMates",
        [658] = "raceInviteError_Offline",
        [659] = "raceInviteError_Locked",
    };

    public static void showErrorResponse(int cmdID, int errorCode, string msg)
    {
        EngineLog.Warning($"GOT ERROR         cmdID:{cmdID}       errorCode: {errorCode} errorComment: {msg}");
        Logger.Log($"cmdId:{cmdID}  errorCode:{errorCode}");
        // This doesn't leave the method, so the mall below is still told of the refusal.
        if (cmdID == SetGuildLevel && errorCode == 400)
        {
            ShowErrorCodeWnd(Texts.Get("LevelJoinConditionErrorCode"));
        }

        // Called for each refusal, whatever its code, and before the switch.
        UI_Controler_DiamondMall.onRefused(cmdID);
        // Read once, before any case can change the state.
        var inRoom = UI_PrefabMgr.getCurState() == UISTATE.READY;
        // Cases are tried from the top, so a narrow one must stand above a wider one with the same
        // code. A 458 for a command that isn't named here passes all its cases and ends at the
        // text in errorTexts.
        switch (errorCode)
        {
            case 426:
                offerUpdate(true, msg, OnAppForceUpdateMsgBoxResult);
                break;
            case 400 when cmdID == SayToFriend:
                say("chat.letterbox_full");
                break;
            // The message carries the limit as a number. If it doesn't parse, the general text for
            // 458 is shown.
            case 458 when cmdID == ApplyForGuild.ID && int.TryParse(msg, out var most):
                ShowErrorCodeWnd(string.Format(Texts.Get("guild.applications.most"), most));
                break;
            case 458 when cmdID is SayToMany or SayAfterBattle:
                say("chat.too_fast");
                break;
            case 458 when cmdID == ApplyForFriend.ID:
                // An empty message means one thing and any other message another; its words are
                // not shown.
                say(string.IsNullOrEmpty(msg) ? "friend.already" : "friend.too_many");
                break;
            case 458 when cmdID == AnswerGuildInvitation.ID:
                say("guild.invitation.over");
                break;
            case 458 when cmdID == AdmitToGuild.ID:
                say("guild.application.over");
                break;
            case 458 when cmdID == DownloadRecord.ID:
                say("record.gone");
                break;
            case 458 when cmdID == GetOfflineAudio.ID:
                say("chat.voice_gone");
                break;
            case 456:
                UI_ErrorNotice.OnNotice(Texts.Get("RandomCardEmpty"));
                break;

            // Only a sign is at fault.
            case 463 when msg is [var sign]:
                // The pattern matches a message of exactly one character. It has to come before
                // the next case, because a lone space would there split into two empty parts.
                ShowErrorCodeWnd(string.Format(Texts.Get("name.sign"), sign));
                break;

            // Or the length, which nobody would guess.
            case 463 when msg?.Split(' ') is [var least, var longest]:
                // A message such as 3 12 splits into exactly two parts, which become the shortest
                // and the longest length. Any other number of parts goes on to the cases below.
                ShowErrorCodeWnd(string.Format(Texts.Get("name.length"), least, longest));
                break;

            // A motto is no name.
            case 463 when cmdID == ChangeGuildSlogan.ID:
                ShowErrorCodeWnd(Texts.Get("gameShieldWords"));
                break;

            // The window for the name says it itself.
            case 461 when UI_PrefabMgr.getWndVisable(WND.FIRST_LOGIN_SET_NICK):
                // Nothing is shown from here. While that window is closed, 461 goes on to its text
                // in errorTexts.
                break;
            case 480:
                GiftController.instance?.SetSecondContent(4);
                break;
            case 481:
                GiftController.instance?.SetSecondContent(2);
                break;
            case 482:
                GiftController.instance?.SetSecondContent(3);
                break;
            // The two red packet commands are left out, so that they reach their own text in
            // errorTexts.
            case 483 when cmdID is not (GrabRedPacket.ID or GetRedPacket.ID):
                ShowErrorCodeWnd(Texts.Get("ActivityTimeout"));
                break;

            // The room has become the battle that loads. Whatever was still asked of it comes too late, and no more.
            case 515 when UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING):
                // This must stand before the cases for the room, which would otherwise switch the
                // state while the battle loads.
                break;
            case 515 when inRoom && UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).IsCalledBack:
                UI_PrefabMgr.setState(UISTATE.LOBBY, true);
                say("invite.late");
                break;
            case 515 when inRoom:
                Logger.Log("UI GET ErrorCode 515");
                // The screen is changed first and the words follow. Outside the room, 515 gets the
                // same words from the table but no change of screen.
                UI_PrefabMgr.setState(UISTATE.ENTER, true);
                say(errorToasts[errorCode]);
                break;
            case 650 or 655:
                getLobbyData().onCreateRaceTeamError();
                break;
            case 652 when cmdID == AnswerRaceInvitation.ID:
                say("raceInviteError_Gone");
                break;
            case 652:
                getLobbyData().onDropRaceTeamResult();
                break;
            case 653 or 654:
                // The case takes both codes wherever the player is, so outside the room it ends
                // without a word and the tables aren't reached.
                if (inRoom)
                {
                    UI_PrefabMgr.WndReturn();
                    say(errorToasts[errorCode]);
                }

                break;
            // A message that is a number names the level needed; otherwise the general text for
            // 471 follows from the table.
            case 471 when int.TryParse(msg, out var level):
                ShowErrorCodeWnd(string.Format(Texts.Get("LevelNeeded"), level));
                break;
            // Only codes that no case above has taken come here. This table is asked before the
            // toasts, so a code put into both would open the window.
            case var _ when errorTexts.TryGetValue(errorCode, out var key):
                ShowErrorCodeWnd(Texts.Get(key));
                break;
            case var _ when errorToasts.TryGetValue(errorCode, out var passing):
                say(passing);
                break;
            default:
                Logger.Log("GOT UNHANDLED ERROR");
                break;
        }
    }

    /// <summary>Stays until the player has read it.</summary>
    public static void ShowErrorCodeWnd(string i18NToast) => ToastTipMsgHelper.ToastTipMsg(i18NToast);

    /// <summary>
    /// Without a toast manager the words are dropped silently.
    /// </summary>
    private static void say(string key) => UI_TolvManager.IfAny?.ToastInfo(Texts.Get(key));
}
