namespace Vantor.SDK;

/// <summary>An entity's footprint, flip and place on the map. Its view has the other half, the <see cref="MapObject"/>.</summary>
public partial class ComponentMapObjectData : ComponentData<ComponentMapObject, ComponentMapObjectSettings>, IIsClickable
{
    const float LongestSide = 1000, FarthestPlace = 10_000;

    [Description("width in cells, height, depth in cells")]
    public Vector3 Size;

    [Description("its tent is tentHeight high, instead of as high as the object")] public bool IsUsedTentHeight;

    [Description("its height while it is being built")]
    public float tentHeight;

    [Description("the entrance and the point in front of it, from its middle, when it is not flipped")]
    public Vector3 entrancePosition, preEntrancePosition;

    [Description("taps reach the handlers in a friend's game too")]
    public bool AllowOtherPlayerClicks;

    [Description("the rules of where it may stand; left out, those of its category")]
    public List<INodeChecker> NodeCheckers = [];

    bool isFlipped, isFlippedDefault, isDraggable = true;

    /// <summary>Null while the entity has no view.</summary>
    public MapObject mapObject { get; set; }

    // These start as copies of the settings.
    public bool IsDynamic { get; set; }
    public bool FocusOnTap { get; set; } = true;
    public bool UseSafety { get; set; }
    public bool Storeable { get; set; }
    public bool Sellable { get; set; }
    public bool RaiseWhenDrag { get; set; }
    public bool UnclickableByNode { get; set; }

    public bool SerializeRotation { get; set; }

    /// <summary>Replaces <see cref="Size"/> for this entity.</summary>
    public Vector3? CustomMapSize { get; set; }

    public float TentHeight => IsUsedTentHeight ? tentHeight : Size.Y;
    public Vector3 WorldSize => Size.SetY(TentHeight);
    public bool GotEntrance => Settings.SpecifyEntrance;
    public bool IsEntrancePosUsed => GotEntrance;

    /// <summary>Whether its entity belongs to a store.</summary>
    public bool IsInstance => Entity != null && Entity.Controller != null;

    /// <summary>Reads the flipped size, and sets the size before flipping.</summary>
    public Vector3 MapSize
    {
        get => GetSize(true);
        set => CustomMapSize = Maths.Same(value, Size) ? null : value;
    }

    public bool IsFlipped
    {
        get => isFlipped;
        set
        {
            isFlipped = value;
            IsFlippedUpdate(false);
        }
    }

    public bool IsDraggable
    {
        get => isDraggable;
        set
        {
            isDraggable = value;
            IsDraggableUpdate();
        }
    }

    public static Vector3 EntrancePosition(Vector3 position, Vector3 entrance, bool isFlipped) => position + entrance.FlipXZ(isFlipped);

    public Vector3 EntrancePosition() => EntrancePosition(Entity.ViewObjectPosition, entrancePosition, isFlipped);

    public Vector3 PreEntrancePosition() => EntrancePosition(Entity.ViewObjectPosition, preEntrancePosition, isFlipped);

    public Vector3 GetSize(bool applyFlip) => (CustomMapSize ?? Size).FlipXZ(applyFlip && isFlipped);

    public void SetFlipped(bool isFlipped, bool applyToMap)
    {
        this.isFlipped = isFlipped;
        if (mapObject != null)
            mapObject.SetFlipped(isFlipped, applyToMap, true);
    }

    public void IsFlippedUpdate(bool keepPosition)
    {
        if (mapObject != null)
            mapObject.SetFlipped(isFlipped, true, !keepPosition);
    }

    public void IsDraggableUpdate()
    {
        if (mapObject != null)
            mapObject.Draggable = isDraggable;
    }

    /// <summary>Squashes the view for a moment.</summary>
    public void Pump()
    {
        if (mapObject != null)
            mapObject.Pump();
    }

    /// <summary>Lets an object breathe; by default, the whole view.</summary>
    public void StartIdle(SceneObject target = null)
    {
        if (mapObject != null)
            mapObject.StartIdle(target);
    }

    public void StopIdle(SceneObject target = null)
    {
        if (mapObject != null)
            mapObject.StopIdle(target);
    }

    public Vector3 RandomInsidePosition() => Entity.ViewObjectPosition + GetSize(true).RandomXZ(-0.5f, 0.5f).SetY(0);

    /// <param name="forceFront">Only on the +x and +z edges.</param>
    /// <param name="offset">How far outside the footprint.</param>
    public Vector3 RandomBorderPosition(bool forceFront = false, float offset = 0)
    {
        var side = forceFront || Dice.Value > 0.5f ? 0.5f : -0.5f;
        var along = Dice.Value - 0.5f;
        var share = Dice.Value >= 0.5f ? new Vector3(side, 0, along) : new Vector3(along, 0, side);
        return Entity.ViewObjectPosition + share * (GetSize(true) + new Vector3(2 * offset));
    }

    /// <summary>The free, walkable cells that touch the footprint.</summary>
    public List<Node> GetAvailiableNodesAround()
    {
        var found = new List<Node>();
        if (Map.Instance != null && mapObject != null)
            foreach (var node in Map.Instance.GetNodesAroundArea(mapObject.BoundingBoxCeiled))
                if (node.GetObject() == null && node.Walkable)
                    found.Add(node);
        return found;
    }

    public override void OnInit()
    {
        base.OnInit();
        var settings = Settings;
        IsClickable = true;
        SerializeRotation = IsDynamic = settings.IsDynamic;
        UseSafety = settings.UseSafety;
        Storeable = settings.Storeable;
        Sellable = settings.Sellable;
        isDraggable = settings.Draggable;
        RaiseWhenDrag = settings.RaiseWhenDrag;
        UnclickableByNode = settings.UnclickableByNode;
        FocusOnTap = settings.FocusOnTap;
        if (Entity.IsDefault)
            isFlipped = isFlippedDefault = PlayerEntities.GetOriginalFlipped(Entity.ID);
    }

    public override void OnSettingsChanged()
    {
        OnInit();
        if (Entity.ViewObject != null)
            OnViewEnable(Entity.ViewObject);
    }

    public override void OnViewEnable(EntityView view)
    {
        base.OnViewEnable(view);
        mapObject = FindMapObject(view);
        if (mapObject == null)
            return;
        mapObject.data = this;
        mapObject.Init();
        IsDraggableUpdate();
        IsClickableUpdate();
        IsFlippedUpdate(true);
    }

    public override JsonObject Serialize()
    {
        var saved = new JsonObject();
        if (CustomMapSize is { } size)
            (saved["x"], saved["y"], saved["z"]) = (size.X, size.Y, size.Z);

        // An object that the player is carrying may still go back, so it is saved as it stood before.
        var isDragged = mapObject != null && ReferenceEquals(Map.DraggedObject, mapObject);
        var position = isDragged ? Map.DraggedObjectPositionOrigin : Entity.ViewObjectPosition;
        var flip = isDragged ? Map.DraggedObjectFlipOrigin : isFlipped;
        var defaults = Entity.Defaults;
        if (defaults == null || !Maths.Same(position, defaults.Position))
            (saved["px"], saved["pz"]) = (position.X, position.Z);
        if (SerializeRotation && Entity.ViewObjectRotation is var rotation && (defaults == null || !Maths.Same(rotation, defaults.Rotation)))
            (saved["rx"], saved["ry"], saved["rz"]) = (rotation.X, rotation.Y, rotation.Z);
        if (flip != isFlippedDefault)
            saved["f"] = flip;
        return saved.Count > 0 ? saved : null;
    }

    public override void Deserialize(JsonObject _data)
    {
        if (_data == null)
            return;
        if (_data.ContainsKey("x"))
            CustomMapSize = ReadSize(_data);
        IsFlipped = _data.Get("f", isFlippedDefault);

        var position = Entity.ViewObjectPosition;
        position.X = _data.Get("px", position.X);
        position.Z = _data.Get("pz", position.Z);
        if (Entity.Player.IsVersionChanged)
        {
            position.X = Entity.JSONData.Get("x", position.X);
            position.Z = Entity.JSONData.Get("z", position.Z);
        }
        if (float.IsNaN(position.X + position.Z))
            throw new FormatException($"{position} is no place on the map.");
        // So far away the game would freeze.
        if (MathF.Abs(position.X) < FarthestPlace && MathF.Abs(position.Z) < FarthestPlace)
            Entity.ViewObjectPosition = position;
        else
            EngineLog.Error($"{position} is no place on the map. {Entity} stands at {Entity.ViewObjectPosition} now.");
        if (!SerializeRotation)
            return;
        var rotation = Entity.ViewObjectRotation;
        Entity.ViewObjectRotation = new(_data.Get("rx", rotation.X), _data.Get("ry", rotation.Y), _data.Get("rz", rotation.Z));
    }

    // Placing an object visits every cell that it covers, so an absurd size would freeze the game.
    static Vector3 ReadSize(JsonObject saved) => saved.DeserializeAsVector3() is { X: >= 0 and <= LongestSide, Z: >= 0 and <= LongestSide } size
        ? size
        : throw new FormatException($"{saved.DeserializeAsVector3()} is no size of a map object.");

    /// <summary>The view's own map object, never that of a child entity.</summary>
    static MapObject FindMapObject(EntityView view)
    {
        var found = view.SceneObject.GetBelow<MapObject>(true);
        return found != null && found.SceneObject.GetAbove<EntityView>(true) == view ? found : null;
    }
}
