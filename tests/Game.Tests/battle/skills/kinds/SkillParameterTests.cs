/*
 * Checks by reflection, for each concrete skill kind that is not equipment, that clone() carries
 * the parameters over and that check() refuses a prototype without them. Both theories draw on
 * kinds, so a new skill class is tested as soon as it is in the assembly. A parameter type that
 * valueFor does not know stops the copy test with an exception.
 */
using System.Reflection;

namespace Ostrel.Game.Tests;

public class SkillParameterTests
{
    /// <summary>What stays with the prototype, because all clients and recorded battles compute without it.</summary>
    private static readonly HashSet<string> prototypeOnly =
    [
        "HitPercent.effectType", "ShootingMark.attackType", "ShootingMark.durationMS", "ChariotSputter.landOrAir",
        "IceArmor.durationMS",
    ];

    public static TheoryData<Type> kinds => new(typeof(SkillComputer).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(SkillComputer)) && !type.IsAbstract && !type.IsSubclassOf(typeof(EquipmentComputer))));

    [Theory]
    [MemberData(nameof(kinds))]
    public void A_copy_carries_the_parameters_of_its_prototype(Type kind)
    {
        if (kind == typeof(Slave))
        {
            return; // one rule for all, never copied
        }

        var prototype = (SkillComputer)Activator.CreateInstance(kind).Found();
        var fields = kind.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(field => field.DeclaringType != typeof(SkillComputer))
            .ToList();
        // Counting up from 1 gives each field its own value, so clone() can neither mix up two
        // fields nor leave one at zero unnoticed.
        var next = 1;
        foreach (var field in fields)
        {
            field.SetValue(prototype, valueFor(field.FieldType, next++));
        }

        var copy = prototype.clone();

        Assert.NotSame(prototype, copy);
        foreach (var field in fields)
        {
            // Arrays are equal only to themselves here, so an array counts as copied when both
            // skills share it.
            var isCopied = field.GetValue(prototype).Found().Equals(field.GetValue(copy));
            // The != works as an exclusive or: a listed field that does get copied fails just like
            // an unlisted one that does not.
            Assert.True(isCopied != prototypeOnly.Contains(kind.Name + "." + field.Name), field.Name);
        }
    }

    [Theory]
    [MemberData(nameof(kinds))]
    public void A_prototype_without_its_parameters_is_refused(Type kind)
    {
        var prototype = (SkillComputer)Activator.CreateInstance(kind).Found();
        prototype.skillName = kind.Name;

        // Compared for equality, so these two must pass the check bare and the others must fail
        // it.
        var needsNone = kind == typeof(Fanaticism) || kind == typeof(AttackAndMove);

        Assert.Equal(needsNone, prototype.check());
        Assert.All(Faults.Take(), fault => Assert.Contains("Param is invalid", fault));
    }

    private static object valueFor(Type type, int value) => type switch
    {
        _ when type == typeof(ProtectedInt) => (ProtectedInt)value,
        _ when type == typeof(ProtectedInt[]) => new ProtectedInt[] { value },
        _ when type == typeof(byte) => (byte)value,
        _ when type == typeof(string) => "text" + value,
        _ when type == typeof(string[]) => new[] { "text" + value },
        _ => throw new NotSupportedException(type.Name),
    };
}
