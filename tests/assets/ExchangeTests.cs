/*
 * Checks that pictures can be exchanged at run time: whole atlases through an option, and single
 * textures in a material by code or by a component. Each picture has its own size, so the width of
 * the visible texture tells which one is in use. Loading takes some frames, so the tests draw or
 * wait before they look, and some of them switch again before the loading has ended.
 */
namespace Cloverfold.Tests;

public class ExchangeTests
{
    [PlayTest]
    public void Another_atlas_of_the_group_serves_all_sprites()
    {
        // The default index 1 selects the winter atlas, so the sprite loaded as "summer/tree" is
        // 16 wide and not 8 at first.
        Content.Open("settings/AtlasManager.yaml", """
            !SpriteAtlasBundleManager
            options:
              - { Name: season, _defaultSelectionIndex: 1, Atlases: [ { Atlas: summer/summer, AtlasName: summer }, { Atlas: winter/winter, AtlasName: winter }, { Atlas: nothing, AtlasName: nothing } ] }
            """,
            "summer/summer.atlas", "IsLate: true", "summer/tree.svg", Square(8), "winter/winter.atlas", "IsLate: true", "winter/tree.svg", Square(16));
        // The atlases must be compiled before the store is opened again, so that it finds the
        // finished pictures.
        PictureCompiler.Compile(Content.Folder);
        AssetStore.Open(Content.Folder);
        var stage = new Stage();
        var manager = AssetStore.Load<SpriteAtlasBundleManager>("AtlasManager");
        manager.Init();
        var tree = stage.Add(1).Sprite = AssetStore.Load<Sprite>("summer/tree");
        Draw();
        Assert.Equal(16, tree.TextureRect.Width);

        var season = manager.Options[0];
        season.SelectedIndex = 0;
        Assert.True(SpriteAtlasBundleManager.IsLoading);
        Draw();
        Assert.Equal((8, false), (tree.TextureRect.Width, SpriteAtlasBundleManager.IsLoading));

        // An option that cannot be loaded changes nothing visible.
        season.SelectedIndex = 2;
        Draw();
        Assert.Equal((8, 2), (tree.TextureRect.Width, season.SelectedIndex));

        void Draw()
        {
            // Five draws give an exchange time to finish. The sixth must still draw item 1, so the
            // sprite may not vanish along the way.
            for (var i = 0; i < 5; i++)
                stage.Draw();
            Assert.Equal([1], stage.Draw());
        }
    }

    [PlayTest]
    public void A_material_shows_a_loaded_texture_until_the_last_one_lets_go()
    {
        Content.Open("ice.svg", Square(4), "snow.svg", Square(5));
        // The white texture is the material's own, which has to return after the last swap is
        // released.
        var material = new Material(Look.Sprite) { MainTexture = Texture.White };
        var (ice, snow, none) = (new ContentReference<Texture>("ice"), new ContentReference<Texture>("snow"), new ContentReference<Texture>("none"));
        var answers = new List<bool>();
        // The swaps lie on top of each other. "none" does not exist, so its answer is false and
        // "snow", 5 wide, stays visible.
        foreach (var reference in new[] { ice, snow, none })
        {
            TextureSwapUtility.SwapTextureInMaterial(material, reference, answers.Add);
            Play.Frames(3);
        }
        Assert.Equal([true, true, false], answers);
        Assert.Equal(5, material.MainTexture.Width);

        // Releasing the swap that is shown must not destroy the texture that another one still uses.
        TextureSwapUtility.ReleaseTexture(material, snow);
        Assert.Equal(5, material.MainTexture.Width);
        Assert.True(snow.Asset != null);
        // "ice" is the last swap on this material. Its release brings back the white texture and
        // lets go of both references.
        TextureSwapUtility.ReleaseTexture(material, ice);
        Assert.Same(Texture.White, material.MainTexture);
        Assert.False(snow.IsValid || ice.IsValid);
    }

    [PlayTest]
    public void A_swapper_exchanges_a_texture_while_it_is_enabled()
    {
        Content.Open("glass.yaml", "!Material {}", "ice.svg", Square(4));
        var swapper = Written.Object("TextureSwapper: { Material: glass, SwapTo: ice }").Get<TextureSwapper>();
        var seen = new List<int>();
        foreach (var isEnabled in new[] { true, false, true })
        {
            swapper.Enabled = isEnabled;
            Play.Frames(3);
            // A 0 stands for no texture, which is what "glass" has by itself; hence 4, 0, 4.
            seen.Add(swapper.Material.MainTexture != null ? swapper.Material.MainTexture.Width : 0);
        }
        // Switches three times with no frame in between, so a texture whose loading began while
        // the swapper was enabled must not appear after it was disabled.
        swapper.Enabled = false;
        swapper.Enabled = true;
        swapper.Enabled = false;
        Play.Frames(3);
        Assert.Equal([4, 0, 4], seen);
        Assert.Null(swapper.Material.MainTexture);
    }

    /// <summary>
    /// The size becomes the width of the texture, by which the tests tell the pictures apart.
    /// </summary>
    static string Square(int size) => $"""<svg xmlns="http://www.w3.org/2000/svg" width="{size}" height="{size}"><rect width="{size}" height="{size}" fill="red"/></svg>""";
}
