namespace Vantor.Game;

/// <summary>Knows the route for each generator of orders, and how each path is driven. A generator or path that is listed twice throws.</summary>
public class RouteManager : SceneComponent
{
    [Stored] TaskRoute[] taskRoutes = [];
    [Stored, Description("the paths before every route")] Transform[] preRoute = [];
    [Stored, Description("the paths after every route")] Transform[] postRoute = [];
    [Stored] PathSettings[] pathSettings = [];
    [Stored, Description("lays the routes to targets that were moved")] Detour detour;

    Dictionary<int, IReadOnlyList<Transform>> taskToRoute;
    Dictionary<Transform, PathSettings> pathToSettings;

    /// <exception cref="KeyNotFoundException">The generator has no route.</exception>
    public IReadOnlyList<Transform> GetTaskRoute(int taskId) =>
        (taskToRoute ??= new(Array.ConvertAll(taskRoutes, static route => KeyValuePair.Create(route.TaskId, route.Route))))[taskId];

    public List<Transform> BuildRoute(int taskId) => [.. preRoute, .. FindDetour(taskId) ?? GetTaskRoute(taskId), .. postRoute];

    /// <summary>Returns null for a path without settings.</summary>
    public PathSettings GetPathSettings(Transform path) =>
        (pathToSettings ??= new(Array.ConvertAll(pathSettings, static settings => KeyValuePair.Create(settings.Path, settings)))).GetValueOrDefault(path)
        ?? (detour == null ? null : detour.GetPathSettings(path));

    IReadOnlyList<Transform> FindDetour(int taskId) => Array.Find(taskRoutes, route => route.TaskId == taskId) is { MovableTarget.Length: > 0 } planned
        ? detour.Lay(planned.Route, DeliveryTargetPosition.Get(planned.MovableTarget))
        : null;
}
