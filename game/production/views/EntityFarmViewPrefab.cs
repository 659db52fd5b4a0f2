/*
 * Keeps one model, chosen by crop, and loads it asynchronously. When the link changes,
 * SelectAnimator clears the old model, starts the load and parks the callback in onLoaded;
 * OnLoaded then clones the template, hands its animator to the base class and runs the callback. A
 * non-null onLoaded thus means that a load is under way. Subclasses supply the matching, the
 * loading and the path for messages.
 */
namespace Vantor.Game;

/// <summary>A field view that loads a model for each crop and drives the model's animator.</summary>
public abstract class EntityFarmViewPrefab<TLink> : EntityFarmView where TLink : class
{
    /// <summary>The animation event that removes the model.</summary>
    public const string ClearPrefabEvent = "Idle";

    public Transform PrefabParent;
    public TLink[] PrefabLinks = [];

    TLink activeLink;
    SceneObject activeInstance;
    ContentOperation<SceneObject> loader;
    Action onLoaded;

    /// <summary>
    /// Also called with nothing loaded, as on the first selection. Clearing activeLink makes the
    /// next selection load again, even for the same crop.
    /// </summary>
    public void ClearPrefab()
    {
        Destroy(activeInstance);
        (activeLink, activeInstance, onLoaded) = (null, null, null);
        loader.Release();
        loader = default;
    }

    protected abstract bool IsLinkOf(TLink link, ItemData item);

    protected abstract ContentOperation<SceneObject> Load(TLink link);

    protected abstract string PathOf(TLink link);

    protected override void SelectAnimator(EntityProduction prod, Action onSelect)
    {
        var item = prod?.AsItem;
        var link = item == null ? null : Array.FindLast(PrefabLinks, candidate => IsLinkOf(candidate, item));
        if (link != activeLink)
        {
            ClearPrefab();
            if (link == null)
                return;
            (activeLink, onLoaded, loader) = (link, onSelect, Load(link));
            // Subscribed after loader is set, since OnLoaded compares against it.
            loader.Completed += OnLoaded;
        }
        else if (onLoaded != null)
        {
            // The model is still loading, and must then show the newest state.
            onLoaded = onSelect;
        }
        else
            base.SelectAnimator(prod, onSelect);
    }

    protected override void WhenDestroyed()
    {
        // The base lets go of the queue first, so its events cannot start another load after the
        // clearing.
        base.WhenDestroyed();
        ClearPrefab();
    }

    void OnLoaded(ContentOperation<SceneObject> loaded)
    {
        // A load that was replaced or cleared meanwhile is ignored.
        if (!loaded.Equals(loader))
            return;
        if (PrefabParent == null)
        {
            ClearPrefab();
            return;
        }
        var onSelect = onLoaded;
        // From here on, selecting this link again goes straight to the base, also when the load
        // failed.
        onLoaded = null;
        if (loaded.Result == null)
        {
            EngineLog.Error($"Filed to load prefab at path: {PathOf(activeLink)}", this);
            return;
        }
        activeInstance = loaded.Result.Clone(PrefabParent);
        activeInstance.Transform.LocalPosition = Vector3.Zero;
        Anim = activeInstance.Get<Animator>();
        if (activeInstance.Get<AnimatorEventReciever>() is var events && events != null)
            events.onEvent += OnAnimationEvent;
        base.SelectAnimator(null, onSelect);
    }

    void OnAnimationEvent(string eventName)
    {
        if (eventName == ClearPrefabEvent)
            ClearPrefab();
    }
}
