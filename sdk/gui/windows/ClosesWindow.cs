namespace Vantor.SDK;

/// <summary>Lets a button close the window that it is in.</summary>
[Needs(typeof(Button))]
public class ClosesWindow : SceneComponent
{
    protected override void WhenCreated() => SceneObject.Get<Button>().Clicks.Add(Close);

    void Close()
    {
        var window = SceneObject.GetAbove<WindowBase>();
        if (window != null)
            window.Close();
    }
}
