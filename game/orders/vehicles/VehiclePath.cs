namespace Vantor.Game;

/// <summary>A way for a vehicle: two or more points, or a timeline that moves it.</summary>
public class VehiclePath : SceneComponent
{
    [Stored, Description("in driving order; the first is the start")]
    VehiclePathPoint[] points = [];

    [Stored, Description("a timeline vehicle plays this instead of driving along the points")]
    Timeline timelineAnimation;

    [Stored, Description("the whole seconds that the way takes; a vehicle sets out for home this long before it is due")]
    long timeForRoute;

    public VehiclePathPoint[] Points => points;
    public Timeline TimelineAnimation => timelineAnimation;
    public bool IsTimeline => timelineAnimation != null;
    public long TimeForRoute => IsTimeline ? (long)timelineAnimation.Duration : timeForRoute;
}
