using Tivane.Desktop;

namespace Tivane.Tests;

/// <summary>What the content builder has made of the game's content. A test that needs it fails with the command that builds it.</summary>
internal static class BuiltContent
{
    public static string Folder => ProgramFolders.Content;

    /// <summary>Sounds and movies.</summary>
    public static string Packs => Path.GetFullPath(Path.Combine(Folder, "../packs"));
}
