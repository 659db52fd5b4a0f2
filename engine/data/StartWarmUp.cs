namespace Vantor.Engine;

/// <summary>Does on other threads what the first loads would otherwise do on the main thread.</summary>
public static class StartWarmUp
{
    /// <summary>Whether code is warmed up after the load. Tests switch it off to save time.</summary>
    public static bool PreparesCode { get; set; } = true;

    /// <summary>Lists the content and loads a template with its pictures and fonts. Nothing else may use the engine until the task has ended.</summary>
    public static Task LoadTemplate(string path)
    {
        Task.Run(static () => StoredClasses.HasDerived(typeof(EngineObject)));
        return Task.Run(() =>
        {
            if (AssetStore.Load<SceneObject>(path) is { } template)
                template.GetAllBelow<Text>(true).ForEach(static text => text.SizeFor(LayoutSize.Preferred, 0));
        });
    }

    /// <summary>Loads the classes that content can name and finds their stored fields. It runs none of their code, and nothing waits for it.</summary>
    public static void InspectClasses() => Task.Run(static () =>
    {
        foreach (var type in StoredClasses.Derived(typeof(EngineObject)))
        {
            _ = (StoredType.Of(type).NeverNull, StoredType.Of(type).MayBeLeftOut);
            if (type.IsSubclassOf(typeof(SceneComponent)))
                ComponentClass.Of(type);
        }
    });
}
