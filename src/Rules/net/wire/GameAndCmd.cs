namespace Ostrel;

/// <summary>Names a kind of command.</summary>
public readonly record struct GameAndCmd(string gameName, int commandID);
