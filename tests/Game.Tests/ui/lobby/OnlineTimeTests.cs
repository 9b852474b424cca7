/*
 * Hands a number of seconds played to UI_OnlineTimeCtl and reads the toast, on a Chinese screen
 * because the expected words are Chinese.
 */
namespace Ostrel.Game.Tests;

/// <summary>Who plays for long is told so.</summary>
public sealed class OnlineTimeTests : IDisposable
{
    private readonly TestInterface screen = new("zh");

    public void Dispose() => screen.Dispose();

    [Theory]
    [InlineData(3599, null)]
    [InlineData(3600, "1小时")]
    [InlineData(7200, "2小时")]
    [InlineData(10800, "3小时")]
    [InlineData(14400, "4小时")]
    [InlineData(18000, "超过5小时")]
    public void Each_reminder_is_more_urgent(int seconds, string? expected)
    {
        UI_OnlineTimeCtl.OnLoginOk(seconds);
        var shown = UI_PrefabMgr.getShownComponent<ErrorValidManager>(WND.WND_SYSTEM_TOAST)?.LabelError.Text;
        Assert.Equal(expected != null, shown != null);
        // At 3599 both texts become empty and this holds by itself; the comparison before it
        // proves the silence.
        Assert.Contains(expected ?? "", shown ?? "");
    }
}
