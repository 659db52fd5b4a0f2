namespace Vantor.SDK;

/// <summary>Bubbles of an object that come and go together.</summary>
public class BubbleGroup(BubbleNode node)
{
    readonly List<Bubble> bubbles = [];

    public bool IsShown => bubbles.Count > 0;

    /// <summary>Shows a copy of a template over the object.</summary>
    public T AddPrefab<T>(T template) where T : Bubble
    {
        var copy = template.SceneObject.Clone(node.Transform, active: true);
        if (node.SceneObject.Get<ISizeDefine>() is { } sized)
            copy.Transform.LocalPosition += new Vector3(0, sized.Size.Y, 0);
        var bubble = copy.Get<T>();
        bubble.Owner = this;
        bubbles.Add(bubble);
        return bubble;
    }

    public void Remove(float time)
    {
        foreach (var bubble in bubbles)
            if (bubble != null)
                EngineObject.Destroy(bubble.SceneObject, time);
        bubbles.Clear();
    }
}
