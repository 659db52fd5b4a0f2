using System.ComponentModel;

namespace Vantor.SDK;

/// <summary>While it is enabled, a material shows another texture, everywhere.</summary>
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
