namespace Ostrel.Game;

// A draw: the gate opens, and what was drawn comes out, small things first and the best at last.
public partial class EffectLotteryTenCtl
{
    private const float GateSeconds = 1.1f, HoldSeconds = 0.45f, RestSeconds = 0.5f;

    /// <summary>The gates with their light, before anything has come out.</summary>
    public SceneObject soulGate, diamondGate;
    public SoundProvider gateSound;

    /// <summary>Holds the best and the buttons; it stands in the middle when there is nothing else.</summary>
    public SceneObject stage, beside;

    public Button again, ok;

    /// <summary>After a free draw it takes the place of both others: another one would cost something.</summary>
    public SceneObject done;

    /// <summary>On the button for another draw, and above it: how many the day still has.</summary>
    public Label againText, leftText;

    private bool forDiamonds;

    /// <param name="forDiamonds">Which gate it was.</param>
    /// <param name="offer">What another draw costs; empty offers none.</param>
    /// <param name="left">How many more there are today; empty where nobody counts them.</param>
    public void OfferAnother(bool forDiamonds, string offer, string left) => (this.forDiamonds, againText.Text, leftText.Text) = (forDiamonds, offer, left);

    protected override void OnEnabled() => UI_MonsterCenter_Manager._instance?.CloseCollider();

    protected override void OnDisabled() => UI_MonsterCenter_Manager._instance?.OpenCollider();

    private void showDrawn()
    {
        var best = tenEffectLottery[^1];
        var others = Math.Clamp(basic == null ? goodsList.Count - 1 : goodsList.Count, 0, tenEffectLottery.Length - 1);
        for (var i = 0; i < others; i++)
        {
            tenEffectLottery[i].ShowUI(goodsList[i]);
        }

        if (basic != null)
        {
            best.ShowUI(basic);
        }
        else if (goodsList.Count > 0)
        {
            best.ShowUI(goodsList[^1]);
        }

        stage.LocalPosition = others > 0 ? beside.LocalPosition : Vector3.Zero;
        LabelTitle.Object.Active = again.Object.Active = ok.Object.Active = done.Active = false;
        Object.Active = true;
        StartRoutine(reveal(forDiamonds ? diamondGate : soulGate, others));
    }

    private IEnumerator reveal(SceneObject gate, int others)
    {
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
        var isOffered = againText.Text != "";
        again.Object.Active = ok.Object.Active = isOffered;
        done.Active = !isOffered;
    }
}
