namespace Vantor.Game;

/// <summary>Draws a room as one picture, with an object for each of its slots.</summary>
public class InteriorView : SceneComponent
{
    public enum LoadState : byte
    {
        Ready = 0,
        Locked = 1,
        AtlasLoading = 2,
        PartLoading = 3,
        Error = 4,
    }

    const int SlotsPerFrame = 5;

    [Stored, Description("the parent of the slot objects")] Transform root;
    [Stored, Description("its template has an IInteriorViewSlot")] SimplePool partPool;
    [Stored] UIValueSlider loadSlider;
    [Stored, Description("a locked room is not drawn")] bool skipLocked;
    [Stored, Description("its modes are those of LoadState; may be left out")] ModeSwitcher loadSwitcher;
    [Stored, Description("the share of the remaining way that the view scrolls in a sixtieth of a second")] float scrollSpeed = 0.2f;

    readonly Dictionary<string, IInteriorViewSlot> parts = [];
    IRoom currentLoadRoom;
    RoomSpriteAtlas roomAtlas;
    bool roomIsLoad;
    Action<IRoom, bool> loadCallback;
    Coroutine slotCreation;

    public static event Action<InteriorView> OnRoomLoadBeginGlobal, OnRoomLoadedGlobal;

    public event Action OnRoomLoadBegin;

    /// <summary>Raised when a load has succeeded.</summary>
    public event Action OnRoomLoad;

    /// <summary>The slot objects by part name. They stay for later rooms.</summary>
    public IReadOnlyDictionary<string, IInteriorViewSlot> Parts => parts;

    /// <summary>The room that is shown. It is null during a load.</summary>
    public IRoom CurrentLoadRoom => roomIsLoad ? currentLoadRoom : null;

    public Vector2 SizeRoom { get; private set; }
    public float ScrollSpeed => scrollSpeed;

    LoadState LoadMode
    {
        set
        {
            if (loadSwitcher != null)
                loadSwitcher.Mode = (int)value;
        }
    }

    bool CanDraw => currentLoadRoom != null && roomAtlas != null;

    /// <summary>Loads and draws a room. A load that still runs is abandoned without its callback.</summary>
    /// <param name="_loadCallback">Gets the room and whether the load succeeded. It may be null.</param>
    public void LoadRoom(IRoom _room, Action<IRoom, bool> _loadCallback)
    {
        StopLoading();
        OnRoomLoadBegin.Execute();
        OnRoomLoadBeginGlobal.Execute(this);
        (currentLoadRoom, loadCallback, roomIsLoad, roomAtlas) = (_room, _loadCallback, false, null);
        foreach (var part in parts.Values)
            part.DisablePart();

        var isShown = !skipLocked || _room.IsUnlock;
        if (loadSwitcher == null)
            loadSlider.SceneObject.SetActive(isShown);
        LoadMode = isShown ? LoadState.AtlasLoading : LoadState.Locked;
        loadSlider.Set(0, 100, true);
        if (!isShown)
        {
            FinishLoad(true);
            return;
        }
        InteriorAtlas.LoadingUpdatePercent += UpdateSlider;
        InteriorAtlas.LoadingEnd += OnAtlasLoaded;
        InteriorAtlas.LoadAsync(_room);
    }

    /// <summary>Abandons a load that still runs.</summary>
    public void StopLoading()
    {
        InteriorAtlas.LoadingUpdatePercent -= UpdateSlider;
        InteriorAtlas.LoadingEnd -= OnAtlasLoaded;
        InteriorViewController.OnRoomDrawn -= EndLoadRoom;
        Delay.StopCoroutineNow(ref slotCreation);
    }

    /// <summary>Draws an item in a look. An unknown or empty look clears it.</summary>
    public void SetItem(string _item, string _variant, bool _preview)
    {
        if (!CanDraw)
            return;
        DisableItem(_item);
        var mode = !_preview ? InteriorViewSlot.ItemDisplayMode.normal
            : _variant == currentLoadRoom.Data.defaultVariant ? InteriorViewSlot.ItemDisplayMode.cleanPreview
            : InteriorViewSlot.ItemDisplayMode.buildPreview;
        foreach (var part in GetItemParts(_item, _variant))
            if (parts.TryGetValue(part.slot, out var slot))
                slot.SetPart(roomAtlas.GetSprite(part.image), part, mode);
    }

    /// <summary>Draws an item with its appear effect, and returns the effect's length in seconds.</summary>
    public float AnimateItem(string _item, string _variant)
    {
        if (!CanDraw)
            return 0;
        DisableItem(_item);
        var effectName = currentLoadRoom.Data.GetItem(_item)?.appearEffect;
        var effect = string.IsNullOrEmpty(effectName) ? null : RoomDatabase.effects.appearEffects.Find(known => known.name == effectName);
        foreach (var part in GetItemParts(_item, _variant))
            if (parts.TryGetValue(part.slot, out var slot))
                slot.AnimatePart(roomAtlas.GetSprite(part.image), part, effect);
        return effect?.duration ?? 0;
    }

    public void DisableItem(string _item)
    {
        foreach (var name in currentLoadRoom.Data.GetFullPartList(_item))
            if (parts.TryGetValue(name, out var slot))
                slot.DisablePart();
    }

    public IReadOnlyList<ItemPart> GetItemParts(string _item, string _variant) => currentLoadRoom.Data.GetItemVariant(_item, _variant)?.Parts ?? [];

    public void DrawRoomProgress(IRoom room)
    {
        if (room != currentLoadRoom || !CanDraw)
            return;
        foreach (var item in room.Data.items)
            SetItem(item.name, room.ItemState.GetValueOrDefault(item.name, room.Data.defaultVariant), false);
    }

    protected override void WhenEnabled() => InteriorViewController.OnDrawRoomProgress += DrawRoomProgress;

    protected override void WhenDisabled() => InteriorViewController.OnDrawRoomProgress -= DrawRoomProgress;

    protected override void WhenDestroyed() => StopLoading();

    void UpdateSlider(double percent) => loadSlider.Value = percent;

    void OnAtlasLoaded(IRoom _room, RoomSpriteAtlas _spriteAtlas)
    {
        if (_room != currentLoadRoom)
            return;
        StopLoading();
        roomAtlas = _spriteAtlas;
        if (loadSwitcher == null)
            loadSlider.SceneObject.SetActive(false);
        if (_spriteAtlas.HasError)
            FinishLoad(false);
        else
            slotCreation = Delay.Coroutine(CreateSlots());
    }

    IEnumerator CreateSlots()
    {
        LoadMode = LoadState.PartLoading;
        var slots = currentLoadRoom.Data.slots;
        for (var i = 0; i < slots.Length; i++)
        {
            AddPart(slots[i], i);
            if ((i + 1) % SlotsPerFrame == 0)
                yield return null;
        }
        InteriorViewController.OnRoomDrawn += EndLoadRoom;
        InteriorViewController.CallDrawRoom(currentLoadRoom, null);
    }

    void AddPart(RoomSlot _slot, int index)
    {
        if (!parts.TryGetValue(_slot.part, out var part))
        {
            parts[_slot.part] = part = partPool.Spawn<IInteriorViewSlot>(root);
            part.Init(root, _slot);
        }
        part.Transform.SiblingIndex = index;
    }

    void EndLoadRoom(IRoom room)
    {
        InteriorViewController.OnRoomDrawn -= EndLoadRoom;
        // A request for another room may have replaced this view's request.
        if (room != currentLoadRoom)
            DrawRoomProgress(currentLoadRoom);
        SizeRoom = MeasurePicture();
        FinishLoad(true);
    }

    Vector2 MeasurePicture()
    {
        Vector2 min = default, max = default;
        foreach (var part in parts.Values)
        {
            if (part.Transform is not RectTransform rect || !rect.SceneObject.ActiveInTree)
                continue;
            var corner = rect.AnchoredPosition - rect.Size * rect.Pivot;
            (min, max) = (Vector2.Min(min, corner), Vector2.Max(max, corner + rect.Size));
        }
        return max - min;
    }

    void FinishLoad(bool success)
    {
        roomIsLoad = true;
        if (success)
        {
            OnRoomLoad.Execute();
            InteriorViewController.OnRoomWasView.Execute(currentLoadRoom, this);
            OnRoomLoadedGlobal.Execute(this);
        }
        LoadMode = success ? LoadState.Ready : LoadState.Error;
        loadCallback.Execute(currentLoadRoom, success);
    }
}
