/*
 * Loads the atlases one after another from AssetStore, using the room's object name as the path
 * when none are listed, while the base class starts the load and asks for the release.
 */
using System.Threading;

namespace Vantor.Game;

/// <summary>Loads a room's atlases by their paths. A missing one is left out and is no error.</summary>
public class ResourceRoomSpriteAtlas(IRoom _room) : RoomSpriteAtlas(_room)
{
    protected override async Task LoadImplAsync(Action<double> _progress, CancellationToken _token)
    {
        var paths = Room.Data.Atlases is { Count: > 0 } listed ? listed : [Room.Data.ObjectName];
        var loaded = atlases = new Atlas[paths.Count];
        var share = 100.0 / paths.Count;
        for (var i = 0; i < paths.Count && !_token.IsCancellationRequested; i++)
        {
            var request = AssetStore.LoadAsync<Atlas>(paths[i]);
            while (!request.IsDone && !_token.IsCancellationRequested)
            {
                // With 4 atlases each share is 25, so the second one half loaded gives 25 * 1.5 =
                // 37.5.
                _progress(share * (request.Progress + i));
                await Task.Yield();
            }
            loaded[i] = request.Result;
        }
    }

    protected override void ReleaseUnmanagedResources()
    {
        for (var i = atlases.Length - 1; i >= 0; i--)
            AssetStore.Release(atlases[i]);
    }
}
