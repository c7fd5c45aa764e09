namespace Tivane.SampleServer;

/// <summary>
/// Implemented by table rows that have texts, whose ids are derived from the row. The content builder reports texts that are missing.
/// </summary>
internal interface INeedsTexts
{
    IEnumerable<string> TextIds { get; }
}
