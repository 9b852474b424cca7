/*
 * Sets a field's limit by the language of the texts; both constants are 16, so either branch gives
 * the same.
 */
namespace Ostrel.Game;

/// <summary>How long a name may be.</summary>
public static class UIInputCharLimitHelper
{
    public const int englishCharLimit = 16;
    public const int chinaCharLimit = 16;

    [NoCaller("for fields whose template sets no limit")]
    public static void SetUIInputCharLimit(InputField input) => input.Limit = Texts.Language == UIManager.EnLang ? englishCharLimit : chinaCharLimit;
}
