namespace Ostrel.Game;

/// <summary>Tells the log that a search was sent off.</summary>
public class SearchInputSubmit : Component
{
    public void OnInputSubmit() => Logger.Log("InputSubmit");
}
