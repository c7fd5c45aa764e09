using System.Numerics;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>The window with its graphics device. Without a screen it draws all the same, unseen, and the picture can be read.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>The display driver that draws into memory by EGL, which only Linux has. Elsewhere an unseen window is a hidden one.</summary>
    private const string Offscreen = "offscreen";

    private const string NoOpenGl = "OpenGL 3.3 can't be started. Install the graphics card's driver, on Debian libgl1-mesa-dri and libegl1";

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly bool isUnseen;
    private SDL_Window* helperWindow;
    private SDL_GLContextState* helperContext;

    /// <param name="isUnseen">Needs no display on Linux.</param>
    /// <exception cref="WindowException">There is no display, or no OpenGL 3.3.</exception>
    public GameWindow(string title, int width, int height, bool isUnseen = false)
    {
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_VIDEO) == 0) Begin(isUnseen);
        // The system's own setting may ask for the same.
        this.isUnseen = isUnseen || SDL_GetCurrentVideoDriver() == Offscreen;
        // An unseen one has the size that was asked for, also on a smaller screen or one with more pixels to a point.
        window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | (isUnseen ? SDL_WindowFlags.SDL_WINDOW_HIDDEN
            : SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY));
        Check(window != null, NoOpenGl);
        context = SDL_GL_CreateContext(window);
        Check(context != null, NoOpenGl);
        Device = new(Functions) { Helper = MakeHelper() };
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

    /// <summary>Tries how the game looks on a device that covers so many pixels at the window's left, lower, right and upper side.</summary>
    public (int Left, int Bottom, int Right, int Top) TriedMargins { get; init; }

    /// <summary>Pixels for each unit in which devices report places in the window.</summary>
    public float PixelDensity => SDL_GetWindowPixelDensity(window);

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    /// <summary>Whether a shown frame waits for the screen; false also where the driver can't.</summary>
    public bool WaitsForScreen
    {
        get;
        set => field = SDL_GL_SetSwapInterval(value ? 1 : 0) && value;
    }

    /// <summary>Tells the game how large it is, and which part of that the device leaves free.</summary>
    public void ReportSize()
    {
        var (width, height) = PixelSize;
        SDL_Rect safe;
        var area = SDL_GetWindowSafeArea(window, &safe)
            ? new Rect(safe.x * PixelDensity, height - (safe.y + safe.h) * PixelDensity, safe.w * PixelDensity, safe.h * PixelDensity)
            : new(0, 0, width, height);
        var (left, bottom, right, top) = TriedMargins;
        Game.Screen.Resize(width, height, Rect.Between(area.Min + new Vector2(left, bottom), area.Max - new Vector2(right, top)));
    }

    /// <summary>Hands everything that has happened to the receiver. The event is the receiver's only until it returns.</summary>
    public void Pump(SdlEventReceiver receive)
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened)) receive(happened);
    }

    /// <summary>Begins or ends the typing of text, with the system's input method beside it.</summary>
    /// <param name="place">Where the text stands on the game's screen.</param>
    public void TakeText(bool begins, Rect place)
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

    /// <summary>Shows what was drawn.</summary>
    public void Present()
    {
        SDL_GL_SwapWindow(window);
        // Nothing else holds an unseen window back from running ahead of the graphics device.
        if (isUnseen) Device.Gl.Finish();
    }

    public void Dispose()
    {
        Device.Helper?.Dispose();
        if (helperContext != null) SDL_GL_DestroyContext(helperContext);
        if (helperWindow != null) SDL_DestroyWindow(helperWindow);
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        // The next window would take its lost focus for its own.
        SDL_FlushEvents((uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST);
    }

    /// <summary>
    /// Opens the display and loads OpenGL, once for the whole process. Neither is ever closed: a thread that has used OpenGL runs the library's
    /// clean-up after Thread.Join has returned, and crashes when the library is unloaded by then.
    /// </summary>
    private static void Begin(bool isUnseen)
    {
        NativeHeap.KeepFreed();
        if (isUnseen && OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, Offscreen);
        // No icon in the Dock, and no focus taken from the program in use.
        if (isUnseen) SDL_SetHint(SDL_HINT_MAC_BACKGROUND_APP, "1");
        // A finger is no mouse as well, nor the other way round: the game would hear of everything twice.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO),
            "There is no display to open a window on. Start one and name it in DISPLAY, or play without a window: --headless, --shot FILE");
        // X11 holds a pressed mouse by itself. When it is asked to as well, a release outside of the window and the next press may get lost.
        if (SDL_GetCurrentVideoDriver() == "x11")
        {
            SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, "0");
            X11Times.Begin();
        }
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        Check(SDL_GL_LoadLibrary((byte*)null), NoOpenGl);
    }

    /// <summary>A second connection needs a window too, which nobody sees.</summary>
    private TextureHelper? MakeHelper()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 1);
        helperWindow = SDL_CreateWindow("", 1, 1, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (helperWindow != null) helperContext = SDL_GL_CreateContext(helperWindow);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_SHARE_WITH_CURRENT_CONTEXT, 0);
        Check(SDL_GL_MakeCurrent(window, context), "The window can't be drawn into");
        return helperContext == null ? null
            : new(() => SDL_GL_MakeCurrent(helperWindow, helperContext) ? Functions : null, () => SDL_GL_MakeCurrent(helperWindow, null));
    }

    private static void Check(bool succeeded, string failure)
    {
        if (!succeeded) throw new WindowException($"{failure} ({SDL_GetError()}).");
    }
}

/// <summary>This machine can't open the window; the message says what to do.</summary>
public sealed class WindowException(string message) : Exception(message);

public delegate void SdlEventReceiver(in SDL_Event happened);
