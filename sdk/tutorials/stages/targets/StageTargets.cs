namespace Vantor.SDK;

/// <summary>Ways to read the targets of a stage. Missing and destroyed targets are skipped.</summary>
public static class StageTargets
{
    public static bool Exists(EntityBase entity) => entity != null && !entity.IsDestroyed;

    public static float HeightOf(EntityBase entity) => entity.GetData<ComponentMapObjectData>() is { } map ? map.MapSize.Y : 0;

    /// <summary>The views of the entity targets that have one.</summary>
    public static List<SceneObject> TargetViews(this TutorialStage stage)
    {
        var views = new List<SceneObject>();
        foreach (var entity in stage.Targets)
            if (Exists(entity) && entity.GetGameObject() is var view && view != null)
                views.Add(view);
        return views;
    }

    /// <summary>The views of the entity targets, followed by the interface targets.</summary>
    public static List<SceneObject> TargetObjects(this TutorialStage stage) => [.. stage.TargetViews(), .. stage.UITargets.FindAll(target => target != null)];

    /// <summary>The map-object data of the entity targets that have it.</summary>
    public static List<ComponentMapObjectData> TargetMapData(this TutorialStage stage)
    {
        var all = new List<ComponentMapObjectData>();
        foreach (var entity in stage.Targets)
            if (Exists(entity) && entity.GetData<ComponentMapObjectData>() is { } data)
                all.Add(data);
        return all;
    }

    /// <summary>The first animator in each target. A target without one is logged.</summary>
    public static IEnumerable<Animator> TargetAnimators(this TutorialStage stage)
    {
        foreach (var target in stage.TargetObjects())
            if (target.GetBelow<Animator>() is { } animator)
                yield return animator;
            else
                EngineLog.Warning($"Object {target.ObjectName} does not have animator components!", stage);
    }
}
