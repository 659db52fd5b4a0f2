namespace Vantor.Engine;

/// <summary>A look together with its values. Materials are shared between painters and compared by reference.</summary>
[AssetHome("materials")]
public sealed class Material : EngineObject, IStored
{
    static readonly Dictionary<string, int> ids = [];
    static readonly int colorId = PropertyId("_Color"), textureId = PropertyId("_MainTex");

    readonly MaterialBlock values = new();
    Look? look;

    // These fields hold what designers wrote. Code may change the material afterwards.
    [Stored("Look")] string lookName = "sprite";
    [Stored("Color")] Color? color = null;
    [Stored("MainTexture")] Texture? texture = null;
    [Stored("Numbers")] Dictionary<string, float> numbers = [];

    Material() { }

    public Material(Look look, string name = "")
    {
        Look = look;
        ObjectName = name.Length > 0 ? name : look.ObjectName;
    }

    /// <summary>A copy with its own values.</summary>
    public Material(Material other) : this(other.Look, other.ObjectName)
    {
        DrawnLast = other.DrawnLast;
        values.CopyFrom(other.values);
    }

    /// <summary>What sprites and meshes without a material use.</summary>
    public static Material Default { get; } = new(Look.Sprite, "default");

    /// <summary>What interface pictures without a material use.</summary>
    public static Material DefaultInterface { get; } = new(Look.Sprite, "default interface");

    public Look Look
    {
        get => look == null ? look = Look.Named(lookName) : look;
        set
        {
            look = value;
            Drawing.Touch();
        }
    }

    /// <summary>Within a canvas, pictures with this material are drawn after all others.</summary>
    [field: Stored]
    public bool DrawnLast { get; set; }

    /// <summary>The texture that is used when the painter has no picture of its own.</summary>
    public Texture? MainTexture
    {
        get => GetTexture(textureId);
        set => values.Set(textureId, value);
    }

    /// <summary>Multiplied with the painter's colours.</summary>
    public Color Color
    {
        get => GetColor(colorId);
        set => values.Set(colorId, value);
    }

    internal MaterialBlock Values => values;

    /// <summary>Returns the id of a value's name. It stays the same for the whole run.</summary>
    public static int PropertyId(string name)
    {
        if (!ids.TryGetValue(name, out int id))
            ids[name] = id = ids.Count;
        return id;
    }

    public void Set(int id, Color value) => values.Set(id, value);
    public void Set(int id, float value) => values.Set(id, value);
    public void Set(int id, int value) => values.Set(id, value);
    public void Set(int id, Vector4 value) => values.Set(id, value);
    public void Set(int id, Texture? value) => values.Set(id, value);

    public Vector4 GetVector(int id)
    {
        if (values.TryGet(id, out Vector4 value))
            return value;
        foreach (var known in Look.Values)
            if (known.Id == id)
                return known.Default;
        return id == colorId ? Vector4.One : default;
    }

    public float GetFloat(int id) => GetVector(id).X;
    public int GetInt(int id) => (int)GetVector(id).X;

    public Color GetColor(int id)
    {
        var value = GetVector(id);
        return new Color(value.X, value.Y, value.Z, value.W);
    }

    public Texture? GetTexture(int id) => values.TryGet(id, out Texture? texture) ? texture : null;

    void IStored.AfterLoaded()
    {
        if (color is { } tint)
            Color = tint;
        if (texture != null)
            MainTexture = texture;
        foreach (var (name, number) in numbers)
            Set(PropertyId(name), number);
    }

    internal override EngineObject MakeClone() => new Material(this);

    internal override void TearDown() => Drawing.Touch();
}
