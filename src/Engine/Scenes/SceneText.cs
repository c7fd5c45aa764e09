using System.Xml;
using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Reads the XML of one file so that every element knows its line.</summary>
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
            var (line, message) = XmlSlip.Find(bytes) ?? (exception.LineNumber, exception.Message);
            throw new SceneFormatException([new(path, Math.Max(1, line), message)]);
        }
    }

    public static int LineOf(XObject place) => place is IXmlLineInfo info && info.HasLineInfo() ? info.LineNumber + LinesBefore(place) : 1;

    /// <summary>A text begins with the empty space before its first word.</summary>
    private static int LinesBefore(XObject place) => place is XText { Value: var text } ? text.AsSpan(0, text.Length - text.TrimStart().Length).Count('\n') : 0;
}
