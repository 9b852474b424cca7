namespace Ostrel.Engine;

/// <summary>What a surface looks like: a shader by name with its values. An unknown shader draws as the plain diffuse one.</summary>
[Authored]
public sealed class Material
{
    public string Name = "";
    public string Shader = "";
}
