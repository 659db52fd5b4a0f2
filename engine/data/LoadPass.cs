namespace Vantor.Engine;

/// <summary>
/// Collects what is loaded, for a load pulls in whatever it refers to. Only when the outermost one is complete do the
/// notices and callbacks run, so that no object ever sees another half filled.
/// </summary>
static class LoadPass
{
    static int depth;
    static List<object> loaded = [];

    public static void Enter() => depth++;

    /// <summary>An object with all its fields in place.</summary>
    public static void Add(object filled)
    {
        if (filled is IStored or ITemplateLoaded or DataAsset)
            loaded.Add(filled);
    }

    public static void Leave()
    {
        if (--depth > 0 || loaded.Count == 0)
            return;
        var complete = loaded;
        loaded = [];
        foreach (var one in complete)
            if (one is IStored stored)
                StoredFields.TellLoaded(stored);
        foreach (var one in complete)
            if (one is ITemplateLoaded template)
                Tell(template);
        foreach (var one in complete)
            if (one is DataAsset asset)
                asset.RunCreated();
    }

    static void Tell(ITemplateLoaded template)
    {
        try
        {
            template.TemplateLoaded();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, template);
        }
    }
}
