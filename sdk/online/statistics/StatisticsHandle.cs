namespace Vantor.SDK;

/// <summary>Base of the handlers that take events from <see cref="Statistics"/> to one service. It stands on the hub's object.</summary>
public abstract class StatisticsHandle : SceneComponent
{
    [Description("names of the events that this handler receives")]
    public List<string> supportedTags = [];
    [Description("names of the payments that this handler receives")]
    public List<string> supportedPurchaseTags = [];

    /// <summary>The short key under which the handler's data is saved.</summary>
    public abstract string GetKey { get; }

    public IEnumerable<string> GetAllSupportedTags => [.. supportedTags, .. supportedPurchaseTags];

    public bool IsTagSupported(string tag) => supportedTags.Contains(tag) || supportedPurchaseTags.Contains(tag);

    public virtual void SetEvent(string name, int level, StatParameter[] parameters) { }
    public virtual void SetEventPayment(string name, int level, string type, float price) { }
    public virtual void SendEvents() { }

    /// <summary>What must be kept for the next run, or null.</summary>
    public virtual JsonObject Serialize() => null;
    public virtual void Deserialize(JsonObject data) { }
}
