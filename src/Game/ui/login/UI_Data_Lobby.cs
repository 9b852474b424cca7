namespace Ostrel.Game;

/// <summary>What the lobby keeps of the player while he is signed in.</summary>
public partial class UI_Data_Lobby
{
    public long myPlayerID;

    /// <summary>0 for none.</summary>
    public long raceTeamID;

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
