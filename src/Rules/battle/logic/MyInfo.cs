namespace Ostrel;

/// <summary>The verified identity of the account.</summary>
public class MyInfo
{
    public string realName { get; set; } = "";
    [NoCaller("who has proved his name can look at it")]
    public string idCard { get; set; } = "";
}
