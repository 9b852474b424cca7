namespace Ostrel;

/// <summary>The words that players may not use in names and chat.</summary>
public class FilterWord
{
    private readonly string?[]? senti_words_;

    public FilterWord() { }
    public FilterWord(string?[] words) => senti_words_ = words;

    /// <summary>Whether the text contains a listed word. An empty entry counts as contained in every text.</summary>
    public bool check(string text) =>
        !string.IsNullOrEmpty(text) && senti_words_ != null && senti_words_.Any(word => word != null && text.Contains(word));

    /// <summary>Masks listed words in list order, so one that overlaps a masked word stays unnoticed.</summary>
    public bool filter(ref string text, char mask)
    {
        if (string.IsNullOrEmpty(text) || senti_words_ == null)
        {
            return false;
        }

        foreach (var word in senti_words_)
        {
            if (!string.IsNullOrEmpty(word))
            {
                text = text.Replace(word, new string(mask, word.Length));
            }
        }

        return true;
    }
}
