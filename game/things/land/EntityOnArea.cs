namespace Vantor.Game;

/// <summary>An entity that stays on a locked area and vanishes with a puff when the area opens. It is never saved.</summary>
public abstract class EntityOnArea : EntityBase
{
    const float RemovalDelay = 0.5f;

    Coroutine activity;

    public Area Area { get; set; }

    /// <summary>True between the puff and the removal.</summary>
    protected bool IsLeaving { get; private set; }

    protected ComponentMapObjectData MapData => GetData<ComponentMapObjectData>();

    public override void Init()
    {
        base.Init();
        IsTemporary = true;
        MapData.IsDraggable = false;
        MapData.IsDynamic = true;
    }

    public override void Deinit()
    {
        base.Deinit();
        Area.OnGlobalUnlocked -= Check;
    }

    public override void OnViewEnable()
    {
        base.OnViewEnable();
        Area.OnGlobalUnlocked -= Check;
        Area.OnGlobalUnlocked += Check;
    }

    public override void OnViewDisable()
    {
        StopActivity();
        base.OnViewDisable();
    }

    /// <summary>Tests its own area, whichever area has changed.</summary>
    public void Check(Area area, bool unlocked)
    {
        if (!unlocked || IsLeaving || Area == null || !Area.Unlocked || ViewObject == null)
            return;
        IsLeaving = true;
        PlayEffect();
        Delay.CallIn(() => Destroy(), RemovalDelay);
    }

    public void PlayEffect() => ClickerObjectBase.PlayPuff(ViewObjectWorldPosition, ClickerObjectBase.DefaultPuff);

    /// <summary>Runs a routine on the view in place of the previous one.</summary>
    protected void StartActivity(IEnumerator routine)
    {
        if (ViewObject != null)
            ViewObject.StartCoroutine(routine, ref activity);
    }

    protected void StopActivity()
    {
        if (ViewObject != null)
            ViewObject.StopCoroutine(ref activity);
    }
}
