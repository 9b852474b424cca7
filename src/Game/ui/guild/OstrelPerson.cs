namespace Ostrel.Game;

/// <summary>A player as all lists of a guild show him: picture, name, level and power.</summary>
public class OstrelPerson : Component
{
    public Image avatar, frame, medal;
    public RankPlayerName playerName;
    public Label level, power;

    /// <param name="isAway">He can't be reached now.</param>
    public void ShowUI(string name, string image, int vipLevel, int playerLevel, int playerPower, bool isAway)
    {
        playerName.ShowUI(name, vipLevel);
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(image, avatar, frame, isAway);
        level.Text = string.Format(Texts.Get("gameLevelLv"), playerLevel);
        power.Text = UIManager.amount(playerPower);
        UI_TolvManager.XunZhang(medal, playerPower);
    }
}
