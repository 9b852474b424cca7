using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Ostrel.Game;

/// <summary>
/// What the lobby keeps of the player while he is signed in: above all his race team. It asks the server what the team's life
/// needs, hears what the others do, and lets the race screens show it.
/// </summary>
public partial class UI_Data_Lobby : IDisposable
{
    public const int MostMembers = 6;

    private const byte LeavesByHimself = 1;

    public long myPlayerID;

    /// <summary>What the login told of the player.</summary>
    public Player? myPlayer;
    public PlayerLPack? myPlayerLPack;

    /// <summary>None until the server has told them.</summary>
    public RaceRulePack? rule;
    public LinkedList<RaceAreaPack> areaList = [];

    /// <summary>0 for none.</summary>
    public long raceTeamID;

    /// <summary>None until known. Its area is the zone that every frame carries.</summary>
    public RaceTeamPack? raceTeam
    {
        get;
        set
        {
            field = value;
            if (value != null && value.areacode_ != 0)
            {
                NetPerference.Instance.zone = value.areacode_.ToString(CultureInfo.InvariantCulture);
            }
        }
    }

    public LinkedList<RaceMemberPack> raceMemberList = [];

    /// <summary>The race that is being prepared only trains.</summary>
    public bool isTraining;

    /// <summary>It asks, because the player may have gone to another screen when the answer comes.</summary>
    private static Component hub => UI_TolvManager._instance;

    /// <summary>What of races is open now, bit by bit.</summary>
    private byte step => myPlayerLPack?.racestep_ ?? 0;

    public bool isRaceEnabled => GetNumberBit(step, 0);

    public bool isRaceTrainEnabled => GetNumberBit(step, 1);

    public bool isRaceBattleEnabled => GetNumberBit(step, 2);

    public int getReadySecLeft => (int)((myPlayerLPack?.readytimeleft_ ?? 0) / 1000);

    public int getTrainingReadySecLeft => (int)((myPlayerLPack?.trainingReadytimeleft_ ?? 0) / 1000);

    [MemberNotNullWhen(true, nameof(rule))]
    public bool isRuleOk => rule != null && areaList is { Count: > 0 };

    [MemberNotNullWhen(true, nameof(raceTeam))]
    public bool isTeamDataOk => raceTeam != null && raceMemberList is { Count: > 0 };

    [MemberNotNullWhen(true, nameof(raceTeam))]
    public bool isCreator => raceTeam?.creator_ == myPlayerID;

    /// <summary>A team that has raced stays in its area.</summary>
    [MemberNotNullWhen(true, nameof(raceTeam))]
    public bool mayChangeArea => isCreator && raceTeam is { wins_: 0, losts_: 0 };

    /// <summary>Empty until the server has told them.</summary>
    public string raceRules => rule?.clientdesc_?.Replace("\\r\\n", "\n") ?? "";

    /// <summary>Places beside the number hold nothing.</summary>
    public static bool GetNumberBit(byte num, int bitIdx) => bitIdx is >= 0 and < 8 && (num >> bitIdx & 1) != 0;

    public void onLogin(Player player, long teamID, PlayerLPack login)
    {
        (myPlayer, myPlayerID, raceTeamID, myPlayerLPack) = (player, player.playerID, teamID, login);
    }

    public void takeReadyTimes(RaceReadyInfoPack? info)
    {
        if (info == null || myPlayerLPack == null)
        {
            return;
        }

        myPlayerLPack.racestep_ = info.racestep_;
        myPlayerLPack.readytimeleft_ = info.readytimeleft_;
        myPlayerLPack.trainingReadytimeleft_ = info.readytimeleft4train_;
    }

    public string areaName(int areaCode) => areaList?.FirstOrDefault(area => area.areacode_ == areaCode)?.areaname_ ?? "";

    public bool checkPlayerInMyTeam(long thePlayerID) => isTeamDataOk && raceMemberList.Any(member => member.playerid_ == thePlayerID);

    public void GetRuleData()
    {
        if (!isRuleOk)
        {
            AskForAreas();
        }
    }

    /// <summary>With the rules; teams come and go.</summary>
    public void AskForAreas(Action? then = null) => hub.Ask(new GetRaceRule(myPlayerID, App.Instance.logicVersion, App.systemLanguage), answer =>
    {
        takeRules(answer);
        then?.Invoke();
    }, quietly: true);

    /// <summary>Opens a window about areas or rules. Until they are known there is nothing in it.</summary>
    public void openWhenKnown(WND window)
    {
        if (isRuleOk)
        {
            UI_PrefabMgr.showWnd(window);
            return;
        }

        GetRuleData();
        toast("ErrorReTryLater");
    }

    public void CreateRaceTeam(string teamName, string avataImg, int areaCode)
    {
        if (!isTeamDataOk)
        {
            hub.Ask(new CreateRaceTeam(myPlayerID, teamName, avataImg, areaCode), answer => enterFounded(answer.team, answer.members));
        }
    }

    public void GetRaceTeamData()
    {
        if (raceTeamID != 0)
        {
            hub.Ask(new GetRaceMembers(myPlayerID, raceTeamID), answer => takeMembers(answer.members, answer.team), quietly: true);
        }
    }

    /// <summary>Who of the team is here, and when races open.</summary>
    public void AskWhoIsReady(Component window, Action show) => window.Ask(
        new GetRaceReadyInfo(myPlayerID, raceTeamID),
        answer =>
        {
            takeReadyTimes(answer.info);
            if (answer.members is { Count: > 0 } members)
            {
                raceMemberList = members;
                show();
            }
        },
        quietly: true);

    public void onInviteToTeamClicked(long friendPlayerId)
    {
        if (myPlayer != null && isTeamDataOk && raceMemberList.Count < MostMembers)
        {
            Lobby.Send(new InviteToRaceTeam(myPlayerID, myPlayer.playerName, friendPlayerId, raceTeamID, raceTeam.name_));
        }
    }

    /// <summary>The creator may take his team to another area, after a question.</summary>
    public void onRaceAreaItemClickOnRaceMgr(int areaCode)
    {
        if (!isTeamDataOk || areaCode == raceTeam.areacode_)
        {
            return;
        }

        if (!isCreator)
        {
            toast("raceAreaChangeError");
        }
        else if (mayChangeArea)
        {
            ask("raceAreaChangeMsgBox", () =>
            {
                if (isTeamDataOk && mayChangeArea)
                {
                    hub.Ask(new UpdateRaceTeam(myPlayerID, movedTo(raceTeam, areaCode)), answer => takeChange(answer.team, answer.result));
                }
            });
        }
    }

    /// <summary>The creator drops the whole team, a member leaves it.</summary>
    public void onUIBtnClickDropRaceTeam()
    {
        if (raceTeamID == 0 || !isTeamDataOk)
        {
            return;
        }

        ask(isCreator ? "raceDropMsgBox" : "raceQuitMsgBox", () =>
        {
            if (raceTeamID == 0)
            {
                return;
            }

            if (isCreator)
            {
                hub.Ask(new DropRaceTeam(myPlayerID, raceTeamID), onDropRaceTeamResult);
            }
            else
            {
                hub.Ask(new LeaveRaceTeam(myPlayerID, raceTeamID, LeavesByHimself), _ => onDropRaceTeamResult());
            }
        });
    }

    private static void toast(string key, params object[] values) => UI_TolvManager.IfAny?.ToastInfo(string.Format(Texts.Get(key), values));

    private static void ask(string question, Action agreed) => UIManager.CreatMessageBox(true, Texts.Get(question), answer =>
    {
        if (answer)
        {
            agreed();
        }
    }, 1);

    private RaceTeamPack movedTo(RaceTeamPack team, int areaCode) => new()
    {
        teamid_ = team.teamid_,
        creator_ = team.creator_,
        creattime_ = team.creattime_,
        maxscoretime_ = team.maxscoretime_,
        name_ = team.name_,
        badgepath_ = team.badgepath_,
        slogan_ = team.slogan_,
        areacode_ = areaCode,
        rank_ = team.rank_,
        score_ = team.score_,
        maxscore_ = team.maxscore_,
        wins_ = team.wins_,
        losts_ = team.losts_,
        troops_ = team.troops_,
        wood_ = team.wood_,
        kill_ = team.kill_,
        winstreak_ = team.winstreak_,
    };
}
