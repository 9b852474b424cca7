namespace Ostrel.Game;

/// <summary>Shows who of the team has arrived while a battle loads: a row for each place in the room.</summary>
public class UI_3DLoadingStatus : Component
{
    public UI_ReadyPlayerItem[] itemList = [];
}
