/*
 * Saves the shared variables once and the events scene by scene. Serialize and Deserialize handle
 * the global blackboard, while SerializeScene and DeserializeScene go through Event.Events and
 * store each state under the event's GUID. Loading a scene also fills unknownEvents, which the
 * next save of the scene starts from.
 */
namespace Vantor.SDK;

/// <summary>Saves the global blackboard, and the events of each scene.</summary>
[Needs(typeof(GlobalBlackboard))]
public class EventsController : PlayerStored<EventsController>
{
    public new const string NameShort = "evc", NameFull = "Events";

    const string VariablesKey = "gb";

    GlobalBlackboard bb;
    string defaultState;

    /// <summary>The records of events that the scene no longer has. They are written back unchanged.</summary>
    JsonObject unknownEvents = [];

    /// <summary>The variables that all events and scenes share, or null without a player.</summary>
    public static GlobalBlackboard Blackboard => Current != null ? Current.Board : null;

    public override SerializationSystem GetSerializationSystem => SerializationSystem.MultiScene;

    GlobalBlackboard Board
    {
        get
        {
            // The defaults are taken on first access, before Deserialize writes saved values to
            // the board.
            if (bb == null)
            {
                bb = SceneObject.Get<GlobalBlackboard>();
                defaultState = bb.SerializeVariables();
            }
            return bb;
        }
    }

    public override JsonObject Serialize() => Event.SavedText(Board) is { } text ? new JsonObject { [VariablesKey] = text } : null;

    public override void Deserialize(JsonObject json)
    {
        // Going back to the defaults first keeps values of an earlier profile out of variables
        // that the save lacks. Board is evaluated before its argument, so defaultState is filled
        // even on the first call.
        Board.DeserializeVariables(defaultState, true);
        Board.DeserializeVariables(json.Get(VariablesKey, ""), false);
        GlobalBlackboard.Current = Blackboard;
    }

    public override JsonObject SerializeScene()
    {
        // Starts from a copy, so that adding the live events leaves unknownEvents unchanged.
        var json = new JsonObject(unknownEvents);
        foreach (var one in Event.Events)
            if (one != null && one.GotGUID && one.Serialize() is { } saved)
                json[one.GUID] = saved;
        return json;
    }

    public override void DeserializeScene(JsonObject json)
    {
        // Starts with all records and removes those of listed events: with a and b saved and only
        // b in the scene, a remains.
        unknownEvents = new JsonObject(json ?? []);
        foreach (var one in Event.Events)
            if (one != null && one.GotGUID)
            {
                one.Deserialize(json.Get<JsonObject>(one.GUID));
                unknownEvents.Remove(one.GUID);
            }
        foreach (var guid in unknownEvents.Keys)
            EngineLog.Warning($"The scene has no event '{guid}'. Its saved state is kept as it is.", this);
    }
}
