namespace Vantor.Engine;

/// <summary>A reference to content that is loaded when asked for. It holds its own operation, so it loads once.</summary>
public class ContentReference : IContentKey, IMadeFromText
{
    [Stored] string guid = "";
    [Stored] string subObject = "";

    public ContentReference() { }
    public ContentReference(string guid) => this.guid = guid;

    /// <summary>The key under which the content is known: a path or another address.</summary>
    public string Guid => guid;

    /// <summary>The name that designers use, for messages only. It selects nothing, because every picture and row has an address of its own.</summary>
    public string SubObject { get => subObject; set => subObject = value; }

    /// <summary>The key that is passed to the content store.</summary>
    public virtual object RuntimeKey => guid;
    public virtual bool RuntimeKeyIsValid() => guid.Length > 0;

    /// <summary>True if it holds an operation, running or finished.</summary>
    public bool IsValid => Operation.IsValid;
    public ContentOperation Operation { get; private set; }

    /// <summary>The loaded asset, or null.</summary>
    public EngineObject? Asset => Operation.Result as EngineObject;

    /// <summary>Loads the content. Repeated calls return the same operation until it is released.</summary>
    public ContentOperation<T> Load<T>() where T : class
    {
        if (!IsValid)
            Operation = ContentStore.Load<T>(RuntimeKey);
        return Operation.As<T>();
    }

    /// <summary>Releases the loaded asset.</summary>
    public void Release()
    {
        Operation.Release();
        Operation = default;
    }

    void IMadeFromText.MakeFromText(string text) => guid = text;

    public override string ToString() => $"[{guid}]{SubObject}";
}
