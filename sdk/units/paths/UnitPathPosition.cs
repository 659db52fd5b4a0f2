namespace Vantor.SDK;

/// <summary>A waypoint: a rectangle on the ground in which walkers rest.</summary>
public class UnitPathPosition : SceneComponent
{
    [Description("along its own x and z, around its position")]
    public Vector2 Size = Vector2.One;

    [Description("the least and the most seconds that a walker rests here")]
    public FloatPair Wait = new(2, 4.5f);

    [Description("the chance in percent that an arriving walker plays one of the States")]
    public byte StateChance;

    [Description("the animations that an arriving walker may play")] public UnitPath.AnimationState[] States = [];

    /// <summary>How many walkers have reserved it.</summary>
    [NonSerialized] public int Users;

    public Vector3 Center => Transform.Position;

    public Vector3 GetRandomPoint(bool local = false, Transform target = null) => GetPoint(local, target, Size.RandomXZ(-0.5f, 0.5f));

    /// <summary>Returns the offset as a world point. With <paramref name="local"/>, it is in the space of the target, or else unchanged.</summary>
    public Vector3 GetPoint(bool local, Transform target, Vector3 offset)
    {
        if (!local)
            return Transform.ToWorld(offset);
        return target == null ? offset : target.ToLocal(Transform.ToWorld(offset));
    }
}
