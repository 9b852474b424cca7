namespace Ostrel.Game;

/// <summary>The game's own shaders by name. Whoever asks for another one gets the plain diffuse one.</summary>
public static class ShaderManager
{
    public const string kDiffuse = "Qarvo/Diffuse";
    public const string kDeclaTexture = "Qarvo/DecalTexture";
    public const string kDoubleDiffuse = "Qarvo/DoubleSideDiffuse";
    public const string kAdditive = "Qarvo/MobileAdditive";
    public const string kUnlitDiffuse = "Qarvo/UnlitDiffuse";

    private static readonly HashSet<string> shader_container_ = [];
    private static bool initialized_;

    /// <summary>Once; later calls change nothing.</summary>
    public static void initManager()
    {
        if (!initialized_)
        {
            initialized_ = true;
            shader_container_.UnionWith([kDiffuse, kDeclaTexture, kDoubleDiffuse, kAdditive]);
        }
    }

    /// <returns>What a material takes as its shader.</returns>
    public static string obtainShader(string shaderName)
    {
        initManager();
        return shader_container_.Contains(shaderName) ? shaderName : kDiffuse;
    }

    public static string Diffuse() => obtainShader(kDiffuse);

    public static string DeclaTexture() => obtainShader(kDeclaTexture);
}
