namespace Vantor.SDK;

/// <summary>
/// Creates the scene's windows from their templates, before <see cref="GUIManager"/> looks for them. Later windows are drawn on top, and a window
/// that is listed twice gets the later position.
/// </summary>
[UpdateOrder(-20)]
public class WindowShelf : SceneComponent
{
    [Stored, Description("the templates; later ones are drawn on top")] List<WindowBase> Windows = [];

    protected override void WhenCreated()
    {
        for (var i = 0; i < Windows.Count; i++)
            if (Windows.LastIndexOf(Windows[i]) == i)
                Windows[i].SceneObject.Clone(Transform, active: false).SetLayerOfTree(SceneObject.Layer);
    }
}
