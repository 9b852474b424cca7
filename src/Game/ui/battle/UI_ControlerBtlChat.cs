using System.Text;

namespace Ostrel.Game;

/// <summary>Prepared words to send with one tap.</summary>
public partial class UI_ControlerBtlChat : Component
{
    private const string PhraseKey = "BTL_PREDIC_CHAT_";
    private const int PhraseCount = 20;

    /// <summary>From this version on a phrase travels as its number, and everybody reads it in his own language.</summary>
    private const int KnowsNumbers = 10;

    private Dictionary<string, int> strIDHash_;

    /// <summary>What such a number says here. Whoever sends another one says nothing.</summary>
    internal static string PhraseOf(string number) => Texts.Has(PhraseKey + number) ? Texts.Get(PhraseKey + number) : "";

    public void OnPreDicItemClicked(string words)
    {
        var (type, text) = App.Instance.logicVersion >= KnowsNumbers && (strIDHash_ ??= numbers()).TryGetValue(words, out var number)
            ? (ChatContent.kPhrase, $"{number}") : (ChatContent.kText, words);
        UIAction.Instance.chart(type, UI_Chat_Manager.kTeam, Encoding.UTF8.GetBytes(text));
        OnCloseClicked();
    }

    public void OnCloseClicked() => Object.Active = false;

    private static Dictionary<string, int> numbers()
    {
        Dictionary<string, int> found = [];
        for (var number = 0; number < PhraseCount; number++)
        {
            var key = PhraseKey + number;
            if (Texts.Get(key) is { Length: > 0 } text && text != key)
            {
                found[text] = number;
            }
        }

        return found;
    }
}
