/*
 * Builds one box per entry of a list of shader names, with the name also used for the object and
 * its material. A further name needs no other change, as the row is spaced from the length of the
 * list.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>A box in each of the game's shaders, and in one that doesn't exist.</summary>
public sealed class Shaders : Exhibit
{
    private const float Apart = 2.2f;

    public override string About => "a box in each of the game's shaders; the last one's is unknown, so it is diffuse";

    public override void Show()
    {
        Studio.Build(new Vector3(0, 3, -11), 14, 45);
        string[] names = [ShaderManager.Diffuse(), ShaderManager.DeclaTexture(), ShaderManager.kDoubleDiffuse, ShaderManager.kAdditive, ShaderManager.kUnlitDiffuse];
        for (var i = 0; i < names.Length; i++)
        {
            // Centres the row on x = 0: five boxes stand at -4.4, -2.2, 0, 2.2 and 4.4.
            var box = new SceneObject(names[i]) { Position = new Vector3((i - (names.Length - 1) / 2f) * Apart, 1, 0), LocalScale = new Vector3(1.7f) };
            var renderer = box.Add<MeshRenderer>();
            renderer.Mesh = Mesh.Box;
            renderer.Material = new Material { Name = names[i], Shader = ShaderManager.obtainShader(names[i]), Colour = new Vector4(0.3f, 0.6f, 0.9f, 1) };
        }
    }
}
