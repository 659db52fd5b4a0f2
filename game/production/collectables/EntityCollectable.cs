namespace Vantor.Game;

/// <summary>
/// Something on the map that the player clears with a tool. Each collect costs one life and hands out the drops. The object leaves the map
/// when the collect that took its last life has been shown.
/// </summary>
public abstract class EntityCollectable : EntityBase
{
    const float VanishSeconds = 0.8f;

    [Stored, Description("what the garbage window offers for an object that uses up no item")]
    Sprite freeItemIcon;

    [Stored, Description("the basket takes all fruit at once instead of one")]
    bool collectAllAtOnce;

    /// <summary>The gains of the collect that is being shown; null between collects.</summary>
    PlayerItems.EffectStack pendingGains;

    /// <summary>All handlers must agree to a collect. The flag tells whether the drops will be added without a capacity check.</summary>
    public static event Func<EntityCollectable, bool, bool> OnCollect;

    /// <summary>Returns the routine that shows a collect, or null. The answer of the last handler counts.</summary>
    public static event Func<EntityCollectable, IEnumerator> OnCollectAnimation;

    /// <summary>Raised after every successful collect, without waiting for its animation.</summary>
    public static event Action<EntityCollectable> OnCollected;

    /// <summary>Raised at the end of every successful collect, after its animation.</summary>
    public event Action OnCollecAnimationComplete;

    public override bool IsServedInStrokes => true;
    public byte Lives { get; protected set; }

    /// <summary>While this is false, an object without lives stays on the map.</summary>
    public bool ReadyToDestroy { get; set; } = true;

    public Sprite FreeItemIcon => freeItemIcon;
    public bool CollectAllAtOnce => collectAllAtOnce;

    /// <summary>The tool and its count for one collect; null when there is none.</summary>
    public abstract Item Price { get; }

    public abstract int ItemRequiredID { get; }
    public abstract double ItemCount { get; }

    /// <summary>What one collect gives.</summary>
    public abstract Item[] Drop { get; }

    public abstract byte LivesMax { get; }

    /// <summary>Whether a collect uses the tool up.</summary>
    public abstract bool UseItem { get; }

    public ItemData ItemRequired => Price?.Data;

    public virtual bool IsCollectable => true;

    public virtual bool CanCollect => CurrentAnimation == null && (IsFree || Player.Items().CanRemoveItem(Price.id, Price.Count));

    protected ComponentAnimatorData anims { get; private set; }
    protected ComponentMapObjectData map { get; private set; }

    /// <summary>Set while a collect is being shown.</summary>
    protected Coroutine CurrentAnimation { get; private set; }

    protected bool IsFree => !UseItem || ItemRequired == null;

    public override void Init()
    {
        base.Init();
        Lives = LivesMax;
        anims = GetData<ComponentAnimatorData>();
        map = GetData<ComponentMapObjectData>();
        map.OnSelectFirst += RefuseBelowToolLevel;
        OnThisEntityDestroy += OnDestroyedDuringCollect;
    }

    public virtual bool ContainDrops(int itemId) => Array.Exists(Drop ?? [], item => item.id == itemId);

    /// <param name="forced">The tool is neither needed nor taken, and the drops are added without a capacity check.</param>
    /// <param name="tool">Null stands for the required item. Of any other tool a collect takes one.</param>
    public virtual CollectResult Collect(bool forced, ItemData tool = null)
    {
        if (CurrentAnimation != null || IsDestroyed)
            return CollectResult.UnknownError;
        var count = 1d;
        if (tool == null || tool == ItemRequired)
            (tool, count) = (ItemRequired, ItemCount);
        var isToolUse = !forced && tool != null;
        if (isToolUse && UseItem && !CanRemoveItem(tool.ID, count))
            return CollectResult.RequiredItemError;

        var isUnchecked = isToolUse || forced || !UseItem;
        PlayerItems.EffectStack gains;
        PlayerItems.EffectDelayBegin();
        try
        {
            if (!OnCollect.Execute(this, isUnchecked, ExGenericDelegates.FuncMode.All, true) || !TryCollect(isUnchecked))
                return CollectResult.StorageError;
        }
        finally
        {
            gains = PlayerItems.EffectDelayEnd();
        }
        if (UseItem && isToolUse)
            RemoveItem(tool.ID, count, ViewGameObject);

        pendingGains = gains;
        var animation = OnCollectAnimation?.Invoke(this);
        if (animation != null)
            CurrentAnimation = Player.StartCoroutine(CompleteCollection(animation));
        CollectLivesChange();
        if (Lives == 0)
        {
            IsTemporary = true;
            // It is no longer saved, so what replaces it and what counts its removal must not miss a save.
            Player.OnBeforeSave += FinishBeforeSave;
        }
        OnCollected?.Invoke(this);
        if (animation == null)
            FinishCollect();
        return CollectResult.Success;
    }

    public virtual void RemoveItem(int itemId, double count, SceneObject source) => Player.Items().RemoveItem(itemId, count, source);

    public virtual bool CanRemoveItem(int itemId, double count) => Player.Items().CanRemoveItem(itemId, count);

    /// <summary>Hands out the drops: all or none, or all whatever the capacity when it is forced.</summary>
    public virtual bool TryCollect(bool forced) => Drop is not { Length: > 0 } drop
        || PlayerItems.Current.AddItems(drop, ViewGameObject, forced ? ProcessMethod.NoCheck : ProcessMethod.Reject, DisplayType.Drop);

    /// <summary>Destroys the entity now, and then its view.</summary>
    public void DestroySelf()
    {
        if (IsDestroyed)
            return;
        var view = ViewGameObject;
        Destroy(false, false);
        if (view != null)
            RemoveView(view);
    }

    /// <summary>Lets the view shrink away after the entity was destroyed.</summary>
    protected virtual void RemoveView(SceneObject view)
    {
        var scale = view.Transform.LocalScale;
        TweenScaleMulti.Begin(view, VanishSeconds, scale, scale.Sign(), scale.Sign() * 1.1f, Vector3.Zero);
        Destroy(view, VanishSeconds);
    }

    public virtual void CollectLivesChange()
    {
        if (Lives > 0)
            Lives--;
    }

    public virtual void SetLives(byte liveCount) => Lives = liveCount;

    public void ForceLivesRemove() => SetLives(0);

    public void TryDestroy()
    {
        if (Lives == 0 && ReadyToDestroy)
            DestroySelf();
    }

    public override JsonObject Serialize()
    {
        var record = base.Serialize();
        record["lv"] = Lives;
        return record;
    }

    public override void Deserialize(JsonObject _data)
    {
        base.Deserialize(_data);
        Lives = Math.Min(_data.Get("lv", LivesMax), LivesMax);
    }

    /// <summary>In a scene without an animation table, the next collect waits for the collected object's own animator.</summary>
    protected static void InstallDefaultAnimation()
    {
        if (OnCollectAnimation == null)
            OnCollectAnimation += DefaultCollectAnimation;
    }

    static IEnumerator DefaultCollectAnimation(EntityCollectable collected)
    {
        const float overlapSeconds = 0.6f;
        OnCollectAnimation -= DefaultCollectAnimation;
        collected.map.IsClickableSet(collected, false, 5);
        yield return null;
        if (!collected.IsDestroyed && collected.anims.TimeTillAnimationEnd - overlapSeconds is > 0 and var rest)
            yield return Yield.Seconds(rest);
        if (!collected.IsDestroyed)
            collected.map.IsClickableReset(collected);
    }

    bool RefuseBelowToolLevel(bool isCurrentPlayer)
    {
        if (IsFree || Player.level >= ItemRequired.Level)
            return false;
        SoaringText.Show(ItemRequired.Level, 2.5f, EntityData.ObjectName.Localize());
        return true;
    }

    IEnumerator CompleteCollection(IEnumerator animation)
    {
        yield return Player.StartCoroutine(animation);
        CurrentAnimation = null;
        FinishCollect();
    }

    void FinishBeforeSave(Player player) => FinishCollect();

    void FinishCollect()
    {
        if (pendingGains == null)
            return;
        ReleaseGains(true);
        Delay.Call(() =>
        {
            if (!IsDestroyed)
                map.Pump();
        });
        OnCollecAnimationComplete?.Invoke();
        TryDestroy();
    }

    void OnDestroyedDuringCollect(bool isClearing) => ReleaseGains(!isClearing);

    void ReleaseGains(bool areShown)
    {
        if (pendingGains is not { } gains)
            return;
        pendingGains = null;
        Player.OnBeforeSave -= FinishBeforeSave;
        foreach (var gain in gains)
            gain.Object = ViewGameObject;
        if (areShown)
            PlayerItems.EffectDelayExecute(gains);
    }
}
