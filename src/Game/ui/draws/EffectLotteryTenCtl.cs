namespace Ostrel.Game;

/// <summary>
/// The gate opens, and what was drawn comes out: small things one after another, the best at last. A touch hurries it.
/// </summary>
public class EffectLotteryTenCtl : Component
{
    private const float GateSeconds = 1.1f, CellSeconds = 0.12f, HoldSeconds = 0.45f, RestSeconds = 0.5f;

    public Label LabelTitle;

    /// <summary>The gates with their light, before anything has come out.</summary>
    public SceneObject soulGate, diamondGate;
    public SoundProvider gateSound;

    /// <summary>The featured one is the last.</summary>
    public EffectLotteryTenEachCtl[] tenEffectLottery = [];

    /// <summary>Holds the featured one and the buttons; it stands in the middle when there is nothing else.</summary>
    public SceneObject stage, beside;

    public Button again, ok;

    /// <summary>After a free draw it takes the place of both others: another one would cost something.</summary>
    public SceneObject done;

    /// <summary>On the button for another draw.</summary>
    public Label againText;

    private bool isHurried_, isFree_;

    /// <param name="basic">None when only goods were drawn.</param>
    /// <param name="price">Of another draw; 0 offers none.</param>
    public void ShowUI(string title, MonsterBasic basic, List<Goods> goodsList, bool forDiamonds, int price)
    {
        LabelTitle.Text = title;
        foreach (var cell in tenEffectLottery)
        {
            cell.Object.Active = false;
        }

        var featured = tenEffectLottery[^1];
        var others = Math.Min(basic == null ? goodsList.Count - 1 : goodsList.Count, tenEffectLottery.Length - 1);
        for (var i = 0; i < others; i++)
        {
            tenEffectLottery[i].ShowUI(goodsList[i]);
        }

        if (basic != null)
        {
            featured.ShowUI(basic);
        }
        else if (goodsList.Count > 0)
        {
            featured.ShowUI(goodsList[^1]);
        }

        stage.LocalPosition = others > 0 ? beside.LocalPosition : Vector3.Zero;
        isFree_ = price == 0;
        againText.Text = UIManager.priced("draw.again", forDiamonds ? "icon_diamond" : "jingpo", price);
        LabelTitle.Object.Active = again.Object.Active = ok.Object.Active = done.Active = false;
        Object.Active = true;
        StopAllRoutines();
        StartRoutine(reveal(forDiamonds ? diamondGate : soulGate, Math.Max(0, others)));
    }

    public void Hurry() => isHurried_ = true;

    protected override void OnEnabled() => UI_MonsterCenter_Manager._instance?.CloseCollider();

    protected override void OnDisabled() => UI_MonsterCenter_Manager._instance?.OpenCollider();

    private IEnumerator reveal(SceneObject gate, int others)
    {
        isHurried_ = false;
        (soulGate.Active, diamondGate.Active) = (gate == soulGate, gate == diamondGate);
        Tween.RestartAll(gate, hiddenToo: false);
        UISoundManager._instance?.PlaySoundEffect(gateSound);
        yield return pause(GateSeconds);
        gate.Active = false;
        LabelTitle.Object.Active = true;
        Tween.RestartAll(LabelTitle.Object);

        foreach (var cell in tenEffectLottery.Take(others))
        {
            cell.Appear();
            yield return pause(CellSeconds);
        }

        if (others > 0)
        {
            yield return pause(HoldSeconds);
        }

        tenEffectLottery[^1].Appear();
        yield return Wait.Seconds(RestSeconds);
        again.Object.Active = ok.Object.Active = !isFree_;
        done.Active = isFree_;
    }

    private Wait pause(float seconds)
    {
        var end = Frame.Time + seconds;
        return Wait.Until(() => isHurried_ || Frame.Time >= end);
    }
}
