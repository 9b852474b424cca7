/*
 * Makes sure that no other type calls a member marked with NoCallerAttribute. The test collects
 * the marked members from the assemblies of a few known types, then reads the IL of every method
 * and constructor in them and looks for calls to those members. It reads compiled code, so a call
 * by reflection isn't seen.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Ostrel.Game.Tests;

public sealed class NoCallerTests
{
    private const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Keyed by the opcode's numeric value, which calledBy rebuilds from the bytes.
    /// </summary>
    private static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null).Found()).ToDictionary(static code => code.Value);

    /// <summary>Otherwise somebody would take it away, and the game with it. A property's callers are those who read it.</summary>
    [Fact]
    public void What_is_marked_so_has_no_caller()
    {
        Type[] types = [.. new[] { typeof(App), typeof(Table), typeof(Server.ServerHost), typeof(Peer), typeof(Stage.Ground) }.SelectMany(static type => type.Assembly.GetTypes())];
        // A property has no code of its own, so its getter stands for it.
        var marked = types.SelectMany(static type => type.GetMembers(Declared)).Where(static member => member.IsDefined(typeof(NoCallerAttribute), false))
            .SelectMany(static IEnumerable<MethodBase> (member) => member is PropertyInfo property ? [property.GetMethod.Found()] : [(MethodBase)member]).ToHashSet();
        // If the attribute were lost everywhere, the search below would find nothing and pass.
        Assert.NotEmpty(marked);

        var callers = from type in types
                      from caller in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared))
                      from called in calledBy(caller)
                      where marked.Contains(called) && caller.DeclaringType != called.DeclaringType
                      select $"{caller.DeclaringType}.{caller.Name} calls {called.DeclaringType}.{called.Name}";
        Assert.True(!callers.Any(), string.Join('\n', callers));
    }

    private static IEnumerable<MethodBase> calledBy(MethodBase caller)
    {
        // Abstract and external methods have no body and so yield nothing.
        var code = caller.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (var at = 0; at < code.Length;)
        {
            // 0xFE starts a two-byte opcode: FE 01 becomes 0xFE01, which is -511 as a short, just
            // as OpCode.Value has it.
            var operation = codes[code[at] == 0xFE ? (short)(0xFE00 | code[at + 1]) : code[at]];
            at += operation.Size;
            // Besides calls this takes in constructors and methods turned into delegates, as their
            // operands are method tokens, too.
            if (operation.OperandType == OperandType.InlineMethod)
            {
                var called = caller.Module.ResolveMethod(BitConverter.ToInt32(code, at), caller.DeclaringType?.GetGenericArguments(), caller.IsGenericMethod ? caller.GetGenericArguments() : null).Found();
                // A generic method is called with its type arguments filled in, but was marked as
                // a definition, so it is turned back before the comparison.
                yield return called is MethodInfo { IsGenericMethod: true } made ? made.GetGenericMethodDefinition() : called;
            }

            // Skips the operand. One wrong size and operand bytes would be read as opcodes from
            // there on. A switch holds a count and that many targets: three targets take 4 + 12 =
            // 16 bytes.
            at += operation.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
