namespace Ostrel.Game;

/// <summary>How long the player has been here. Each hour he is reminded, from the fourth on more often.</summary>
internal sealed class OnlineTime
{
    private const int Hour = 3600;

    /// <summary>Below 0 before the login.</summary>
    public float seconds = -1;

    /// <summary>Before his first battle he has been told.</summary>
    public bool isTold;

    public void Count(float passed)
    {
        var before = (int)seconds;
        seconds += passed;
        var whole = (int)seconds;
        var every = whole < 4 * Hour ? Hour : whole < 5 * Hour ? Hour / 2 : Hour / 4;
        if (whole > before && whole > 0 && whole % every == 0 && UI_PrefabMgr.getCurState() != UISTATE.LOGIN)
        {
            UI_OnlineTimeCtl.OnLoginOk(whole);
        }
    }
}
