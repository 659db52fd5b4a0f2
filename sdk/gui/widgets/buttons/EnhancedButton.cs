/*
 * Turns pointer events into tween runs. WhenCreated looks up the settings, completes the resting
 * values and gives every tween its two ends; it has to run before UpdateScale can restore
 * anything. A press or release goes through OnPress, which runs all tweens forward or back, swaps
 * materials, plays the sound and raises OnTap. Hovering moves only the start of the scale tweens,
 * so it combines with a press. Enabling the button puts everything back to rest at once.
 */
namespace Vantor.SDK;

/// <summary>
/// Adds press feedback to a button: it shrinks, changes colour and plays a sound, as set in
/// <see cref="EnhancedButtonSettings"/> for its type.
/// </summary>
public class EnhancedButton : SceneComponent, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    /// <summary>
    /// Shared by the buttons that find no entry of their own, so it must not be modified.
    /// </summary>
    static readonly EnhancedButtonSettings.Settings defaults = new();

    [Stored, Description("the index of its entry in the button settings")]
    int buttonType;

    [Stored] ScaleTween[] scaleTweener = [];
    [Stored] ColorTween[] colorTweener = [];

    // The resting state of the tweened objects. Values that designers omit are taken from the initial state.
    [Stored, Description("the resting scale of each scale tween; left empty, its initial scale")] Vector3[] startScale = [];
    /// <summary>
    /// Matched with colourTweener by index, like startMaterial; a list that is filled in needs an
    /// element for each tween.
    /// </summary>
    [Stored, Description("the resting colour of each colour tween; left empty, its initial colour")] Color[] startColor = [];
    [Stored, Description("the resting material of each tweened picture; left empty, its initial material")] Material[] startMaterial = [];

    [Stored, Description("the colour tweens keep their own colours")]
    bool isCustom;

    EnhancedButtonSettings.Settings settings = defaults;
    MotionHandle hoverMotion;
    /// <summary>
    /// The hover factor now applied, which lies between 1 and HoverSize while hoverMotion runs.
    /// </summary>
    float hoverScale = 1;
    bool isCreated;

    /// <summary>
    /// Raised with true on press and false on release. It is also raised when the button is disabled, pressed or not.
    /// </summary>
    public event Action<bool> OnTap;

    public virtual void OnPointerDown(PointerEvent _event) => OnPress(true);

    public virtual void OnPointerUp(PointerEvent _event) => OnPress(false);

    public void OnPointerEnter(PointerEvent _event)
    {
        // A held pointer may be dragging across the button, so it does not trigger hovering. An
        // object without a Button still reacts; only a Button that is not interactable prevents
        // it.
        if (!Pointer.Held && SceneObject.Get<Button>() is not { Interactable: false })
            Hover(settings.HoverSize);
    }

    public void OnPointerExit(PointerEvent _event) => Hover(1);

    /// <summary>Restores the resting state.</summary>
    public void UpdateScale()
    {
        // A parent that is being enabled may call this before the button has stored its resting state.
        if (!isCreated)
            return;
        hoverMotion.Kill();
        // Comes before the tweens are reset, because it moves their start back to the unhovered
        // scale.
        if (hoverScale != 1)
            SetHoverScale(1);
        for (var i = scaleTweener.Length - 1; i >= 0; i--)
            if (IsThere(scaleTweener[i]))
                Rest(scaleTweener[i]).value = startScale[i];
        for (var i = colorTweener.Length - 1; i >= 0; i--)
            if (IsThere(colorTweener[i]))
            {
                // The reset alone would leave the start colour of the press, which differs from
                // the resting colour unless isCustom or the settings make them equal. ShowAtRest
                // then sets the real one.
                Rest(colorTweener[i]);
                ShowAtRest(i);
            }
    }

    public List<TweenBase> GetTweenerList() => [.. scaleTweener, .. colorTweener];

    protected override void WhenCreated()
    {
        isCreated = true;
        // Without a database or an entry for this type, the defaults stay in use.
        if (EnhancedButtonSettings.Instance != null && EnhancedButtonSettings.Instance[buttonType] is { } found)
            settings = found;
        // A null tween gets a placeholder, here and in the two lists below, so that the indices
        // keep matching.
        if (startScale.Length == 0)
            startScale = Array.ConvertAll(scaleTweener, tween => tween == null ? Vector3.One : tween.value);
        if (startColor.Length == 0)
            startColor = Array.ConvertAll(colorTweener, tween => tween == null ? Color.White : tween.value);
        if (startMaterial.Length == 0)
            startMaterial = Array.ConvertAll(colorTweener, tween => tween == null ? null : PictureOf(tween).Material);
        for (var i = scaleTweener.Length - 1; i >= 0; i--)
        {
            var tween = scaleTweener[i];
            if (tween == null)
            {
                EngineLog.Warning($"Scale Tweeened [{i}] is null", this);
                continue;
            }
            SetUp(tween);
            GiveWayAroundMiddle((RectTransform)tween.Transform);
            (tween.from, tween.to) = (startScale[i], startScale[i] * settings.PressedSize);
        }
        for (var i = colorTweener.Length - 1; i >= 0; i--)
        {
            var tween = colorTweener[i];
            if (tween == null)
            {
                EngineLog.Warning($"Color Tweeened [{i}] is null", this);
                continue;
            }
            SetUp(tween);
            if (!isCustom)
                (tween.from, tween.to) = (settings.PressedStartColor * startColor[i], settings.PressedColor * startColor[i]);
            // The handler runs after the loop, when i has already reached -1, so it needs its own
            // copy.
            var index = i;
            tween.AddFinished(() =>
            {
                // Only a finished release restores the resting look; at the end of a press the
                // pressed colour has to stay.
                if (tween.Direction < 0)
                    ShowAtRest(index);
            });
        }
    }

    protected override void WhenEnabled() => UpdateScale();

    protected override void WhenDisabled() => OnPress(false);

    void Hover(float scale)
    {
        hoverMotion.Kill();
        // Starts from the current factor, so leaving during the growth shrinks the button from the
        // size it has reached.
        if (scale != hoverScale)
            hoverMotion = Motion.Value(this, hoverScale, scale, settings.Duration, SetHoverScale);
    }

    /// <summary>Changes the size from which a press starts, and to which it returns.</summary>
    void SetHoverScale(float scale)
    {
        hoverScale = scale;
        for (var i = 0; i < scaleTweener.Length; i++)
            if (scaleTweener[i] is var tween && tween != null)
            {
                // The depth keeps its scale, and the pressed size does not change. A resting scale
                // of (2, 2, 1) with a factor of 1.1 gives (2.2, 2.2, 1).
                tween.from = startScale[i] * new Vector3(scale, scale, 1);
                // Only a tween that is idle at its start shows the new size now. One that is
                // running or held pressed keeps its value, which would otherwise jump.
                if (!tween.Enabled && tween.Factor == 0)
                    tween.value = tween.from;
            }
    }

    void OnPress(bool pressed)
    {
        for (var i = scaleTweener.Length - 1; i >= 0; i--)
            if (scaleTweener[i] != null)
                Run(scaleTweener[i], pressed);
        for (var i = colorTweener.Length - 1; i >= 0; i--)
            if (colorTweener[i] != null)
            {
                Run(colorTweener[i], pressed);
                // Only the press swaps the material. The release leaves it until its animation
                // ends and ShowAtRest puts the resting one back.
                if (pressed && settings.Mode != SpriteMode.Normal)
                    PictureOf(colorTweener[i]).Material = PressedMaterial(i);
            }
        if (pressed)
            Sound.Play(settings.PressSound);
        OnTap?.Invoke(pressed);
    }

    void SetUp(TweenBase tween)
    {
        // Keeps the tween still until Run starts it.
        tween.Enabled = false;
        tween.Method = TweenMethod.EaseInOut;
        tween.Duration = settings.Duration;
    }

    bool IsThere(TweenBase tween)
    {
        if (tween == null)
            EngineLog.Error($"[name:{SceneObject.ObjectName}]:NULL into tweener", this);
        return tween != null;
    }

    /// <summary>
    /// Derived from the resting material, not the current one, so repeated presses do not build on
    /// each other. ShowAtRest compares against this result, so equal arguments must yield an equal
    /// material.
    /// </summary>
    Material PressedMaterial(int index) => Materials.Swap(startMaterial[index], SpriteMode.Normal, settings.Mode);

    void ShowAtRest(int index)
    {
        colorTweener[index].value = startColor[index];
        // The click may have turned it grey.
        var picture = PictureOf(colorTweener[index]);
        // Replaces only the pressed material; one that other code has set during the press stays.
        if (settings.Mode != SpriteMode.Normal && picture.Material == PressedMaterial(index))
            picture.Material = startMaterial[index];
    }

    static T Rest<T>(T tween) where T : TweenBase
    {
        tween.ResetToBeginning();
        tween.Enabled = false;
        return tween;
    }

    static void Run(TweenBase tween, bool forward)
    {
        if (forward)
            tween.PlayForward();
        else
            tween.PlayReverse();
    }

    /// <summary>Centres the pivot, so that the area shrinks around its middle even when it is anchored to a corner.</summary>
    static void GiveWayAroundMiddle(RectTransform area)
    {
        // The offsets are written back after the pivot changes, so that the rectangle keeps its
        // edges.
        var (min, max) = (area.OffsetMin, area.OffsetMax);
        area.Pivot = new(0.5f);
        (area.OffsetMin, area.OffsetMax) = (min, max);
    }

    static UiPainter PictureOf(TweenBase tween) => tween.SceneObject.Get<UiPainter>();
}
