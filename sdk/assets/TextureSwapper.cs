namespace Vantor.SDK;

/// <summary>Replaces the texture of a shared material while this component is enabled.</summary>
public class TextureSwapper : SceneComponent
{
    public Material Material;

    [Description("the address of the texture, which is loaded when it is needed")]
    public AssetReferenceByKey<Texture> SwapTo = new();

    ContentReference<Texture> swapTo;

    protected override void WhenCreated() => swapTo = new(SwapTo.Address);
    protected override void WhenEnabled() => TextureSwapUtility.SwapTextureInMaterial(Material, swapTo, null);
    protected override void WhenDisabled() => TextureSwapUtility.ReleaseTexture(Material, swapTo);
}
