namespace Vantor.SDK;

/// <summary>All handlers and filters of requests. Each class of requests has a collection, made when it is first used.</summary>
public abstract class RequestHandlerCollection
{
    private protected static readonly List<RequestHandlerCollection> knownCollections = [];

    // The filters of all request classes are kept here, because they are loaded before most handlers are created.
    private protected static readonly List<RequestHandlerFilter> filters = [];

    private protected RequestHandlerCollection() => knownCollections.Add(this);

    private protected abstract Type ContractType { get; }

    /// <summary>The handler that would get the request now, or null.</summary>
    public static IRequestHandler GetHandler(IRequest _request) =>
        knownCollections.Find(collection => collection.ContractType.IsAssignableFrom(_request.HandlerType))?.Choose(_request);

    public static List<IRequestHandler> GetAllHandlers()
    {
        var all = new List<IRequestHandler>();
        foreach (var collection in knownCollections)
            all.AddRange(collection.GetHandlers());
        return all;
    }

    public static void RegisterFilter(RequestHandlerFilter _filter)
    {
        if (_filter.HandleType.Type is { } type && !typeof(IRequestHandler).IsAssignableFrom(type))
            EngineLog.Error($"A request filter names {type.Name}, which handles no requests.");
        filters.Add(_filter);
        knownCollections.ForEach(collection => collection.MarkDirty());
    }

    public static void UnregisterFilter(RequestHandlerFilter _filter)
    {
        filters.Remove(_filter);
        knownCollections.ForEach(collection => collection.MarkDirty());
    }

    private protected abstract IReadOnlyList<IRequestHandler> GetHandlers();
    private protected abstract IRequestHandler Choose(IRequest request);
    private protected abstract void MarkDirty();
}
