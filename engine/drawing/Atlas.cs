namespace Vantor.Engine;

/// <summary>
/// Packs many sprites into few textures. A sprite refers to its atlas by name only: a missing atlas is requested when the sprite is first drawn, and
/// an atlas may be replaced at any time.
/// </summary>
[LoadedBy(typeof(AtlasLoader), AtlasSettings.Ending)]
public sealed class Atlas : EngineObject
{
    readonly Dictionary<string, SpriteArea?> areas = [];
    readonly Func<string, bool, SpriteArea?> find;
    readonly SpritePages? pages;
    readonly AtlasSlot slot;

    /// <param name="find">Asked for each sprite that somebody needs, and again if it is drawn so large that it must be whole.</param>
    /// <param name="pages">Textures that go with the atlas.</param>
    internal Atlas(string name, Func<string, bool, SpriteArea?> find, SpritePages? pages = null)
    {
        ObjectName = name;
        (this.find, this.pages) = (find, pages);
        slot = AtlasSlot.Of(name);
    }

    /// <summary>
    /// Raised when a sprite is drawn whose atlas is not loaded. A handler passes that atlas, or a substitute, to the action,
    /// now or later, and again to replace it. The event is raised once for each name until a handler responds.
    /// </summary>
    public static event Action<string, Action<Atlas>>? Requested;

    /// <summary>Raised when an atlas becomes available to sprites.</summary>
    public static event Action<Atlas>? Registered;

    public IReadOnlyCollection<Sprite> Sprites => slot.Sprites;

    /// <summary>Returns the sprite with that name (without a folder), or null.</summary>
    public Sprite? Get(string name) => slot.Find(name);

    /// <summary>Registers the atlas for its own sprites until it is released.</summary>
    public void Bind() => slot.Bind(this);

    internal SpriteArea? AreaOf(string sprite)
    {
        if (areas.TryGetValue(sprite, out var area) && (area == null || area.Use()))
            return area;
        return areas[sprite] = find(sprite, area?.Place is { IsOutgrown: true });
    }

    internal void ForgetRetired()
    {
        foreach (var (sprite, area) in areas)
            if (area?.Place is { Page.IsRetired: true, IsOutgrown: false })
                areas.Remove(sprite);
    }

    internal static void RaiseRequested(string name, Action<Atlas> bind) => Requested?.Invoke(name, bind);
    internal static void RaiseRegistered(Atlas atlas) => Registered?.Invoke(atlas);

    internal override void TearDown()
    {
        AtlasSlot.Release(this);
        pages?.Destroy();
    }
}
