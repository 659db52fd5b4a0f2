namespace Vantor.Engine;

/// <summary>A volume that rays hit. It moves, turns and scales with its object; nothing is simulated.</summary>
public abstract class HitShape : SceneComponent
{
    [Description("nothing would bounce off it; rays hit it all the same")]
    public bool IsTrigger;

    /// <summary>The box around it in the world.</summary>
    public Bounds Bounds => FindBounds();

    internal int PickingIndex = -1;

    internal abstract Bounds FindBounds();

    /// <summary>Whether the ray hits the shape, and at what distance. The distance is 0 for a ray that starts inside.</summary>
    internal abstract bool Meets(in Ray ray, out float distance);

    protected override void WhenEnabled() => Picking.Add(this);
    protected override void WhenDisabled() => Picking.Remove(this);

    /// <summary>Call when its own form has changed.</summary>
    private protected void Change<T>(ref T field, T value)
    {
        field = value;
        if (PickingIndex >= 0)
            Picking.Touch(PickingIndex);
    }
}
