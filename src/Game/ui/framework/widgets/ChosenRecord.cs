namespace Ostrel.Game;

/// <summary>Whose row of a list is marked: <see cref="ChosenRow"/>.</summary>
public class ChosenRecord : Component
{
    public object? Chosen { get; set; }
}
