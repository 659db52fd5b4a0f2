namespace Vantor.SDK;

/// <summary>Saves the event on an entity's view with the entity, and keeps its state while the view does not exist.</summary>
public class CCEventSerializer : CustomComponent, ILegacyCusomComponent
{
    JsonObject currentEventJson;
    Event currentEvent;

    public override void Init(EntityBase owner)
    {
        base.Init(owner);
        // A load has restored the state before this call, so it must not be cleared here.
        owner.OnThisEntityVisibility += OnVisibilityChanged;
    }

    public override void DeInit()
    {
        base.DeInit();
        Owner.OnThisEntityVisibility -= OnVisibilityChanged;
        currentEvent = null;
    }

    public override JsonObject SerializeState() => currentEvent != null ? currentEventJson = currentEvent.Serialize() : currentEventJson;

    public override void DeserializeState(JsonObject data)
    {
        currentEventJson = data;
        if (currentEvent != null)
            currentEvent.Deserialize(data);
    }

    public void DeserializeLegacy(string json) => DeserializeState(JsonObject.FromJson(json));

    void OnVisibilityChanged(EntityView view, bool isVisible)
    {
        currentEvent = view.SceneObject.Get<Event>();
        if (currentEvent == null)
            EngineLog.Error($"Event must be attached to prefab if you're using {nameof(CCEventSerializer)}. Entity {view.Entity}", view);
        else if (isVisible)
            currentEvent.Deserialize(currentEventJson);
        else
            (currentEventJson, currentEvent) = (currentEvent.Serialize(), null);
    }
}
