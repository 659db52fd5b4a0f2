namespace Vantor.Engine;

/// <summary>
/// A cut-out figure: a tree of sprites or interface pictures that clips animate and skins replace. It plays clips by name on tracks, and higher
/// tracks override lower ones.
/// </summary>
public sealed class Puppet : SceneComponent, IMoving
{
    static readonly MotionList<Puppet> moving = new(12);

    public PuppetData? Data;
    [Description("the clip that loops from the start")]
    public string StartClip = "";
    public string StartSkin = "";
    public float Speed = 1;

    readonly SortedDictionary<int, PuppetTrack> tracks = [];
    readonly Dictionary<string, Sprite?> setup = [];
    readonly Dictionary<Material, Material> overrides = [];
    string skin = "";

    bool IMoving.IsListed { get; set; }

    /// <summary>Raised for an event of a clip, with its name, the path of its sound if it has one, and its volume.</summary>
    public event Action<PuppetEntry, string, string, float>? Event;

    /// <summary>Raised after its pictures were set anew.</summary>
    public event Action<Puppet>? Rebuilt;

    /// <summary>Plays a clip from its start and clears the queue. Returns null if there is no clip of that name.</summary>
    public PuppetEntry? Play(int track, string name, bool loop) => Start(track, name, loop, 0, now: true);

    /// <summary>Plays a clip after the one before: at its end, or after so many seconds of it.</summary>
    public PuppetEntry? Queue(int track, string name, bool loop, float delay = 0) => Start(track, name, loop, delay, now: false);

    /// <summary>What plays on a track.</summary>
    public PuppetEntry? Current(int track) => tracks.TryGetValue(track, out var run) ? run.Current : null;

    public AnimClip? Find(string name) => Data == null ? null : Data.Clips.Find(clip => clip.ObjectName == name);

    /// <summary>Selects a skin. Call <see cref="SlotsToSetup"/> to apply its pictures.</summary>
    public void SetSkin(string name)
    {
        if (name.Length > 0 && (Data == null || !Data.Skins.ContainsKey(name)))
            EngineLog.Warning($"'{ObjectName}' has no skin '{name}'.", this);
        skin = name;
    }

    /// <summary>Gives every part the picture that it has in the chosen skin, or in the template.</summary>
    public void SlotsToSetup()
    {
        if (Data == null)
            return;
        foreach (var (_, parts) in Data.Skins)
            foreach (var path in parts.Keys)
                if (!setup.ContainsKey(path))
                    setup[path] = PictureOf(path);
        Data.Skins.TryGetValue(skin, out var dress);
        foreach (var (path, plain) in setup)
            Dress(path, dress != null && dress.TryGetValue(path, out var worn) ? worn : plain);
    }

    /// <summary>Replaces a material on all parts that use it. Null restores the original.</summary>
    public void Override(Material original, Material? replacement)
    {
        foreach (var part in SceneObject.GetAllBelow<SpritePainter>(hidden: true))
            if ((part.SharedMaterial == null ? Material.Default : part.SharedMaterial) == original
                || (overrides.TryGetValue(original, out var former) && part.SharedMaterial == former))
                part.SharedMaterial = replacement != null ? replacement : original;
        if (replacement != null)
            overrides[original] = replacement;
        else
            overrides.Remove(original);
    }

    /// <summary>Brings pose and pictures up to date at once.</summary>
    public void Rebuild()
    {
        foreach (var (_, track) in tracks)
            track.Step(0);
        Rebuilt?.Invoke(this);
    }

    protected override void WhenCreated()
    {
        if (StartSkin.Length == 0)
            return;
        SetSkin(StartSkin);
        SlotsToSetup();
    }

    protected override void WhenEnabled()
    {
        if (StartClip.Length > 0 && tracks.Count == 0)
            Play(0, StartClip, true);
        moving.Add(this);
    }

    internal void Raise(PuppetEntry entry, AnimEvent what)
    {
        if (Event == null)
            return;
        string sound = what.Argument ?? "";
        float volume = 1;
        int space = sound.LastIndexOf(' ');
        if (space > 0 && float.TryParse(sound.AsSpan(space + 1), CultureInfo.InvariantCulture, out float given))
            (sound, volume) = (sound[..space], given);
        Event(entry, what.Method, sound, volume);
    }

    bool IMoving.Step()
    {
        if (!IsActiveAndEnabled || tracks.Count == 0)
            return false;
        float delta = FrameTime.Delta * Speed;
        foreach (var (_, track) in tracks)
            track.Step(delta);
        Rebuilt?.Invoke(this);
        return true;
    }

    PuppetEntry? Start(int track, string name, bool loop, float delay, bool now)
    {
        var clip = Find(name);
        if (clip == null)
        {
            EngineLog.Warning($"'{ObjectName}' has no clip '{name}'.", this);
            return null;
        }
        if (!tracks.TryGetValue(track, out var run))
            tracks[track] = run = new PuppetTrack(this);
        var entry = new PuppetEntry(clip, loop, run.Current == null ? 0 : Data!.Mix, delay);
        if (now)
            run.Play(entry);
        else
            run.Queue(entry);
        moving.Add(this);
        return entry;
    }

    Sprite? PictureOf(string path)
    {
        var part = Transform.Find(path);
        if (part == null)
            return null;
        var sprite = part.SceneObject.Get<SpritePainter>();
        if (sprite != null)
            return sprite.Sprite;
        var image = part.SceneObject.Get<Image>();
        return image != null ? image.Sprite : null;
    }

    void Dress(string path, Sprite? picture)
    {
        var part = Transform.Find(path);
        if (part == null)
            return;
        var sprite = part.SceneObject.Get<SpritePainter>();
        if (sprite != null)
            sprite.Sprite = picture;
        var image = part.SceneObject.Get<Image>();
        if (image != null)
            image.Sprite = picture;
    }
}
