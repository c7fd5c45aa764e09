namespace Tivane.Engine;

/// <summary>GLSL code from which shaders are assembled.</summary>
internal static class ShaderCode
{
    /// <summary>
    /// Vertex shader for pictures. Its parameter <c>upwards</c> is 1 for the window and -1 for render targets, which are drawn upside down.
    /// </summary>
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

    /// <summary>Vertex shader for characters from a distance field. Its inputs are the fields of <see cref="Engine.GlyphVertex"/>.</summary>
    public const string GlyphVertex = """
        #version 330 core
        layout(location = 0) in vec4 position;
        layout(location = 1) in vec2 place;
        layout(location = 2) in vec2 offset;
        layout(location = 3) in vec4 faceTint;
        layout(location = 4) in vec4 outlineTint;
        layout(location = 5) in vec4 underlayTint;
        layout(location = 6) in float pixel;     // distance between two pixels of the target, as a share of the distance field's range
        layout(location = 7) in vec4 widths;     // outline width, outline softness, underlay softness, and the GlyphPart to draw
        layout(location = 8) in vec2 dilations;  // dilation of the face, dilation of the underlay
        uniform float upwards;
        out vec2 uv;
        out vec4 color; // colour of the letter's face
        flat out vec4 outline, underlay;
        flat out vec2 underlayOffset;
        flat out vec2 face, rim, shadow;
        flat out float cover; // if only outline and underlay are drawn: alpha of the face that is drawn over them later

        // Returns two numbers (a, b): a * f + b is the share of a pixel that lies inside a letter's edge, where f is the value of the distance field.
        // The edge is blurred over the given width. That is limited to what the field covers, or the border of the quad would be visible.
        vec2 inside(float dilation, float width)
        {
            float edge = max(0.5 - 0.5 * dilation, 0.002);
            float slope = 1.0 / clamp(width, 0.002, 2.0 * edge);
            return vec2(slope, 0.5 - edge * slope);
        }

        void main()
        {
            uv = place;
            vec3 shares = widths.xyz / 255.0;
            vec2 dilated = dilations / 127.0;
            float width = outlineTint.a > 0.0 ? shares.x : 0.0;
            face = inside(dilated.x, pixel);
            rim = inside(dilated.x + width, pixel + 0.5 * shares.y);
            shadow = inside(dilated.y, pixel + 0.5 * shares.z);
            underlayOffset = offset;
            bool isBack = widths.w == 1.0, isFace = widths.w == 2.0;
            color = isBack ? vec4(0.0) : faceTint;
            outline = isFace ? vec4(0.0) : outlineTint;
            underlay = isFace ? vec4(0.0) : underlayTint;
            cover = isBack ? faceTint.a : 0.0;
            gl_Position = vec4(position.x, position.y * upwards, position.zw);
        }
        """;

    /// <summary>Paints a character's face, and its outline around that.</summary>
    public const string Glyph = """
        flat in vec4 outline, underlay;
        flat in vec2 underlayOffset;
        flat in vec2 face, rim, shadow;
        flat in float cover;

        vec4 paint()
        {
            float field = texture(picture, uv).r;
            float inFace = clamp(field * face.x + face.y, 0.0, 1.0);
            float inOutline = max(inFace, clamp(field * rim.x + rim.y, 0.0, 1.0));
            vec4 back = outline * (inOutline - inFace);
            #ifdef UNDERLAID
            back += underlay * ((1.0 - inOutline) * clamp(texture(picture, uv - underlayOffset).r * shadow.x + shadow.y, 0.0, 1.0));
            #endif
            // When only a letter's outline and underlay are drawn, its face is drawn over them later and covers a part of them. Dividing by the part
            // that stays visible makes up for that, so that a half transparent text looks the same as if all were drawn in one go.
            return color * inFace + back * (1.0 / max(1.0 - cover * inFace, 0.004));
        }
        """;

    /// <summary>
    /// Shader for text with an underlay, which reads the distance field twice per pixel. Only few texts have one, and a condition in a common shader
    /// would not make the others faster.
    /// </summary>
    public const string UnderlaidGlyph = "#define UNDERLAID\n" + Glyph;

    /// <summary>
    /// Returns a whole fragment shader with the given <c>paint</c> function. For a mask, it leaves out pixels that are too transparent. The
    /// compiler's messages count lines from the start of the given code.
    /// </summary>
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
