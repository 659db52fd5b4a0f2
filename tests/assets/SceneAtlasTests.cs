/*
 * Follows a sprite atlas from its compiled picture to its release. The content is compiled and
 * reopened before services start, and the loader must exist before the player does, because its
 * atlas is expected when OnLoadFinished fires. Switching the loader off and on then drives the
 * release.
 */
namespace Cloverfold.Tests;

public class SceneAtlasTests
{
    [PlayTest]
    public void A_scenes_atlas_serves_its_sprites_and_is_released_a_second_after_the_loader_goes_off()
    {
        Content.Open("summer/summer.atlas", "IsLate: true", "summer/tree.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8"/></svg>""",
            "loader.yaml", "SceneAtlasLoader: { atlases: [ nothing, summer/summer ], loadWithProfile: true }");
        PictureCompiler.Compile(Content.Folder);
        AssetStore.Open(Content.Folder);
        StartServices();
        var loader = AssetStore.Load<SceneObject>("loader").Clone(null);
        var wasLoadedWithProfile = false;
        Player.OnLoadFinished += (_, _) => wasLoadedWithProfile = SceneAtlasLoader.GetLoaded("summer", out var _);
        Atlas bound = null;
        SceneAtlasLoader.OnAtlasRequested("summer", atlas => bound = atlas);

        StartPlayer();
        Play.Wait(1);
        Assert.True(wasLoadedWithProfile && bound != null);

        // Going off and straight on again cancels the release, so the atlas outlasts the 2.5
        // seconds.
        loader.SetActive(false);
        loader.SetActive(true);
        Play.Wait(2.5f);
        Assert.True(bound != null);
        loader.SetActive(false);
        Play.Wait(2.5f);
        Assert.True(bound == null && !SceneAtlasLoader.GetLoaded("summer", out _));
    }
}
