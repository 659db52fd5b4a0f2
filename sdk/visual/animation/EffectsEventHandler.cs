namespace Vantor.SDK;

/// <summary>Lets a clip play a pooled effect: `events: { 0.3: Play Sparks }`.</summary>
public class EffectsEventHandler : SceneComponent
{
    const float EffectTime = 4;

    [Stored, Description("the effect gets the local scale of scalableTransform")]
    bool changeScale = true;

    [Stored, Description("where the effect plays; left out, at this object")]
    Transform scalableTransform;

    public void Play(string EffectName)
    {
        var place = scalableTransform != null ? scalableTransform : Transform;
        var effect = EffectsImplementation.Spawn(place.Position, EffectName, seconds: EffectTime);
        if (effect != null && changeScale)
            effect.Transform.LocalScale = place.LocalScale;
    }
}
