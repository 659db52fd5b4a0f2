/*
 * Checks asset references written in YAML and scenes that load other scenes. Both tests first give
 * Content.Open pairs of file name and text, then load from them. Loading may take several frames,
 * so Play.Frames runs before results are read.
 */
namespace Cloverfold.Tests;

/// <summary>Content that is loaded when somebody asks for it.</summary>
public class LoadedLaterTests
{
    public class Cupboard : SceneComponent
    {
        public AssetReferenceParticleSystem Sparks;
        public DataAssetReferenceT<Crop> Crop;
        public AssetReferenceComponentValue<IPointerClick> Bell;
    }

    [PlayTest]
    public void References_load_assets_and_components_of_templates()
    {
        Content.Open("sparks.yaml", "Particles: { Rate: 7 }", "wheat.yaml", "!Crop { id: 5 }", "bell.yaml", "Button: {}");
        var cupboard = Written.Object("LoadedLaterTests.Cupboard: { Sparks: sparks, Crop: wheat, Bell: bell }").Get<Cupboard>();
        // The references are loaded together, and their results are read after three frames.
        var (sparks, crop, bell) = (cupboard.Sparks.Load(), cupboard.Crop.Load(), cupboard.Bell.Load());
        Play.Frames(3);
        Assert.Equal((7, 5, true), (sparks.Result.Rate, crop.Result.id, bell.Result.SceneObject.Get<IPointerClick>() is Button));
    }

    [PlayTest]
    public void A_scene_brings_others_along_and_takes_only_marked_ones_away()
    {
        Content.Open("scenes/farm.yaml", """
            children:
              More: { SceneAddLoader: { Scenes: [ { Name: farm }, { Name: mill, AutoUnload: true }, { Name: gone }, { Name: pond, IsAsync: true }, { Name: mill } ] } }
            """, "scenes/mill.yaml", "children: { Wheel: {} }", "scenes/pond.yaml", "children: { Duck: {} }");
        SceneStore.Load("farm");
        // The loader names farm itself, mill twice and gone, which has no content, yet the list
        // holds farm and mill once. The asynchronous pond joins after some frames.
        Assert.Equal("farm mill", Loaded());
        Play.Frames(2);
        Assert.Equal("farm mill pond", Loaded());
        // Destroying the loader takes away mill, marked AutoUnload, while pond stays.
        EngineObject.DestroyNow(SceneObject.First<SceneAddLoader>());
        Play.Frames(2);
        Assert.Equal("farm pond", Loaded());

        static string Loaded() => string.Join(' ', SceneStore.Loaded.ConvertAll(static scene => scene.Name));
    }
}
