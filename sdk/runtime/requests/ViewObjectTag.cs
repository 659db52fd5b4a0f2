namespace Vantor.SDK;

/// <summary>The scene object that represents the sender. A built sender has at most one such tag.</summary>
public class ViewObjectTag : SenderTag<ViewObjectTag>, IObjectGetter
{
    readonly IObjectGetter getter;
    readonly SceneObject view;

    public ViewObjectTag() { }

    public ViewObjectTag(IObjectGetter _getter) => getter = _getter;

    public ViewObjectTag(SceneObject _view) => view = _view;

    public SceneObject View => getter == null ? view : getter.GetGameObject();

    public event Action OnGameObjectChanged
    {
        add
        {
            if (getter != null)
                getter.OnGameObjectChanged += value;
        }
        remove
        {
            if (getter != null)
                getter.OnGameObjectChanged -= value;
        }
    }

    public SceneObject GetGameObject() => View;
}
