namespace Ostrel.Game.Tests;

/// <summary>What the interface tells of units: their bars, and what they cost and can do.</summary>
public sealed class UnitInfoTests : IDisposable
{
    private readonly TestInterface screen = new();

    public void Dispose() => screen.Dispose();

    [Fact]
    public void A_bar_glides_to_its_unit_but_jumps_when_that_is_far()
    {
        var bar = new SceneObject("bar").Add<UI_PB>();
        UIManager.follow(bar, new Vector3(30, 0, 0), false);
        Assert.Equal(6, bar.Object.LocalPosition.X, 0.001f);
        UIManager.follow(bar, new Vector3(30, 0, 0), false);
        Assert.Equal(11.7f, bar.Object.LocalPosition.X, 0.001f);
        UIManager.follow(bar, new Vector3(13, 5, 0), true);
        Assert.Equal(new Vector3(13, 5, 0), bar.Object.LocalPosition);
        UIManager.follow(bar, new Vector3(13, 50, 0), false);
        Assert.Equal(new Vector3(13, 50, 0), bar.Object.LocalPosition);
    }

    [Theory]
    [InlineData(600, 550, "MdtTypeVeryFast", "MdtTypeSlow")]
    [InlineData(800, 551, "MdtTypeFast", "MdtTypeMiddle")]
    [InlineData(801, 651, "MdtTypeMiddle", "MdtTypeFast")]
    [InlineData(1001, 751, "MdtTypeSlow", "MdtTypeVeryFast")]
    public void Speeds_have_words(int attackRate, int moveSpeed, string attack, string move)
    {
        using var ui = new TestInterface();
        var details = UI_PrefabMgr.getWndComponent<UI_Controler_DetialInfo>(WND.DETIAL_INFO);
        UIManager.SetDetialInfo(details, new MonsterBasic { name = "x", attackRate = (short)attackRate, moveSpeed = (short)moveSpeed, skillNames = [] }, null);
        Assert.Contains($"({Texts.Get(attack)})", details.attackSpeed.Text);
        Assert.Contains($"({Texts.Get(move)})", details.moveSpeed.Text);
    }
}
