namespace Vantor.SDK;

/// <summary>The overrides with which tutorials make entities tappable or not. Each root has one for an entity, until it stops.</summary>
static class ClickableOverrides
{
    static readonly UntilStop<List<ComponentMapObjectData>> users = new((root, touched) => touched.ForEach(data => data.IsClickableReset(root)));

    /// <param name="isClickable">Null removes the override.</param>
    public static void Set(TutorialStage stage, bool? isClickable, byte priority)
    {
        var touched = users[stage.Root] ??= [];
        foreach (var data in stage.TargetMapData())
            if (isClickable is { } value)
            {
                data.IsClickableSet(stage.Root, value, priority);
                touched.AddOnce(data);
            }
            else
            {
                data.IsClickableReset(stage.Root);
                touched.Remove(data);
            }
    }
}
