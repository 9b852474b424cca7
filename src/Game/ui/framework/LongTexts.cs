namespace Ostrel.Game;

/// <summary>The texts that fill a window, in the player's language.</summary>
public static class LongTexts
{
    extension(Texts)
    {
        /// <summary>How a battle goes.</summary>
        public static string LoadRuleTxt() => Texts.Get("enter.rules.text");

        /// <summary>What this version brings.</summary>
        public static string LoadReleaseNotesTxt() => Texts.Get("ReleaseNotes");
    }
}
