namespace Vantor.SDK;

/// <summary>Shows a copy of a bound portrait template as its child: `BindCharacterPortrait: { Prefab: { owner: UIActiveQuest, key: QuestGiver } }`.</summary>
public class BindCharacterPortrait : SceneComponent
{
    public BoundValue<SceneObject> Prefab = new();

    [Description("whether Anchor and the offsets place the portrait; otherwise the template's own position does")]
    public bool Reposition;

    [Description("the part of the portrait's size by which it is moved back")]
    public Vector2 Anchor = new(0, 1);

    public Vector2 Offset;

    [Description("a further move, as a multiple of the one that Anchor causes")]
    public Vector2 OffsetRelative;

    public float Scale = 1;

    SceneObject currentView;

    /// <summary>A character whose entity type has a template for the interface is shown with that one.</summary>
    public void Set(SceneObject template)
    {
        DestroyCurrentView();
        if (template == null)
            return;
        var character = CharacterPrefabs.Instance == null ? null : CharacterPrefabs.Instance.GetFromPrefab(template);
        var source = character != null && character.GetDBComponent<GUIPrefabData>() is { } data && data.GUIPrefab != null ? data.GUIPrefab : template;
        currentView = source.Clone(Transform, active: true);
        var view = currentView.Transform;
        view.LocalScale = source.Transform.LocalScale * Scale;
        if (Reposition && view is RectTransform rect)
        {
            var shift = -Anchor * rect.Rect.Size * new Vector2(view.LocalScale.X, view.LocalScale.Y);
            rect.AnchoredPosition = Offset + shift + shift * OffsetRelative;
        }
        else if (view is RectTransform anchored)
            anchored.AnchoredPosition *= Scale;
        else
            view.LocalPosition = source.Transform.LocalPosition * Scale;
    }

    public void DestroyCurrentView()
    {
        if (currentView != null)
        {
            currentView.SetActive(false);
            Destroy(currentView);
        }
        currentView = null;
    }

    protected override void WhenEnabled()
    {
        Prefab.OnValueChanged += TrackChanges;
        TrackChanges();
    }

    protected override void WhenDisabled()
    {
        Prefab.OnValueChanged -= TrackChanges;
        Prefab.Release();
        DestroyCurrentView();
    }

    void TrackChanges() => Set(Prefab.Value);
}
