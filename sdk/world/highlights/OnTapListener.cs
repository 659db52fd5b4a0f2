namespace Vantor.SDK;

/// <summary>Lets designers say what a tap on an object of the world does.</summary>
public class OnTapListener : SceneComponent, IClickable
{
    public DesignerEvent OnTap = new();

    void IClickable.OnTap() => OnTap.Invoke();
}
