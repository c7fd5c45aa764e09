using System.Text;

namespace Tivane.Engine;

/// <summary>A text or data file, available as unchanged bytes or as UTF-8 text.</summary>
public sealed class TextAsset : Asset
{
    public required byte[] Bytes { get; init; }

    public string Text => field ??= Encoding.UTF8.GetString(Bytes);

    public static TextAsset Read(string path, byte[] bytes) => new() { Path = path, Bytes = bytes };
}
