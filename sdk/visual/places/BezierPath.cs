namespace Vantor.SDK;

/// <summary>A path through several points. If designers list none, the children are used.</summary>
public class BezierPath : SceneComponent, ITemplateLoaded
{
    [StoredAs("nodes"), Description("the points of the path; left empty, the children")] public Transform[] Nodes = [];

    public Color color = Color.White;

    public int Count => Nodes.Length;

    public Vector3 this[int _index] => Nodes[_index].Position;

    public Transform[] ReverseNodes()
    {
        var reverse = (Transform[])Nodes.Clone();
        Array.Reverse(reverse);
        return reverse;
    }

    /// <summary>Uses the children as the points, in their order.</summary>
    public void Reset()
    {
        Nodes = new Transform[Transform.ChildCount];
        for (var i = 0; i < Nodes.Length; i++)
            Nodes[i] = Transform.Child(i);
    }

    void ITemplateLoaded.TemplateLoaded()
    {
        if (Nodes.Length == 0)
            Reset();
    }
}
