using System.IO;
using SkiaSharp;

namespace Vantor.Engine;

/// <summary>Pictures of what the window shows.</summary>
public static class Screenshot
{
    /// <summary>Saves the window's present picture as a PNG.</summary>
    public static void Save(string path)
    {
        var window = App.Window;
        var layout = new SKImageInfo(window.Width, window.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var picture = SKImage.FromPixelCopy(layout, TopRowFirst(window.ReadPixels(), window.Width * 4), window.Width * 4);
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var file = File.Create(path);
        png.SaveTo(file);
    }

    static byte[] TopRowFirst(byte[] pixels, int rowLength)
    {
        var turned = new byte[pixels.Length];
        for (var at = 0; at < pixels.Length; at += rowLength)
            pixels.AsSpan(at, rowLength).CopyTo(turned.AsSpan(pixels.Length - rowLength - at));
        return turned;
    }
}
