namespace Tivane.Engine;

/// <summary>
/// Something with a natural size: a text, a picture. Groups and fitters ask for it. Call <see cref="Layout.Changed"/> whenever it may have
/// become another.
/// </summary>
public interface ILayoutSource
{
    float PreferredWidth { get; }

    /// <summary>For the width that the object has at present: a text that wraps is the higher the narrower it is.</summary>
    float PreferredHeight { get; }
}
