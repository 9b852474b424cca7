/*
 * Finds the fields and properties of a type that count as authored and copies their values between
 * objects. MembersOf answers from a cache that Find fills, and Find asks MembersOf for the base
 * type, so inherited members come first. Copy sends each value through CopyOf, which calls Copy
 * again for nested records. The copies dictionary is only read here, so callers must enter each
 * original with its copy beforehand.
 */
using System.Reflection;

namespace Ostrel.Engine;

/// <summary>Which members of a class are authored, and how they are copied.</summary>
internal static class Authored
{
    /// <summary>
    /// DeclaredOnly keeps inherited members from appearing twice, as Find already takes them from
    /// the parent.
    /// </summary>
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly HashSet<Type> plainTypes =
        [typeof(string), typeof(Vector2), typeof(Vector3), typeof(Vector4), typeof(Quaternion)];
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, AuthoredMember[]> members = new();

    internal static AuthoredMember[] MembersOf(Type type) => members.GetOrAdd(type, static type => Find(type).ToArray());

    /// <summary>Takes the authored values over. References to what was copied along point to the copies.</summary>
    internal static void Copy(object from, object to, Dictionary<object, object> copies)
    {
        // The list comes from the source's type, so the target must be of that type or derived
        // from it.
        foreach (var member in MembersOf(from.GetType()))
        {
            member.Set(to, CopyOf(member.Get(from), copies));
        }
    }

    /// <summary>
    /// The mark isn't inherited: a class derived from a record needs its own.
    /// </summary>
    internal static bool IsRecord(Type type) => type.IsDefined(typeof(AuthoredAttribute), inherit: false);

    /// <summary>The type of an array's or a list's items; none for anything else.</summary>
    internal static Type? ItemOf(Type type)
    {
        if (type.IsArray && type.GetArrayRank() == 1)
        {
            return type.GetElementType();
        }

        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
    }

    private static object? CopyOf(object? value, Dictionary<object, object> copies)
    {
        switch (value)
        {
            case null or string:
                return value;
            case Array array:
                // Clone copies just the slots, so each item is then replaced by its own copy.
                var items = (Array)array.Clone();
                for (var i = 0; i < items.Length; i++)
                {
                    items.SetValue(CopyOf(items.GetValue(i), copies), i);
                }

                return items;
            case IList list:
                var copied = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list)
                {
                    copied.Add(CopyOf(item, copies));
                }

                return copied;
        }

        // Asked before the record check, so a reference to something copied along is redirected
        // even if its type is a record.
        if (copies.TryGetValue(value, out var copy))
        {
            return copy;
        }

        // Numbers, assets and objects that weren't copied along stay as they are, shared by both
        // sides.
        if (!IsRecord(value.GetType()))
        {
            return value;
        }

        // Needs a constructor without parameters. The new record isn't entered in copies, so one
        // held by two members becomes two.
        var record = Activator.CreateInstance(value.GetType())!;
        Copy(value, record, copies);
        return record;
    }

    private static IEnumerable<AuthoredMember> Find(Type type)
    {
        if (type.BaseType is { } parent && parent != typeof(object))
        {
            foreach (var inherited in MembersOf(parent))
            {
                yield return inherited;
            }
        }

        foreach (var field in type.GetFields(Own))
        {
            // A public field counts without a mark, a private one only with it; readonly fields
            // and unsuitable types are passed over silently.
            if ((field.IsPublic || field.IsDefined(typeof(AuthoredAttribute))) && !field.IsInitOnly && CanStandInFile(field.FieldType))
            {
                yield return new AuthoredMember(field.Name, field.FieldType, field.GetValue, field.SetValue);
            }
        }

        foreach (var property in type.GetProperties(Own))
        {
            // Properties need the mark, and their type isn't checked.
            if (property.IsDefined(typeof(AuthoredAttribute)))
            {
                yield return new AuthoredMember(property.Name, property.PropertyType, property.GetValue, property.SetValue);
            }
        }
    }

    /// <summary>
    /// Items are checked recursively: a List of Vector3 arrays passes because Vector3 does, a
    /// Dictionary doesn't.
    /// </summary>
    private static bool CanStandInFile(Type type) =>
        type.IsPrimitive || type.IsEnum || plainTypes.Contains(type) || IsRecord(type)
        || type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component)) || type.IsAssignableTo(typeof(Asset))
        || (ItemOf(type) is { } item && CanStandInFile(item));
}
