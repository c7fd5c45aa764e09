using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Keeps the program running after an error of the X server, which would end it without an exception. A broken graphics driver causes one when OpenGL
/// starts; SDL then reports that too.
/// </summary>
internal static unsafe class X11Errors
{
    public static void Ignore()
    {
        if (NativeLibrary.TryLoad("libX11.so.6", out var library) && NativeLibrary.TryGetExport(library, "XSetErrorHandler", out var address))
            _ = ((delegate* unmanaged<delegate* unmanaged[Cdecl]<nint, nint, int>, nint>)address)(&Continue);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Continue(nint display, nint error) => 0;
}
