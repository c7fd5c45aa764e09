using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using SDL;

namespace Tivane.Desktop;

/// <summary>
/// Tells a player in a window why the game has ended. A published game is started without a console, where nobody would read the reason.
/// </summary>
internal static partial class PlayerMessage
{
    /// <summary>Number that stands for the program from which this one was started (ATTACH_PARENT_PROCESS).</summary>
    private const int Parent = -1;

    /// <summary>Most lines of details in the window, which doesn't scroll. The stack trace of an exception could be higher than the screen.</summary>
    private const int MostLines = 12;

    /// <summary>
    /// On Windows, a published game prints nothing by itself. This lets it print to the console in which it was started, if there is one.
    /// </summary>
    public static void UseConsole()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(Parent);
    }

    public static unsafe void Show(Exception exception)
    {
        var text = TextFor(exception);
        try
        {
            // Windows has its own function, which also works if SDL is missing because the player has started the game without unpacking it.
            if (OperatingSystem.IsWindows()) MessageBox(0, text, "Tivane", 0);
            else SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Tivane", LongLine().Replace(text, "$0\n"), null);
        }
        catch (DllNotFoundException)
        {
            // Without SDL, other systems show no window. The console has the reason.
        }
    }

    /// <summary>Returns what has happened and what the player can do, and below it the details for whoever helps the player.</summary>
    public static string TextFor(Exception exception)
    {
        var (advice, details) = exception switch
        {
            OptionException { Advice: "" } => (exception.Message, ""),
            OptionException option => (option.Advice, exception.Message),
            WindowException => ("This computer can't draw the game.\nInstall the newest driver for its graphics card, then start Tivane again.",
                exception.Message),
            _ => ("Tivane had to stop because of an error.\nStart it again. If the error returns, show this window to somebody who can help.",
                exception.ToString()),
        };
        return details.Length == 0 ? advice : $"{advice}\n\nDetails:\n{string.Join('\n', details.Split('\n').Take(MostLines))}";
    }

    /// <summary>The beginning of a long line, up to a space. On Linux, the window gets as wide as the longest line, even wider than the screen.</summary>
    [GeneratedRegex(".{90}[^ \n]* ")]
    private static partial Regex LongLine();

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
