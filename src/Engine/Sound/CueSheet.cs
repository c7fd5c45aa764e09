namespace Tivane.Engine;

/// <summary>A file of named sounds.</summary>
public sealed class CueSheet
{
    /// <summary>A sound's length in milliseconds; 0 where the sheet has none of that name.</summary>
    public long LengthOf(string cueName) => 0;
}
