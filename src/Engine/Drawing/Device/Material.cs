using System.Numerics;
using System.Text;

namespace Tivane.Engine;

/// <summary>
/// Shader code, parameters and blend mode for special ways of drawing a picture. The code is a GLSL function <c>vec4 paint()</c>, which computes a
/// pixel's premultiplied colour from <c>picture</c>, <c>uv</c> and <c>color</c>. What it declares as <c>uniform</c> (float, vec2 to vec4, sampler2D)
/// is a parameter that can be set here; the declared value is the default. Pictures whose materials are equal in all this can share a draw call.
/// </summary>
public sealed class Material : Asset
{
    /// <summary>Shader code that draws the picture unchanged, multiplied only by its colour.</summary>
    public const string PlainCode = "vec4 paint() { return texture(picture, uv) * color; }";

    private readonly Vector4[] values;
    private readonly Texture?[] textures;
    private Batch? collector;

    public Material(string code = PlainCode)
    {
        Effect = Effect.Of(code);
        values = [.. Effect.Parameters.Select(parameter => parameter.Default)];
        textures = new Texture?[values.Length];
    }

    public Blend Blend
    {
        get;
        set
        {
            BeforeChange();
            field = value;
        }
    }

    internal Effect Effect { get; }

    public static Material Read(string path, byte[] bytes) => new(Encoding.UTF8.GetString(bytes)) { Path = path };

    public void Set(string parameter, float value) => Set(parameter, new Vector4(value, 0, 0, 0));

    public void Set(string parameter, Vector2 value) => Set(parameter, new Vector4(value, 0, 0));

    public void Set(string parameter, Vector4 value)
    {
        var index = Effect.IndexOf(parameter, isTexture: false);
        if (values[index] == value) return;
        BeforeChange();
        values[index] = value;
    }

    /// <summary>Sets a colour parameter. The shader gets the colour as it is, not premultiplied by alpha.</summary>
    public void Set(string parameter, Color value) => Set(parameter, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(string parameter, Texture texture)
    {
        var index = Effect.IndexOf(parameter, isTexture: true);
        if (textures[index] == texture) return;
        BeforeChange();
        textures[index] = texture;
    }

    internal static bool AreEqual(Material? one, Material? other) => one == other
        || one is not null && other is not null && one.Effect == other.Effect && one.Blend == other.Blend
        && one.values.AsSpan().SequenceEqual(other.values) && one.textures.AsSpan().SequenceEqual(other.textures);

    /// <summary>
    /// Must be called when a batch collects quads of this material. They are then drawn before the next change of the material, so that they keep its
    /// current values.
    /// </summary>
    internal void FlushBeforeChange(Batch batch) => collector = batch;

    internal void Apply(ShaderProgram program, GraphicsDevice device)
    {
        for (var i = 0; i < values.Length; i++)
        {
            if (Effect.Parameters[i].IsTexture) device.Bind(textures[i] ?? device.White, ShaderProgram.UnitOf(i));
            else program.Set(i, Effect.Parameters[i].Size, values[i]);
        }
    }

    private void BeforeChange()
    {
        collector?.Flush();
        collector = null;
    }
}
