using System.Reflection;

namespace Ostrel.Server;

/// <summary>What a record tells of a player under the same names as <see cref="PlayerInfoPack"/>: most lists of people do.</summary>
internal static class PlayerFields<T>
{
    private static readonly (FieldInfo From, FieldInfo To)[] shared =
    [
        .. typeof(PlayerInfoPack).GetFields(BindingFlags.Public | BindingFlags.Instance).Join(
            typeof(T).GetFields(BindingFlags.Public | BindingFlags.Instance), static from => (from.Name, from.FieldType), static to => (to.Name, to.FieldType), static (from, to) => (from, to)),
    ];

    public static void Copy(PlayerInfoPack info, T record)
    {
        foreach (var (from, to) in shared)
        {
            to.SetValue(record, from.GetValue(info));
        }
    }
}
