/*
 * Supplies the routine that plays while an object is collected. From creation to destruction it is
 * subscribed to the static EntityCollectable.OnCollectAnimation, whose handler OnCollect looks up
 * the effect for the object's tool. Animate then clones that effect, blocks clicks on the object
 * and waits for the effect's own EntityCollectableAnimation, or for Wobble if it has none.
 */
namespace Vantor.Game;

/// <summary>The scene's table of collect animations: for each tool, the effect that plays over the object before its drops come out.</summary>
public class EntityCollectableAnimations : SceneComponent
{
    const float TowardCamera = 0.25f, WobbleSeconds = 3, PlainSeconds = 5;
    const int WobbleStages = 11;

    public ItemAnimation[] Animations = [];

    /// <summary>Returns null when the object's tool has no effect, or the object no view.</summary>
    public IEnumerator OnCollect(EntityCollectable collectable)
    {
        if (collectable == null || collectable.ViewObject == null)
            return null;
        var tool = collectable.ItemRequired;
        // An entry without a template is passed over, so a later entry for the same tool can still
        // match.
        return Array.Find(Animations, entry => entry.Data.Entry == tool && entry.Prefab != null) is { } found ? Animate(collectable, found.Prefab) : null;
    }

    /// <summary>Collects are no longer animated.</summary>
    public void Destroy() => EntityCollectable.OnCollectAnimation -= OnCollect;

    protected override void WhenCreated() => EntityCollectable.OnCollectAnimation += OnCollect;

    protected override void WhenDestroyed() => Destroy();

    static IEnumerator Wobble(SceneObject view, SceneObject effect)
    {
        var scale = view.Transform.LocalScale;
        var stages = new Vector3[WobbleStages];
        for (var i = 0; i < stages.Length; i++)
            stages[i] = i % 2 == 0 ? scale.Sign() : scale * 0.95f;
        TweenScaleMulti.Begin(view, WobbleSeconds, scale, stages);
        var animator = effect.GetBelow<Animator>();
        if (animator == null)
            yield return Yield.Seconds(PlainSeconds);
        else
        {
            // The animator gets one frame to enter its state. The effect may be gone after that,
            // hence the second null check.
            yield return null;
            var state = animator == null ? default : animator.Current();
            // Waits for the rest of the clip, but no less than the wobble takes: a clip of 8
            // seconds at 0.25 leaves 6, one of 2 seconds still gives 3.
            yield return Yield.Seconds(MathF.Max(WobbleSeconds, state.Length * (1 - state.NormalizedTime)));
        }
        if (effect == null)
            yield break;
        TweenScaleMulti.Begin(effect, 0.4f, effect.Transform.LocalScale, Vector3.One, Vector3.Zero);
        // Slightly later than the shrinking ends, so that it is seen to the end. The routine does
        // not wait for it, so the collect goes on meanwhile.
        Destroy(effect, 0.45f);
    }

    IEnumerator Animate(EntityCollectable collectable, SceneObject template)
    {
        var view = collectable.ViewGameObject;
        var effect = template.Clone(null, position: view.Transform.Position - GameCamera.Transform.Forward * TowardCamera, active: true);
        var place = collectable.GetData<ComponentMapObjectData>();
        // The block is held under this component as its key, and the reset after the effect must
        // pass the same key.
        place.IsClickableSet(this, false, byte.MaxValue);
        var own = effect.Get<EntityCollectableAnimation>();
        yield return StartCoroutine(own != null ? own.PlayAnimation(view) : Wobble(view, effect));
        if (!collectable.IsDestroyed)
            place.IsClickableReset(this);
    }

    public class ItemAnimation
    {
        [Description("the tool")]
        public ItemData.Reference Data;

        [Description("the template of the effect")]
        public SceneObject Prefab;
    }
}
