namespace Ostrel.Game;

/// <summary>What a guild has for so many contributions.</summary>
public class BtnOstrelGxScoreHostInfo : Component
{
    public object info;
}
