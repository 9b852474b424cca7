using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Ostrel.Generators;

/// <summary>
/// A component's template fills its fields, or its Awake does, so the compiler doesn't ask its constructor for them. What may really be missing says so
/// with a "?". So do handlers, which nobody fills by himself.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FilledFields : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor FilledByTemplate = new("OSTREL1", "CS8618", "Templates and Awake fill a component's fields");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } = ImmutableArray.Create(FilledByTemplate);

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        var component = context.Compilation.GetTypeByMetadataName("Ostrel.Engine.Component");
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (diagnostic.Location.SourceTree is { } tree
                && context.GetSemanticModel(tree).GetDeclaredSymbol(tree.GetRoot(context.CancellationToken).FindNode(diagnostic.Location.SourceSpan), context.CancellationToken)
                    is IFieldSymbol { IsStatic: false, Type.TypeKind: not TypeKind.Delegate } field
                && IsA(field.ContainingType, component))
            {
                context.ReportSuppression(Suppression.Create(FilledByTemplate, diagnostic));
            }
        }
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
