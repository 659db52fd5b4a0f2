namespace Cloverfold.Tests;

public class TextureMemoryTests
{
    const byte Mark = 7;

    [PlayTest(WithGameContent = true)]
    public void Pictures_that_are_no_longer_shown_give_up_their_memory_although_they_share_pages_with_shown_ones()
    {
        var device = new RecordingDevice();
        Drawing.Device = device;
        TextureMemory.Budget = 24 << 20;
        var canvas = new SceneObject("Canvas", typeof(Canvas)).Transform;
        var (passing, staying) = (AddImage(), new List<Image>());
        var icons = AssetStore.LoadAll<Sprite>("items");
        var portraits = AssetStore.LoadAll<Sprite>("portraits");
        portraits.RemoveAll(static part => part.ObjectName.EndsWith("-blink") || part.ObjectName.EndsWith("-speech"));
        // Every page gets some large pictures that pass and a small one that stays.
        foreach (var portrait in portraits)
        {
            staying.Add(AddImage());
            (passing.Sprite, staying[^1].Sprite) = (portrait, icons[staying.Count]);
            Play.Frames(1);
        }
        Assert.True(TextureMemory.Used > 2 * TextureMemory.Budget);

        for (var frame = 0; frame < 400; frame++)
        {
            device.Clear();
            Drawing.Touch();
            Play.Frames(1);
            Assert.Equal(staying.Count + 1, device.Quads.FindAll(static red => red == Mark).Count);
        }
        Assert.InRange(TextureMemory.Used, 1, TextureMemory.Budget);
        Assert.All(staying, static image => Assert.Same(image.Sprite.Texture, image.DrawnTexture));

        Image AddImage()
        {
            var image = new SceneObject("Image", typeof(Image)).Get<Image>();
            image.Transform.SetParent(canvas, false);
            (image.Area.SizeDelta, image.Color) = (new(100, 100), new Color32(Mark, 0, 0));
            return image;
        }
    }
}
