using System.Collections.Immutable;
using System.Globalization;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Ostrel.Generators;

/// <summary>
/// A component's template fills its fields and properties, or its OnCreated does, or who makes it, and data files fill a class marked FromData, so the compiler
/// doesn't ask their constructors for them. What may really be missing says so with a "?". So do handlers, which nobody fills by himself.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FilledFields : DiagnosticSuppressor
{
    private static readonly SuppressionDescriptor FilledByTemplate = new("OSTREL1", "CS8618", "Templates, OnCreated and makers fill a component's fields");
    private static readonly SuppressionDescriptor FilledByData = new("OSTREL2", "CS8618", "The reader of data files fills these fields, or refuses the file");

    public override ImmutableArray<SuppressionDescriptor> SupportedSuppressions { get; } = ImmutableArray.Create(FilledByTemplate, FilledByData);

    public override void ReportSuppressions(SuppressionAnalysisContext context)
    {
        var component = context.Compilation.GetTypeByMetadataName("Ostrel.Engine.Component");
        foreach (var diagnostic in context.ReportedDiagnostics)
        {
            if (MemberOf(diagnostic, context) is { IsStatic: false } member and (IFieldSymbol { Type.TypeKind: not TypeKind.Delegate } or IPropertySymbol { Type.TypeKind: not TypeKind.Delegate })
                && (IsA(member.ContainingType, component) ? FilledByTemplate : IsFromData(member.ContainingType) ? FilledByData : null) is { } reason)
            {
                context.ReportSuppression(Suppression.Create(reason, diagnostic));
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
