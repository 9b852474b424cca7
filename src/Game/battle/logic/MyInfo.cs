namespace Ostrel.Game;

/// <summary>The verified identity of the account.</summary>
public class MyInfo
{
    public string realName { get; set; } = "";
    public string idCard { get; set; } = "";
}
