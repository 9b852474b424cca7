namespace Ostrel.Game;

/// <summary>A back button: hides what its parent belongs to.</summary>
public class OnThisReturn : Component
{
    [NoCaller("for templates: the way back of a page")]
    public void returnBtnClick()
    {
        SoundHelper.PlaySoundClick();
        Object.Parent!.Parent!.Active = false;
    }
}
