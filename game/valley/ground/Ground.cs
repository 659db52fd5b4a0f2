namespace Vantor.Game;

/// <summary>
/// The ground of a scene: grass, with lanes and water that follow lines. It tells the map's cells where one can walk and build. See
/// content/valley/README.md.
/// </summary>
public sealed class Ground : SceneComponent
{
    /// <summary>No ground lies farther from the origin along an axis, in cells.</summary>
    public const int Reach = 80;

    /// <summary>The light on the country around the land.</summary>
    const float WildLight = 0.35f;

    [Stored, Description("where the camera goes; no ground is laid beyond it")]
    GameCameraBorder border;

    [Stored, Description("the land that the player can own; woods grow around it")]
    Rect land = new(-Reach, -Reach, 2 * Reach, 2 * Reach);

    [Stored] GrassLayer grass = new();

    [Stored, Description("later ones lie on top")]
    LaneLayer[] lanes = [];

    [Stored] WaterLayer water = new();

    [Stored, Description("where no woods grow")]
    GroundLine[] glades = [];

    public static Ground Instance { get; private set; }

    public WaterLayer Water => water;
    public Sunlight Sunlight { get; } = new(WildLight);

    public GroundKind At(Vector3 point) => At(point.xz());

    public GroundKind At(Vector2 place) => water.Inside(place) > -0.3f ? GroundKind.Water
        : InsideLane(place) > 0 ? GroundKind.Path
        : land.Contains(place) ? GroundKind.Meadow : GroundKind.Wild;

    /// <summary>How far inside a lane a place lies; negative beside the lanes.</summary>
    public float InsideLane(Vector2 place)
    {
        var inside = -GroundField.Far;
        foreach (var lane in lanes)
            inside = MathF.Max(inside, lane.Inside(place));
        return inside;
    }

    /// <summary>How far outside the land a place lies; negative inside it.</summary>
    public float OutsideLand(Vector2 place)
    {
        var beyond = Vector2.Abs(place - land.Center) - land.Size / 2;
        return MathF.Max(beyond.X, beyond.Y);
    }

    /// <summary>How thick the woods are at a place, from 0 to 1.</summary>
    public float WoodsAt(Vector2 place)
    {
        var outside = OutsideLand(place);
        if (outside < 1)
            return 0;
        var woods = MathF.Min((outside - 1) / 2.5f, Maths.Noise(place.X * 0.13f + 11, place.Y * 0.13f) * 6 - 2.3f + outside / 14);
        woods = MathF.Min(woods, (-MathF.Max(InsideLane(place), water.Inside(place)) - 0.7f) / 1.6f);
        foreach (var glade in glades)
            woods = MathF.Min(woods, glade.Outside(place) / 2);
        return Math.Clamp(woods, 0, 1);
    }

    /// <summary>Whether something that reaches so far from a place can come into view.</summary>
    public bool IsSeen(Vector2 place, float reach)
    {
        if (border == null)
            return place.Length() < 48 + reach;
        var away = Vector3.Abs(border.Transform.ToLocal(new(place.X, 0, place.Y)));
        return away.X < border.Size.X / 2 + reach && away.Z < border.Size.Y / 2 + reach;
    }

    protected override void WhenCreated()
    {
        Instance = this;
        Map.OnRegionsBake += TellMap;
        for (var x = (int)land.XMin; x < land.XMax; x++)
            for (var z = (int)land.YMin; z < land.YMax; z++)
                Sunlight[x, z] = 1;
        GroundLayer[] layers = [grass, .. lanes, water];
        foreach (var layer in layers)
            layer.Init(this);
        for (var x = -Reach; x < Reach; x += GroundPatch.Size)
            for (var z = -Reach; z < Reach; z += GroundPatch.Size)
                if (IsSeen(new Vector2(x, z) + new Vector2(GroundPatch.Size / 2), GroundPatch.Size * 0.71f + 1))
                    AddPatch(new(x, z), layers);
    }

    protected override void EveryFrame()
    {
        if (water.lines.Length > 0)
            water.Flow();
    }

    protected override void WhenDestroyed()
    {
        Map.OnRegionsBake -= TellMap;
        if (Instance == this)
            Instance = null;
    }

    void AddPatch(Vector2 corner, GroundLayer[] layers)
    {
        var patch = new SceneObject("Patch") { IsStatic = true };
        patch.Transform.SetParent(Transform, false);
        patch.Transform.LocalPosition = new(corner.X, 0, corner.Y);
        // Orders below 0 leave the usual ones to what others lay on the ground.
        for (var i = 0; i < layers.Length; i++)
            if (Touches(layers[i], corner))
                patch.Add<GroundPatch>().Init(layers[i], i - layers.Length);
    }

    static bool Touches(GroundLayer layer, Vector2 corner)
    {
        const int Side = GroundPatch.Size + 1;
        for (var i = 0; i < Side * Side; i++)
            if (layer.Covers(corner + new Vector2(i % Side, i / Side)))
                return true;
        return false;
    }

    void TellMap()
    {
        foreach (var node in Map.Instance)
        {
            var place = node.WorldPosition.xz();
            node.Tags = At(place) switch
            {
                GroundKind.Water => Node.Tag.Blocked,
                GroundKind.Wild => Node.Tag.Border,
                GroundKind.Path => Array.FindLast(lanes, lane => lane.Inside(place) > 0).tag,
                _ => node.Tags,
            };
        }
    }
}
