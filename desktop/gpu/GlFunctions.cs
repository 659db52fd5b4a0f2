using System.Runtime.InteropServices;

namespace Cloverfold;

/// <summary>The few driver functions that Raylib does not expose. They are null where the system does not provide them.</summary>
sealed unsafe class GlFunctions
{
    public readonly delegate* unmanaged<uint, uint, int, void> TextureParameter;
    public readonly delegate* unmanaged<int, uint*, void> GenTextures;
    public readonly delegate* unmanaged<uint, int, uint, int, int, void> TextureStorage;
    public readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TextureSubImage;
    public readonly delegate* unmanaged<uint, int, void> PixelStore;
    public readonly delegate* unmanaged<uint, int*, void> GetInteger;
    public readonly delegate* unmanaged<uint, void> Clear;
    public readonly delegate* unmanaged<int, int, int, int, void> BlendFactors;
    public readonly delegate* unmanaged<void> Flush, Finish;
    public readonly delegate* unmanaged<int, uint*, void> GenRenderbuffers, DeleteRenderbuffers;
    public readonly delegate* unmanaged<uint, uint, void> BindRenderbuffer;
    public readonly delegate* unmanaged<uint, int, uint, int, int, void> RenderbufferStorageMultisample;
    public readonly delegate* unmanaged<uint, uint, uint, uint, void> FramebufferRenderbuffer;

    public readonly delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> BlitFramebuffer;

    readonly delegate* unmanaged<byte*, nint> find;
    readonly nint library;

    public GlFunctions()
    {
        if (!NativeLibrary.TryLoad(Library, out library))
            return;
        // Windows exports only the oldest functions. The others must be requested from the driver.
        if (NativeLibrary.TryGetExport(library, "wglGetProcAddress", out nint finder))
            find = (delegate* unmanaged<byte*, nint>)finder;
        TextureParameter = (delegate* unmanaged<uint, uint, int, void>)Find("glTexParameteri");
        GenTextures = (delegate* unmanaged<int, uint*, void>)Find("glGenTextures");
        TextureStorage = (delegate* unmanaged<uint, int, uint, int, int, void>)Find("glTexStorage2D");
        TextureSubImage = (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)Find("glTexSubImage2D");
        PixelStore = (delegate* unmanaged<uint, int, void>)Find("glPixelStorei");
        GetInteger = (delegate* unmanaged<uint, int*, void>)Find("glGetIntegerv");
        Clear = (delegate* unmanaged<uint, void>)Find("glClear");
        Flush = (delegate* unmanaged<void>)Find("glFlush");
        Finish = (delegate* unmanaged<void>)Find("glFinish");
        BlendFactors = (delegate* unmanaged<int, int, int, int, void>)Find("glBlendFuncSeparate");
        GenRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("glGenRenderbuffers");
        DeleteRenderbuffers = (delegate* unmanaged<int, uint*, void>)Find("glDeleteRenderbuffers");
        BindRenderbuffer = (delegate* unmanaged<uint, uint, void>)Find("glBindRenderbuffer");
        RenderbufferStorageMultisample = (delegate* unmanaged<uint, int, uint, int, int, void>)Find("glRenderbufferStorageMultisample");
        FramebufferRenderbuffer = (delegate* unmanaged<uint, uint, uint, uint, void>)Find("glFramebufferRenderbuffer");
        BlitFramebuffer = (delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void>)Find("glBlitFramebuffer");
    }

    /// <summary>Where the system keeps the driver's functions.</summary>
    public static string Library => OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";

    public bool CanSample => RenderbufferStorageMultisample != null && FramebufferRenderbuffer != null && GenRenderbuffers != null && BlitFramebuffer != null;

    nint Find(string name)
    {
        if (NativeLibrary.TryGetExport(library, name, out nint function))
            return function;
        if (find == null)
            return 0;
        nint text = Marshal.StringToCoTaskMemUTF8(name);
        function = find((byte*)text);
        Marshal.FreeCoTaskMem(text);
        return function;
    }
}
