using System.Xml;
using System.Xml.Linq;

namespace Tivane.Engine;

/// <summary>Reads the XML of one file so that every element knows its line.</summary>
public static class SceneText
{
    public static XElement Read(string path, string text)
    {
        using var reader = new StringReader(text);
        return Read(path, () => XDocument.Load(reader, LoadOptions.SetLineInfo));
    }

    public static XElement Read(string path, byte[] bytes)
    {
        using var stream = new MemoryStream(bytes);
        return Read(path, () => XDocument.Load(stream, LoadOptions.SetLineInfo));
    }

    public static int LineOf(XObject place) => place is IXmlLineInfo info && info.HasLineInfo() ? info.LineNumber : 1;

    private static XElement Read(string path, Func<XDocument> load)
    {
        try
        {
            return load().Root!;
        }
        catch (XmlException exception)
        {
            var message = exception.Message;
            var place = message.LastIndexOf(" Line ", StringComparison.Ordinal);
            throw new SceneFormatException([new(path, Math.Max(1, exception.LineNumber), place < 0 ? message : message[..place])]);
        }
    }
}
