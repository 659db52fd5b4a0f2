namespace Vantor.Engine;

/// <summary>
/// An event to which designers wire calls: `Clicks: [ Shop.Open, { call: Body/Tabs/Tab.Show, with: 2 } ]`. A call names a
/// method of a component on the template's root, or on the object at a path from there.
/// </summary>
public abstract class DesignerEventBase : IReadFromData
{
    [Stored] List<DesignerCall> calls = [];

    /// <summary>The wired calls, in the order in which they run.</summary>
    public IReadOnlyList<DesignerCall> Calls => calls;

    /// <summary>The type of the event's value; null for an event without one.</summary>
    private protected abstract Type? ValueType { get; }

    private protected void InvokeCalls(object? value)
    {
        // The loop indexes the current calls, because a call may raise the event again.
        var present = calls;
        for (int i = 0; i < present.Count; i++)
            present[i].Invoke(ValueType, value);
    }

    void IReadFromData.ReadFromData(DataNode node, DataReader reader, string field)
    {
        if (node.Kind != DataKind.List)
        {
            reader.Fail(node, field, "calls are a list: [ Component.Method ]");
            return;
        }
        calls = [];
        foreach (var entry in node.Entries)
            if (ReadCall(entry.Value, reader, field) is { } call)
                calls.Add(call);
    }

    DesignerCall? ReadCall(DataNode node, DataReader reader, string field)
    {
        var name = node.Kind == DataKind.Map ? node.Find("call") ?? node : node;
        int dot = name.Text.LastIndexOf('.');
        if (name.Kind != DataKind.Text || dot < 1 || (node.Kind == DataKind.Map && node.Entries.Exists(static entry => entry.Key is not ("call" or "with"))))
        {
            reader.Fail(node, field, "a call is Component.Method, Path/Component.Method, or { call: Component.Method, with: constant }");
            return null;
        }
        if (FindTarget(name, name.Text[..dot], reader, out var problem) is { } target
            && DesignerCall.Make(target, name.Text[(dot + 1)..], ValueType, node.Kind == DataKind.Map ? node.Find("with") : null, reader, field, out problem) is { } call)
            return call;
        if (problem.Length > 0)
            reader.Fail(name, field, problem);
        return null;
    }

    static EngineObject? FindTarget(DataNode node, string path, DataReader reader, out string problem)
    {
        if (reader.FindComponent(node, path, out problem) is { } component)
            return component;
        // An asset can be called, too.
        var asset = AssetStore.Find(typeof(EngineObject), path, out _) as EngineObject;
        if (asset != null)
            problem = "";
        return asset;
    }
}
