/*
 * Fades an Image by letting a FloatLinearTweener write the alpha of its colour. WhenCreated finds
 * both components and notes the alpha of the design as the shown level; after that, DoShow and
 * DoHide both go through Fade. Only a finished fade out reaches Hidden, which disables the image
 * and raises OnHidden.
 */
namespace Vantor.SDK;

/// <summary>Fades a picture in and out, and deactivates it while it is hidden.</summary>
[Needs(typeof(FloatLinearTweener))]
public class ShowHidePanel : SceneComponent
{
    [Description("those of its own object if not set")]
    public Image Image;
    public FloatLinearTweener Alpha;

    float visibleAlpha;

    /// <summary>A fade out has ended.</summary>
    public event Action OnHidden;

    /// <summary>
    /// Also true if the tweener stopped being active during a fade out, when Hidden may not have
    /// run and the image is still enabled.
    /// </summary>
    public bool IsHidden => !Image.Enabled || (Alpha.to == 0 && (Alpha.done || !Alpha.IsActiveAndEnabled));

    public bool IsFullyShown => Image.Enabled && Image.Color.A >= visibleAlpha;

    /// <param name="_speed">The change of alpha per second.</param>
    public void SetVisible(bool _visible, float _speed)
    {
        if (_visible)
            DoShow(_speed);
        else
            DoHide(_speed);
    }

    public void DoShow(float _speed)
    {
        Image.Enabled = true;
        Fade(visibleAlpha, _speed, null);
    }

    public void DoHide(float _speed)
    {
        if (Image.Enabled)
            Fade(0, _speed, Hidden);
    }

    protected override void WhenCreated()
    {
        if (Image == null)
            Image = SceneObject.Get<Image>();
        if (Alpha == null)
            Alpha = SceneObject.Get<FloatLinearTweener>();
        // Read before Apply(0) below; otherwise an image that starts disabled would have 0 as its
        // shown alpha.
        visibleAlpha = Image.Color.A;
        if (!Image.Enabled)
            Apply(0);
        Alpha.value = Image.Color.A;
    }

    void Fade(float to, float speed, Tweener.EventHandler onFinished)
    {
        // Starts from the tweener's current value, so a fade that is reversed halfway continues
        // from there without a jump.
        Alpha.Set(Alpha.value, Alpha.value, to, speed, speed, Apply, onFinished);
        Alpha.ResetToBeginning();
        Alpha.PlayForward();
    }

    void Apply(float alpha) => Image.Color = Image.Color with { A = alpha };

    void Hidden(bool _)
    {
        Image.Enabled = false;
        OnHidden?.Invoke();
    }
}
