namespace Vantor.SDK;

/// <summary>
/// Makes the scene's windows from their templates, before <see cref="GUIManager"/> looks for them. Later ones lie on top, and one that
/// is listed twice takes the later place.
/// </summary>
[UpdateOrder(-20)]
public class WindowShelf : SceneComponent
{
    [Stored] List<WindowBase> Windows = [];

    protected override void WhenCreated()
    {
        for (var i = 0; i < Windows.Count; i++)
            if (Windows.LastIndexOf(Windows[i]) == i)
                Windows[i].SceneObject.Clone(Transform, active: false).SetLayerOfTree(SceneObject.Layer);
    }
}
