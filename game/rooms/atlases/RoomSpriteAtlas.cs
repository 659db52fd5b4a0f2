using System.Threading;

namespace Vantor.Game;

/// <summary>The atlases of one room. Their sprites can be drawn from the end of the load until it is disposed.</summary>
public abstract class RoomSpriteAtlas(IRoom _room) : IDisposable
{
    /// <summary>It is null before the load and after the release. A cell is null when its atlas is missing.</summary>
    protected Atlas[] atlases;

    Dictionary<string, Sprite> sprites;

    public IRoom Room { get; } = _room;

    /// <summary>Whether the load has ended, with or without an error.</summary>
    public bool IsLoaded { get; private set; }

    public bool HasError { get; protected set; } = _room == null || _room.Data == null;

    /// <param name="progress">Gets values from 0 to 100.</param>
    public async Task LoadAsync(Action<double> progress, CancellationToken token)
    {
        if (HasError)
            return;
        await LoadImplAsync(progress, token);
        IsLoaded = true;
        foreach (var atlas in atlases ?? [])
            if (atlas != null)
                atlas.Bind();
    }

    /// <summary>Returns the sprite of that name from the first atlas that has one, or null.</summary>
    public Sprite GetSprite(string _name)
    {
        if (atlases == null || _name == null)
            return null;
        if (sprites == null)
        {
            sprites = [];
            foreach (var atlas in atlases)
                foreach (var sprite in atlas == null ? [] : atlas.Sprites)
                    sprites.TryAdd(sprite.ObjectName.Replace("(Clone)", ""), sprite);
        }
        return sprites.GetValueOrDefault(_name);
    }

    public virtual void Dispose()
    {
        if (atlases != null)
            ReleaseUnmanagedResources();
        (IsLoaded, atlases, sprites) = (false, null, null);
    }

    protected abstract void ReleaseUnmanagedResources();

    protected abstract Task LoadImplAsync(Action<double> _progress, CancellationToken _token);
}
