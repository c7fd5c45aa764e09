namespace Tivane.SampleServer;

/// <summary>A row with texts whose ids follow from its own. The content builder looks whether they are written.</summary>
internal interface INeedsTexts
{
    IEnumerable<string> TextIds { get; }
}
