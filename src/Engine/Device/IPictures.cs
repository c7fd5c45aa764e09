namespace Tivane.Engine;

/// <summary>The player's own pictures, from which he may pick one.</summary>
public interface IPictures
{
    /// <summary>Their files, the newest first. It takes its time and is asked beside the main thread.</summary>
    IReadOnlyList<string> Find();
}
