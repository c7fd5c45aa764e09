using System.Xml;
using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Reads the XML of scenes, templates, animations and settings, keeping line numbers for error messages.</summary>
public static class SceneText
{
    public static XElement Read(string path, byte[] bytes)
    {
        try
        {
            using var stream = new MemoryStream(bytes);
            return XDocument.Load(stream, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException exception)
        {
            var (line, message) = XmlMistakeFinder.Find(bytes) ?? (exception.LineNumber, exception.Message);
            throw new SceneFormatException([new(path, Math.Max(1, line), message)]);
        }
    }

    public static int LineOf(XObject place) => place is IXmlLineInfo info && info.HasLineInfo() ? info.LineNumber + LinesBefore(place) : 1;

    /// <summary>
    /// Counts the line breaks before a text's first word. They are added to the line number of an XML text node, which is that of its leading white
    /// space.
    /// </summary>
    private static int LinesBefore(XObject place) => place is XText { Value: var text } ? text.AsSpan(0, text.Length - text.TrimStart().Length).Count('\n') : 0;
}
