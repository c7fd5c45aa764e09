namespace Tivane.Engine;

/// <summary>The parts that shaders are put together from.</summary>
internal static class ShaderCode
{
    public const string PictureVertex = """
        #version 330 core
        layout(location = 0) in vec4 position;
        layout(location = 1) in vec2 place;
        layout(location = 2) in vec4 tint;
        uniform float upwards;
        out vec2 uv;
        out vec4 color;
        void main()
        {
            uv = place;
            color = tint;
            gl_Position = vec4(position.x, position.y * upwards, position.zw);
        }
        """;

    public const string GlyphVertex = """
        #version 330 core
        layout(location = 0) in vec4 position;
        layout(location = 1) in vec2 place;
        layout(location = 2) in vec2 offset;
        layout(location = 3) in vec4 faceTint;
        layout(location = 4) in vec4 outlineTint;
        layout(location = 5) in vec4 underlayTint;
        layout(location = 6) in vec4 widths;     // outline, its softness, underlay's softness; the part
        layout(location = 7) in vec2 dilations;  // face, underlay
        uniform float upwards;
        out vec2 uv;
        out vec4 color;            // the face's
        out vec4 outline, underlay;
        flat out vec2 underlayOffset;
        flat out vec3 edges;       // where face, outline and underlay end in the field
        flat out vec2 softness;    // of outline and underlay
        flat out vec2 shows;       // back, face
        void main()
        {
            uv = place;
            color = faceTint;
            outline = outlineTint;
            underlay = underlayTint;
            underlayOffset = offset;
            vec3 shares = widths.xyz / 255.0;
            float width = outlineTint.a > 0.0 ? shares.x : 0.0;
            edges = 0.5 - 0.5 * vec3(dilations.x / 127.0, dilations.x / 127.0 + width, dilations.y / 127.0);
            softness = 0.5 * shares.yz;
            shows = vec2(widths.w < 1.5, widths.w != 1.0);
            gl_Position = vec4(position.x, position.y * upwards, position.zw);
        }
        """;

    public const string Glyph = """
        in vec4 outline, underlay;
        flat in vec2 underlayOffset;
        flat in vec3 edges;
        flat in vec2 softness;
        flat in vec2 shows;
        uniform float range;

        // How much of a pixel lies inside an edge. A soft edge must end before the field does, or the quad's border would show.
        float inside(float field, float edge, float width)
        {
            return clamp((field - edge) / min(width, 2.0 * edge) + 0.5, 0.0, 1.0);
        }

        vec4 paint()
        {
            vec2 size = vec2(textureSize(picture, 0));
            vec2 across = dFdx(uv) * size, along = dFdy(uv) * size;
            float pixel = sqrt(0.5 * (dot(across, across) + dot(along, along))) / range;
            float field = texture(picture, uv).r;
            float inFace = inside(field, edges.x, pixel);
            float inOutline = max(inFace, inside(field, edges.y, pixel + softness.x));
            vec4 back = outline * (inOutline - inFace);
            #ifdef UNDERLAID
            if (underlay.a > 0.0) back += underlay * (1.0 - inOutline) * inside(texture(picture, uv - underlayOffset).r, edges.z, pixel + softness.y);
            #endif
            // The face comes over the back later and lets a part of it through. Dividing by that part makes both together what they are as a whole,
            // so that a text that fades shows no outline behind its letters.
            if (shows.y == 0.0) return back / max(1.0 - color.a * inFace, 0.004);
            return color * inFace + back * shows.x;
        }
        """;

    /// <summary>Looks at the field twice. Few texts need it, and a condition in the shader would spare the others nothing.</summary>
    public const string UnderlaidGlyph = "#define UNDERLAID\n" + Glyph;

    /// <summary>A whole fragment shader around a <c>paint</c> function; for a mask it leaves out what is too transparent.</summary>
    public static string Fragment(string paint, bool isMask) => $$"""
        #version 330 core
        in vec2 uv;
        in vec4 color;
        out vec4 result;
        uniform sampler2D picture;
        {{(isMask ? "uniform float leastAlpha;" : "")}}
        #line 1
        {{paint}}
        void main()
        {
            result = paint();
            {{(isMask ? "if (result.a < leastAlpha) discard;" : "")}}
        }
        """;
}
