/*
 * Holds the settings for one stretch of driving: VehicleController reads them in each step to
 * turn, accelerate or brake, and to test whether the point is reached.
 */
namespace Vantor.Game;

/// <summary>A point of a path, and how a vehicle drives towards it. A vehicle takes 100 steps a second.</summary>
public class VehiclePathPoint
{
    [Stored] string name;
    [Stored, Description("the object whose position it is")] Transform target;
    /// <summary>
    /// The sign only selects reverse, and the size is the speed aimed at. At 5 a step covers 5 *
    /// 0.001 = 0.005 cells, which makes half a cell in 100 steps.
    /// </summary>
    [Stored, Description("in tenths of a cell a second; below 0 the vehicle reverses")] float speed = 5;
    [Stored, Description("the change of speed in each step, up or down")] float accelerate = 1;
    [Stored, Description("the sharpest turn, in thousandths of a radian a step")] float angleAccelerate = 10;
    [Stored, Description("the vehicle turns as sharply at any speed, even standing")] bool independent;
    /// <summary>
    /// At speed 5 with the defaults, the turn is at most min(10, 5 * 1) * 0.001 = 0.005 radians a
    /// step; at speed 0 it is none.
    /// </summary>
    [Stored, Description("otherwise its turn is also limited to its speed times this")] float angleFromSpeed = 1;
    [Stored, Description("a vehicle that is too fast brakes without steering")] bool useHardBreaking;
    [Stored, Description("how quickly the vehicle moves the way it faces; a low value lets it drift")] float hardControl = 10;
    [Stored, Description("the distance at which the point is reached")] float tolerance = 0.5f;
    /// <summary>
    /// Counted in steps, 2 * 100 = 200, so a sped-up vehicle uses it up in less time.
    /// </summary>
    [Stored, Description("the seconds after which it counts as reached anyway")] float limit = 2;

    public string Name => !string.IsNullOrWhiteSpace(name) ? name : target == null ? "Empty" : target.ObjectName;
    public Transform Target => target;
    public float Speed => speed;
    public float Accelerate => accelerate;
    public float Breaking => accelerate;
    public float AngleAccelerate => angleAccelerate;
    public bool Independent => independent;
    public bool dependent => !independent;
    public float AngleFromSpeed => angleFromSpeed;
    public bool UseHardBreaking => useHardBreaking;
    public float HardControl => hardControl;
    public float Tolerance => tolerance;
    public float Limit => limit;
}
