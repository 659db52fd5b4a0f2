/*
 * Examines the game's content without playing it and reports save keys used twice, play-once
 * tutorials without a key, and stage settings that lead nowhere. Run compares the keys in one pass
 * over the assets, then hands the stages to ProblemsOf, which knows a few stage classes and yields
 * nothing for others. Interface paths are followed name by name through IsInAnyScene, Leads and
 * FindSpawned.
 */
namespace Vantor.SDK;

/// <summary>Finds lessons that would play again and again, and stages that would find nothing.</summary>
sealed class TutorialCheck : ContentCheck
{
    public override string Rule => "A tutorial that plays once has a save key of its own, and every path and jump of a stage leads somewhere.";

    public override void Run(ContentReport report)
    {
        var namesByKey = new Dictionary<string, string>();
        // TryAdd comes last in the condition, so empty keys are not stored and the first template
        // with a key keeps it. If A, B and C share one, B and C are reported, both naming A.
        foreach (var (path, asset) in report.Assets)
            if (asset is SceneObject template && template.Get<Tutorial>() is { SavegameKey: { Length: > 0 } key } lesson && !namesByKey.TryAdd(key, path))
                report.Add(path, lesson, nameof(Tutorial.SavegameKey), $"{namesByKey[key]} has the same save key '{key}'");
        report.ForEach<Tutorial>((path, lesson) =>
        {
            // Play counts are kept under the save key, and Tutorials.Serialize leaves out an empty
            // one, so the count would not be saved.
            if (lesson.AutoStart == Tutorial.AutoStartType.Once && string.IsNullOrEmpty(lesson.SavegameKey))
                report.Add(path, lesson, nameof(Tutorial.AutoStart), "a tutorial that plays once needs a SavegameKey");
        });
        report.ForEach<TutorialStage>((path, stage) =>
        {
            foreach (var problem in ProblemsOf(stage, report))
                report.Add(path, stage, "", problem);
        });
    }

    static IEnumerable<string> ProblemsOf(TutorialStage stage, ContentReport report)
    {
        switch (stage)
        {
            case TutorialActionSetUITarget select:
                foreach (var path in select.Paths)
                    if (!IsInAnyScene((path ?? "").Split('/'), report))
                        yield return $"no scene has an object at '{path}'";
                break;
            case TutorialActionPlayCutscene cutscene when cutscene.Target != null:
                foreach (var path in cutscene.EndTargetPositions)
                    if (!string.IsNullOrEmpty(path) && CutsceneCast.FindPlaceholder(cutscene.Target.Transform, path) == null)
                        yield return $"the cutscene has no placeholder '{path}'";
                break;
            case TutorialActionGoTo { label.Length: 0 } jump when jump.Target == null:
                yield return "this jump has no target";
                break;
            case TutorialActionTargetsStore { Slot: < 0 or >= TutorialActionTargetsStore.StoreSize }:
                yield return $"the slots are 0 to {TutorialActionTargetsStore.StoreSize - 1}";
                break;
        }
    }

    /// <summary>A lesson does not say in which scene it plays, so any will do.</summary>
    static bool IsInAnyScene(string[] names, ContentReport report)
    {
        // The first name may be the scene's root itself: in a scene called Main, Main/Shop/Buy is
        // searched as Shop, then Buy. In another scene the search starts with Main.
        foreach (var (_, asset) in report.Assets)
            if (asset is SceneObject { Transform: not RectTransform } scene && Leads(scene, names.AsSpan(names[0] == scene.ObjectName ? 1 : 0)))
                return true;
        return false;
    }

    static bool Leads(SceneObject from, ReadOnlySpan<string> names)
    {
        if (names.IsEmpty)
            return true;
        // A real child wins over a template, and the template is not tried if the rest of the path
        // then fails. A lookup that returns its own starting object counts as not found.
        var next = from.Transform.Find(names[0]) is { } child ? child.SceneObject : FindSpawned(from, names[0]);
        return next != null && next != from && Leads(next, names[1..]);
    }

    /// <summary>Windows and cells are not children yet: they are copied from the templates that a component of their parent names.</summary>
    static SceneObject FindSpawned(SceneObject parent, string name)
    {
        foreach (var component in parent.GetAll<SceneComponent>())
            foreach (var field in StoredFields.Of(component.GetType()))
                foreach (var value in field.Get(component) as IList ?? new[] { field.Get(component) })
                    if (value is EngineObject && ExGameObject.TryGetGameObject(value, out var template) && template.Transform.Parent == null
                        && template.ObjectName == name)
                        return template;
        return null;
    }
}
