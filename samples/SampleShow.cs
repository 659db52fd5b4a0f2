namespace Vantor.Samples;

/// <summary>Shows the player where a thing of the sample is.</summary>
public sealed class SampleShow : SceneComponent
{
    public SceneObject Target;

    public void Show() => GameCamera.Instance.ShowObject(this, Target);
}
