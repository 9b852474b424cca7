namespace Ostrel.Game;

/// <summary>
/// A lottery: the server draws, then a marker runs over the places until it lies on the one that was won. What was won belongs to the
/// player by then, so he may leave at any time, and sees it then.
/// </summary>
public abstract class UI_ActivityLottery : UI_ActivityChild
{
    private const float StepSeconds = 0.05f, LongestStep = 0.8f, FlightSeconds = 1.8f;

    /// <summary>What can be won.</summary>
    public RecordList grid;
    public SceneObject PitchBorder;

    /// <summary>A turn was asked for and has no answer yet, or its answer is being shown.</summary>
    private bool waits, plays;

    /// <summary>What was won, until the marker has arrived.</summary>
    private List<GoodsPack> won = [];

    protected bool isSpinning => waits || plays;

    /// <summary>The marker hasn't told yet what was won. Until then the room's purse doesn't, either.</summary>
    protected bool isSecret
    {
        get;
        private set
        {
            field = value;
            wnd_Activity_SpecialActivity_Manager.instance_?.Get<CommonTitleUI>()?.Enabled = !value;
        }
    }

    public override void OnReturnLobbyClicked()
    {
        base.OnReturnLobbyClicked();
        UI_BoxEffectManager.Show(won, inChest: false);
    }

    protected override void OnCreated()
    {
        PitchBorder.Active = false;
        base.OnCreated();
        WhenRefused(refused, SpinPond.ID);
    }

    protected override void OnDestroyed()
    {
        isSecret = false;
        base.OnDestroyed();
    }

    /// <param name="payment">How it is paid.</param>
    /// <param name="price">In diamonds, as the player has seen it; 0 for a ticket.</param>
    protected void spin(byte payment, int price = 0)
    {
        if (activity == null || wnd_Activity_SpecialActivity_Manager.instance_ is not { } room)
        {
            return;
        }

        waits = true;
        isSecret = true;
        updateButtons();
        room.Ask(new SpinPond(LogicTime.frameCount, Lobby.Me, activity.id_, payment, 1, price), SpinBonusResponse);
    }

    /// <summary>By whether a turn goes on.</summary>
    protected abstract void updateButtons();

    /// <summary>Shows what a turn brought.</summary>
    protected abstract IEnumerator show(int normalIndex, int bigIndex, LinkedList<GoodsPack> normalGoods, LinkedList<GoodsPack> bigGoods);

    /// <summary>The turn is over, or there was none.</summary>
    protected virtual void finished(bool isRefused) => updateButtons();

    /// <summary>Moves the marker, slower and slower in the last steps.</summary>
    /// <param name="placeOf">The place of a step, from 0 on.</param>
    protected IEnumerator run(int steps, int slowSteps, float slowing, Func<int, int> placeOf)
    {
        PitchBorder.Active = true;
        var waited = 0f;
        for (var i = 0; i < steps; i++)
        {
            PitchBorder.Position = cell(placeOf(i)).Position;
            var seconds = i < steps - slowSteps ? StepSeconds : Math.Min(LongestStep, slowing * Math.Min(1, waited) * StepSeconds);
            waited += seconds;
            yield return Wait.Seconds(seconds);
        }

        won = [];
        isSecret = false;
    }

    /// <summary>Lets what was won fly to the player's goods.</summary>
    protected IEnumerator fly(int place)
    {
        UI_TolvManager.EffectCopyAndTween(cell(place).Need<ItemMailRewardGoodCtl>().icon);
        yield return Wait.Seconds(FlightSeconds);
    }

    /// <summary>Shows goods until the player has seen them. Some come in a chest.</summary>
    protected static IEnumerator hand(LinkedList<GoodsPack>? goods)
    {
        UI_BoxEffectManager.Show([.. goods ?? []], isLarge(goods));
        yield return Wait.Until(static () => !UI_PrefabMgr.getWndVisable(WND.BOXEFFECT));
    }

    protected static bool isLarge(LinkedList<GoodsPack>? goods) =>
        (Goods.GoodsType?)goods?.First?.Value.type_ is Goods.GoodsType.Equipment or Goods.GoodsType.Chest or Goods.GoodsType.VipMonster;

    private SceneObject cell(int place) => grid.Object.Child($"{place + 1}")!;

    private void SpinBonusResponse(SpinPond.Answer turn)
    {
        won = [.. turn.normalGoods, .. turn.bigGoods];
        if (!this.Alive())
        {
            UI_BoxEffectManager.Show(won, inChest: false);
            return;
        }

        (waits, plays) = (false, true);
        StartRoutine(play());

        IEnumerator play()
        {
            if (turn.normalIndex >= 1 && turn.normalIndex <= grid.Count)
            {
                yield return show(turn.normalIndex, turn.bigIndex, turn.normalGoods, turn.bigGoods);
            }

            plays = false;
            end(isRefused: false);
        }
    }

    private void refused()
    {
        if (waits)
        {
            waits = false;
            end(isRefused: true);
        }
    }

    private void end(bool isRefused)
    {
        isSecret = false;
        finished(isRefused);
    }
}
