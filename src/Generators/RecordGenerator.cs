using System.Collections.Immutable;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Ostrel.Generators;

/// <summary>
/// Writes packing, unpacking and registration of the wire records: the partial classes with a Record
/// attribute, whose fields are their values in wire order. Texts and lists are empty until something fills them, so what a peer leaves
/// out is never missing; only a field with a "?" can be.
/// </summary>
[Generator]
public sealed class RecordGenerator : IIncrementalGenerator
{
    private const string RecordAttribute = "Ostrel.RecordAttribute";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var records =
            context.SyntaxProvider.ForAttributeWithMetadataName(
                RecordAttribute,
                static (node, _) => node is ClassDeclarationSyntax,
                static (match, _) => Read((INamedTypeSymbol)match.TargetSymbol, match.Attributes[0]));

        context.RegisterSourceOutput(records, static (output, record) =>
            output.AddSource(record.Name + ".g.cs", record.Code));
        context.RegisterSourceOutput(
            records.Select(static (record, _) => (record.Name, record.StubID, record.Registered)).Collect(),
            static (output, all) =>
            {
                if (all.Length > 0)
                {
                    output.AddSource("NetBeanPack.g.cs", WriteRegistry(all));
                }
            });
    }

    private static (string Name, string StubID, bool Registered, string Code) Read(
        INamedTypeSymbol type, AttributeData attribute)
    {
        var stubID = $"0x{(uint)attribute.ConstructorArguments[0].Value!:X8}";
        var registered = !attribute.NamedArguments.Any(
            argument => argument.Key == "Registered" && argument.Value.Value is false);
        var fields = type.GetMembers().OfType<IFieldSymbol>()
            .Where(field => !field.IsStatic && !field.IsImplicitlyDeclared
                && !field.GetAttributes().Any(mark => mark.AttributeClass?.Name == "NotOnWireAttribute"))
            .ToArray();
        return (type.Name, stubID, registered, WriteRecord(type.Name, stubID, fields));
    }

    private static string WriteRecord(string name, string stubID, IFieldSymbol[] fields)
    {
        var pack = new StringBuilder();
        var unpack = new StringBuilder();
        for (var i = 0; i < fields.Length; i++)
        {
            // Neighbouring numbers share one reservation of room.
            var end = i;
            var size = 0;
            for (; end < fields.Length && NumberSize(fields[end].Type) > 0; end++)
            {
                size += 1 + NumberSize(fields[end].Type);
            }

            if (end > i + 1)
            {
                pack.Append($"        at = ref NetPackUtil.reserve(buf, {size});\n");
                var tags = new List<string>();
                var values = new StringBuilder();
                var singly = new StringBuilder();
                var offset = 0;
                for (; i < end; i++)
                {
                    var read = Reader(fields[i].Type)!;
                    var target = offset == 0 ? "at" : $"global::System.Runtime.CompilerServices.Unsafe.Add(ref at, {offset})";
                    pack.Append($"        NetPackUtil.tagged(ref {target}, {fields[i].Name});\n");
                    tags.Add($"ahead[{offset}] != 0");
                    values.Append($"            {fields[i].Name} = WireReader.{read}(ahead, {offset + 1});\n");
                    singly.Append("    " + ReadField(fields[i], read));
                    offset += 1 + NumberSize(fields[i].Type);
                }

                // Each of them may be missing, but hardly ever is.
                unpack.Append($$"""
                            ahead = body.Rest;
                            if (ahead.Length >= {{size}} && {{string.Join(" && ", tags)}})
                            {
                    {{values}}            body.skip({{size}});
                            }
                            else
                            {
                    {{singly}}        }

                    """);
                i--;
                continue;
            }

            var field = fields[i];
            if (Writer(field) is not { } writer || Reader(field.Type) is not { } reader)
            {
                return $"#error {name}.{field.Name}: a wire record can't hold the type {field.Type}\n";
            }

            pack.Append($"        {writer};\n");
            unpack.Append(ReadField(field, reader));
        }

        var cursor = pack.ToString().Contains("at = ref")
            ? "        ref byte at = ref global::System.Runtime.CompilerServices.Unsafe.NullRef<byte>();\n"
            : "";
        var rest = unpack.ToString().Contains("ahead =") ? "        global::System.ReadOnlySpan<byte> ahead;\n" : "";
        var filled = string.Concat(fields
            .Where(static field => field.NullableAnnotation != NullableAnnotation.Annotated)
            .Select(static field => Empty(field.Type) is { } empty ? $"        {field.Name} = {empty};\n" : ""));
        return $$"""
            // <auto-generated/>
            #nullable enable
            namespace Ostrel;

            partial class {{name}} : NetIPack
            {
                public const int stubID = unchecked((int){{stubID}});

                public {{name}}()
                {
            {{filled}}    }

                public static NetIPack createIPack() => new {{name}}();

                public int getStubID() => stubID;

                public void pack(NetBuf buf)
                {
            {{cursor}}{{pack}}    }

                public bool unpack(byte[] b)
                {
                    var body = new WireReader(b);
                    return unpack(ref body);
                }

                public bool unpack(ref WireReader body)
                {
            {{rest}}{{unpack}}        return true;
                }

                /// <summary>Reads the body of a record that is known to be of this class.</summary>
                internal readonly struct Body : RecordBody
                {
                    public static bool unpack(NetIPack record, ref WireReader body) =>
                        global::System.Runtime.CompilerServices.Unsafe.As<{{name}}>(record).unpack(ref body);
                }
            }

            """;
    }

    private static string? Empty(ITypeSymbol type) => type switch
    {
        { IsValueType: true } => null,
        { SpecialType: SpecialType.System_String } => "\"\"",
        IArrayTypeSymbol => "[]",
        _ => Container(type) switch
        {
            ("SortedDictionary", { SpecialType: SpecialType.System_String }, _) => "new(global::System.StringComparer.Ordinal)",
            ({ }, _, _) => "new()",
            _ => null,
        },
    };

    /// <summary>The lists and maps that the constructor made are there to be filled.</summary>
    private static string ReadField(IFieldSymbol field, string reader) =>
        $"        if (body.has()) {field.Name} = body.{reader}({(Container(field.Type).Name == null ? "" : field.Name)});\n";

    private static string WriteRegistry(ImmutableArray<(string Name, string StubID, bool Registered)> records)
    {
        var entries = new StringBuilder();
        foreach ((var name, var stubID, var registered) in records)
        {
            // The initialiser of a dictionary that holds a stub id twice throws at the first use.
            if (records.Any(other => other.StubID == stubID && other.Name != name))
            {
                return $"#error {name} shares its stub id {stubID} with another record\n";
            }

            if (registered)
            {
                // A delegate of a lambda is called more quickly than one of a static method.
                entries.Append($"        [{name}.stubID] = static () => {name}.createIPack(),\n");
            }
        }

        return $$"""
            // <auto-generated/>
            namespace Ostrel;

            partial class NetBeanPack
            {
                private static partial global::System.Collections.Generic.Dictionary<int, CreateIPack> generatedCreators() => new()
                {
            {{entries}}    };
            }

            """;
    }

    private static int NumberSize(ITypeSymbol type) => type.SpecialType switch
    {
        SpecialType.System_Byte => 1,
        SpecialType.System_Int16 => 2,
        SpecialType.System_Int32 => 4,
        SpecialType.System_Int64 => 8,
        _ => 0,
    };

    /// <summary>The call that writes the field, or none when its type has no form on the wire.</summary>
    private static string? Writer(IFieldSymbol field)
    {
        var name = field.Name;
        if (IsRecord(field.Type))
        {
            return $"NetPackUtil.packObj({name}, buf)";
        }

        return Value(field.Type) switch
        {
            { } value => $"NetPackUtil.put{value}(buf, {name})",
            _ => Container(field.Type) switch
            {
                ("LinkedList", _, { } element) when IsRecord(element) => $"NetPackUtil.packObjList({name}, buf)",
                ("LinkedList", _, { } element) when Value(element) is { } value => $"NetPackUtil.put{value}List(buf, {name})",
                ("SortedDictionary", { } key, { } element) when IsRecord(element) && Value(key) != null => $"NetPackUtil.packMap({name}, buf)",
                _ => null,
            },
        };
    }

    private static string? Reader(ITypeSymbol type)
    {
        if (IsRecord(type))
        {
            return $"getObj<{type.Name}, {type.Name}.Body>";
        }

        return Value(type) switch
        {
            { } value => $"get{value}",
            _ => Container(type) switch
            {
                ("LinkedList", _, { } element) when IsRecord(element) => $"getObjList<{element.Name}, {element.Name}.Body>",
                ("LinkedList", _, { } element) when Value(element) is { } value => $"get{value}List",
                ("SortedDictionary", { } key, { } element) when IsRecord(element) && Value(key) is { } value => $"get{value}Map<{element.Name}, {element.Name}.Body>",
                _ => null,
            },
        };
    }

    private static string? Value(ITypeSymbol type) => type switch
    {
        { SpecialType: SpecialType.System_Byte } => "Byte",
        { SpecialType: SpecialType.System_Int16 } => "Short",
        { SpecialType: SpecialType.System_Int32 } => "Int",
        { SpecialType: SpecialType.System_Int64 } => "Long",
        { SpecialType: SpecialType.System_String } => "String",
        IArrayTypeSymbol { ElementType.SpecialType: SpecialType.System_Byte } => "Bytes",
        _ => null,
    };

    private static (string? Name, ITypeSymbol? Key, ITypeSymbol? Element) Container(ITypeSymbol type) =>
        type is INamedTypeSymbol { IsGenericType: true } generic
            ? (generic.Name, generic.TypeArguments[0], generic.TypeArguments[generic.TypeArguments.Length - 1])
            : default;

    internal static bool IsRecord(ITypeSymbol type) =>
        type.GetAttributes().Any(attribute => attribute.AttributeClass?.ToDisplayString() == RecordAttribute);
}
