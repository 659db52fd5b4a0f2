namespace Vantor.Engine;

/// <summary>The sprites of one atlas name, and the atlas that serves them now. The sprites stay the same whichever it is.</summary>
sealed class AtlasSlot(string name)
{
    static readonly Dictionary<string, AtlasSlot> all = [];

    readonly Dictionary<string, Sprite> sprites = [];
    Atlas? bound;
    bool isAsked;

    public string Name => name;
    public IReadOnlyCollection<Sprite> Sprites => sprites.Values;

    /// <summary>Brings an atlas that is part of the game, when somebody first needs it.</summary>
    public Func<Atlas>? Open { get; set; }

    public static AtlasSlot Of(string name)
    {
        if (!all.TryGetValue(name, out var slot)) all[name] = slot = new AtlasSlot(name);
        return slot;
    }

    public void Add(Sprite sprite) => sprites[sprite.ObjectName] = sprite;

    public Sprite? Find(string sprite) => sprites.GetValueOrDefault(sprite);

    /// <summary>Returns the atlas if it is loaded. Otherwise requests it, only once until a handler responds.</summary>
    public Atlas? Ask()
    {
        if (bound != null) return bound;
        if (Open != null) Bind(Open());
        else if (!isAsked)
        {
            isAsked = true;
            Atlas.RaiseRequested(name, Bind);
        }
        return bound;
    }

    public void Bind(Atlas atlas)
    {
        if (ReferenceEquals(atlas, bound)) return;
        bound = atlas;
        isAsked = false;
        foreach (var sprite in sprites.Values) sprite.Forget();
        Drawing.Touch();
        if (atlas != null) Atlas.RaiseRegistered(atlas);
    }

    /// <summary>Releases an atlas. The slots that used it must request one again.</summary>
    public static void Release(Atlas atlas)
    {
        foreach (var slot in all.Values)
            if (ReferenceEquals(slot.bound, atlas))
                slot.Bind(null!);
    }
}
