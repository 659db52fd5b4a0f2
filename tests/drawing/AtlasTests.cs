/*
 * Checks how sprites get their picture from an atlas that is requested by name when they are first
 * drawn. Make builds an atlas that answers from a dictionary, and Add registers a sprite in the
 * slot of its atlas name. The test keeps the delegate that comes with the request and hands over
 * atlases through it, so it decides when the sprites can be drawn.
 */
namespace Cloverfold.Tests;

public class AtlasTests
{
    static Atlas Make(string name, params string[] sprites)
    {
        var areas = new Dictionary<string, SpriteArea>();
        foreach (var sprite in sprites)
            areas[sprite] = SpriteArea.Whole(Texture.Create(16, 16), new Rect(0, 0, 8, 8), default, default, 8);
        // A name without an area gives the default, for which Get returns null.
        return new Atlas(name, (sprite, _) => areas.GetValueOrDefault(sprite));
    }

    static Sprite Add(string atlas, string name)
    {
        var sprite = new Sprite(new SpriteInfo(name, new Int2(8, 8), default, 8, default), AtlasSlot.Of(atlas));
        AtlasSlot.Of(atlas).Add(sprite);
        return sprite;
    }

    [PlayTest]
    public void An_atlas_is_asked_for_once_and_may_be_exchanged()
    {
        var stage = new Stage();
        var (asked, told) = (new List<string>(), new List<string>());
        Action<Atlas> bind = null;
        Atlas.Requested += (name, action) => { asked.Add(name); bind = action; };
        Atlas.Registered += atlas => told.Add(atlas.ObjectName);
        var tree = stage.Add(1).Sprite = Add("summer", "tree");
        stage.Add(2).Sprite = Add("summer", "barn");
        Assert.Empty(stage.Draw());
        // Two sprites wait for the atlas and are drawn twice, yet it must be requested once.
        Assert.Empty(stage.Draw());
        Assert.Equal(["summer"], asked);

        var summer = Make("summer", "tree", "barn");
        bind(summer);
        Assert.Equal([1, 2], stage.Draw());
        Assert.Same(tree, summer.Get("tree"));
        Assert.True(summer.Get("nothing") == null);

        var winter = Make("winter", "tree");
        // Winter takes summer's place under the same request. It has no barn, so just the tree is
        // drawn.
        bind(winter);
        Assert.Equal([1], stage.Draw());
        // With the other atlas destroyed too, no atlas is left to serve the sprite.
        EngineObject.DestroyNow(summer);
        EngineObject.DestroyNow(winter);
        Assert.Empty(stage.Draw());
        // Drawing after both atlases are gone asks a second time, again by the name in the slot
        // and not by that of the last atlas.
        Assert.Equal(["summer", "summer"], asked);
        Assert.Equal(["summer", "winter"], told);
    }
}
