namespace Tivane.Engine;

/// <summary>The image files of the player, who can pick one of them, such as a screenshot with a transfer code.</summary>
public interface IPictures
{
    /// <summary>Returns the paths of the image files, the newest first. Searches folders, so it has to be called on a background thread.</summary>
    IReadOnlyList<string> Find();
}
