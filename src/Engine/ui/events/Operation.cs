using System.Reflection;

namespace Ostrel.Engine;

/// <summary>A method with its receiver and arguments.</summary>
internal sealed class Operation(object receiver, MethodInfo method, object[] arguments)
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public;

    /// <summary>Fails with a <see cref="FormatException"/> that says what doesn't exist or fit.</summary>
    internal static Operation Find(SceneObject target, string name, string[] constants)
    {
        if (name.Split('.') is not [var owner, var member])
        {
            throw new FormatException($"'{name}' should be a class and an operation, like Panel.Alpha");
        }

        object receiver = owner == "Object" ? target : target.Components.FirstOrDefault(component => IsCalled(component, owner))
            ?? throw new FormatException($"{target.Name} has no {owner}");
        var known = receiver.GetType().GetMethods(Members).Where(method => method.Name == member || method.Name == "set_" + member).ToArray();
        if (known.Length == 0)
        {
            throw new FormatException($"{owner} has no operation '{member}'");
        }

        var method = Array.Find(known, method => method.GetParameters().Length == constants.Length)
            ?? throw new FormatException($"{name} takes {known[0].GetParameters().Length} constants, not {constants.Length}");
        var arguments = method.GetParameters().Select((parameter, i) => TextValue.Read(constants[i], parameter.ParameterType)).ToArray();
        return new Operation(receiver, method, arguments);
    }

    internal void Run()
    {
        if (receiver is not Component component || component.Alive())
        {
            method.Invoke(receiver, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        }
    }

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
