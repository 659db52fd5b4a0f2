/*
 * Keeps the scene's spots by entity type and answers static lookups through the instance created
 * last. GetUnitPoints finds the entry of a type, which then draws a random spot and shifts it by a
 * random offset.
 */
namespace Vantor.Game;

/// <summary>The spots of a scene between which each type of <see cref="WalkableUnit"/> wanders.</summary>
public class WalkTargets : SceneComponent
{
    static WalkTargets instance;

    [Stored] UnitPoints[] targets = [];

    public UnitPoints[] Targets => targets;

    /// <summary>Returns null for a type without spots.</summary>
    public static UnitPoints GetUnitPoints(EntityData entityData) =>
        instance == null ? null : Array.Find(instance.targets, entry => entry.Unit == entityData && entry.Points.Length > 0);

    protected override void WhenCreated() => instance = this;

    public class UnitPoints
    {
        [Stored] EntityData unit;
        [Stored] WalkPoint[] points = [];

        public EntityData Unit => unit;

        public WalkPoint[] Points => points;

        /// <summary>
        /// Needs at least one spot, which GetUnitPoints ensures by skipping empty entries.
        /// </summary>
        public Vector3 GetRandomPoint() => points.GetRandom().Get();

        /// <summary>Prefers the spots on open land.</summary>
        public Vector3 GetRandomAvailablePoint() =>
            Array.FindAll(points, static point => AreaManager.GetArea(point.AreaIndex) is { Unlocked: true }).GetRandom()?.Get() ?? GetRandomPoint();
    }

    public class WalkPoint
    {
        [Stored] Transform point;

        [Stored, Description("how far from the spot a walk may end, along each axis")]
        float distRandom;

        public float DistRandom => distRandom;

        public string Name => point == null ? "Empty" : point.ObjectName;

        /// <summary>
        /// Judged by the centre alone, so a point from Get can still fall in a neighbouring area.
        /// </summary>
        public int AreaIndex => AreaManager.AreaGet(GetCenter());

        public Vector3 GetCenter() => point == null ? Vector3.Zero : point.Position;

        /// <summary>
        /// With distRandom 2 and a centre of (10, 0, 5), x lies between 8 and 12 and z between 3
        /// and 7; the height is kept.
        /// </summary>
        public Vector3 Get() => GetCenter() + new Vector3(Dice.Range(-distRandom, distRandom), 0, Dice.Range(-distRandom, distRandom));
    }
}
