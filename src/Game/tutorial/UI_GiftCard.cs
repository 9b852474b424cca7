namespace Ostrel.Game;

/// <summary>A gift that lies face down at first. The cards of a window turn over one after another.</summary>
public class UI_GiftCard : Component
{
    private const float FirstSeconds = 0.5f, StepSeconds = 0.22f;

    public ItemMailRewardGoodCtl face;

    /// <summary>The back grows narrow, and then the face wide.</summary>
    public TweenScale away, here;

    public static void Deal(RecordList cards, IEnumerable<RewardInfo> gifts) => cards.Fill(
        gifts.Index(),
        static (UI_GiftCard card, (int place, RewardInfo gift) dealt) => card.lie(dealt.gift, dealt.place),
        static dealt => dealt.Item1);

    public void OnBackTurned()
    {
        away.Object.Active = false;
        face.Object.Active = true;
        here.Restart();
    }

    private void lie(RewardInfo gift, int place)
    {
        face.ShowUI(gift);
        face.Object.Active = false;
        away.Delay = FirstSeconds + place * StepSeconds;
        away.Restart();
    }
}
