using System.Buffers.Binary;

namespace Vantor.SDK;

/// <summary>A picture whose cache file holds raw RGB pixels, followed by its width and height as 16-bit little-endian numbers.</summary>
public class LoadedPromo : LoadedBase
{
    const int TrailerLength = 4, LeastSavedSide = 51, LeastReadSide = 10;

    /// <summary>Writes the cache file. A failure is logged.</summary>
    public async Task Save(Texture texture)
    {
        if (texture == null)
            return;
        if (texture.Width < LeastSavedSide || texture.Height < LeastSavedSide)
        {
            BannerRouter.LogIt("Texture with empty size " + Name);
            return;
        }
        (Width, Height) = (texture.Width, texture.Height);
        var length = Width * Height * 3;
        try
        {
            BannerRouter.LogIt($"Started Async Save {length} bytes to {FullPath}");
            await FileController.SaveFile(FullPath, await Task.Run(() => ToFile(texture)));
            _storedLen = -1;
            BannerRouter.LogIt($" Banner {Name} saved. Size:{Width}x{Height} Path:{FullPath}");
        }
        catch (Exception e)
        {
            if (Files.HasWritePermission(BasePath))
                Files.EnoughFreeSpace(length, BasePath, isEnough => EngineLog.Error(isEnough ? e.Message : "Not enough space in directory " + BasePath));
            else
                EngineLog.Error("Got no write permissions in directory " + BasePath);
        }
    }

    /// <summary>Reads the cache file; null on failure. The caller destroys the texture.</summary>
    public async Task<Texture> GetTextureAsync()
    {
        if (!System.IO.File.Exists(FullPath) || !IsLoaded)
            return null;
        BannerRouter.LogIt("Started Async Load Texture " + FullPath);
        try
        {
            if (await FileController.LoadFile(FullPath) is { Length: > 0 } file)
                return await FromFile(file);
            EngineLog.Error("cant read file " + FullPath);
        }
        catch (Exception e)
        {
            EngineLog.Error($"Load error in FileLoader.GetTextureAsync name:{Name} path:{FullPath} width:{Width} height:{Height} {e.Message} {e.StackTrace}. File will be delete.");
            Delete();
        }
        return null;
    }

    static byte[] ToFile(Texture texture)
    {
        var pixels = texture.GetPixels();
        var file = new byte[pixels.Length * 3 + TrailerLength];
        for (var i = 0; i < pixels.Length; i++)
            (file[i * 3], file[i * 3 + 1], file[i * 3 + 2]) = (pixels[i].R, pixels[i].G, pixels[i].B);
        BinaryPrimitives.WriteUInt16LittleEndian(file.AsSpan(^4), (ushort)texture.Width);
        BinaryPrimitives.WriteUInt16LittleEndian(file.AsSpan(^2), (ushort)texture.Height);
        return file;
    }

    async Task<Texture> FromFile(byte[] file)
    {
        var pixels = file.AsMemory(..^TrailerLength);
        Width = BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(^4));
        Height = BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(^2));
        if (Width < LeastReadSide || Height < LeastReadSide)
        {
            EngineLog.Error($"Size error in FileLoader.GetTextureAsync name:{Name} path:{FullPath} size:{pixels.Length} width:{Width} height:{Height}");
            return null;
        }
        // This is checked first, because a damaged trailer may ask for gigabytes.
        if (pixels.Length != 3L * Width * Height)
            throw new FormatException($"The file holds {pixels.Length} bytes of pixels.");
        var texture = Texture.Create(Width, Height, TextureLayout.RGB24);
        (texture.ObjectName, texture.Wrap, texture.Filter) = (Name, TextureWrap.Clamp, TextureFilter.Point);
        await texture.LoadRawAsync(pixels);
        BannerRouter.LogIt("Complete Async Load Texture " + Name);
        return texture;
    }
}
