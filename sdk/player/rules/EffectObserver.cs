namespace Vantor.SDK;

/// <summary>Shows its object while the player has an effect. The object must be active in the data.</summary>
public class EffectObserver : EffectView
{
    [Stored, Description("shows the object while the player does not have the effect")] bool inverted;

    protected override void Show(bool isActive) => SceneObject.SetActive(isActive != inverted);
}
