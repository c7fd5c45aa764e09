namespace Tivane.Desktop;

/// <summary>Folders of the program's own content, and of the player's files.</summary>
internal static class ProgramFolders
{
    private const string NotWritable = "Tivane can't write into the folder that keeps your progress.\n"
        + "Make sure that you may change files there and that the disk isn't full, then start again.";

    /// <summary>The client's own assets as separate files.</summary>
    public static string Content => Of("content");

    /// <summary>Packages (images, scenes) and packs (sounds, movies) that are installed with the program.</summary>
    public static string BuiltIn => Of("builtin");

    /// <summary>The client's own assets in a single package file.</summary>
    public static string ProgramAssets => Path.Combine(BuiltIn, "program");

    /// <summary>Files that a content server offers for download.</summary>
    public static string Delivery => Of("delivery");

    public static string UsualProfile =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tivane");

    /// <exception cref="OptionException">The profile's folder can't be created.</exception>
    public static string Made(string profile)
    {
        try
        {
            return new Storage(profile).Folder;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new OptionException($"The profile folder '{profile}' can't be used: {exception.Message}", NotWritable);
        }
    }

    /// <summary>
    /// Locks a profile, so that a second game can't use it: each would overwrite what the other one saves. The operating system releases the lock
    /// when the program ends, even after a crash.
    /// </summary>
    /// <exception cref="OptionException">Another game is using the profile, or its folder is not writable.</exception>
    public static IDisposable Claim(string profile)
    {
        var file = Path.Combine(profile, "in-use");
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            if (IsClaimed(exception))
                throw new OptionException($"The game is running already with the profile '{profile}'. Go on there, or choose another folder with --profile.",
                    "Tivane is already running.\nGo on in its window.");
            throw new OptionException(File.Exists(file)
                ? $"The game can't write into the profile '{profile}'. Allow it to, or choose another folder with --profile."
                : $"The profile folder '{profile}' can't be used: {exception.Message}", NotWritable);
        }
    }

    /// <summary>
    /// Deletes a temporary profile. Retries for a moment, because a download may still be writing a file, and Windows can't delete a file that is
    /// open.
    /// </summary>
    public static void Remove(string profile)
    {
        const int most = 100;
        var problem = "A file in it is still open.";
        for (var tries = 0; Directory.Exists(profile); tries++)
        {
            if (tries == most)
            {
                Console.Error.WriteLine($"The temporary profile '{profile}' can't be deleted: {problem}");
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

    /// <summary>Whether opening the file failed because another program has it open. Each operating system has its own error code for that.</summary>
    private static bool IsClaimed(Exception exception)
    {
        const int Windows = unchecked((int)0x80070020), Linux = 11, MacOs = 35;
        return exception is IOException { HResult: Windows or Linux or MacOs };
    }

    /// <summary>
    /// Returns a folder installed beside the program. If there is none, the program was started from the build output, and the folder is in the
    /// content builder's output.
    /// </summary>
    /// <exception cref="OptionException">The folder is in neither place, because the content has not been built.</exception>
    private static string Of(string name)
    {
        string[] places = [Path.Combine(AppContext.BaseDirectory, name), Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../..", name))];
        return Array.Find(places, Directory.Exists)
            ?? throw new OptionException($"The game's content is missing: there is no folder '{name}'. In the project's folder, build it with: "
                + "dotnet run -c Release --project src/ContentBuilder -- build",
                "Some of Tivane's files are missing.\nUnpack the whole game into a folder, and start it there.");
    }
}
