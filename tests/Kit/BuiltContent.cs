using Tivane.ContentBuilder;
using Tivane.Desktop;

namespace Tivane.Tests;

internal static class BuiltContent
{
    /// <summary>The folder of the built sounds and movies.</summary>
    public static string Packs => Path.GetFullPath(Path.Combine(ProgramFolders.Content, "..", Delivery.SoundFolder));
}
