using System.Collections.Immutable;
using System.Globalization;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Ostrel.Generators;

/// <summary>
/// A component's template fills its fields and properties, or its Awake does, or who makes it, so the compiler doesn't ask its constructor for them. What may really be missing says so
/// with a "?". So do handlers, which nobody fills by himself.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FilledFields : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor FilledByTemplate = new("OSTREL1", "CS8618", "Templates, Awake and makers fill a component's fields");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } = ImmutableArray.Create(FilledByTemplate);

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        var component = context.Compilation.GetTypeByMetadataName("Ostrel.Engine.Component");
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (MemberOf(diagnostic, context) is { IsStatic: false } member and (IFieldSymbol { Type.TypeKind: not TypeKind.Delegate } or IPropertySymbol { Type.TypeKind: not TypeKind.Delegate })
                && IsA(member.ContainingType, component))
            {
                context.ReportSuppression(Suppression.Create(FilledByTemplate, diagnostic));
            }
        }
    }

    /// <summary>What is said of a member stands at its constructor, if the class has one; then only the words tell which member is meant.</summary>
    private static ISymbol? MemberOf(Diagnostic diagnostic, SuppressionAnalysisContext context)
    {
        if (diagnostic.Location.SourceTree is not { } tree)
        {
            return null;
        }

        var node = tree.GetRoot(context.CancellationToken).FindNode(diagnostic.Location.SourceSpan);
        var declared = context.GetSemanticModel(tree).GetDeclaredSymbol(node, context.CancellationToken);
        return declared is IMethodSymbol constructor
            ? constructor.ContainingType.GetMembers().FirstOrDefault(member => diagnostic.GetMessage(CultureInfo.InvariantCulture).Contains($"'{member.Name}'"))
            : declared;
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
