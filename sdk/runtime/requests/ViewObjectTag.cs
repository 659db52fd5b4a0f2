namespace Vantor.SDK;

/// <summary>The scene object that shows who asked. A built sender has one at most.</summary>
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
