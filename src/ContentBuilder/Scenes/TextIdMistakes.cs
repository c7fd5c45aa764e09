using System.Xml.Linq;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// Reports text ids in scenes and templates that no text file contains. The player would see an error message in place of the text.
/// </summary>
internal static class TextIdMistakes
{
    public static IEnumerable<SceneError> Find(IReadOnlyDictionary<string, XElement> roots, IReadOnlySet<string> ids) =>
        from root in roots
        from attribute in root.Value.DescendantsAndSelf().Attributes()
        where attribute.Name.LocalName.EndsWith("TextId", StringComparison.OrdinalIgnoreCase) && attribute.Value.Length > 0 && !ids.Contains(attribute.Value)
        select new SceneError(root.Key, SceneText.LineOf(attribute),
            $"there is no text '{attribute.Value}'{NearestName.HintOr("; write it into a file in a folder named Text", attribute.Value, ids)}");
}
