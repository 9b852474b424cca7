namespace Ostrel.Game;

/// <summary>A player in a ranking. Held, he shows his card.</summary>
public class ItemRankLevelManager : Component
{
    /// <summary>A bar that has just begun can still be seen.</summary>
    private const float LeastProgress = 0.02f;

    public RankPlaceBadge place;
    public RankPlayerName playerName;
    public RankPlayerMedals medals;
    public Image image, ImageFrame, XunZhangSprite;

    /// <summary>What counts in the ranking: a level with its bar, or a medal with the power behind it.</summary>
    public SceneObject LevelSpecialRoot, XunZhangSpecialRoot, GoXunZhangSoar;
    public Label level, CombatLabel;
    public ProgressBar experience;

    /// <summary>It is the player himself.</summary>
    public SceneObject mine;

    public RankLevelAndBatpowerInfo Info { get; private set; }

    public void ShowUI(RankLevelAndBatpowerInfo info)
    {
        Info = info;
        var player = info.player;
        mine.Active = player.playerid_ == PlayerManager.myPlayer?.playerID;
        place.ShowUI(player.rank_);
        VipInfoHelper.GetInstance().PlayerImageNameAndImageFrame(player.image_, image, ImageFrame, false);
        playerName.ShowUI(player.name_, player.viplv_);
        medals.ShowUI(player);

        LevelSpecialRoot.Active = !info.isXunZhang;
        level.Text = string.Format(Texts.Get("gameLevelLv"), player.level_);
        experience.Value = player.exp_ < 1 || player.expthr_ < 1 ? LeastProgress : (float)player.exp_ / player.expthr_;

        XunZhangSpecialRoot.Active = info.isXunZhang;
        GoXunZhangSoar.Active = info.isXunZhangSoar;
        CombatLabel.Text = UIManager.amount(player.power_);
        UI_TolvManager.XunZhang(XunZhangSprite, player.power_);
        UI_TolvManager.SpriteAnimationXunZhang(XunZhangSprite.Picture, XunZhangSprite);
    }

    /// <summary>Shows something that a place brings.</summary>
    public static void InitRewardListAndShowItem(GoodsPack eachGoodsPack, ItemMailRewardGoodCtl ctlGood) =>
        VipInfoHelper.InitRewardListAndShowItem(eachGoodsPack, ctlGood);

    public void OnLongPress() => Object.GetInAncestors<UI_RankManager>()?.ShowPlayer(Info);

    public void OnRelease() => Object.GetInAncestors<UI_RankManager>()?.HidePlayer();
}
