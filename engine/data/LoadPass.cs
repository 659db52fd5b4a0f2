namespace Vantor.Engine;

/// <summary>
/// Collects the loaded objects, because a load also loads everything it refers to. Notifications and callbacks run only
/// when the outermost load is complete, so that no object sees another one half initialised.
/// </summary>
static class LoadPass
{
    static int depth;
    static List<(object Filled, DataNode? From)> loaded = [];

    public static void Enter() => depth++;

    /// <summary>Registers a filled object together with the node that it was read from.</summary>
    public static void Add(object filled, DataNode? from = null)
    {
        if (filled is IStored or ITemplateLoaded or DataAsset)
            loaded.Add((filled, from));
    }

    public static void Leave()
    {
        if (--depth > 0 || loaded.Count == 0)
            return;
        var complete = loaded;
        loaded = [];
        foreach (var (one, _) in complete)
            if (one is IStored stored)
                StoredFields.TellLoaded(stored);
        foreach (var (one, from) in complete)
            if (one is ITemplateLoaded template)
                Tell(template, from);
        foreach (var (one, _) in complete)
            if (one is DataAsset asset)
                asset.RunCreated();
    }

    static void Tell(ITemplateLoaded template, DataNode? from)
    {
        try
        {
            template.TemplateLoaded();
        }
        catch (FormatException e) when (from != null)
        {
            DataProblems.Report(from, e.Message);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, template);
        }
    }
}
