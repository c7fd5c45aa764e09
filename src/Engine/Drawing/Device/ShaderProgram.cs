using System.Numerics;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>A compiled shader program with the locations of its parameters.</summary>
internal sealed class ShaderProgram
{
    private readonly GL gl;
    private readonly uint handle;
    private readonly int upwards;
    private readonly int leastAlpha;
    private readonly int[] parameters;

    public ShaderProgram(GL gl, string vertexCode, string fragmentCode, ReadOnlySpan<Effect.Parameter> declared)
    {
        this.gl = gl;
        handle = gl.CreateProgram();
        var vertex = Compile(ShaderType.VertexShader, vertexCode);
        var fragment = Compile(ShaderType.FragmentShader, fragmentCode);
        gl.AttachShader(handle, vertex);
        gl.AttachShader(handle, fragment);
        gl.LinkProgram(handle);
        if (gl.GetProgram(handle, ProgramPropertyARB.LinkStatus) == 0)
            throw new FormatException($"Shader code doesn't fit together: {gl.GetProgramInfoLog(handle)}");
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);

        upwards = gl.GetUniformLocation(handle, "upwards");
        leastAlpha = gl.GetUniformLocation(handle, "leastAlpha");
        parameters = new int[declared.Length];
        gl.UseProgram(handle);
        gl.Uniform1(gl.GetUniformLocation(handle, "picture"), 0);
        for (var i = 0; i < declared.Length; i++)
        {
            parameters[i] = gl.GetUniformLocation(handle, declared[i].Name);
            if (declared[i].IsTexture) gl.Uniform1(parameters[i], UnitOf(i));
        }
    }

    /// <summary>Returns the texture unit for a parameter of a material. Unit 0 is reserved for the picture.</summary>
    public static int UnitOf(int parameter) => parameter + 1;

    /// <param name="upwardsIs">1 for the window, -1 for render targets, which are drawn upside down.</param>
    /// <param name="maskAlpha">While the shape of a mask is drawn: pixels with a lower alpha don't belong to it.</param>
    public void Use(float upwardsIs, float maskAlpha)
    {
        gl.UseProgram(handle);
        gl.Uniform1(upwards, upwardsIs);
        if (leastAlpha >= 0) gl.Uniform1(leastAlpha, maskAlpha);
    }

    public void Set(int parameter, int size, Vector4 value)
    {
        var location = parameters[parameter];
        switch (size)
        {
            case 1: gl.Uniform1(location, value.X); break;
            case 2: gl.Uniform2(location, value.X, value.Y); break;
            case 3: gl.Uniform3(location, value.X, value.Y, value.Z); break;
            default: gl.Uniform4(location, value.X, value.Y, value.Z, value.W); break;
        }
    }

    private uint Compile(ShaderType type, string code)
    {
        var shader = gl.CreateShader(type);
        gl.ShaderSource(shader, code);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0) return shader;
        throw new FormatException($"Shader code has mistakes:\n{gl.GetShaderInfoLog(shader)}\n{code}");
    }
}
