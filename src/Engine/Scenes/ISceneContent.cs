using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>
/// Gives the scene reader access to the files that scenes refer to: the assets of the running game, or the source files when the content builder
/// checks them.
/// </summary>
public interface ISceneContent
{
    /// <summary>All paths of the content. Error messages suggest the nearest one for a mistyped path.</summary>
    IEnumerable<string> Paths { get; }

    bool Has(string path);

    /// <summary>
    /// Whether an image is packed into a texture atlas; then it can't be used as a texture of its own. Only the content builder's check can tell; in
    /// the running game this is always false.
    /// </summary>
    bool IsInAtlas(string path) => false;

    /// <summary>
    /// Whether other files use this template. They may set fields that the template leaves empty, so such fields are reported only in the files that
    /// use it.
    /// </summary>
    bool IsPartOfOthers(string path) => false;

    /// <summary>
    /// The root element of a template file, or null if the file is missing. If it isn't valid XML, the running game throws and the content builder
    /// returns null, because it has already reported the error.
    /// </summary>
    XElement? FindTemplate(string path);

    /// <summary>The root element of an animation file. Missing and invalid files are treated as by <see cref="FindTemplate"/>.</summary>
    XElement? FindAnimation(string path);

    /// <summary>The animator controller read from an animation file, without the parts that contain errors.</summary>
    AnimatorController? FindController(string path);
}
