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
            throw new OptionException(IsClaimed(exception)
                ? $"The game is running already with the profile '{profile}'. Go on there, or choose another folder with --profile."
                : File.Exists(file)
                ? $"The game can't write into the profile '{profile}'. Allow it to, or choose another folder with --profile."
                : $"The profile can't lie in '{profile}': {exception.Message}");
        }
    }

    /// <summary>
    /// Deletes a profile that nobody needs any more. A download that was under way may still write its last file, and Windows deletes no file that is open.
    /// </summary>
    public static void Remove(string profile)
    {
        const int most = 100;
        var problem = "A file in it is still open.";
        for (var tries = 0; Directory.Exists(profile); tries++)
        {
            if (tries == most)
            {
                Console.Error.WriteLine($"The passing profile '{profile}' can't be deleted: {problem}");
                return;
            }
            if (tries > 0) Thread.Sleep(20);
            try
            {
                Directory.Delete(profile, recursive: true);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                problem = exception.Message;
            }
        }
    }

    /// <summary>Somebody else has the file: each system has a number of its own for that.</summary>
    private static bool IsClaimed(Exception exception)
    {
        const int Windows = unchecked((int)0x80070020), Linux = 11, MacOs = 35;
        return exception is IOException { HResult: Windows or Linux or MacOs };
    }

    /// <summary>Beside the program when it was packed to be passed on, else where the content builder puts it.</summary>
    /// <exception cref="OptionException">It is in neither place.</exception>
    private static string Of(string name)
    {
        string[] places = [Path.Combine(AppContext.BaseDirectory, name), Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../..", name))];
        return Array.Find(places, Directory.Exists)
            ?? throw new OptionException("The game's content has not been built. Build it with: dotnet run -c Release --project src/ContentBuilder -- build");
    }
}
