namespace Ostrel.Game;

// Which creep the guide recommends to send. Strong ones come first; a name that stands there twice is sent twice.
public sealed partial class TuCommon
{
    private const string Round2Wood = "7_shandianxiyi";

    /// <summary>A condition that asks for more lumber sends only the first few of a list.</summary>
    private const int RichLumber = 100;

    /// <summary>Recommendations from one round on.</summary>
    /// <param name="FirstLimit">The last one for a player who is to send only the first few.</param>
    /// <param name="DiffPage">Once one before it was sent, the list ends here: the next ones lie on another page of the window. -1 for one page.</param>
    private sealed record Offer(int FromRound, int FirstLimit, int DiffPage, string[] Names);

    private static readonly Offer[] offers =
    [
        new(14, 4, 6,
        [
            "7_tufu", "7_saman", "7_shushi", "7_shushi", "7_xiongmaoren", "7_shuangliang", "7_xiongguai", "7_yinshi", "7_yinshi",
            "7_shourenzhanshi", "7_shourenzhanshi", "7_minbing", "7_minbing", "7_minbing", "7_minbing", "7_minbing",
        ]),
        new(10, 2, 8,
        [
            "7_xiongmaoren", "7_xiongmaoren", "7_xiongmaoren", "7_shuangliang", "7_feixueshouren", "7_xiongguai", "7_shourenzhanshi",
            "7_shourenzhanshi", "7_minbing", "7_minbing", "7_minbing", "7_minbing", "7_minbing",
        ]),
        new(3, 1, -1,
        [
            "7_shuangliang", "7_shuangliang", "7_xiongguai", "7_yinshi", "7_yinshi", "7_yinshi", "7_shourenzhanshi", "7_shourenzhanshi",
            "7_minbing", "7_minbing", "7_minbing", "7_minbing", "7_minbing",
        ]),
    ];

    private Dictionary<string, WoodMonsterInfo>? woodMonsterInfoHash_;

    /// <param name="conditionLumbers">What the step asked for.</param>
    /// <param name="lastIndex">The recommendation before; -1 for the first one.</param>
    /// <returns>None when nothing more is to be sent.</returns>
    public NameAndIndex? woodMonsterToSummon(int conditionLumbers, int lastIndex)
    {
        if (woodMonsterInfoHash_ == null)
        {
            woodMonsterInfoHash_ = [];
            foreach (var kind in UIAction.Instance.getWoodMonsters())
            {
                woodMonsterInfoHash_[kind.monsterName] = kind;
            }
        }

        var lumber = PlayerManager.myPlayer?.lumbers ?? 0;
        var round = getCurrentRound();
        if (Array.Find(offers, offer => offer.FromRound <= round) is not { } offer)
        {
            return canPay(Round2Wood) ? new NameAndIndex(Round2Wood, -1) : null;
        }

        for (var i = lastIndex + 1; i < offer.Names.Length; i++)
        {
            if ((i > offer.FirstLimit && conditionLumbers > RichLumber) || (lastIndex >= 0 && lastIndex < offer.DiffPage && i >= offer.DiffPage))
            {
                return null;
            }

            if (canPay(offer.Names[i]))
            {
                return new NameAndIndex(offer.Names[i], i);
            }
        }

        return null;

        bool canPay(string name) => woodMonsterInfoHash_.TryGetValue(name, out var kind) && lumber >= kind.lumber;
    }
}
