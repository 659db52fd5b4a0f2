namespace Vantor.SDK;

/// <summary>Arrows that point at things. Each owner has at most one.</summary>
public static class FloatingGUI
{
    const string Arrow = "world/arrow";

    static readonly Dictionary<object, (SceneObject Shown, Transform Target)> elements = new(ReferenceEqualityComparer.Instance);

    public static bool DoesExists(object owner) => elements.ContainsKey(owner);

    /// <summary>What the owner's arrow points at, or null.</summary>
    public static Transform GetTarget(object owner) => elements.GetOrDefault(owner).Target;

    /// <summary>Takes an offset in shares of the object's size to one in the world; unchanged when the size is unknown.</summary>
    public static Vector3 GetRelativeOffset(object target, Vector3 offset)
    {
        var sized = target as ISizeDefine ?? (ExGameObject.TryGetGameObject(target, out var shown) ? shown.Get<ISizeDefine>() : null);
        return sized == null ? offset : new Vector3(0, sized.Size.Y / 2, 0) + offset * sized.Size * 0.5f;
    }

    public static void ArrowShow(object owner, Transform target, Vector3 offset, float rotation)
    {
        Hide(owner);
        if (target == null || AssetStore.Load<SceneObject>(Arrow) is not { } template)
            return;
        var arrow = template.Clone(target);
        arrow.Transform.LocalPosition = offset;
        arrow.Transform.Turn(new(0, 0, rotation));
        elements[owner] = (arrow, target);
    }

    public static void SetVisible(object owner, bool isVisible)
    {
        if (elements.GetOrDefault(owner).Shown is var shown && shown != null)
            shown.SetActive(isVisible);
    }

    public static void Hide(object owner)
    {
        if (elements.Remove(owner, out var element))
            EngineObject.Destroy(element.Shown);
    }
}
