/*
 * Checks that FileController saves in the order of the calls, goes on after a failed save and
 * deletes pictures that it cannot read. The tests use real files below the data folder and compare
 * what is loaded with what was saved.
 */
namespace Cloverfold.Tests;

public class FileControllerTests
{
    static string PathOf(string name) => Path.Combine(AppFiles.DataFolder, name);

    [PlayTest]
    public async Task Files_are_replaced_whole_in_the_order_of_the_calls()
    {
        var path = PathOf("note.txt");
        Assert.Null(await FileController.LoadFile(path));
        await Assert.ThrowsAnyAsync<ArgumentException>(() => FileController.LoadTextFile(path));
        // Neither save is awaited before the next call. The first is far larger, so saves that
        // overlapped could leave its text, or a mix, in the file.
        var first = FileController.SaveFile(path, new string('x', 1_000_000));
        var second = FileController.SaveFile(path, "café");
        await Task.WhenAll(first, second);
        // Text is stored in an encoding that has no é, so a question mark comes back.
        Assert.Equal("caf?", await FileController.LoadTextFile(path));
        await Assert.ThrowsAnyAsync<Exception>(() => FileController.SaveFile(AppFiles.DataFolder, "a folder"));
        await FileController.SaveFile(path, "still works");
    }

    [PlayTest]
    public async Task Pictures_come_back_and_damaged_ones_go()
    {
        var path = PathOf("Loaded/Avatars/anna.png");
        var picture = Texture.Create(32, 16);
        // Random noise cannot be compressed, so the file stays large.
        var random = new Random(1);
        var pixels = new Color32[32 * 16];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = new Color32((byte)random.Next(256), (byte)random.Next(256), (byte)random.Next(256), 255);
        picture.SetPixels(pixels);
        await FileController.SaveTextureAsPng(picture, path);
        var loaded = await FileController.GetTextureAsync(path);
        Assert.Equal((32, 16), (loaded.Width, loaded.Height));
        Assert.Equal(pixels, loaded.GetPixels());

        // 150 zero bytes are no PNG. The caller still gets a texture, 2 pixels wide, and the file
        // is removed.
        File.WriteAllBytes(path, new byte[150]);
        Assert.Equal(2, (await FileController.GetTextureAsync(path)).Width);
        Assert.False(File.Exists(path));
    }
}
