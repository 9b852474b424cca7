namespace Ostrel.Game;

/// <summary>Something that was drawn: a fighter or some goods.</summary>
public class EffectLotteryTenEachCtl : Component
{
    public Image Icon;
    public Label LabelName, LabelCount;

    /// <summary>Where a fighter moves, with a line about him and what shines only for him. Small cells have his picture alone.</summary>
    public LiveFighter? figure;
    public Label about;
    public SceneObject shine, thing;
    public SoundProvider sound;

    /// <summary>The back of a card that lies face down at first. Its template turns it.</summary>
    public SceneObject? GoMask;

    /// <summary>Each kind of goods has its own.</summary>
    public GoodsEffect effect;

    private string name_;
    private bool isFighter;

    public void ShowUI(Goods goods)
    {
        show(goods.name, isFighter: false);
        LabelName.Text = Texts.Get(goods.name + "selfName");
        LabelCount.Text = goods.quantity < 1 ? "" : Texts.Language == "zh" ? UIManager.amount(goods.quantity) + Texts.Get("Unit") : "x" + UIManager.amount(goods.quantity);
    }

    public void ShowUI(MonsterBasic fighter)
    {
        show(fighter.name, isFighter: true);
        LabelName.Text = Texts.Get(fighter.name);
        LabelCount.Text = "";
        if (about.Alive())
        {
            about.Text = $"{Texts.Get(MonserShowManager.nameOf(fighter.ethnicID) + "Name")}   {MonserShowManager.tierOf(fighter)}";
        }
    }

    /// <summary>It comes out of the gate.</summary>
    public void Appear()
    {
        Object.Active = true;
        Tween.RestartAll(Object, hiddenToo: false);
        foreach (var sparks in Object.GetAllInTree<Particle2D>())
        {
            sparks.Reset();
        }

        if (isFighter && figure.Alive())
        {
            figure.Show(name_);
        }

        UISoundManager._instance?.PlaySoundEffect(sound);
    }

    private void show(string name, bool isFighter)
    {
        (name_, this.isFighter) = (name, isFighter);
        Icon.Picture = name;
        effect.Show(isFighter ? null : name + "_x");
        if (figure.Alive())
        {
            (figure.Object.Active, thing.Active, shine.Active, about.Object.Active) = (isFighter, !isFighter, isFighter, isFighter);
        }
    }
}
