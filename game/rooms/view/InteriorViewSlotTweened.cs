namespace Vantor.Game;

/// <summary>A slot that glows, grows and slides when its part appears or is previewed.</summary>
public class InteriorViewSlotTweened : InteriorViewSlot
{
    [Stored] Color defaultColor = Color.White;
    [Stored] SpriteMode defaultMode;
    [Stored] MoveTween[] position = [];
    [Stored] ScaleTween[] scale = [];
    [Stored] ColorTween[] color = [];

    Vector2 savedPosition;

    public override void Init(Transform _root, RoomSlot _slot)
    {
        base.Init(_root, _slot);
        StopEffect();
    }

    public override bool SetPart(Sprite _image, ItemPart _itemPart, ItemDisplayMode _mode)
    {
        StopEffect();
        if (!base.SetPart(_image, _itemPart, _mode))
            return false;
        savedPosition = rectTransform.AnchoredPosition;
        if (_mode != ItemDisplayMode.normal)
            PlayEffect(_mode == ItemDisplayMode.buildPreview ? RoomDatabase.effects.buildPreview : RoomDatabase.effects.cleanPreview);
        return true;
    }

    public override bool AnimatePart(Sprite _image, ItemPart _itemPart, SlotEffects.AppearEffect _appearEffect)
    {
        if (!SetPart(_image, _itemPart, ItemDisplayMode.normal))
            return false;
        if (_appearEffect != null)
            StartCoroutine(Appear(_appearEffect));
        return true;
    }

    protected override void WhenDisabled()
    {
        StopEffect();
        if (rectTransform != null)
            rectTransform.AnchoredPosition = savedPosition;
    }

    IEnumerator Appear(SlotEffects.AppearEffect effect)
    {
        foreach (var settings in effect.effectOrder)
        {
            PlayEffect(settings);
            yield return Yield.Seconds(settings.duration);
        }
    }

    void StopEffect()
    {
        ResetTweens();
        StopAllCoroutines();
    }

    void ResetTweens()
    {
        foreach (var tween in color)
        {
            (tween.value, tween.Enabled) = (defaultColor, false);
            SwapMaterial(tween, defaultMode);
        }
        foreach (var tween in scale)
            (tween.value, tween.Enabled) = (Vector3.One, false);
        foreach (var tween in position)
            (tween.value, tween.Enabled) = (new Vector3(savedPosition, 0), false);
    }

    void PlayEffect(SlotEffects.Settings settings)
    {
        ResetTweens();
        foreach (var tween in settings.useColors ? color : [])
        {
            (tween.from, tween.to, tween.CycleDelay) = (settings.startColor, settings.endColor, settings.cycleDelay);
            SwapMaterial(tween, settings.mode);
            Play(tween, TweenStyle.PingPong, settings.duration);
        }
        foreach (var tween in settings.useSize ? scale : [])
        {
            // A depth scale of 0 would leave the transform without an inverse.
            (tween.from, tween.to) = (Vector3.One, new Vector3(settings.size, 1));
            Play(tween, TweenStyle.Once, settings.duration);
        }
        foreach (var tween in settings.useSlide ? position : [])
        {
            (tween.from, tween.to) = (new Vector3(savedPosition + settings.slide, 0), new Vector3(savedPosition, 0));
            Play(tween, TweenStyle.Once, settings.duration);
        }
    }

    static void Play(TweenBase tween, TweenStyle style, float duration)
    {
        (tween.Style, tween.Duration) = (style, duration);
        tween.ResetToBeginning();
        tween.PlayForward();
    }

    static void SwapMaterial(ColorTween tween, SpriteMode mode)
    {
        var picture = tween.SceneObject.Get<Image>();
        picture.Material = Materials.Swap(picture.Material, mode);
    }
}
