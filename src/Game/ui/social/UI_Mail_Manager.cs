namespace Ostrel.Game;

/// <summary>The mail window.</summary>
public partial class UI_Mail_Manager : Tool_MainTab_Btn
{
    public static void PlayGetEffect(SceneObject effectGo, bool isIn)
    {
    }
}
