/*
 * Checks how sprite pages from the real game content are loaded, kept at half size and given up
 * again under a memory budget. The sprites come from AssetStore, and a recording device notes the
 * red value of what is drawn, so counting the value Mark tells whether a picture really appeared.
 * Frames have to run between a change and its check, because pages are loaded and released while
 * the game draws.
 */
namespace Cloverfold.Tests;

public class TextureMemoryTests
{
    const byte Mark = 7;

    [PlayTest(WithGameContent = true)]
    public void Only_the_mipmaps_of_a_sprite_are_loaded_until_it_is_drawn_large()
    {
        var drawnHalf = ShowBarnAndIcon();
        // The steps go from small to large: a camera size of 2 instead of 5 shows less of the
        // world and so enlarges only the barn, and 500 instead of 50 enlarges only the icon. Each
        // page must become whole on its own.
        Assert.Equal((true, true), drawnHalf(5, 50));
        Assert.Equal((false, true), drawnHalf(2, 50));
        Assert.Equal((false, false), drawnHalf(2, 500));
    }

    /// <summary>Returns a method that draws both in some sizes and tells which of them then lie in half pages.</summary>
    static Func<float, float, (bool Barn, bool Icon)> ShowBarnAndIcon()
    {
        var stage = new Stage { Device = { MipmapsSufficeFrom = 1.4f } };
        var barn = stage.Add(Mark);
        barn.Sprite = AssetStore.Load<Sprite>("map/barn");
        var icon = new SceneObject("Icon", typeof(Image)).Get<Image>();
        icon.Transform.SetParent(new SceneObject("Canvas", typeof(Canvas)).Transform, false);
        icon.Sprite = AssetStore.Load<Sprite>("items/apple");
        return (cameraSize, iconSize) =>
        {
            (stage.Camera.Size, icon.Area.SizeDelta) = (cameraSize, new(iconSize, iconSize));
            // The page size is read only after four frames, which gives a change of it time to
            // take effect.
            for (var frame = 0; frame < 4; frame++)
                stage.Draw();
            return (((SpritePage)barn.Sprite.Texture).IsHalf, ((SpritePage)icon.DrawnTexture).IsHalf);
        };
    }

    [PlayTest(WithGameContent = true)]
    public void Pictures_that_are_no_longer_shown_give_up_their_memory_although_they_share_pages_with_shown_ones()
    {
        var device = new RecordingDevice();
        Drawing.Device = device;
        // This is 24 * 1,048,576 = 25,165,824.
        TextureMemory.Budget = 24 << 20;
        var canvas = new SceneObject("Canvas", typeof(Canvas)).Transform;
        var (passing, staying) = (AddImage(), new List<Image>());
        var icons = AssetStore.LoadAll<Sprite>("items");
        var portraits = AssetStore.LoadAll<Sprite>("portraits");
        portraits.RemoveAll(static part => part.ObjectName.EndsWith("-blink") || part.ObjectName.EndsWith("-speech"));
        // Every page gets some large pictures that pass and a small one that stays.
        foreach (var portrait in portraits)
        {
            // The new image is added before its icon is picked, so the icons are taken from index
            // 1 on and there must be more icons than portraits. The one passing image shows each
            // portrait for a single frame.
            staying.Add(AddImage());
            (passing.Sprite, staying[^1].Sprite) = (portrait, icons[staying.Count]);
            Play.Frames(1);
        }
        // Without this the test would prove nothing: the budget has to be far exceeded before the
        // frames below can bring the use down.
        Assert.True(TextureMemory.Used > 2 * TextureMemory.Budget);

        for (var frame = 0; frame < 400; frame++)
        {
            device.Clear();
            Drawing.Touch();
            Play.Frames(1);
            // One quad for each staying image and one for the passing image, which still shows the
            // last portrait. Checking in every frame catches a picture that vanishes just while
            // pages are being given up.
            Assert.Equal(staying.Count + 1, device.Quads.FindAll(static red => red == Mark).Count);
        }
        // The lower bound of 1 rules out that the budget was met by dropping everything, shown
        // pictures included.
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

    [PlayTest(WithGameContent = true)]
    public void All_sprites_that_appear_together_on_one_page_are_loaded_before_they_are_drawn()
    {
        var stage = new Stage();
        foreach (var portrait in AssetStore.LoadAll<Sprite>("portraits")[..3])
            stage.Add(Mark).Sprite = portrait;
        // Render is called directly, with no game frame before it, so the three sprites have to be
        // loaded within this one call.
        stage.Camera.Render();
        Assert.Equal(3, stage.Device.UpdateCount);
    }

    [PlayTest(WithGameContent = true)]
    public void A_page_is_drawn_although_the_device_had_no_room_when_it_was_prepared()
    {
        var stage = new Stage();
        var painter = stage.Add(Mark);
        var portraits = AssetStore.LoadAll<Sprite>("portraits");
        painter.Sprite = portraits[0];
        stage.Draw();
        stage.Device.HasRoom = false;
        // The device refuses room during this second, so whatever is prepared meanwhile fails and
        // must be made up for later.
        Play.Wait(1);
        stage.Device.HasRoom = true;
        foreach (var portrait in portraits)
        {
            painter.Sprite = portrait;
            // Draw runs a single frame, so each portrait has to appear in the very frame after it
            // was set.
            Assert.Contains(Mark, stage.Draw());
        }
    }
}
