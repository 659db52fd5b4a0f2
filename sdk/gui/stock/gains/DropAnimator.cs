/*
 * Turns inventory events into visible effects. OnItemShown passes changes of the current player to
 * OnItemUpdate, which settles the display type and calls PlayParticleEffect. That looks up a rule
 * with GetRule, lets the rule choose the end points, spawns the effect and starts it. The static
 * methods work through Instance, which WhenCreated sets, and return null before that. Spawned
 * effects are remembered in effectItems, which HasRunningEffect reads and WhenDestroyed uses to
 * return them to the pool.
 */
namespace Vantor.SDK;

/// <summary>
/// Shows every change of the inventory: it picks a rule, spawns the rule's effect and hands it the counter of the item. Effects that belong to
/// the interface play below its object, so it should be drawn after the windows.
/// </summary>
public partial class DropAnimator : SceneComponent
{
    /// <summary>
    /// A change must exceed this in either direction, so 0.01 itself is still ignored.
    /// </summary>
    const double SmallestShownChange = 0.01;

    [Description("changes the display type of an item that does not fit its storage")] public bool changeDisplayOnStorageTight;
    [Description("replaces the display type when a storage is nearly full and changeDisplayOnStorageTight is set")]
    public DisplayType storageTightDisplay = DisplayType.Normal;
    [Description("the pool that hands out pooled effects")] public string poolName = "particles";
    /// <summary>
    /// The order matters: a narrow rule has to stand before a general one that accepts the same
    /// change, or it is never reached.
    /// </summary>
    [Description("the first rule that matches a change shows it")] public List<Settings> rules = [];
    [Description("items whose spending shows no effect")] public List<DisplayBlock> forceBlocks = [];

    // The item of each spawned effect. An effect is running while its object is active.
    readonly Dictionary<SceneObject, int> effectItems = [];

    public static DropAnimator Instance { get; private set; }

    /// <summary>Returns null when the change has no effect.</summary>
    public static Settings GetRule(int id, double count, DisplayType type)
    {
        if (Instance == null)
            return null;
        // Blocks are asked before the rules, so a block that applies wins over every rule.
        foreach (var block in Instance.forceBlocks)
            if (block.ApplyBlock(id, count))
                return null;
        return Instance.rules.Find(rule => rule.IsCountValid(count) && rule.IsTypeValid(type) && rule.IsItemValid(id));
    }

    /// <summary>Plays an effect between the end points of its rule, without changing the inventory. Returns null when no rule matches.</summary>
    public static IDropAnimation PlayParticleEffect(int id, double count, SceneObject source, DisplayType type, bool useIndicator = true)
    {
        if (GetRule(id, count, type) is not { } rule)
            return null;
        // Instance cannot be null here, since GetRule found a rule through it.
        var indicator = useIndicator ? Instance.GetIndicator(id) : null;
        var (from, to) = rule.GetTargets(source, indicator);
        return PlayParticleEffect(rule, id, count, type, from, to, indicator);
    }

    /// <summary>
    /// The caller gives the end points here, so the rule's own GetTargets is not asked.
    /// </summary>
    public static IDropAnimation PlayParticleEffect(int id, double count, Transform from, Transform to, DisplayType type = DisplayType.Normal,
        bool useIndicator = true) => GetRule(id, count, type) is { } rule
        ? PlayParticleEffect(rule, id, count, type, from, to, useIndicator ? Instance.GetIndicator(id) : null)
        : null;

    /// <summary>
    /// The other overloads end here. A caller may bring its own rule without asking GetRule, which
    /// is why Instance is checked again.
    /// </summary>
    public static IDropAnimation PlayParticleEffect(Settings rule, int id, double count, DisplayType type, Transform from, Transform to,
        ResourceIndicator indicator)
    {
        if (Instance == null || rule.Prefab == null)
            return null;
        // The start point is converted to the space of the prefab, because source and effect may
        // differ: one in the world, the other in the interface.
        var spawned = Instance.Spawn(rule, GUIManager.PositionConvert(from, GUIManager.GetSpace(rule.Prefab)));
        if (spawned == null)
            return null;
        // With DoNotInstantiate the prefab itself plays, so it is not tracked. A pooled object
        // that is used again overwrites its old entry, which keeps one item for each object.
        if (rule.Pooling != PoolingMode.DoNotInstantiate)
            Instance.effectItems[spawned] = id;
        if (rule.ChangeOrderRendererOnEnable)
            Instance.ApplySorting(rule, spawned, from);
        var effect = spawned.Get<IDropAnimation>();
        // The rule is set before Play so that the effect can read it there. DespawnParticleEffect
        // also needs it and does nothing without it.
        effect.Settings = rule;
        effect.Play(Item.Get(id), count, type, from, to, indicator);
        return effect;
    }

    /// <summary>Plays an effect and reports each step that it makes on the item's counter, and its end.</summary>
    public static IDropAnimation PlayParticleEffect(int id, double count, Transform from, Transform to, Action onHit, Action onFinalHit,
        bool useAlternativeParticles = false)
    {
        var effect = PlayParticleEffect(id, count, from, to, useAlternativeParticles ? DisplayType.Fountain : DisplayType.Normal);
        var indicator = effect == null ? null : Instance.GetIndicator(id);
        // Without an effect or a counter neither callback will run, not even onFinalHit.
        if (indicator == null || (onHit == null && onFinalHit == null))
            return effect;
        // The events belong to the counter and may be raised for several effects, so both handlers
        // compare the key with this effect.
        indicator.OnAnimationStep += OnStep;
        indicator.OnAnimationFinish += OnFinish;
        return effect;

        void OnStep(object key)
        {
            if (key == effect)
                onHit?.Invoke();
        }

        void OnFinish(object key)
        {
            if (key != effect)
                return;
            // Both handlers are removed before the callback runs. Until this effect finishes, they
            // stay attached to the counter.
            indicator.OnAnimationStep -= OnStep;
            indicator.OnAnimationFinish -= OnFinish;
            onFinalHit?.Invoke();
        }
    }

    public static void DespawnParticleEffect(IDropAnimation effect)
    {
        if (!IsAlive(effect) || effect.Settings == null)
            return;
        // How an effect ends depends on how it was spawned: a clone is destroyed and a pooled one
        // goes back. An object played with DoNotInstantiate is left as it is.
        if (effect.Settings.Pooling == PoolingMode.NotPooled)
            Destroy(effect.SceneObject);
        else if (effect.Settings.Pooling == PoolingMode.Pooled && Instance != null && Pools.Find(Instance.poolName) is { } pool)
            pool.Despawn(effect.SceneObject);
    }

    /// <summary>Shows one change of the inventory.</summary>
    public void OnItemUpdate(int id, double count, SceneObject source, DisplayType type, bool isFirst)
    {
        // The absolute value lets losses through as well: -5 is shown, while -0.005 is not.
        if (type == DisplayType.Hidden || Math.Abs(count) <= SmallestShownChange || Item.Get(id) is not { } item)
            return;
        // This comes before DisplayOfGain, so a gain whose type becomes Normal here can still take
        // the effect of its category.
        if (changeDisplayOnStorageTight && PlayerItems.Current.GetStorageTight(id, count) != null)
            type = storageTightDisplay;
        if (count >= 0)
            type = DisplayOfGain(item.Settings, type, isFirst);
        // An Item carries its amount into the popup and the bare entry does not: a gain of 3 shows
        // name and amount, a gain of 1 only the name. The popup does not replace the effect below,
        // which still plays if a rule accepts Popup.
        if (count >= 0 && type == DisplayType.Popup && ItemDropInterface.instance != null)
            ItemDropInterface.instance.Show(count > 1 ? new Item(item, count) : item);
        if (type != DisplayType.DoNotShow)
            PlayParticleEffect(id, count, source, type);
        // Reached for DoNotShow too, but not for changes that the first check turned away.
        UpdateFurtherLinks(id);
    }

    protected override void WhenCreated()
    {
        Instance = this;
        Player.OnLoadFinished += OnLoadFinished;
        PlayerItems.ItemUpdatedEventEndGlobal += OnItemShown;
        PlayerItems.OnGlobalItemsUpdate += OnItemChanged;
    }

    /// <summary>
    /// Fills the pool ahead of the first use. If the player was loaded before this object
    /// subscribed, the event has already passed, so its handler is called directly unless
    /// isMapBuilt is set.
    /// </summary>
    protected override void WhenStarted()
    {
        foreach (var rule in rules)
            if (rule.Preload > 0 && Pools.Find(poolName) is { } pool)
                pool.Add(rule.Prefab, rule.Preload);
        if (Player.Current != null && Player.Current.IsLoaded && !isMapBuilt)
            OnLoadFinished(Player.Current, false);
    }

    /// <summary>
    /// The events are static and would go on calling this object after its end. The loop runs over
    /// a copy of the keys, so it does not depend on effectItems staying unchanged.
    /// </summary>
    protected override void WhenDestroyed()
    {
        Player.OnLoadFinished -= OnLoadFinished;
        PlayerItems.ItemUpdatedEventEndGlobal -= OnItemShown;
        PlayerItems.OnGlobalItemsUpdate -= OnItemChanged;
        // The pool outlives the scene, and so would the effects that play below it.
        if (Pools.Find(poolName) is { } pool)
            foreach (var effect in new List<SceneObject>(effectItems.Keys))
                if (effect != null && effect.Transform.IsChildOf(pool.Transform))
                    pool.Despawn(effect);
    }

    /// <summary>
    /// Settles the type of a gain. Only Normal gives way to the DropEffect of the category; a type
    /// that was asked for explicitly stays.
    /// </summary>
    static DisplayType DisplayOfGain(ItemDatabase.CategorySettings category, DisplayType type, bool isFirst)
    {
        if (type == DisplayType.Normal)
            type = category.DropEffect;
        // A repeated unique item is silent only if the category left the type at Normal.
        if (type == DisplayType.Normal && category.IsUnique && !isFirst)
            return DisplayType.DoNotShow;
        var areClicksBlocked = (GameCamera.GetRestrictions() & GameCamera.Restrictions.Clicks) != 0;
        // A popup becomes a Normal effect while the camera blocks clicks, except for unique items.
        // For example, Normal with the DropEffect Popup turns into Popup above and back into
        // Normal here.
        return type == DisplayType.Popup && areClicksBlocked && !category.IsUnique ? DisplayType.Normal : type;
    }

    void OnItemShown(Player player, int id, double count, SceneObject source, DisplayType type, bool isFirst)
    {
        if (player.IsCurrent)
            OnItemUpdate(id, count, source, type, isFirst);
    }

    /// <summary>
    /// Interface prefabs go below this object and world prefabs get no parent. The result is null
    /// when the rule wants a pool and none has the name poolName.
    /// </summary>
    SceneObject Spawn(Settings rule, Vector3 position)
    {
        var template = rule.Prefab;
        var parent = template.Transform is RectTransform ? Transform : null;
        // The template is returned where it stands; the position is not applied.
        if (rule.Pooling == PoolingMode.DoNotInstantiate)
            return template;
        if (rule.Pooling == PoolingMode.Pooled)
            return Pools.Find(poolName) is { } pool ? pool.Spawn(template, position, template.Transform.Rotation, parent) : null;
        var copy = template.Clone(parent);
        copy.Transform.Position = position;
        return copy;
    }

    /// <summary>
    /// Gives the particles of the effect the layer and order of the rule. A missing start point
    /// counts as interface.
    /// </summary>
    void ApplySorting(Settings rule, SceneObject effect, Transform from)
    {
        var isInWorld = from != null && from is not RectTransform;
        var layer = SortLayers.Find(isInWorld ? rule.LayerName : rule.LayerNameGUI) ?? SortLayers.Default;
        var order = isInWorld ? rule.Order : rule.OrderGUI;
        if (!isInWorld && rule.UseParentCanvasOrder)
        {
            // Without a start point the canvas above this object counts. With a canvas order of 10
            // and an additional order of 2 the particles get 12; with no canvas they keep their
            // values.
            var canvas = (from != null ? from.SceneObject : SceneObject).GetAbove<Canvas>();
            if (canvas == null)
                return;
            (layer, order) = (canvas.SortLayer, canvas.SortOrder + rule.AdditionalSortingOrder);
        }
        foreach (var particles in effect.GetAllBelow<Particles>())
            (particles.SortLayer, particles.SortOrder) = (layer, order);
    }

    /// <summary>
    /// Also drops the entries of destroyed objects, so it goes through the whole dictionary instead
    /// of stopping at the first hit. Dictionary allows Remove during enumeration in current .NET.
    /// Effects that are back in the pool keep their entry, which is why the active state is
    /// checked.
    /// </summary>
    bool HasRunningEffect(int id)
    {
        var isRunning = false;
        foreach (var (effect, item) in effectItems)
        {
            if (effect == null)
                effectItems.Remove(effect);
            else if (item == id && effect.ActiveInTree)
                isRunning = true;
        }
        return isRunning;
    }
}
