using System.IO.Compression;

namespace Ostrel.Game;

/// <summary>
/// What a server may send for an activity: windows, made of the engine's widgets and of what is named here, and goods. So a package can't do
/// more than its own windows do, and the game reads no other file for it.
/// </summary>
public static class ActivityPackage
{
    public const long MostBytes = 4 << 20;

    private const string Template = ".template", Parts = "ui/parts/";

    private static readonly HashSet<string> known =
    [
        nameof(LobbyIconActivity), nameof(UI_Activity_idx), nameof(wnd_Activity_SpecialActivity_Manager), nameof(UI_ActivityCard),
        nameof(wnd_ActivityChild_Red_Lotto_Ctl), nameof(wnd_ActivityChild_GainLottery_Ctl), nameof(wnd_ActivityChild_NewYearGift_Ctl),
        nameof(wnd_ActivityChild_ContributeGod_Ctl), nameof(wnd_Act_ContributeGod_Item_Ctl), nameof(UI_OpenRedPacketController), nameof(ItemRewardController),
        nameof(EffectBkgInAndOut), nameof(UI_BtnEventLauncher), nameof(UI_WayOut), nameof(CommonTitleUI),
        "ui/social/ItemMailGetGoods", "ui/activities/ItemRedPackReward",
    ];

    /// <summary>Throws an <see cref="InvalidDataException"/> that says what is wrong with it.</summary>
    public static Bundle Read(string name, byte[] content)
    {
        using (var zip = new ZipArchive(new MemoryStream(content)))
        {
            if (zip.Entries.FirstOrDefault(static entry => entry.Name != entry.FullName || !isKnown(entry.Name)) is { } other)
            {
                throw new InvalidDataException($"{name} holds more than windows: {other.FullName}");
            }

            // Unpacking stops at the lengths that the entries name.
            if (zip.Entries.Sum(static entry => Math.Min(entry.Length, MostBytes + 1)) > MostBytes)
            {
                throw new InvalidDataException($"{name} is too large");
            }
        }

        var bundle = Bundle.From(name, content, isOpen);
        try
        {
            foreach (var window in bundle.AssetNames.Where(isWindow))
            {
                _ = bundle.Get<SceneObject>(window);
            }
        }
        catch (SceneFileException failure)
        {
            throw new InvalidDataException(failure.Message, failure);
        }

        return bundle;
    }

    private static bool isWindow(string name) => name.EndsWith(Template, StringComparison.Ordinal);

    private static bool isKnown(string name) => isWindow(name) || name is ActivityGoods.Table or ActivityGoods.Words;

    private static bool isOpen(string wanted) =>
        known.Contains(wanted) || (wanted.StartsWith(Parts, StringComparison.Ordinal) && !wanted.Contains("..", StringComparison.Ordinal));
}
