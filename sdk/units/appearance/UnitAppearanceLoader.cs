namespace Vantor.SDK;

/// <summary>Stands in for an appearance that is loaded when the unit first needs it, and passes on what it was told meanwhile.</summary>
public class UnitAppearanceLoader : SceneComponent, IUnitAppearance
{
    [Stored, Description("the template with the real appearance")]
    ContentReference<SceneObject> reference = new();

    [Stored, Description("left out, the loader's own object")]
    Transform parent;

    Unit unit;
    AddressableAssetsLoader<SceneObject> loader;
    SceneObject loadedInstance;
    IUnitAppearance loadedAppearance;
    bool? revertedAssigned;
    int? activeStateAssigned;
    Vector3? turnTowardAssigned;
    bool isLoading;

    public int ActiveState => loadedAppearance?.ActiveState ?? activeStateAssigned ?? 0;
    public Vector3 Forward => Transform.Forward;
    public bool IsMoving => loadedAppearance is { IsMoving: true };

    public bool Reverted
    {
        get => loadedAppearance?.Reverted ?? revertedAssigned ?? false;
        set
        {
            if (loadedAppearance != null)
                loadedAppearance.Reverted = value;
            else
                revertedAssigned = value;
        }
    }

    public void OnAssigned(Unit unit)
    {
        this.unit = unit;
        if (loadedAppearance != null)
            unit.Appearance = loadedAppearance;
        else if (!isLoading)
            Load();
    }

    public void OnSwapped(IUnitAppearance replacement)
    {
        if (revertedAssigned is { } reverted)
            replacement.Reverted = reverted;
        if (turnTowardAssigned is { } position)
            replacement.TurnToward(position);
        if (activeStateAssigned is { } state)
            replacement.TriggerState(state, false);
    }

    public void TriggerState(int hash, bool isForced)
    {
        if (loadedAppearance != null)
            loadedAppearance.TriggerState(hash, isForced);
        else
            activeStateAssigned = hash;
    }

    public void GetStateInfo(out int hash, out float time, out float length)
    {
        (hash, time, length) = (ActiveState, 0, 0);
        loadedAppearance?.GetStateInfo(out hash, out time, out length);
    }

    public void TurnToward(Vector3 position)
    {
        if (loadedAppearance != null)
            loadedAppearance.TurnToward(position);
        else
            turnTowardAssigned = position;
    }

    public void OnMove(Vector3 position, float speed) => loadedAppearance?.OnMove(position, speed);

    public void OnStop() => loadedAppearance?.OnStop();

    public void Unload()
    {
        Destroy(loadedInstance);
        loader?.Dispose();
        (loader, loadedInstance, loadedAppearance) = (null, null, null);
    }

    protected override void WhenDestroyed() => Unload();

    async void Load()
    {
        Unload();
        (loader, isLoading) = (new(), true);
        var template = await loader.LoadAssetAsync(reference);
        isLoading = false;
        if (this == null)
            return;
        if (template == null)
        {
            EngineLog.Error($"Error loading {reference}", this);
            return;
        }
        loadedInstance = template.Clone(parent != null ? parent : Transform);
        loadedInstance.ObjectName = template.ObjectName;
        loadedAppearance = loadedInstance.Get<IUnitAppearance>();
        if (loadedAppearance != null && unit != null)
            unit.Appearance = loadedAppearance;
    }
}
