using System.Threading;

namespace Vantor.Game;

/// <summary>Holds the pictures of one room at a time. When several rooms are requested, the last request wins.</summary>
public static class InteriorAtlas
{
    static CancellationTokenSource tokenSource;
    static int lastRequest;

    /// <summary>Raised with the progress from 0 to 100.</summary>
    public static event Action<double> LoadingUpdatePercent;

    /// <summary>Raised when a load has ended, also with an error. A cancelled load raises nothing.</summary>
    public static event Action<IRoom, RoomSpriteAtlas> LoadingEnd;

    /// <summary>The atlas that is loaded or loading, or null.</summary>
    public static RoomSpriteAtlas Current { get; private set; }

    /// <summary>Starts loading. A room that is loaded already is announced inside this call.</summary>
    public static async void LoadAsync(IRoom _room)
    {
        var request = ++lastRequest;
        if (await TryUnloadCurrentAsync(_room, request) && request == lastRequest)
            await LoadRoomAsync(_room);
    }

    /// <summary>Ends all loading and frees the pictures.</summary>
    public static void Unload()
    {
        lastRequest++;
        tokenSource?.Cancel();
        DisposeCurrent();
    }

    /// <summary>Returns true when the room must be loaded.</summary>
    static async Task<bool> TryUnloadCurrentAsync(IRoom _room, int request)
    {
        if (Current == null)
            return true;
        if (Current.Room == _room && tokenSource is not { IsCancellationRequested: true })
        {
            if (Current.IsLoaded)
                Announce(Current);
            return false;
        }
        if (tokenSource != null)
        {
            tokenSource.Cancel();
            await Task.Yield();
            if (request != lastRequest)
                return false;
        }
        DisposeCurrent();
        return true;
    }

    static async Task LoadRoomAsync(IRoom _room)
    {
        using var source = tokenSource = new CancellationTokenSource();
        try
        {
            var atlas = Current = CreateRoomSpriteAtlas(_room);
            await atlas.LoadAsync(static percent => LoadingUpdatePercent.Execute(percent), source.Token);
            await Task.Yield();
            if (!source.IsCancellationRequested)
                Announce(atlas);
            else if (Current == atlas)
                DisposeCurrent();
        }
        finally
        {
            if (tokenSource == source)
                tokenSource = null;
        }
    }

    static RoomSpriteAtlas CreateRoomSpriteAtlas(IRoom _room) => RoomDatabase.Instance != null && RoomDatabase.Instance.loadAtlasesByAddress
        ? new AddressableRoomSpriteAtlas(_room)
        : new ResourceRoomSpriteAtlas(_room);

    static void Announce(RoomSpriteAtlas atlas)
    {
        LoadingUpdatePercent.Execute(100);
        LoadingEnd.Execute(atlas.Room, atlas);
    }

    static void DisposeCurrent()
    {
        Current?.Dispose();
        Current = null;
    }
}
