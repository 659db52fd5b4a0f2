/*
 * Loads the atlases of a room from ContentStore as one batch, by the keys of their references. The
 * base class starts the load and asks for the release, and the single loader handle stands for all
 * atlases of the batch.
 */
using System.Threading;

namespace Vantor.Game;

/// <summary>Loads a room's atlases by their references, and downloads them first if necessary.</summary>
public class AddressableRoomSpriteAtlas : RoomSpriteAtlas
{
    readonly IReadOnlyList<AssetReferenceSpriteAtlas> atlasReferences;
    ContentOperation<IList<Atlas>> loader;

    public AddressableRoomSpriteAtlas(IRoom _room) : base(_room)
    {
        // After an error the references stay null, which is fine because the base class then never
        // starts the load.
        if (HasError)
            EngineLog.Error($"room {RoomName} has error");
        else
            atlasReferences = _room.Data.AtlasReferences is { Count: > 0 } references ? references : [_room.Data.atlasReference];
    }

    string RoomName => Room == null || Room.Data == null ? "null" : Room.Data.ObjectName;

    protected override async Task LoadImplAsync(Action<double> _progress, CancellationToken _token)
    {
        var keys = CollectKeys();
        if (keys.Count == 0)
        {
            EngineLog.Error("Empty requested atlas in " + RoomName);
            // The array is still null here, so Dispose does not try to release a loader that was
            // never made.
            HasError = true;
            return;
        }
        atlases = new Atlas[keys.Count];
        var arrived = 0;
        loader = ContentStore.LoadAll<Atlas>(keys, atlas =>
        {
            // Cells fill in the order of arrival, not of the keys. An atlas that arrives after
            // Dispose has cleared the array is ignored.
            if (atlases != null && arrived < atlases.Length)
                atlases[arrived++] = atlas;
        });
        while (!loader.IsDone && !_token.IsCancellationRequested)
        {
            _progress(loader.Progress * 100);
            await Task.Yield();
        }
        HasError = !loader.IsValid || loader.Status == ContentStatus.Failed;
    }

    protected override void ReleaseUnmanagedResources() => loader.Release();

    List<object> CollectKeys()
    {
        var keys = new List<object>();
        foreach (var reference in atlasReferences)
            if (reference == null)
                EngineLog.Error("Null atlasReference");
            else if (keys.Contains(reference.RuntimeKey))
                EngineLog.Error("Already have " + reference.RuntimeKey);
            else
                keys.Add(reference.RuntimeKey);
        return keys;
    }
}
