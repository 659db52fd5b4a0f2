namespace Vantor.SDK;

/// <summary>The handlers of one class of requests.</summary>
public sealed class RequestHandlerCollection<T> : RequestHandlerCollection where T : class, IRequest
{
    // This is a class, because code for a list of structs is compiled only when the first request is sent.
    sealed record FilteredHandler(IRequestHandler<T> Handler, RequestHandlerFilter Filter);

    // Found in the common list, which the constructor joins, so that tests can put all static state back.
    static RequestHandlerCollection<T> instance =>
        (RequestHandlerCollection<T>)knownCollections.Find(static known => known is RequestHandlerCollection<T>) ?? new();

    readonly List<IRequestHandler<T>> registered = [];

    // Null after each change of handlers or filters.
    PriorityList<FilteredHandler> filteredHandlers;

    private protected override Type ContractType => typeof(IRequestHandler<T>);

    internal static void RegisterHandler(IRequestHandler<T> handler)
    {
        if (instance.registered.Contains(handler))
            return;
        instance.registered.Add(handler);
        instance.MarkDirty();
    }

    internal static void UnregisterHandler(IRequestHandler<T> handler)
    {
        instance.registered.Remove(handler);
        instance.MarkDirty();
    }

    /// <summary>
    /// Returns the handler that would get the request now, or null. Of the handlers that can take it, the one with the highest handle priority wins.
    /// Ties are decided by the priority of the registration or filter. After that, filters that name a class come first, then other filters, then
    /// plain registrations, each in the order of adding.
    /// </summary>
    public static IRequestHandler<T> GetHandler(T _request)
    {
        var answers = new Dictionary<IRequestHandler<T>, Delay.Priority?>();
        IRequestHandler<T> chosen = null;
        var highest = default(Delay.Priority);
        foreach (var (handler, filter) in instance.filteredHandlers ??= instance.FindCandidates())
        {
            if (!answers.TryGetValue(handler, out var answer))
                answers.Add(handler, answer = Ask(handler, _request));
            if (answer is not { } priority || (chosen != null && priority <= highest) || filter?.IsMatch(handler, _request) == false)
                continue;
            chosen = handler;
            highest = priority;
        }
        return chosen;
    }

    private protected override IReadOnlyList<IRequestHandler> GetHandlers() => registered;

    private protected override IRequestHandler Choose(IRequest request) => GetHandler((T)request);

    private protected override void MarkDirty() => filteredHandlers = null;

    /// <summary>The handler's priority for the request; null when it does not take it.</summary>
    static Delay.Priority? Ask(IRequestHandler<T> handler, T request) =>
        EngineObject.IsAlive(handler) && handler.CanTakeRequest(request) && request.CanBeTaken(handler)
            ? handler.GetHandlePriority(request)
            : null;

    PriorityList<FilteredHandler> FindCandidates()
    {
        var candidates = new PriorityList<FilteredHandler>();
        foreach (var filter in filters)
            if (filter.HandleType.Type is { } type && ContractType.IsAssignableFrom(type) && (registered.Find(type.IsInstanceOfType) ?? Make(type)) is { } handler)
                candidates.Add(new(handler, filter), filter.Priority);
        foreach (var filter in filters)
            if (filter.HandleType.Type == null)
                foreach (var each in registered)
                    candidates.Add(new(each, filter), filter.Priority);
        foreach (var handler in registered)
            candidates.Add(new(handler, null), handler.GetRegisterPriority);
        return candidates;
    }

    /// <summary>Returns null for windows and other components, because they exist only in a scene.</summary>
    static IRequestHandler<T> Make(Type type) =>
        type.IsAbstract || typeof(SceneComponent).IsAssignableFrom(type) ? null : (IRequestHandler<T>)Activator.CreateInstance(type, nonPublic: true);
}
