using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Ostrel.Generators;

/// <summary>
/// A component's template fills its fields, or its Awake does, and data files fill those of a class marked FromData, so the compiler doesn't ask their
/// constructors for them. What may really be missing says so with a "?". So do handlers, which nobody fills by himself.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FilledFields : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor FilledByTemplate = new("OSTREL1", "CS8618", "Templates and Awake fill a component's fields");
    private static readonly SuppressionDescriptor FilledByData = new("OSTREL2", "CS8618", "The reader of data files fills these fields, or refuses the file");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } = ImmutableArray.Create(FilledByTemplate, FilledByData);

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        var component = context.Compilation.GetTypeByMetadataName("Ostrel.Engine.Component");
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (diagnostic.Location.SourceTree is { } tree
                && context.GetSemanticModel(tree).GetDeclaredSymbol(tree.GetRoot(context.CancellationToken).FindNode(diagnostic.Location.SourceSpan), context.CancellationToken)
                    is IFieldSymbol { IsStatic: false, Type.TypeKind: not TypeKind.Delegate } field
                && (IsA(field.ContainingType, component) ? FilledByTemplate : IsFromData(field.ContainingType) ? FilledByData : null) is { } reason)
            {
                context.ReportSuppression(Suppression.Create(reason, diagnostic));
            }
        }
    }

    private static bool IsFromData(INamedTypeSymbol? type)
    {
        for (; type is not null; type = type.BaseType)
        {
            if (type.GetAttributes().Any(static mark => mark.AttributeClass is { Name: "FromDataAttribute" }))
            {
                return true;
            }
        }
        return false;
    }

    private static bool IsA(INamedTypeSymbol? type, INamedTypeSymbol? wanted)
    {
        for (; type is not null; type = type.BaseType)
        {
            if (SymbolEqualityComparer.Default.Equals(type, wanted))
            {
                return true;
            }
        }
        return false;
    }
}
