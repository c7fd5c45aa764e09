using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// Masks of any shape, one inside another. Each mask uses one bit of the stencil buffer. The bit is cleared when the mask begins, so that remains of
/// an earlier frame or of a failed drawing have no effect.
/// </summary>
internal sealed class StencilMasks(GL gl)
{
    /// <summary>The stencil buffer has eight bits for each pixel.</summary>
    private const int Most = 8;

    private int count;

    public bool IsWriting { get; private set; }

    /// <summary>Pixels with a lower alpha don't belong to the mask whose shape is being drawn.</summary>
    public float LeastAlpha { get; private set; }

    public void Begin(float leastAlpha)
    {
        if (IsWriting) throw new InvalidOperationException("A mask's shape can't hold another mask: call EndMask first.");
        if (count == Most) throw new InvalidOperationException($"Masks can lie {Most} deep inside each other: clip upright rectangles by PushClip instead.");
        (IsWriting, LeastAlpha) = (true, leastAlpha);
        var bit = 1u << count;
        gl.Enable(EnableCap.StencilTest);
        gl.ColorMask(false, false, false, false);
        // For the outermost mask all bits are cleared, because no other mask uses them yet: drivers do that much faster than clearing a single bit.
        gl.StencilMask(count == 0 ? 0xFF : bit);
        gl.Clear(ClearBufferMask.StencilBufferBit);
        gl.StencilMask(bit);
        // Where the shape is drawn inside all outer masks, whose bits are set, the bit of the new mask is set too.
        gl.StencilFunc(StencilFunction.Equal, (int)(bit | bit - 1), bit - 1);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
    }

    public void End()
    {
        if (!IsWriting) throw new InvalidOperationException("No mask is being drawn: call BeginMask before EndMask.");
        count++;
        Apply();
    }

    public void Pop()
    {
        if (IsWriting || count == 0)
            throw new InvalidOperationException("There is no finished mask to take away: each PopMask belongs to a BeginMask and its EndMask.");
        count--;
        Apply();
    }

    public void Reset()
    {
        if (!IsWriting && count == 0) return;
        count = 0;
        Apply();
    }

    /// <summary>Applies the finished masks: from now on, only pixels inside all of them are drawn.</summary>
    private void Apply()
    {
        if (IsWriting) gl.ColorMask(true, true, true, true);
        IsWriting = false;
        if (count == 0)
        {
            gl.Disable(EnableCap.StencilTest);
            return;
        }
        var bits = (1u << count) - 1;
        gl.StencilFunc(StencilFunction.Equal, (int)bits, bits);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Keep);
    }
}
