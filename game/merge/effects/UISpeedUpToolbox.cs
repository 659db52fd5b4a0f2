namespace Vantor.Game;

/// <summary>Floats the skipped seconds over a piece whose wait was shortened.</summary>
public class UISpeedUpToolbox : UISubMergeElement
{
    [Stored, Description("the template of the effect, which should destroy itself")] SceneObject speedUpEffect;

    protected override void OnShow() => DelayState.OnSpeedUp += OnSpeedUp;

    protected override void OnHide() => DelayState.OnSpeedUp -= OnSpeedUp;

    void OnSpeedUp(IElement element, int speedUpValue)
    {
        if (speedUpEffect == null || BoardView.ViewOf(element) == null)
            return;
        // The effect is not put below the view, which may go back to its pool.
        var effect = speedUpEffect.Clone(Transform, active: false);
        PlaceAt(effect, element);
        if (effect.GetBelow<Text>(true) is var label && label != null)
            label.text = speedUpValue == int.MaxValue ? "" : $"-{speedUpValue}";
        effect.SetActive(true);
    }
}
