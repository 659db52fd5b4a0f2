namespace Vantor.SDK;

public class AssetReferenceParticleSystem : ContentReference<Particles>
{
    public AssetReferenceParticleSystem() { }
    public AssetReferenceParticleSystem(string guid) : base(guid) { }
}
