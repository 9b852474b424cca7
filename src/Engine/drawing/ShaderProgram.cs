/*
 * Builds a program of the card from two embedded shader files and sets its uniforms by name. The
 * constructor puts the wanted features in front of each file as defines, resolves includes,
 * compiles and links, and throws with the card's own message if a step fails. After that, Use must
 * come before any Set, since a uniform goes to the program in use and not to the one that this
 * object holds.
 */
using System.Text;
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>A program of the graphics card, from two files in the folder "shaders".</summary>
internal sealed class ShaderProgram
{
    /// <summary>
    /// Places of uniforms by name. They are fixed once the program is linked, so each name is asked
    /// for once.
    /// </summary>
    private readonly Dictionary<string, int> places = new();
    private readonly uint program;
    /// <summary>
    /// Names of the uniforms that are a single float. It stays null until SetNamed first needs it.
    /// </summary>
    private HashSet<string>? single;

    /// <summary>Every word of <paramref name="features"/> is defined in both files.</summary>
    internal ShaderProgram(string vertexFile, string fragmentFile, string features = "")
    {
        var gl = GraphicsCard.Gl;
        program = gl.CreateProgram();
        var vertex = Compile(ShaderType.VertexShader, vertexFile, features);
        var fragment = Compile(ShaderType.FragmentShader, fragmentFile, features);
        gl.AttachShader(program, vertex);
        gl.AttachShader(program, fragment);
        gl.LinkProgram(program);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new InvalidOperationException($"{vertexFile} and {fragmentFile} don't fit: {gl.GetProgramInfoLog(program)}");
        }

        // An attached shader is only marked here. The card keeps it until the program lets go of
        // it.
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
    }

    internal static bool Exists(string file) => typeof(ShaderProgram).Assembly.GetManifestResourceInfo(file) != null;

    internal void Use() => GraphicsCard.Gl.UseProgram(program);

    internal void Set(string name, int value) => GraphicsCard.Gl.Uniform1(Find(name), value);
    internal void Set(string name, float value) => GraphicsCard.Gl.Uniform1(Find(name), value);
    internal void Set(string name, Vector2 value) => GraphicsCard.Gl.Uniform2(Find(name), value);
    internal void Set(string name, Vector3 value) => GraphicsCard.Gl.Uniform3(Find(name), value);
    internal void Set(string name, Vector4 value) => GraphicsCard.Gl.Uniform4(Find(name), value);

    /// <summary>A material's value, whose first number is the one for a uniform that takes only one.</summary>
    internal void SetNamed(string name, Vector4 value)
    {
        // The type has to match, because the card refuses four numbers for a uniform that is a
        // single float and leaves its value unchanged.
        if (FindSingle().Contains(name))
        {
            Set(name, value.X);
        }
        else
        {
            Set(name, value);
        }
    }

    /// <summary>Matrices take row vectors here and column vectors there, which is the same order in memory.</summary>
    internal unsafe void Set(string name, Matrix4x4 value) => GraphicsCard.Gl.UniformMatrix4(Find(name), 1, false, (float*)&value);

    /// <summary>
    /// Asks the card for all active uniforms once and keeps the floats. A name that the program
    /// doesn't use is not among them, so SetNamed passes it on as four numbers, which then go
    /// nowhere.
    /// </summary>
    private HashSet<string> FindSingle()
    {
        if (single != null)
        {
            return single;
        }

        single = new HashSet<string>();
        var gl = GraphicsCard.Gl;
        gl.GetProgram(program, ProgramPropertyARB.ActiveUniforms, out var count);
        for (uint i = 0; i < count; i++)
        {
            var name = gl.GetActiveUniform(program, i, out _, out var type);
            if (type == UniformType.Float)
            {
                single.Add(name);
            }
        }

        return single;
    }

    /// <summary>
    /// A name without an active uniform gets the place -1, which is remembered as well. The card
    /// ignores values for that place, so callers may set what a variant of the shader has left out.
    /// </summary>
    private int Find(string name)
    {
        if (!places.TryGetValue(name, out var place))
        {
            places.Add(name, place = GraphicsCard.Gl.GetUniformLocation(program, name));
        }

        return place;
    }

    private static uint Compile(ShaderType type, string file, string features)
    {
        var gl = GraphicsCard.Gl;
        // The version has to stand before everything else, so the defines can't simply be put in
        // front of a file that brings its own. Shader files therefore must not have a version
        // line.
        var source = new StringBuilder("#version 330 core\n");
        foreach (var feature in features.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            source.Append("#define ").Append(feature).Append(" 1\n");
        }

        // Starts the count of lines afresh, so that the defines don't shift the numbers in error
        // messages. Included lines still count.
        source.Append("#line 1\n").Append(Read(file));
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, source.ToString());
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
        {
            throw new InvalidOperationException($"{file}: {gl.GetShaderInfoLog(shader)}");
        }

        return shader;
    }

    /// <summary>A line "#include file" stands for that file.</summary>
    private static string Read(string file)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"There is no shader {file}");
        using var reader = new StreamReader(stream);
        var text = new StringBuilder();
        while (reader.ReadLine() is { } line)
        {
            // Included files are read the same way and may include others, but never in a circle.
            // The word must start the line, and a file named twice is inserted twice.
            text.Append(line.StartsWith("#include ") ? Read(line[9..].Trim()) : line).Append('\n');
        }

        return text.ToString();
    }
}
