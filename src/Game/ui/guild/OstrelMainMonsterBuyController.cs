namespace Ostrel.Game;

/// <summary>A fighter that a guild offers its members. Held, he shows what he can do.</summary>
public class OstrelMainMonsterBuyController : Component
{
    public Image icon;
    public Label LabelName, LabelRace, LabelCostGx;

    /// <summary>Shows once he is the player's; until then the button that buys him is there.</summary>
    public SceneObject GoLabelHave;
    public Button GoCost;

    /// <summary>Plays when the player has just got him.</summary>
    public EffectContentButtonCtl joined;

    /// <summary>Shines as the card comes.</summary>
    public SceneObject GoEffect;

    /// <summary>Between one card's coming and the next one's.</summary>
    public float delayTime = 0.25f;

    public OstrelMainMonsterInfo monserInfo { get; private set; }

    /// <param name="info">The fighter.</param>
    /// <param name="isMine">It is the own guild's offer.</param>
    public void ShowUI(OstrelMainMonsterInfo info, bool isMine)
    {
        if (info.IsBought && monserInfo is { IsBought: false } before && before.monsterName == info.monsterName)
        {
            joined.ShowUIEffect();
        }

        monserInfo = info;
        icon.Picture = info.monsterName;
        LabelName.Text = Texts.Get(info.monsterName);
        var kind = Array.FindLast(ComputeContext.scriptDataManager.scriptData.playerMonsterBasics, kind => kind.name == info.monsterName);
        LabelRace.Text = kind == null ? "" : Texts.Get(MonserShowManager.nameOf(kind.ethnicID) + "Name");
        LabelCostGx.Text = UIManager.amount(info.needContribution);
        (GoLabelHave.Active, GoCost.Object.Active) = (info.IsBought, !info.IsBought);
        GoCost.Usable = isMine;
        icon.Grey = info.IsBought;
    }

    /// <param name="who">Its place; the first is 1.</param>
    public void ShowUIEffect(int who)
    {
        GoEffect.Active = true;
        foreach (var tween in GoEffect.GetAllInTree<Tween>().Append(Need<TweenAlpha>()))
        {
            tween.Delay = delayTime * who;
            tween.Restart();
        }
    }

    public void OnLongPress() => UIManager.OnShowBuildupMonsterHint(monserInfo.monsterName);
}
