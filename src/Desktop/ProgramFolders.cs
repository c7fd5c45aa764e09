namespace Tivane.Desktop;

/// <summary>What the program comes with, and where a player's files go.</summary>
internal static class ProgramFolders
{
    /// <summary>The client's own content.</summary>
    public static string Content => Of("content");

    /// <summary>The packages and packs that come with it.</summary>
    public static string BuiltIn => Of("builtin");

    /// <summary>The client's own assets in one file.</summary>
    public static string ProgramAssets => Path.Combine(BuiltIn, "program");

    /// <summary>What a content server hosts.</summary>
    public static string Delivery => Of("delivery");

    public static string UsualProfile =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tivane");

    /// <exception cref="OptionException">It can't be made.</exception>
    public static string Made(string profile)
    {
        try
        {
            return new Storage(profile).Folder;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new OptionException($"The profile can't lie in '{profile}': {exception.Message}");
        }
    }

    /// <summary>Beside the program when it was packed to be passed on, else where the content builder puts it.</summary>
    private static string Of(string name) =>
        Path.Combine(AppContext.BaseDirectory, name) is var packed && Directory.Exists(packed) ? packed : Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../..", name));
}
