namespace Vantor.Game;

/// <summary>The paths that a vehicle drives for the orders of one generator.</summary>
public class TaskRoute
{
    [Stored, Id(typeof(TaskDatabase))] int taskId = -1;
    [Stored, Description("in driving order; the children of each are its waypoints")] Transform[] route = [];
    [Stored, Description("the name key of its target, if the player can move that")] string movableTarget = "";

    public string MovableTarget => movableTarget;
    public int TaskId => taskId;
    public IReadOnlyList<Transform> Route => route;
}
