namespace Ostrel.Game;

/// <summary>A short notice, or the news that an answer is missing: closing that one asks again.</summary>
public class ErrorValidManager : Component
{
    public Label LabelError;

    /// <summary>After so many seconds it closes by itself; 0 for one that waits for the player.</summary>
    public float Stays;

    private float shownFor;

    public void Show(string text)
    {
        LabelError.Text = text;
        shownFor = 0;
    }

    /// <summary>Closes the window as its template shows it.</summary>
    public void OnCloseBtnClicked() => Get<EffectBkgInAndOut>()?.ShowEffectOut();

    /// <summary>Goes at once, and nothing is sent.</summary>
    public void ClickEmptyClose() => Object.ReleaseNow();

    /// <summary>The player doesn't try again. Without the day's gift the lobby opens all the same.</summary>
    public void GiveUp()
    {
        ClickEmptyClose();
        if (Lobby.GiveUp().Contains(GetSignInCalendar.ID))
        {
            UI_TolvManager._instance.EnterWithoutCalendar();
        }
    }

    /// <summary>The closing has been seen: what has no answer is asked once more. Only windows about a missing answer end like that.</summary>
    public void DestroyGOAfterTweenAlpha()
    {
        Object.ReleaseNow();
        Lobby.AskAgain();
    }

    protected override void OnUpdate()
    {
        if (Stays > 0 && shownFor <= Stays)
        {
            shownFor += Frame.RealDelta;
            if (shownFor > Stays)
            {
                OnCloseBtnClicked();
            }
        }
    }
}
