using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>What the files that are read may refer to: the running game's assets, or the sources that a check goes through.</summary>
public interface ISceneContent
{
    /// <summary>For finding what a mistyped path was meant to be.</summary>
    IEnumerable<string> Paths { get; }

    bool Has(string path);

    /// <summary>Whether a picture shares its texture with others. The game itself finds out when it loads one.</summary>
    bool IsInAtlas(string path) => false;

    /// <summary>Whether a template stands in other files, which may complete it: what it lacks itself is judged there.</summary>
    bool IsPartOfOthers(string path) => false;

    /// <summary>The root element of a template, or none where it is missing or no XML.</summary>
    XElement? FindTemplate(string path);

    /// <summary>The same of an animation file.</summary>
    XElement? FindAnimation(string path);

    /// <summary>What an animation file describes, as far as it is right.</summary>
    AnimatorController? FindController(string path);
}
