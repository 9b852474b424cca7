namespace Ostrel.Game;

/// <summary>Who is logged in at the partner, and who he is in the game.</summary>
public interface IXiaomiAPI
{
    string getUID();
    string getToken();
    string getNickname();

    /// <summary>Payments are made in this player's name.</summary>
    void setPlayerID(long playerID);
}
