using System.Numerics;
using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>The window with its graphics device. Without a screen it draws all the same, unseen, and the picture can be read.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    /// <summary>The display driver that draws nowhere.</summary>
    private const string Unseen = "offscreen";

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly bool isUnseen;
    private SDL_Window* helperWindow;
    private SDL_GLContextState* helperContext;

    /// <param name="isUnseen">Needs no display.</param>
    public GameWindow(string title, int width, int height, bool isUnseen = false)
    {
        NativeHeap.KeepFreed();
        if (isUnseen) SDL_SetHint(SDL_HINT_VIDEO_DRIVER, Unseen);
        // A finger is no mouse as well, nor the other way round: the game would hear of everything twice.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), "The display can't be opened");
        // The system's own setting may ask for the same.
        this.isUnseen = SDL_GetCurrentVideoDriver() == Unseen;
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
        window = SDL_CreateWindow(title, width, height,
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        Check(window != null, "The window can't be opened");
        context = SDL_GL_CreateContext(window);
        Check(context != null, "OpenGL 3.3 can't be started; install the graphics driver (on Debian: libgl1-mesa-dri libegl1)");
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
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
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
        if (!succeeded) throw new InvalidOperationException($"{failure}: {SDL_GetError()}.");
    }
}

public delegate void SdlEventReceiver(in SDL_Event happened);
