namespace Ostrel.Game;

// Words that nobody may use, and parts to make up names of.
public partial class UI_TolvManager
{
    public static string[] FirstNickNames, SecondsNickNames, FirstNickEnglishNames, SecondNickEnglishNames;

    private const char EndOfWord = '\u3002';
    private const char Mask = '*';

    /// <summary>None until the word lists are loaded.</summary>
    private static FilterWord words_filter_;

    /// <summary>Called once the packages are loaded. Without a list everything may be written.</summary>
    public static void initFilterShieldingVocabulary()
    {
        if (words_filter_ != null || TextFilterReader.getContent(TextFilterReader.filterName) is not { } words)
        {
            return;
        }

        words_filter_ = new FilterWord(words.Split(EndOfWord, StringSplitOptions.RemoveEmptyEntries));
        FirstNickNames = read(TextFilterReader.firstNickName);
        SecondsNickNames = read(TextFilterReader.secondNickName);
        FirstNickEnglishNames = read(TextFilterReader.firstNickEnglishName);
        SecondNickEnglishNames = read(TextFilterReader.secondNickEnglishName);

        static string[] read(string name) => TextFilterReader.getContent(name)?.Split('\n') ?? [];
    }

    /// <summary>True when others can't read the text as it is: the player is told why.</summary>
    public bool IsRefused(ref string text, InputField input)
    {
        if (IsValidWordsInput(ref text, input))
        {
            return true;
        }

        if (!text.Contains(Mask))
        {
            return false;
        }

        ToastInfo(Texts.Get("UiInputFilter"));
        return true;
    }

    /// <summary>
    /// True when the text can't be sent: the player is told. With the field that it came from, bad words are masked in both.
    /// </summary>
    public bool IsValidWordsInput(ref string text, InputField input)
    {
        initFilterShieldingVocabulary();
        if (words_filter_ == null)
        {
            return false;
        }

        bool refused;
        if (input == null)
        {
            refused = words_filter_.check(text);
        }
        else
        {
            var before = text;
            words_filter_.filter(ref text, Mask);
            refused = text != before || FilterSpecailChar(text);
            input.Text = text;
        }

        if (refused)
        {
            ToastInfo(Texts.Get("gameShieldWords"));
        }

        return refused;
    }

    public static bool FilterSpecailChar(string text) => text?.Contains('\n') == true;
}
