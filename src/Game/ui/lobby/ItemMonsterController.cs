namespace Ostrel.Game;

/// <summary>A fighter of the gallery: one of a race's tiers, or what he can become.</summary>
public class ItemMonsterController : Component
{
    private const float LockedAlpha = 0.5f;
    private const int CardGroup = 3, RingGroup = 1;

    public Image SpriteMonsterName;
    public Label title;

    /// <summary>Around the one that is looked at.</summary>
    public SceneObject EffectChildGO;

    /// <summary>Only tiers have these: the player has just won him, doesn't have him, or has him on trial.</summary>
    public SceneObject? LabelNewGo, lockGo;
    public Label? LabelTime;

    private bool isLock, wasOnTrial;

    public MonsterBasic? monster { get; private set; }

    public void ShowUI(MonsterBasic? kind)
    {
        monster = kind;
        Object.Active = kind != null;
        if (kind != null)
        {
            SpriteMonsterName.Picture = kind.name;
            title.Text = Texts.Get(kind.name);
        }
    }

    public void resetSelectedEffect()
    {
        EffectChildGO.Active = false;
        Object.LocalScale = Vector3.One;
    }

    /// <summary>He steps forward, and a ring closes around him.</summary>
    public void PlaySelectedEffect()
    {
        foreach (var tween in Object.Components.OfType<Tween>().Where(static tween => tween.Group == CardGroup))
        {
            tween.Restart();
        }

        EffectChildGO.Active = true;
        Tween.RestartAll(EffectChildGO, RingGroup);
    }

    public void ShowState(bool isLock, bool isNotSee)
    {
        this.isLock = isLock;
        LabelNewGo?.Active = isNotSee;
        showLock();
    }

    public void OnTapped() => Object.GetInAncestors<MonserShowManager>()?.Choose(this);

    protected override void OnUpdate()
    {
        if (!LabelTime.Alive())
        {
            return;
        }

        LabelTime.Text = trial is { secondleft_: var left } ? TimeText.Hours(left) : "";
        if (wasOnTrial != (trial != null))
        {
            showLock();
        }
    }

    /// <summary>Whom one has on trial looks like one's own, until it ends.</summary>
    private void showLock()
    {
        wasOnTrial = trial != null;
        var dark = isLock && !wasOnTrial;
        (SpriteMonsterName.Grey, SpriteMonsterName.Alpha) = (dark, dark ? LockedAlpha : 1);
        lockGo?.Active = dark;
    }

    /// <summary>None for whom the player has for good.</summary>
    private FreeTryMonsterHelper? trial => !isLock ? null : UI_TolvManager._instance.allTryMonsterList?.Find(entry => entry.mid_ == monster?.mID);
}
