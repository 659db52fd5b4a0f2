namespace Vantor.Engine;

/// <summary>
/// Links the sprites of one atlas name to the atlas that currently supplies their pixels. The sprite objects stay the same when the atlas is
/// replaced.
/// </summary>
sealed class AtlasSlot(string name)
{
    static readonly Dictionary<string, AtlasSlot> all = [];

    readonly Dictionary<string, Sprite> sprites = [];
    Atlas? bound;
    bool isAsked;

    public string Name => name;
    public IReadOnlyCollection<Sprite> Sprites => sprites.Values;

    /// <summary>Loads a built-in atlas when it is first needed.</summary>
    public Func<Atlas>? Open { get; set; }

    public static AtlasSlot Of(string name)
    {
        if (!all.TryGetValue(name, out var slot))
            all[name] = slot = new AtlasSlot(name);
        return slot;
    }

    public void Add(Sprite sprite) => sprites[sprite.ObjectName] = sprite;

    public Sprite? Find(string sprite) => sprites.GetValueOrDefault(sprite);

    /// <summary>Returns the atlas if it is loaded. Otherwise requests it, only once until a handler responds.</summary>
    public Atlas? Ask()
    {
        if (bound != null)
            return bound;
        if (Open != null)
            Bind(Open());
        else if (!isAsked)
        {
            isAsked = true;
            Atlas.RaiseRequested(name, Bind);
        }
        return bound;
    }

    public void Bind(Atlas atlas)
    {
        if (ReferenceEquals(atlas, bound))
            return;
        bound = atlas;
        isAsked = false;
        foreach (var sprite in sprites.Values)
            sprite.Forget();
        Drawing.Touch();
        if (atlas != null)
            Atlas.RaiseRegistered(atlas);
    }

    /// <summary>Lets go of all areas in retired pages.</summary>
    public static void ForgetRetired()
    {
        foreach (var slot in all.Values)
        {
            foreach (var sprite in slot.sprites.Values)
                sprite.ForgetRetired();
            if (slot.bound != null)
                slot.bound.ForgetRetired();
        }
    }

    /// <summary>Releases an atlas. The slots that used it must request one again.</summary>
    public static void Release(Atlas atlas)
    {
        foreach (var slot in all.Values)
            if (ReferenceEquals(slot.bound, atlas))
                slot.Bind(null!);
    }
}
