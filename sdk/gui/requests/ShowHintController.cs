namespace Vantor.SDK;

/// <summary>Lets a button show a hint beside itself.</summary>
public class ShowHintController : SceneComponent
{
    [Stored] HintData data;

    [Stored, Description("that of its own object if not set")]
    Button button;

    protected override void WhenCreated()
    {
        if (button == null)
            button = SceneObject.Get<Button>();
        button.Clicks.Clear();
        button.Clicks.Add(() => GUIController.ShowHint(Transform, data));
    }
}
