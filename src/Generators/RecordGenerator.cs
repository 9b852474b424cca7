using Microsoft.CodeAnalysis;

namespace Ostrel.Generators;

/// <summary>Writes packing, unpacking and registration of the wire records.</summary>
[Generator]
public sealed class RecordGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
    }
}
