/*
 * Hands the name lists and the checks of written text straight on to ShieldedWords and keeps
 * nothing itself, so each read of a list asks that class anew.
 */
namespace Ostrel.Game;

// The names by which screens know the shielded words.
public partial class UI_TolvManager
{
    public static string[] FirstNickNames => ShieldedWords.FirstNames;
    public static string[] SecondsNickNames => ShieldedWords.SecondNames;
    public static string[] FirstNickEnglishNames => ShieldedWords.FirstEnglishNames;
    public static string[] SecondNickEnglishNames => ShieldedWords.SecondEnglishNames;

    public static void initFilterShieldingVocabulary() => ShieldedWords.Load();

    /// <summary>
    /// The text goes on by ref, so the check can replace the caller's string; go on with the
    /// variable that was passed in.
    /// </summary>
    public bool IsRefused(ref string text, InputField input) => ShieldedWords.IsRefused(ref text, input);

    [NoCaller("for screens that say themselves what is wrong")]
    public bool IsValidWordsInput(ref string text, InputField input) => ShieldedWords.Check(ref text, input);

    [NoCaller("for screens that say themselves what is wrong")]
    public static bool FilterSpecailChar(string text) => ShieldedWords.HasLineBreak(text);
}
