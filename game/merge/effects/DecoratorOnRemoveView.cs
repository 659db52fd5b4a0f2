namespace Vantor.Game;

/// <summary>Plays an effect where a box or a bubble has left the board.</summary>
public class DecoratorOnRemoveView : UISubMergeElement
{
    [Stored, Description("the boxes or bubbles that get this effect")] List<ElementData> elementWhitelist = [];
    [Description("has no effect")] public UIBoard board;
    [Stored, Description("holds the effects; its rectangle is that of the grid")] Transform parent;
    [Stored, Description("the template of the effect, which should destroy itself")] SceneObject fallbackObject;

    readonly List<SceneObject> _animations = [];

    protected override void OnShow() => BoardView.OnElementRemoved += OnElementRemoved;

    protected override void OnHide()
    {
        BoardView.OnElementRemoved -= OnElementRemoved;
        _animations.FindAll(static effect => effect != null).ForEach(static effect => Destroy(effect));
        _animations.Clear();
    }

    void OnElementRemoved(IElement element, Vector2 position)
    {
        if (element is not AbstractElementDecorator || !elementWhitelist.Contains(element.Data) || fallbackObject == null)
            return;
        var effect = fallbackObject.Clone(parent, active: false);
        ((RectTransform)effect.Transform).AnchoredPosition = position;
        effect.SetActive(true);
        _animations.RemoveAll(static old => old == null);
        _animations.Add(effect);
    }
}
