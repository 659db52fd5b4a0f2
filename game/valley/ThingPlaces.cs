/*
 * Keeps the starting place and side of each movable thing, and saves only what differs from them.
 * Loading goes through all of these things, so one without an entry returns to its start; Tidy
 * uses this by reading null. Entries are found by object name, so names must differ from each
 * other and stay the same between versions.
 */
namespace Vantor.Game;

/// <summary>Remembers where the player has left the things below it, by their names.</summary>
public sealed class ThingPlaces : SceneComponent
{
    const string Key = "places";

    readonly Dictionary<ValleyThing, (Vector3 Place, bool IsFlipped)> first = [];

    static ThingPlaces instance;

    /// <summary>Puts all back to where they first stood.</summary>
    public static void Tidy()
    {
        if (instance != null)
            instance.Read(Player.Current, null);
    }

    protected override void WhenCreated()
    {
        instance = this;
        // Filled before subscribing, because Write and Read both walk through it.
        foreach (var thing in SceneObject.GetAllBelow<ValleyThing>(true))
            if (thing.Draggable)
                first[thing] = (thing.Transform.Position, thing.IsFlipped);
        PlayerData.SerializationSubscribe<JsonObject>(Key, Write, Read, PlayerData.Pass.Scene);
    }

    protected override void WhenDestroyed() => PlayerData.SerializationUnsubscribe(Key);

    JsonObject Write(Player player)
    {
        var places = new JsonObject();
        foreach (var (thing, start) in first)
        {
            // What is in the player's hand may still go back.
            var place = ReferenceEquals(Map.DraggedObject, thing) ? Map.DraggedObjectPositionOrigin : thing.Transform.Position;
            // A thing moved from (3, 0, 4) to (5, 0, 4) is stored as [5, 4, false]; the height is
            // left out and read back as 0.
            if (place != start.Place || thing.IsFlipped != start.IsFlipped)
                places[thing.ObjectName] = new JsonArray { place.X, place.Z, thing.IsFlipped };
        }
        return places;
    }

    void Read(Player player, JsonObject places)
    {
        foreach (var (thing, start) in first)
        {
            var (place, isFlipped) = start;
            // An entry without exactly three values counts as missing.
            if (places?.Get<JsonArray>(thing.ObjectName) is { Count: 3 } stored)
                (place, isFlipped) = (new(ExSystemObject.Cast<float>(stored[0]), 0, ExSystemObject.Cast<float>(stored[1])), ExSystemObject.Cast<bool>(stored[2]));
            thing.Transform.Position = place;
            thing.IsFlipped = isFlipped;
            // Tells the map about the new place, once there is a map to tell.
            if (Map.IsInitialized)
                Map.Instance.ObjectPut(thing);
        }
    }
}
