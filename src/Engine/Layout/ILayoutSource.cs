namespace Tivane.Engine;

/// <summary>
/// A component with a natural size, such as a text or a picture. Layout groups and fitters read this size. The component must call
/// <see cref="Layout.Changed"/> whenever its size may have changed.
/// </summary>
public interface ILayoutSource
{
    float PreferredWidth { get; }

    /// <summary>The preferred height at the object's current width: a narrower text wraps into more lines.</summary>
    float PreferredHeight { get; }
}
