namespace Vantor.Game;

/// <summary>A small pooled thing on the map. It pops up, takes taps from then on, and shrinks away with a puff.</summary>
public class ClickerObjectBase : SceneComponent
{
    public const string DefaultPuff = "Puff";

    const float PopSeconds = 0.3f, ShrinkSeconds = 0.5f;

    [Stored, Description("left out, the first below it")]
    HitBox cldr;

    Vector3 initialScale;
    bool isClickable = true;

    public bool IsClickable
    {
        get => isClickable;
        set
        {
            isClickable = value;
            if (cldr != null)
                cldr.Enabled = value;
        }
    }

    protected static ObjectPool Pool => Pools.Find(ClickerManager.PrefabPoolName);

    /// <summary>Plays an effect of the pool "particles" and returns its transform; null when there is no such pool or effect.</summary>
    public static Transform PlayPuff(Vector3 position, string effectName) => EffectsImplementation.Spawn(position, effectName) is { } effect ? effect.Transform : null;

    public void PlayPuff() => PlayPuff(Transform.Position, DefaultPuff);

    public virtual void Init() => OnInit();

    public void MakeItClickableAgain() => IsClickable = true;

    /// <summary>Returns it to the pool, or destroys it when it did not come from there.</summary>
    public void Despawn() => Despawn(0);

    protected void Despawn(float delay)
    {
        if (Pool is var pool && pool != null && pool.IsSpawned(SceneObject))
            pool.Despawn(SceneObject, delay);
        else
            Destroy(SceneObject, delay);
    }

    protected virtual void OnInit()
    {
        IsClickable = false;
        Transform.LocalScale = initialScale * 0.1f;
        TweenScaleMulti.Begin(SceneObject, PopSeconds, initialScale, new(0.1f), new(1.1f), Vector3.One).SetFinished(MakeItClickableAgain);
    }

    protected virtual void OnCollected() =>
        Vanish(ShrinkSeconds, 1, Vector3.One, new(1.2f, 0.9f, 1.2f), new(1.15f, 0.95f, 1.15f), new(1.1f), Vector3.One, Vector3.Zero);

    /// <summary>Leads its scale through the stages, puffs at their end, and leaves the map after <paramref name="despawnSeconds"/>.</summary>
    protected void Vanish(float seconds, float despawnSeconds, params Vector3[] stages)
    {
        IsClickable = false;
        TweenScaleMulti.Begin(SceneObject, seconds, Transform.LocalScale, stages).ClearFinished();
        this.CallTimeout(() =>
        {
            PlayPuff();
            Despawn(despawnSeconds - seconds);
        }, seconds);
    }

    protected override void WhenCreated()
    {
        SceneObject.Layer = LayersManager.clickerLayer;
        initialScale = Transform.LocalScale;
        if (cldr == null)
            cldr = SceneObject.GetBelow<HitBox>(true);
        IsClickable = isClickable;
    }

    protected override void WhenEnabled() => StandingRoom.Things.Add(this);

    protected override void WhenDisabled() => StandingRoom.Things.Remove(this);
}
