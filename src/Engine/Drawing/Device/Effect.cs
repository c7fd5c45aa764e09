using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Tivane.Engine;

/// <summary>
/// The shader code of materials, and the parameters that the code declares. Materials with equal code share one effect, so that they can be drawn in
/// one call.
/// </summary>
internal sealed partial class Effect
{
    private static readonly ConcurrentDictionary<string, Effect> known = new();

    private Effect(string code)
    {
        Code = code;
        Parameters = [.. Declaration().Matches(code).Select(match => new Parameter(
            match.Groups["name"].Value, match.Groups["type"].Value == "sampler2D" ? 0 : Size(match.Groups["type"].Value),
            Default(match.Groups["values"].Value)))];
    }

    public static Effect Of(string code) => known.GetOrAdd(code, static code => new(code));

    public string Code { get; }

    public Parameter[] Parameters { get; }

    public int IndexOf(string name, bool isTexture)
    {
        for (var i = 0; i < Parameters.Length; i++)
            if (Parameters[i].Name == name && Parameters[i].IsTexture == isTexture) return i;
        throw Unknown(name, isTexture);
    }

    private ArgumentException Unknown(string name, bool isTexture)
    {
        var kind = isTexture ? "texture" : "number or vector";
        var present = string.Join(", ", Parameters.Where(parameter => parameter.IsTexture == isTexture).Select(parameter => parameter.Name));
        return new($"The material's code declares no {kind} '{name}'. " + (present.Length > 0 ? $"It has: {present}." : "Declare it as 'uniform'."));
    }

    private static int Size(string type) => type == "float" ? 1 : type[^1] - '0';

    private static Vector4 Default(string values)
    {
        if (values.Length == 0) return Vector4.Zero;
        var numbers = values.Split(',').Select(number => float.Parse(number, CultureInfo.InvariantCulture)).ToArray();
        if (numbers.Length == 1) return new(numbers[0]);
        return new(numbers[0], numbers[1], numbers.ElementAtOrDefault(2), numbers.ElementAtOrDefault(3));
    }

    /// <summary>Matches the declaration of a parameter, such as "uniform vec2 offset = vec2(0.1, 0.2);".</summary>
    [GeneratedRegex(@"^\s*uniform\s+(?<type>float|vec2|vec3|vec4|sampler2D)\s+(?<name>\w+)\s*(=\s*(vec\d\s*\()?(?<values>[^;)]*)\)?\s*)?;",
        RegexOptions.Multiline)]
    private static partial Regex Declaration();

    /// <param name="Name">Name in the shader code.</param>
    /// <param name="Size">Number of components: 1 for a float, 2 to 4 for a vector, 0 for a texture.</param>
    /// <param name="Default">The value in the declaration; 0 if there is none.</param>
    public readonly record struct Parameter(string Name, int Size, Vector4 Default)
    {
        public bool IsTexture => Size == 0;
    }
}
