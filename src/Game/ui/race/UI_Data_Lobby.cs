using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Game;

/// <summary>
/// What the lobby keeps of the player while he is signed in: above all his race team. It sends the requests of the team's life, hears the
/// answers, and lets the race screens show them.
/// </summary>
public partial class UI_Data_Lobby : IDisposable
{
    public const int MostMembers = 6;

    public long myPlayerID;

    /// <summary>What the login told of the player.</summary>
    public Player? myPlayer;
    public PlayerLPack? myPlayerLPack;

    /// <summary>None until the server has told them.</summary>
    public RaceRulePack? rule;
    public LinkedList<RaceAreaPack> areaList = [];

    /// <summary>0 for none.</summary>
    public long raceTeamID;

    /// <summary>None until known.</summary>
    public RaceTeamPack? raceTeam;
    public LinkedList<RaceMemberPack> raceMemberList = [];

    /// <summary>The race that is being prepared only trains.</summary>
    public bool isTraining;

    private PendingRequest ruleGetFromServer, createTeamFromServer, getRaceTeamDataFromServer;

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
        if (!isRuleOk && ruleGetFromServer.Begin())
        {
            UIAction.Instance.QueryRaceRule(myPlayerID, App.Instance.logicVersion);
        }
    }

    public void CreateRaceTeam(string teamName, string avataImg, int areaCode)
    {
        if (!isTeamDataOk && createTeamFromServer.Begin())
        {
            UIAction.Instance.CreatRaceTeam(myPlayerID, teamName, avataImg, areaCode);
        }
    }

    public void GetRaceTeamData()
    {
        if (raceTeamID != 0 && getRaceTeamDataFromServer.Begin())
        {
            UIAction.Instance.QueryRaceMemberList(myPlayerID, raceTeamID);
        }
    }

    public void onInviteToTeamClicked(long friendPlayerId)
    {
        if (myPlayer != null && isTeamDataOk && raceMemberList.Count < MostMembers)
        {
            UIAction.Instance.InviteToRaceTeam(myPlayerID, myPlayer.playerName, friendPlayerId, raceTeamID, raceTeam.name_);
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
                    UIAction.Instance.RaceTeamUpdate(myPlayerID, movedTo(raceTeam, areaCode));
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
                UIAction.Instance.DropRaceTeam(myPlayerID, raceTeamID);
            }
            else
            {
                UIAction.Instance.LeaveRaceTeam(myPlayerID, raceTeamID);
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

    /// <summary>Asked once at a time. An answer that was lost holds the next request up no longer than ten seconds.</summary>
    private struct PendingRequest
    {
        private const double Patience = 10;

        private double? begun;

        public bool Begin()
        {
            if (begun is { } time && Frame.RealTime - time < Patience)
            {
                return false;
            }

            begun = Frame.RealTime;
            return true;
        }

        public void End() => begun = null;
    }
}
