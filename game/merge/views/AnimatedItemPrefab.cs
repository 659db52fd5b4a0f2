namespace Vantor.Game;

/// <summary>An item cell that can show an animated object in place of its icon.</summary>
public class AnimatedItemPrefab : ItemPrefab, IDisposable, IViewModel
{
    [Stored, Description("holds the animated object")] Transform skeletonParent;

    SceneObject _loaded;

    public BDBool AnimatedLoaded { get; } = new();

    /// <summary>The opposite of <see cref="AnimatedLoaded"/>, for the binder that switches the still icon.</summary>
    public BDBool ShowsIcon { get; } = new(true);

    public override void Init(ItemData entry, Color color, string text, bool isActive = true, bool useFontColorSettings = true)
    {
        base.Init(entry, color, text, isActive, useFontColorSettings);
        Dispose();
        // An item names its animated template in its databaseComponents.
        if (entry != null && entry.TryGetDBComponent<AssetReferenceComponent>(out var link) && link.Asset is SceneObject template && SceneObject.ActiveInTree)
            UpdateImage(Task.FromResult(template.Clone(skeletonParent)));
    }

    /// <summary>Adopts an animated object, unless its task has not succeeded or the cell is switched off.</summary>
    public Task UpdateImage(Task<SceneObject> loading)
    {
        if (loading.IsCompletedSuccessfully && SceneObject.ActiveInTree)
        {
            Dispose();
            _loaded = loading.Result;
            (AnimatedLoaded.Value, ShowsIcon.Value) = (true, false);
        }
        return Task.CompletedTask;
    }

    public virtual void Dispose()
    {
        if (_loaded != null)
        {
            _loaded.SetActive(false);
            Destroy(_loaded);
        }
        _loaded = null;
        (AnimatedLoaded.Value, ShowsIcon.Value) = (false, true);
    }

    protected override void WhenDisabled()
    {
        Dispose();
        base.WhenDisabled();
    }
}
