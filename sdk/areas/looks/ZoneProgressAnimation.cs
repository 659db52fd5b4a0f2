namespace Vantor.SDK;

/// <summary>An effect over an area whose timer runs. It is made one unit wide and deep, and stretched over the area.</summary>
public class ZoneProgressAnimation : SceneComponent
{
    /// <summary>Returns null when there is no template.</summary>
    public static T Instantiate<T>(T template, Area area) where T : ZoneProgressAnimation
    {
        if (template == null)
            return null;
        var copy = template.SceneObject.Clone(area.Transform, position: Vector3.Zero, active: true).Get<T>();
        copy.Transform.Rotation = Quaternion.Identity;
        copy.Init(area);
        return copy;
    }

    public virtual void Init(Area area)
    {
        Transform.Position = area.Center;
        Transform.LocalScale = area.Size.SetY(1);
    }

    public virtual void DestroyAnimated() => Destroy(SceneObject);
}
