/*
 * Begin gathers entities and scene objects, cuts them down to one if FirstTargetOnly is set, and
 * destroys them at once or through VanishAll. VanishAll starts a Vanish for each view, one after
 * another, and calls DestroyAll when the last has had its time.
 */
namespace Vantor.SDK;

/// <summary>Removes the targets from the world. They squash and vanish first. Interface elements are left alone.</summary>
public class TutorialActionDestroy : TutorialAction
{
    const float VanishSeconds = 0.5f, SecondsBetween = 0.1f;

    // Factors of the scale, so a mirrored object stays mirrored.
    static readonly Vector3[] vanish = [Vector3.One, new(1.2f, 0.9f, 1.2f), new(1.15f, 0.95f, 1.15f), new(1.1f), Vector3.One, Vector3.Zero];

    public bool FirstTargetOnly = true;
    public bool UseAnimation = true;

    [Description("whether the next stage waits until they are gone")]
    public bool WaitForAnimation;

    public bool UsePuffEffect;

    protected override void Begin()
    {
        var entities = GetTargets<EntityBase>().ToList();
        var objects = GetUITargets().FindAll(target => target.Transform is not RectTransform);
        // Entities go before objects: with two entities and one object, the first entity is
        // removed and the object stays.
        if (FirstTargetOnly && entities.Count > 0)
            (entities, objects) = (entities[..1], []);
        else if (FirstTargetOnly && objects.Count > 0)
            objects = objects[..1];

        // The routine runs on the player, so that it finishes even when the tutorial stops.
        if (UseAnimation)
            Player.Current.StartCoroutine(VanishAll(entities, objects));
        else
            DestroyAll(entities, objects);
        if (!UseAnimation || !WaitForAnimation)
            Complete();
    }

    IEnumerator VanishAll(List<EntityBase> entities, List<SceneObject> objects)
    {
        // The routine can outlive the run that started it. Comparing RunId keeps it from
        // completing a later run, and the null check covers a stage that has been destroyed.
        var run = RunId;
        List<SceneObject> views = [.. entities.ConvertAll(entity => entity.GetGameObject()), .. objects];
        yield return null;
        foreach (var view in views.FindAll(view => view != null))
        {
            Player.Current.StartCoroutine(Vanish(view));
            yield return Yield.Seconds(SecondsBetween);
        }
        // The last view began SecondsBetween ago, so the rest of its 0.5 seconds is 0.4. Three
        // views take about 3 × 0.1 + 0.4 = 0.7 seconds in all.
        yield return Yield.Seconds(VanishSeconds - SecondsBetween);
        DestroyAll(entities, objects);
        if (run == RunId && this != null)
            Complete();
    }

    IEnumerator Vanish(SceneObject view)
    {
        yield return null;
        if (view == null)
            yield break;
        // Read before the wait, because the view may be destroyed by the time the puff plays.
        var position = view.Transform.Position;
        TweenScaleMulti.Begin(view, VanishSeconds, view.Transform.LocalScale, vanish);
        if (!UsePuffEffect)
            yield break;
        yield return Yield.Seconds(VanishSeconds);
        Effects.Play(position, "Puff");
    }

    static void DestroyAll(List<EntityBase> entities, List<SceneObject> objects)
    {
        // An entity may have gone during the animation, so its existence is checked again here.
        foreach (var entity in entities)
            if (StageTargets.Exists(entity))
                entity.Destroy(false, true);
        foreach (var target in objects)
            Destroy(target);
    }
}
