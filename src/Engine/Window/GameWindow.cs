using System.Numerics;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>
/// The game's window with its connection to the graphics card. It also works without a display: it is then drawn in memory only, and its picture can
/// be read from there.
/// </summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>
    /// Name of SDL's video driver that draws into memory. It exists only on Linux; on other systems, an invisible window is a hidden one.
    /// </summary>
    private const string Offscreen = "offscreen";

    private const string NoOpenGl = "OpenGL 3.3 can't be started. Install the graphics card's driver, on Debian libgl1-mesa-dri and libegl1";

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly bool isUnseen;
    private SDL_Window* uploadWindow;
    private SDL_GLContextState* uploadContext;

    /// <param name="isUnseen">Whether the window is invisible. On Linux it then needs no display.</param>
    /// <exception cref="WindowException">There is no display, or no OpenGL 3.3.</exception>
    public GameWindow(string title, int width, int height, bool isUnseen = false)
    {
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) == 0) StartVideo(isUnseen);
        // An environment variable may have selected the driver that draws into memory too.
        this.isUnseen = isUnseen || SDL_GetCurrentVideoDriver() == Offscreen;
        // An invisible window gets exactly the requested number of pixels, whatever the size and pixel density of the screen.
        window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | (isUnseen ? SDL_WindowFlags.SDL_WINDOW_HIDDEN
            : SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY));
        Check(window != null, NoOpenGl);
        context = SDL_GL_CreateContext(window);
        Check(context != null, NoOpenGl);
        Device = new(Functions) { Uploader = MakeUploader() };
    }

    private static GL Functions => GL.GetApi(name => SDL_GL_GetProcAddress(name));

    public GraphicsDevice Device { get; }

    public (int Width, int Height) PixelSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (width, height);
        }
    }

    /// <summary>
    /// Widths of the window's margins that are treated as covered by a notch or rounded corners, in pixels. For trying out the layout on such a
    /// device.
    /// </summary>
    public (int Left, int Bottom, int Right, int Top) TestMargins { get; init; }

    /// <summary>Pixels per unit of the coordinates in which mice and touchscreens report positions in the window.</summary>
    public float PixelDensity => SDL_GetWindowPixelDensity(window);

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    /// <summary>Whether each frame waits for the next refresh of the screen. Stays false if the driver doesn't support that.</summary>
    public bool WaitsForScreen
    {
        get;
        set => field = SDL_GL_SetSwapInterval(value ? 1 : 0) && value;
    }

    /// <summary>Passes the size of the window, and the part of it that no notch or rounded corner covers, to <see cref="Game.Screen"/>.</summary>
    public void ReportSize()
    {
        var (width, height) = PixelSize;
        SDL_Rect safe;
        var area = SDL_GetWindowSafeArea(window, &safe)
            ? new Rect(safe.x * PixelDensity, height - (safe.y + safe.h) * PixelDensity, safe.w * PixelDensity, safe.h * PixelDensity)
            : new(0, 0, width, height);
        var (left, bottom, right, top) = TestMargins;
        Game.Screen.Resize(width, height, Rect.Between(area.Min + new Vector2(left, bottom), area.Max - new Vector2(right, top)));
    }

    /// <summary>
    /// Passes all new events of SDL, such as input and changes of the window, to the receiver. An event is valid only until the receiver returns.
    /// </summary>
    public void Pump(SdlEventReceiver receive)
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened)) receive(happened);
    }

    /// <summary>Starts or ends text input, including the input method of the operating system.</summary>
    /// <param name="place">Rectangle of the text on the game's screen, beside which the input method shows its suggestions.</param>
    public void SetTextInput(bool begins, Rect place)
    {
        if (!begins)
        {
            SDL_StopTextInput(window);
            return;
        }
        var (scale, view) = (Game.Screen.PixelsPerUnit, Game.Screen.View);
        var area = new SDL_Rect
        {
            x = (int)((view.X + place.X * scale) / PixelDensity), y = (int)((Game.Screen.PixelHeight - view.Y - place.Top * scale) / PixelDensity),
            w = (int)(place.Width * scale / PixelDensity), h = (int)(place.Height * scale / PixelDensity),
        };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public void Present()
    {
        SDL_GL_SwapWindow(window);
        // An invisible window never waits for a screen. Without this line, the program would produce frames faster than the graphics card can draw
        // them.
        if (isUnseen) Device.Gl.Finish();
    }

    public void Dispose()
    {
        Device.Uploader?.Dispose();
        if (uploadContext != null) SDL_GL_DestroyContext(uploadContext);
        if (uploadWindow != null) SDL_DestroyWindow(uploadWindow);
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        // Discards the events of the closed window, such as the loss of its focus. The next window would take them for its own.
        SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST);
    }

    /// <summary>
    /// Opens the display and loads OpenGL, once for the whole process. Both stay open until the process ends: a thread that has used OpenGL runs
    /// clean-up code of the library even after Thread.Join has returned, and would crash if the library were unloaded by then.
    /// </summary>
    private static void StartVideo(bool isUnseen)
    {
        NativeHeap.KeepFreed();
        if (isUnseen && OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, Offscreen);
        // On a Mac, an invisible window shows no icon in the Dock and doesn't take the focus from the program in use.
        if (isUnseen) SDL_SetHint(SDL_HINT_MAC_BACKGROUND_APP, "1");
        // SDL can also report each touch as a mouse click, and each click as a touch. The game would then handle everything twice.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO),
            "There is no display to open a window on. Start one and name it in DISPLAY, or play without a window: --headless, --shot FILE");
        // X11 keeps reporting a pressed mouse outside of the window by itself. If SDL captures the mouse as well, a release there and the next press
        // may get lost.
        if (SDL_GetCurrentVideoDriver() == "x11")
        {
            SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, "0");
            X11Times.Begin();
            X11Errors.Ignore();
        }
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        Check(SDL_GL_LoadLibrary((byte*)null), NoOpenGl);
    }

    /// <summary>
    /// Creates a second OpenGL context for uploading textures in the background. It needs a window too, which stays hidden. Returns null if the
    /// driver doesn't support this.
    /// </summary>
    private TextureUploader? MakeUploader()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        uploadWindow = SDL_CreateWindow("", 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (uploadWindow != null) uploadContext = SDL_GL_CreateContext(uploadWindow);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
        Check(SDL_GL_MakeCurrent(window, context), "The window can't be drawn into");
        return uploadContext == null ? null
            : new(() => SDL_GL_MakeCurrent(uploadWindow, uploadContext) ? Functions : null, () => SDL_GL_MakeCurrent(uploadWindow, null));
    }

    private static void Check(bool succeeded, string failure)
    {
        if (!succeeded) throw new WindowException($"{failure} ({SDL_GetError()}).");
    }
}

/// <summary>The window can't be opened on this computer. The message says what to do about it.</summary>
public sealed class WindowException(string message) : Exception(message);

public delegate void SdlEventReceiver(in SDL_Event happened);
