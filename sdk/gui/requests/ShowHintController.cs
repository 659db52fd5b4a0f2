namespace Vantor.SDK;

/// <summary>Lets a button show a hint beside itself.</summary>
public class ShowHintController : SceneComponent
{
    [Stored] HintData data;
    [Stored] Button button;

    protected override void WhenCreated()
    {
        button.Clicks.Clear();
        button.Clicks.Add(() => GUIController.ShowHint(Transform, data));
    }
}
