/*
 * Reflection turns the words of a line into a member, the types it takes and the texts given for
 * them, and then reads, sets, calls or raises it. The constructor resolves the names and throws a
 * SampleFault tied to the line when one doesn't exist. After that Check tries the values without
 * reading members of the running program, Run carries the line out, and Evaluate fetches a value
 * for SampleValues, which in turn builds the arguments here. The object that owns the member is
 * looked up anew on each Run or Evaluate, not kept.
 */
using System.Reflection;

namespace Ostrel.Engine;

/// <summary>
/// One line of a sample: "Class.Member" of the program, or behind the path of an object below the window, of a component there.
/// An event is raised, a method called, anything else set; a class inside the class is a message, made and told.
/// </summary>
internal sealed class SampleCall
{
    private const BindingFlags Members = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.FlattenHierarchy;

    private readonly SceneLine line;
    private readonly string? path;
    private readonly Type owner;
    private readonly string name;

    /// <summary>The way from the class to what owns the last member.</summary>
    private readonly List<MemberInfo> way = new();
    private readonly MemberInfo last;
    private readonly Type[] parameters;
    private readonly string[] constants;

    /// <param name="line">Where it stands.</param>
    /// <param name="text">The call itself: the whole line, or a value in it.</param>
    /// <param name="isValue">What it gives is wanted, so nothing is set or raised.</param>
    internal SampleCall(SceneLine line, string text, bool isValue = false)
    {
        this.line = line;
        var words = SceneLine.Split(text, ' ');
        if (!isValue && IsPath(words[0]))
        {
            path = words[0];
            words.RemoveAt(0);
        }

        var steps = words.Count > 0 ? words[0].Split('.') : [];
        if (steps.Length < 2)
        {
            throw Fault($"'{text}' should name a class and a member, like FriendDelegate.friends");
        }

        (name, constants) = (words[0], words.Skip(1).ToArray());
        // The constants have to be set before the first Find, because Fits counts them to choose
        // among overloads. "Object" means the scene object itself instead of a component.
        owner = steps[0] == "Object" ? typeof(SceneObject) : ComponentTypes.FindClass(steps[0]) ?? throw Fault($"there is no class '{steps[0]}'");
        var here = owner;
        foreach (var step in steps[1..^1])
        {
            // Each step is sought in the declared type of the one before, not in the type of the
            // object met at run time. Of "A.B.C.D", B and C go into way and D becomes last.
            way.Add(Find(here, step));
            here = TypeOf(way[^1]);
        }

        last = Find(here, steps[^1]);
        // A value is only read, so a read-only member will do and just a method brings parameters;
        // ParametersOf would refuse such a member.
        parameters = !isValue ? ParametersOf(here, steps[^1])
            : last is MethodInfo method ? Array.ConvertAll(method.GetParameters(), static parameter => parameter.ParameterType) : [];
    }

    internal Type Result => TypeOf(last);

    /// <summary>Fails when the values don't fit.</summary>
    internal void Check() => new SampleValues(line, running: false).ReadAll(constants, parameters);

    /// <summary>What stands there, or what the method answers.</summary>
    internal object? Evaluate() => last is MethodInfo method
        ? method.Invoke(Owner(null), BindingFlags.DoNotWrapExceptions, null, constants.Select((text, i) => new SampleValues(line, running: true).Plain(text, parameters[i])).ToArray(), null)
        : Get(last, Owner(null));

    internal void Run(SceneObject? window)
    {
        var target = Owner(window);
        var values = new SampleValues(line, running: true).ReadAll(constants, parameters);
        switch (last)
        {
            case MethodInfo method:
                // DoNotWrapExceptions lets an exception of the called method come out as it was
                // thrown, not inside a TargetInvocationException.
                method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
                break;
            case Type message:
                (Sample.Tell ?? throw Fault($"nobody hears {name}"))(Activator.CreateInstance(message, values)!);
                break;
            // Has to stand before the field and property cases: a member of a delegate type is
            // raised with the values, not replaced by them. ParametersOf draws the same line.
            case EventInfo or FieldInfo or PropertyInfo when TypeOf(last).IsAssignableTo(typeof(Delegate)):
                Raise(target, values);
                break;
            case FieldInfo field:
                field.SetValue(target, values[0]);
                break;
            case PropertyInfo property:
                property.SetValue(target, values[0]);
                break;
        }
    }

    private object? Owner(SceneObject? window)
    {
        var target = path == null ? Singleton() : ComponentAt(window);
        foreach (var step in way)
        {
            target = Get(step, target) ?? throw Fault($"{step.Name} is missing");
        }

        return target;
    }

    private void Raise(object? target, object?[] values)
    {
        // The delegate is null while nobody has subscribed, so raising it then is reported instead
        // of passing in silence.
        var listeners = Get(last, target) as Delegate ?? throw Fault($"nobody listens to {name}");
        listeners.DynamicInvoke(values);
    }

    private object? ComponentAt(SceneObject? window)
    {
        // A slash in front marks a path: "/Ok.Button" counts as one despite its dot, and
        // ChildByPath gets "Ok.Button". Without a window this fails as for a missing child.
        var thing = window?.ChildByPath(path!.TrimStart('/')) ?? throw Fault($"nothing stands at '{path}'");
        return owner == typeof(SceneObject) ? thing : thing.Components.FirstOrDefault(owner.IsInstanceOfType) ?? throw Fault($"{thing.Name} has no {owner.Name}");
    }

    /// <summary>The one object of a class whose members belong to objects.</summary>
    private object? Singleton()
    {
        // The first step alone decides whether an object is needed, since the later ones are read
        // from its result. For a static one null is enough to start from.
        var first = way.Count > 0 ? way[0] : last;
        if (IsStatic(first))
        {
            return null;
        }

        // FlattenHierarchy in Members also finds a static Instance that a base class declares.
        return Array.Find(owner.GetMember("Instance", Members), IsStatic) is { } instance
            ? Get(instance, null)
            : throw Fault($"{first.Name} belongs to an object: name its path first");
    }

    private MemberInfo Find(Type type, string member)
    {
        var found = type.GetMember(member, Members);
        if (found.Length == 0)
        {
            throw Fault($"{type.Name} has no public member '{member}'");
        }

        // Of several methods the one that takes what the line has.
        return found.Length == 1 ? found[0] : found.OfType<MethodInfo>().FirstOrDefault(Fits) ?? found[0];
    }

    /// <summary>
    /// Only the number of parameters counts, not their types. Lines below are one value each or one
    /// value together: with 1 word and 3 lines below, methods of 4 or of 2 parameters fit.
    /// </summary>
    private bool Fits(MethodInfo method) =>
        method.GetParameters().Length is var count && (count == constants.Length + line.Below.Count || (line.Below.Count > 0 && count == constants.Length + 1));

    /// <summary>
    /// A message takes what its single public constructor takes, a delegate what its Invoke takes
    /// (an int and a string for Action&lt;int, string&gt;), and a settable member one value of its
    /// own type.
    /// </summary>
    private Type[] ParametersOf(Type type, string member) => last switch
    {
        MethodInfo method => Array.ConvertAll(method.GetParameters(), static parameter => parameter.ParameterType),
        Type message when message.GetConstructors() is [var only] => Array.ConvertAll(only.GetParameters(), static parameter => parameter.ParameterType),
        FieldInfo or PropertyInfo or EventInfo when TypeOf(last) is var own && own.IsAssignableTo(typeof(Delegate)) =>
            Array.ConvertAll(own.GetMethod("Invoke")!.GetParameters(), static parameter => parameter.ParameterType),
        FieldInfo { IsInitOnly: false } field => [field.FieldType],
        PropertyInfo { CanWrite: true } property => [property.PropertyType],
        _ => throw Fault($"{type.Name}.{member} can't be set"),
    };

    private SampleFault Fault(string problem) => new(line, problem);

    /// <summary>
    /// "Friends" and "Friends/List" are paths; "FriendDelegate.friends" is none, because its dot
    /// stands inside the word.
    /// </summary>
    private static bool IsPath(string word) => word.Contains('/') || !word.Trim('.').Contains('.');

    /// <summary>
    /// A nested class falls to the last arm, as a message needs no object to be made.
    /// </summary>
    private static bool IsStatic(MemberInfo member) => member switch
    {
        FieldInfo field => field.IsStatic,
        PropertyInfo property => (property.GetMethod ?? property.SetMethod)!.IsStatic,
        EventInfo happening => happening.AddMethod!.IsStatic,
        MethodInfo method => method.IsStatic,
        _ => true,
    };

    private static Type TypeOf(MemberInfo member) => member switch
    {
        FieldInfo field => field.FieldType,
        PropertyInfo property => property.PropertyType,
        EventInfo happening => happening.EventHandlerType!,
        MethodInfo method => method.ReturnType,
        _ => typeof(void),
    };

    /// <summary>
    /// A method on the way is called without arguments, so it may not need any. An event's field is
    /// sought in the declaring class, because reflection on a derived class doesn't give the
    /// private fields of its base.
    /// </summary>
    private static object? Get(MemberInfo member, object? target) => member switch
    {
        FieldInfo field => field.GetValue(target),
        PropertyInfo property => property.GetValue(target),

        // An event keeps its listeners in a field of the same name.
        EventInfo happening => happening.DeclaringType!
            .GetField(happening.Name, BindingFlags.Static | BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(target),
        MethodInfo method => method.Invoke(target, null),
        _ => null,
    };
}
