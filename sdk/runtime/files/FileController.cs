using System.Threading;

namespace Vantor.SDK;

/// <summary>
/// Reads and writes whole files, one at a time and in the order of the calls. A task ends when its file is closed, with the exception if
/// that failed. Check names that come from outside with <see cref="AppFiles.IsPlainName"/> first.
/// </summary>
public static class FileController
{
    /// <summary>The smallest possible picture file. A smaller file was truncated.</summary>
    const int leastPicture = 200;

    // Released on any thread, because the main one may end or be busy.
    static readonly SemaphoreSlim semaphoreSlim = new(1, 1);

    /// <summary>Only ASCII is kept; other characters become "?".</summary>
    public static Task SaveFile(string _path, string fileContent) => SaveFile(_path, Encoding.ASCII.GetBytes(fileContent));

    /// <summary>Replaces the file atomically.</summary>
    public static async Task SaveFile(string _path, byte[] fileContent)
    {
        await semaphoreSlim.WaitAsync().ConfigureAwait(false);
        try
        {
            await AppFiles.WriteAsync(_path, fileContent).ConfigureAwait(false);
        }
        finally
        {
            semaphoreSlim.Release();
        }
    }

    /// <summary>Null when there is no such file.</summary>
    public static async Task<byte[]> LoadFile(string _path)
    {
        if (!File.Exists(_path))
            return null;
        await semaphoreSlim.WaitAsync().ConfigureAwait(false);
        try
        {
            return await AppFiles.ReadAsync(_path).ConfigureAwait(false);
        }
        finally
        {
            semaphoreSlim.Release();
        }
    }

    /// <summary>Throws if there is no such file.</summary>
    public static async Task<string> LoadTextFile(string _path) => Encoding.ASCII.GetString(await LoadFile(_path));

    /// <summary>Makes the folder if need be.</summary>
    public static async Task SaveTextureAsPng(Texture _texture, string _path) => await SaveFile(_path, _texture.EncodePng());

    /// <summary>The picture, or a blank one of 2 × 2 pixels. A damaged file is deleted.</summary>
    public static async Task<Texture> GetTextureAsync(string _path)
    {
        var texture = Texture.Create(2, 2, TextureLayout.RGB24);
        var bytes = await LoadFile(_path);
        if (bytes?.Length >= leastPicture)
            await texture.DecodeAsync(bytes);
        else if (bytes != null)
            AppFiles.Delete(_path);
        return texture;
    }
}
