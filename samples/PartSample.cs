namespace Vantor.Samples;

/// <summary>Shows something as long as a part of the main interface is visible.</summary>
public sealed class PartSample : SceneComponent
{
    [UIPart] public string Part = "Main";
    public SceneObject Shown;

    protected override void WhenCreated() => GUIManager.OnUIVisibilityChanged += Change;
    protected override void WhenDestroyed() => GUIManager.OnUIVisibilityChanged -= Change;

    void Change(string part, bool isVisible)
    {
        if (part == Part)
            Shown.SetActive(isVisible);
    }
}
