namespace Ostrel.Game;

/// <summary>Words that nobody may use, and parts to make up names of.</summary>
internal static class ShieldedWords
{
    public static string[] FirstNames = [], SecondNames = [], FirstEnglishNames = [], SecondEnglishNames = [];

    private const char EndOfWord = '\u3002';
    private const char Mask = '*';

    /// <summary>None until the word lists are loaded.</summary>
    private static FilterWord? filter;

    /// <summary>Called once the packages are loaded. Without a list everything may be written.</summary>
    public static void Load()
    {
        if (filter != null || TextFilterReader.getContent(TextFilterReader.filterName) is not { } words)
        {
            return;
        }

        filter = new FilterWord(words.Split(EndOfWord, StringSplitOptions.RemoveEmptyEntries));
        FirstNames = read(TextFilterReader.firstNickName);
        SecondNames = read(TextFilterReader.secondNickName);
        FirstEnglishNames = read(TextFilterReader.firstNickEnglishName);
        SecondEnglishNames = read(TextFilterReader.secondNickEnglishName);

        static string[] read(string name) => TextFilterReader.getContent(name)?.Split('\n') ?? [];
    }

    /// <summary>True when others can't read the text as it is: the player is told why.</summary>
    public static bool IsRefused(ref string text, InputField input)
    {
        if (Check(ref text, input))
        {
            return true;
        }

        if (!text.Contains(Mask))
        {
            return false;
        }

        UI_TolvManager._instance.ToastInfo(Texts.Get("UiInputFilter"));
        return true;
    }

    /// <summary>
    /// True when the text can't be sent: the player is told. With the field that it came from, bad words are masked in both.
    /// </summary>
    public static bool Check(ref string text, InputField? input)
    {
        Load();
        if (filter == null)
        {
            return false;
        }

        bool refused;
        if (input == null)
        {
            refused = filter.check(text);
        }
        else
        {
            var before = text;
            filter.filter(ref text, Mask);
            refused = text != before || HasLineBreak(text);
            input.Text = text;
        }

        if (refused)
        {
            UI_TolvManager._instance.ToastInfo(Texts.Get("gameShieldWords"));
        }

        return refused;
    }

    public static bool HasLineBreak(string? text) => text?.Contains('\n') == true;
}
