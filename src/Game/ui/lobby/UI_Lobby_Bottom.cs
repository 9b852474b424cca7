namespace Ostrel.Game;

/// <summary>What makes the player stronger.</summary>
public class UI_Lobby_Bottom : UI_LobbyBar
{
    /// <summary>How many heroes he has.</summary>
    public Label LabelUnLockHeroCount;
    public SceneObject HeroWearRedDotGo, OstrelRedDotGo, BuildUpRedDotGo, SmeltRedDotGo;

    /// <summary>To his guild, or to all guilds while he has none.</summary>
    public void GoOstrelGroup() => CorutinueState(PlayerManager.Instance.group == null ? UISTATE.OSTREL_CREATE : UISTATE.OSTREL_MEMBER);
}
