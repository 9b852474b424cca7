namespace Ostrel;

/// <summary>The verified identity of the account.</summary>
public class MyInfo
{
    public string realName { get; set; } = "";
    public string idCard { get; set; } = "";
}
