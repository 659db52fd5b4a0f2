namespace Vantor.SDK;

/// <summary>Puts real objects in the places of a cutscene's placeholders, so that its tracks drive them, and takes them out again.</summary>
sealed class CutsceneCast
{
    readonly Transform stage;
    readonly List<TargetInfo> targetsUsed = [];
    readonly Dictionary<SortGroup, int> sortingGroups = [];

    /// <param name="targets">Entities and scene objects.</param>
    /// <param name="paths">For each target the path of its placeholder; an empty one leaves the target alone.</param>
    public CutsceneCast(TimelinePlayer player, List<object> targets, string[] paths, int sortingOrder)
    {
        stage = player.Transform;
        var bindings = new List<BindInfo>();
        foreach (var (track, bound) in player.Outputs)
            if (ExGameObject.TryGetGameObject(bound, out var boundObject) && boundObject.Transform.IsChildOf(stage))
                bindings.Add(new BindInfo(track, PathOf(boundObject.Transform), bound.GetType()));

        for (var i = 0; i < paths.Length && i < targets.Count; i++)
            if (!string.IsNullOrEmpty(paths[i]) && EngineObject.IsAlive(targets[i]))
                Place(targets[i], paths[i], sortingOrder);

        // The targets have the names of the placeholders now, so the same paths lead to them.
        foreach (var (track, path, type) in bindings)
            if (path.Length > 0 && stage.Find(path) is { } found)
                player.SetBinding(track, type == typeof(SceneObject) ? found.SceneObject : found.SceneObject.Get(type));
    }

    /// <summary>The object at a path that has slashes or backslashes between its names, or null.</summary>
    public static Transform FindPlaceholder(Transform cutscene, string path) => cutscene.Find(path.Replace('\\', '/'));

    /// <summary>Gives the targets back all but their position: they stay where the cutscene has left them.</summary>
    public void Dismiss()
    {
        foreach (var used in targetsUsed.FindAll(used => used.Transform != null))
        {
            var target = used.Transform.SceneObject;
            target.ObjectName = used.OriginalName;
            used.Transform.SetParent(used.OriginalParent != null ? used.OriginalParent : null, true);
            used.Transform.LocalScale = used.OriginalScale;
            if (target.Get<EntityView>() is { } view)
                view.Home = null;
            // This also puts it on the map again, unless it is about to be destroyed.
            target.SetActive(false);
            target.SetActive(true);
            if (used.Animator != null)
                used.Animator.Controller = used.Controller;
        }
        foreach (var (group, order) in sortingGroups)
            if (group != null)
                group.SortOrder = order;
    }

    void Place(object target, string path, int sortingOrder)
    {
        if (FindPlaceholder(stage, path) is not { } placeholder)
        {
            EngineLog.Error("Unable to find object at path " + path, stage);
            return;
        }
        if (target is EntityBase entity)
            entity.ViewObjectCreate();
        if (!ExGameObject.TryGetGameObject(target, out var view))
        {
            EngineLog.Error("Can't create view object for " + target, stage);
            return;
        }

        var (transform, animator) = (view.Transform, view.GetBelow<Animator>(true));
        targetsUsed.Add(new TargetInfo(transform, view.ObjectName, transform.Parent, transform.LocalScale, animator, animator != null ? animator.Controller : null));
        if (view.GetBelow<SortGroup>() is { } group && sortingGroups.TryAdd(group, group.SortOrder))
            group.SortOrder = sortingOrder;
        if (animator != null)
            animator.Controller = null;
        // The game may be saved during the cutscene.
        if (view.Get<EntityView>() is { } entityView)
            entityView.Home = transform.Parent;
        transform.SetParent(placeholder.Parent, true);
        (transform.Position, transform.LocalScale, view.ObjectName) = (placeholder.Position, placeholder.LocalScale, placeholder.ObjectName);
        EngineObject.DestroyNow(placeholder.SceneObject);
    }

    string PathOf(Transform below) => below == stage ? "" : below.Parent == stage ? below.ObjectName : $"{PathOf(below.Parent)}/{below.ObjectName}";

    sealed record BindInfo(Track Source, string Path, Type SourceTargetType);

    sealed record TargetInfo(Transform Transform, string OriginalName, Transform OriginalParent, Vector3 OriginalScale, Animator Animator, AnimController Controller);
}
