/*
 * Turns a text such as "Panel.Alpha" and its string constants into a method call that can be run.
 * Find splits the text, looks up the receiver on the target object, picks a public instance method
 * by reflection and converts the constants to its parameter types. The result keeps receiver,
 * method and arguments, so Run repeats the call without another search.
 */
using System.Reflection;

namespace Ostrel.Engine;

/// <summary>A method with its receiver and arguments.</summary>
internal sealed class Operation(object receiver, MethodInfo method, object?[] arguments)
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public;

    /// <summary>Fails with a <see cref="FormatException"/> that says what doesn't exist or fit.</summary>
    internal static Operation Find(SceneObject target, string name, string[] constants)
    {
        if (name.Split('.') is not [var owner, var member])
        {
            throw new FormatException($"'{name}' should be a class and an operation, like Panel.Alpha");
        }

        var receiver = Receiver(target, owner);
        // A property is reached through its setter: "Alpha" matches a method Alpha as well as
        // set_Alpha.
        var known = receiver.GetType().GetMethods(Members).Where(method => method.Name == member || method.Name == "set_" + member).ToArray();
        if (known.Length == 0)
        {
            throw new FormatException($"{owner} has no operation '{member}'");
        }

        // Of the overloads that accept this many constants the one with the fewest parameters
        // wins, so one constant prefers M(a) to M(a, b = 0).
        var method = known.Where(method => Takes(method, constants.Length)).MinBy(static method => method.GetParameters().Length)
            ?? throw new FormatException($"{name} takes {known[0].GetParameters().Length} constants, not {constants.Length}");
        var arguments = method.GetParameters()
            .Select((parameter, i) => i < constants.Length ? TextValue.Read(constants[i], parameter.ParameterType) : parameter.DefaultValue)
            .ToArray();
        return new Operation(receiver, method, arguments);
    }

    /// <summary>What is wrong with a picture or text that a constant names; none when it exists.</summary>
    internal static string? NameFault(SceneObject target, string name, string[] constants) =>
        name.Split('.') is [var owner, var member] && constants.Length > 0 && Receiver(target, owner) is INamesThings naming
            ? naming.Fault(member, TextValue.Unquote(constants[0]))
            : null;

    internal void Run()
    {
        // A component may have been destroyed since Find; the call is then skipped silently.
        if (receiver is not Component component || component.Alive())
        {
            // Without this flag a failure would arrive wrapped in a TargetInvocationException
            // instead of as itself.
            method.Invoke(receiver, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
    }

    private static object Receiver(SceneObject target, string owner) => owner switch
    {
        "Object" => target,
        nameof(Tweens) => new Tweens(target),
        _ => ComponentOf(target, owner) ?? throw new FormatException($"{target.Name} has no {owner}"),
    };

    /// <summary>"TweenAlpha", or "TweenAlpha[2]" for the second one of that class.</summary>
    internal static Component? ComponentOf(SceneObject thing, string name)
    {
        var number = 1;
        // "TweenAlpha[2]" has its bracket at 10, so the one character from 11 on is parsed.
        // Without brackets the number stays 1.
        if (name.EndsWith(']') && name.IndexOf('[') is var start and > 0 && !int.TryParse(name.AsSpan(start + 1, name.Length - start - 2), out number))
        {
            return null;
        }

        var known = name.Split('[')[0];
        // Numbers count from 1; 0 or one beyond the last match gives null.
        return thing.Components.Where(component => IsCalled(component, known)).ElementAtOrDefault(number - 1);
    }

    private static bool Takes(MethodInfo method, int count)
    {
        var parameters = method.GetParameters();
        return parameters.Length >= count && parameters.Skip(count).All(static parameter => parameter.IsOptional);
    }

    /// <summary>
    /// Base classes count too, so "Widget" finds any component derived from it, and numbering
    /// includes those.
    /// </summary>
    private static bool IsCalled(Component component, string name)
    {
        for (var type = component.GetType(); type != null; type = type.BaseType)
        {
            if (type.Name == name)
            {
                return true;
            }
        }

        return false;
    }
}
