namespace Vantor.Samples;

/// <summary>Tells its animator when the finger is on it.</summary>
public sealed class PressSample : SceneComponent, IPointerDown, IPointerUp
{
    public void OnPointerDown(PointerEvent data) => SceneObject.Get<Animator>().SetBool("IsSelected", true);
    public void OnPointerUp(PointerEvent data) => SceneObject.Get<Animator>().SetBool("IsSelected", false);
}
