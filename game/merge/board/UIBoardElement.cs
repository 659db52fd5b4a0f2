namespace Vantor.Game;

/// <summary>The pooled view of one piece. Its components do all the work.</summary>
public class UIBoardElement : SceneComponent
{
    [Stored, Description("they are bound in this order; left out, all that the view has")] List<UIBoardElementComponent> _viewComponents = [];

    public IElement Element { get; private set; }
    public UIBoard UIBoard { get; private set; }
    public UIElementMover Mover => GetViewComponent<UIElementMover>();

    /// <summary>Where it stands, measured from the upper left corner of the grid.</summary>
    public Vector2 Position => ((RectTransform)Transform).AnchoredPosition;

    public void Init(IElement element, UIBoard board)
    {
        if (_viewComponents.Count == 0)
            SceneObject.GetAllBelow(_viewComponents, true);
        (Element, UIBoard) = (element, board);
        foreach (var component in _viewComponents)
            component.Initialize(this);
    }

    public void Deinit()
    {
        if (Element == null)
            return;
        foreach (var component in _viewComponents)
            component.DeInitialize();
        (Element, UIBoard) = (null, null);
    }

    public T GetViewComponent<T>() where T : UIBoardElementComponent => _viewComponents.FirstOfType<T>();
}
