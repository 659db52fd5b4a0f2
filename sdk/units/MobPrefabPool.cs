namespace Vantor.SDK;

/// <summary>
/// Shows a character in a window: one display copy of its template at a time, with a looping animation, perhaps recoloured. Copies that
/// are no longer shown wait in a pool that all holders share.
/// </summary>
public class MobPrefabPool : SceneComponent
{
    public const int LayerUI = 5;

    const float StartDelay = 0.1f;

    /// <summary>The parked copies. They are found by their template, because a figure and a portrait may have the same name.</summary>
    static readonly List<(SceneObject Template, SceneObject Copy)> prefabPool = [];

    [Stored, Description("where copies are placed; without it, the holder's own object")]
    Transform prefabParent;

    [Stored, Description("shown when the holder is created")]
    SceneObject prefabDefault;

    [Stored] StringHashed firstAnimation = new();

    [Stored, Description("the copy is parked while the holder is switched off")]
    bool autoDespawn = true;

    [Stored, Description("new copies keep the layers of their template")]
    bool dontApplyUILayer;

    [Stored, Description("seconds in which one animation fades into the next")]
    float animationTransitionTime = 0.1f;

    StringHashed currentAnimation;
    MaterialCache[] materialSwaps;
    ShaderBlockProperty recolorProperty;
    SceneObject lastUsed, currentTemplate;
    Coroutine delayedStart, animationRoutine;

    public SceneObject PrefabDefault => prefabDefault;
    public StringHashed FirstAnimation => firstAnimation;

    /// <summary>The copy that is shown, or null.</summary>
    public SceneObject CurrentPrefab { get; set; }

    public static void ResetPrefabPool() => prefabPool.Clear();

    /// <summary>Returns an active display copy of the template below the parent, taken from the pool when possible.</summary>
    public static SceneObject InstantiateProcessed(SceneObject template, Transform parent, bool dontApplyUILayer = false, bool dontChangeTransform = false)
    {
        var copy = TakeParked(template);
        if (copy == null)
            copy = MakeDisplayCopy(template, parent, dontApplyUILayer);
        copy.Transform.SetParent(parent, keepWorld: false);
        copy.Transform.LocalPosition = Vector3.Zero;
        if (!dontChangeTransform)
        {
            copy.Transform.LocalScale = DisplayScale(copy);
            copy.Transform.LocalRotation = Quaternion.Identity;
        }
        copy.SetActive(true);
        return copy;
    }

    /// <summary>Disables the object's first component of a kind. Returns false when it has none.</summary>
    public static bool DeactivateComponent<T>(SceneObject target) where T : SceneComponent
    {
        var component = target.Get<T>();
        if (component != null)
            component.Enabled = false;
        return component != null;
    }

    public SceneObject Init(SceneObject template) => Init(template, firstAnimation, false);

    /// <summary>Shows the template and returns the copy. Without a template the present copy stays and the result is null.</summary>
    public SceneObject Init(SceneObject template, string animation, bool loopAnimation)
    {
        (currentAnimation, lastUsed) = (animation, template);
        this.StopCoroutine(ref delayedStart);
        if (template == null)
            return null;
        CurrentPrefab = Pull(template);
        if (loopAnimation)
            LoopSingleAnimation(currentAnimation);
        else
            RestartClickerAnim(null);
        return CurrentPrefab;
    }

    /// <summary>Returns the copy to show for a template. Another copy that is shown now is parked.</summary>
    public SceneObject Pull(SceneObject template)
    {
        if (CurrentPrefab != null && currentTemplate == template)
            return CurrentPrefab;
        Push();
        currentTemplate = template;
        return InstantiateProcessed(template, prefabParent != null ? prefabParent : Transform, dontApplyUILayer);
    }

    /// <summary>Parks the copy that is shown.</summary>
    public void Push()
    {
        if (CurrentPrefab == null)
            return;
        this.StopCoroutine(ref animationRoutine);
        RestoreColor();
        prefabPool.Add((currentTemplate, CurrentPrefab));
        CurrentPrefab.SetActive(false);
        CurrentPrefab = null;
    }

    /// <summary>Starts the idle loop again, with that animation or else the present one.</summary>
    public void RestartClickerAnim(StringHashed customStartAnimation)
    {
        if (CurrentPrefab != null && IsActiveAndEnabled)
            UnitAppearance.StartAnimationLoop(CurrentPrefab.Get<UnitAppearance>(), this, ref animationRoutine,
                customStartAnimation is { IsDefined: true } ? customStartAnimation : currentAnimation, animationTransitionTime);
    }

    /// <summary>Repeats one state of the copy's animator. A copy without an appearance, such as a portrait, fades to it once.</summary>
    public void LoopSingleAnimation(StringHashed animation)
    {
        currentAnimation = animation;
        if (CurrentPrefab == null || !IsActiveAndEnabled)
            return;
        if (CurrentPrefab.Get<UnitAppearance>() is var appearance && appearance != null)
            UnitAppearance.StartSingleAnimationLoop(appearance, this, ref animationRoutine, animation, animationTransitionTime);
        else
            RestartClickerAnim(animation);
    }

    public void Deinit()
    {
        Push();
        lastUsed = null;
    }

    /// <summary>Parks the copy and moves it below another parent.</summary>
    public void Deinit(Transform newParent)
    {
        var shown = CurrentPrefab;
        Deinit();
        if (shown != null && newParent != null)
            shown.Transform.SetParent(newParent, keepWorld: false);
    }

    /// <summary>Gives every picture of the copy the material.</summary>
    public void ReColor(Material material)
    {
        if (CurrentPrefab == null)
            return;
        materialSwaps ??= MaterialCache.Get([.. CurrentPrefab.GetAllBelow<SpritePainter>(true), .. CurrentPrefab.GetAllBelow<Image>(true)]);
        if (materialSwaps.Length == 0 && recolorProperty == null)
            recolorProperty = CurrentPrefab.GetBelow<ShaderBlockProperty>();
        foreach (var swap in materialSwaps)
            swap.Set(material);
        if (recolorProperty != null)
            recolorProperty.Toggle(material != Materials.Get(MaterialType.Sprite));
    }

    public void RestoreColor()
    {
        foreach (var swap in materialSwaps ?? [])
            swap.Restore();
        if (recolorProperty != null)
            recolorProperty.Deactivate();
        (materialSwaps, recolorProperty) = (null, null);
    }

    protected override void WhenCreated()
    {
        if (prefabDefault == null || CurrentPrefab != null)
            return;
        if (!autoDespawn)
        {
            Init(prefabDefault);
            return;
        }
        lastUsed = prefabDefault;
        delayedStart = this.CallTimeout(() =>
        {
            delayedStart = null;
            WhenEnabled();
        }, StartDelay);
    }

    protected override void WhenEnabled()
    {
        if (delayedStart != null)
            return;
        if (autoDespawn && CurrentPrefab == null && lastUsed != null)
            Init(lastUsed);
        RestartClickerAnim(null);
    }

    protected override void WhenDisabled()
    {
        this.StopCoroutine(ref delayedStart);
        if (autoDespawn)
            Push();
    }

    static Vector3 DisplayScale(SceneObject copy)
    {
        if (copy.Get<UnitAppearance>() == null)
            return Vector3.One;
        var config = copy.Get<UnitAppearanceConfig>();
        return config == null ? new(-1, 1, 1) : new Vector3(config.IsInvertedHorizontal ? 1 : -1, 1, 1) / config.Height;
    }

    static SceneObject TakeParked(SceneObject template)
    {
        // Parked copies are destroyed with their scene.
        prefabPool.RemoveAll(static parked => parked.Copy == null);
        var index = prefabPool.FindLastIndex(parked => parked.Template == template);
        if (index < 0)
            return null;
        var copy = prefabPool[index].Copy;
        prefabPool.RemoveAt(index);
        return copy;
    }

    static SceneObject MakeDisplayCopy(SceneObject template, Transform parent, bool dontApplyUILayer)
    {
        var copy = template.Clone(parent, active: false);
        copy.ObjectName = template.ObjectName;
        DeactivateComponent<UnitAppearance>(copy);
        DeactivateComponent<NavAgent>(copy);
        DeactivateComponent<HitBox>(copy);
        foreach (var component in copy.GetAll<SceneComponent>())
            if (component is IDisableInGUI)
                component.Enabled = false;
        if (copy.GetBelow<Billboard>(true) is var billboard && billboard != null)
        {
            billboard.Transform.LocalRotation = Quaternion.Identity;
            billboard.Enabled = false;
        }
        if (!dontApplyUILayer)
            copy.SetLayerOfTree(LayerUI);
        return copy;
    }

    /// <summary>Remembers the material of one picture while it is recoloured.</summary>
    public class MaterialCache(SceneComponent component)
    {
        public SceneComponent Component => component;
        public Material OriginalMaterial { get; } = MaterialOf(component);

        public static MaterialCache[] Get(SceneComponent[] components) => Array.ConvertAll(components, static one => new MaterialCache(one));

        /// <summary>Returns whether the material changed.</summary>
        public bool Set(Material material)
        {
            if (MaterialOf(component) == material)
                return false;
            if (component is Image image)
                image.Material = material;
            else if (component is SpritePainter painter)
                painter.SharedMaterial = material;
            return component is Image or SpritePainter;
        }

        public bool Restore() => Set(OriginalMaterial);

        static Material MaterialOf(SceneComponent picture) => picture switch
        {
            Image image => image.Material,
            SpritePainter painter => painter.SharedMaterial,
            _ => null,
        };
    }
}
