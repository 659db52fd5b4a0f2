/*
 * Holds the driving values of one path, which come from stored fields or, for a path that Detour
 * lays during play, from the constructor.
 */
namespace Vantor.Game;

/// <summary>How a vehicle drives one path of a route.</summary>
public class PathSettings
{
    [Stored, Description("its children are the waypoints")] Transform path;
    [Stored, Description("the vehicle carries the reward on it")] bool rewardPath;
    /// <summary>
    /// Above zero it also makes the vehicle brake at the end of the path before.
    /// </summary>
    [Stored, Description("the seconds that the vehicle stands before it")] float startDelay;
    /// <summary>
    /// With a base speed of 2.4, a factor of 0.5 gives a top speed of 1.2.
    /// </summary>
    [Stored, Description("its top speed, as a multiple of the vehicle's own")] float speedFactor = 1;

    public PathSettings() { }

    public PathSettings(Transform path, float speedFactor, float startDelay, bool rewardPath) =>
        (this.path, this.speedFactor, this.startDelay, this.rewardPath) = (path, speedFactor, startDelay, rewardPath);

    public Transform Path => path;
    public bool RewardPath => rewardPath;
    public float StartDelay => startDelay;
    public float SpeedFactor => speedFactor;

    public override string ToString() => path == null ? "None" : path.ObjectName;
}
