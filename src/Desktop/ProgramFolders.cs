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

    /// <summary>
    /// Keeps a second game out of a profile: each would write over what the other one saves. The system takes the claim back when the
    /// program ends, however it does.
    /// </summary>
    /// <exception cref="OptionException">Another game has it.</exception>
    public static IDisposable Claim(string profile)
    {
        var file = Path.Combine(profile, "in-use");
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // On a full disk there is no such file.
            if (!File.Exists(file)) throw new OptionException($"The profile can't lie in '{profile}': {exception.Message}");
            throw new OptionException($"The game is running already with the profile '{profile}'. Go on there, or choose another folder with --profile.");
        }
    }

    /// <summary>Beside the program when it was packed to be passed on, else where the content builder puts it.</summary>
    private static string Of(string name) =>
        Path.Combine(AppContext.BaseDirectory, name) is var packed && Directory.Exists(packed) ? packed : Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../..", name));
}
