namespace Ostrel;

/// <summary>Hands over the JSON text of a loaded game-data table.</summary>
public interface IScriptDataReader
{
    string? readScriptData();
}
