namespace Ostrel.Game;

/// <summary>What the lobby keeps of the player while he is signed in.</summary>
public partial class UI_Data_Lobby
{
    public long myPlayerID;

    /// <summary>0 for none.</summary>
    public long raceTeamID;

    /// <summary>What the login told of the player.</summary>
    public Player myPlayer;
    public PlayerLPack myPlayerLPack;

    public void onLogin(Player player, long teamID, PlayerLPack login)
    {
        (myPlayer, myPlayerID, raceTeamID, myPlayerLPack) = (player, player.playerID, teamID, login);
    }

    /// <summary>The race that is being prepared only trains.</summary>
    public bool isTraining;

    public void takeReadyTimes(RaceReadyInfoPack info)
    {
        myPlayerLPack.racestep_ = info.racestep_;
        myPlayerLPack.readytimeleft_ = info.readytimeleft_;
        myPlayerLPack.trainingReadytimeleft_ = info.readytimeleft4train_;
    }

    /// <summary>Empty until the server has told them.</summary>
    public string raceRules => "";

    public bool isTeamDataOk() => false;

    public void init()
    {
    }

    public void destroy()
    {
    }

    public void onCreateRaceTeamError()
    {
    }

    public void onDropRaceTeamResult()
    {
    }
}
