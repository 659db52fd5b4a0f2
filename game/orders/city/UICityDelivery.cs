namespace Vantor.Game;

/// <summary>The window of a building that delivers to places on the map. The camera shows them all, and each gets a pin to choose its order by.</summary>
public class UICityDelivery : DeliveryWindowBase, IUIQuestBoard
{
    const float MessageSeconds = 2.5f, NoticedZoomChange = 0.01f;

    public enum FollowMode
    {
        Init = 0,
        Always = 1,
    }

    [Stored] DeliveryTargetDetails targetDetails;
    [Stored, Description("how taken rewards fly from their pin")] DisplayType rewardDisplayType = DisplayType.Drop;
    [Stored] GUIList pinList;
    [Stored, Description("the room that the tips of the pins leave at the left and below, and at the right and above")] Vector2 nearMargin, farMargin;
    [Stored, Description("the seconds between two pins")] float pinDelay = 0.2f;
    [Stored, Description("pins are placed once, or follow the camera")] FollowMode pinFollowMode = FollowMode.Init;
    [Stored, Description("is added to the middle of the targets")] Vector3 cameraOffset;
    [Stored, Description("the zoom by the screen's width divided by its height")] Curve cameraZoomCurve = Curve.Constant(1);
    [Stored, Description("the seconds until the first pin")] float transitionDuration = 1;
    [Stored, Description("the pins appear only after transitionDuration")] bool waitTransition = true;

    readonly Dictionary<string, DeliveryTargetObserver> tagObservers = [];
    float prevZoom;
    Vector3 prevPosition;
    bool isTargetDirty;
    DeliveryTargetObserver currentObserver;

    /// <summary>A building none of whose targets orders yet says at which level it begins.</summary>
    public override bool TryOpen(EntityBase entity)
    {
        if (entity is not EntityDelivery building)
            return false;
        if (building.Requests.Length == 0)
            SoaringText.Show(building.DeliveryTargets[0].Level, MessageSeconds, building.EntityData.ObjectName.Localize());
        return building.Requests.Length > 0;
    }

    public override void OnOpen()
    {
        if (!ReferenceEquals(currentEntity, Building))
            DisposeObservers();
        var pinData = CreatePinData((EntityDelivery)currentEntity);
        base.OnOpen();
        prevZoom = GameCamera.Instance.zoomTarget;
        GameCamera.Block(this, GameCamera.Restrictions.Zoom | GameCamera.Restrictions.Move);
        ShowAll();
        FindBestObserver(pinData);
        Refresh();
        StartCoroutine(SpawnTargets(pinData));
        if (pinFollowMode == FollowMode.Always)
            StartCoroutine(FollowTargets());
    }

    public override void OnClose()
    {
        StopAllCoroutines();
        targetDetails.Deinit();
        pinList.Clear();
        currentObserver = null;
        base.OnClose();
        if (GameCamera.Instance == null)
            return;
        GameCamera.Instance.FreeZoom(prevZoom, true);
        GameCamera.Instance.ShowInstant(prevPosition);
    }

    public void SelectQuest(QuestInfo quest)
    {
        if (!IsOpened || Building.TargetOf(quest) is not { } target)
            return;
        currentObserver = GetObserver(target.Name.Tag);
        Refresh();
    }

    public void OnTargetClick(DeliveryTargetPinPoint pin)
    {
        currentObserver = pin.Observer;
        Refresh();
    }

    public void Refresh()
    {
        targetDetails.Init(Building, currentObserver);
        UpdateGUI();
    }

    public void UpdateGUI()
    {
        foreach (DeliveryTargetPinPoint pin in pinList)
            pin.Selected = pin.Observer == currentObserver;
    }

    public DeliveryTargetObserver GetObserver(string tag)
    {
        if (!tagObservers.TryGetValue(tag, out var observer))
            tagObservers[tag] = observer = new DeliveryTargetObserver((EntityDelivery)currentEntity, [tag]);
        return observer;
    }

    /// <summary>Where a target is seen now, measured from the middle of the canvas.</summary>
    public static Vector2 GetAnchoredPosition(string tag)
    {
        var seen = GameCamera.Camera.WorldToViewport(DeliveryTargetPosition.Get(tag));
        return new Vector2(seen.X - 0.5f, seen.Y - 0.5f) * GUIManager.RectTransform.Rect.Size;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        targetDetails.OnCompleteRequest += Close;
        Player.OnLoaded += OnPlayerLoaded;
    }

    protected override void WhenDestroyed()
    {
        Player.OnLoaded -= OnPlayerLoaded;
        DisposeObservers();
        base.WhenDestroyed();
    }

    protected override void Subscribe()
    {
        DeliveryController.OnGenerate += OnGenerate;
        DeliveryController.OnGetReward += OnGetReward;
        DeliveryController.OnRequestComplete += OnRequestChanged;
        DeliveryController.OnSpeedUpDroppedRequest += OnRequestChanged;
    }

    protected override void Unsubscribe()
    {
        DeliveryController.OnGenerate -= OnGenerate;
        DeliveryController.OnGetReward -= OnGetReward;
        DeliveryController.OnRequestComplete -= OnRequestChanged;
        DeliveryController.OnSpeedUpDroppedRequest -= OnRequestChanged;
        GameCamera.Unblock(this);
    }

    void ShowAll()
    {
        var camera = GameCamera.Instance;
        prevPosition = camera.GetPosition();
        var positions = DeliveryTargetPosition.GetAll(Array.ConvertAll(Building.DeliveryTargets, static target => target.Name.Tag));
        var sum = Vector3.Zero;
        foreach (var position in positions)
            sum += position;
        camera.FreeZoom(cameraZoomCurve.Evaluate(GameCamera.Camera.Aspect), true);
        camera.ShowInstant(sum / positions.Count + cameraOffset);
    }

    /// <summary>The targets from the top of the screen to the bottom, and from left to right. Zoom and scrolling do not change that order.</summary>
    PinData[] CreatePinData(EntityDelivery building)
    {
        var pins = Array.ConvertAll(building.DeliveryTargets, target => new PinData(target.Name.Tag, GetObserver(target.Name.Tag)));
        Array.Sort(Array.ConvertAll(pins, static pin => (-pin.Position.Y, pin.Position.X)), pins);
        return pins;
    }

    /// <summary>Selects the target that is farthest on, or else the one whose wait ends first.</summary>
    void FindBestObserver(PinData[] pins)
    {
        foreach (var pin in pins)
            if (currentObserver == null || Rank(pin.Observer).CompareTo(Rank(currentObserver)) > 0)
                currentObserver = pin.Observer;

        static (int, long) Rank(DeliveryTargetObserver observer) =>
            observer.State == DeliveryTargetState.None ? (-1, -observer.Quest.time) : ((int)observer.State, 0);
    }

    IEnumerator WaitCameraTransition()
    {
        // The camera takes its new place at the end of the frame, so even without a transition the pins wait for that.
        yield return null;
        if (waitTransition)
            yield return Yield.Seconds(transitionDuration);
    }

    IEnumerator SpawnTargets(PinData[] pins)
    {
        yield return WaitCameraTransition();
        for (var i = 0; i < pins.Length; i++)
        {
            var pin = pinList.GetItem<DeliveryTargetPinPoint>(i);
            pin.Init(Building, pins[i].Observer, OnTargetClick);
            pin.Position = KeepInView(pins[i].Position);
            pin.Selected = pin.Observer == currentObserver;
            if (pin.State != DeliveryTargetState.NoQuest)
                yield return Yield.Seconds(pinDelay);
        }
    }

    IEnumerator FollowTargets()
    {
        yield return WaitCameraTransition();
        var camera = GameCamera.Instance;
        var (position, zoom, screen) = (camera.GetPosition(), camera.zoom, Pointer.ScreenSize);
        while (true)
        {
            yield return Yield.FrameEnd;
            if (!isTargetDirty && Maths.Same(position, camera.GetPosition()) && Math.Abs(zoom - camera.zoom) < NoticedZoomChange && screen == Pointer.ScreenSize)
                continue;
            (position, zoom, screen, isTargetDirty) = (camera.GetPosition(), camera.zoom, Pointer.ScreenSize, false);
            foreach (DeliveryTargetPinPoint pin in pinList)
                if (pin.State != DeliveryTargetState.NoQuest)
                    pin.Position = KeepInView(GetAnchoredPosition(pin.Observer.Target.Name.Tag));
        }
    }

    /// <summary>The camera is blocked, so the pin of a target that was moved out of sight stands at the edge.</summary>
    Vector2 KeepInView(Vector2 position)
    {
        var half = GUIManager.RectTransform.Rect.Size / 2;
        return Vector2.Clamp(position, nearMargin - half, half - farMargin);
    }

    void OnPlayerLoaded(Player player, bool isFirstLoad) => DisposeObservers();

    void DisposeObservers()
    {
        foreach (var observer in tagObservers.Values)
            observer.Dispose();
        tagObservers.Clear();
    }

    void OnGenerate(EntityDelivery building)
    {
        isTargetDirty |= building == Building;
        OnRequestChanged(building, null);
    }

    void OnRequestChanged(EntityDelivery building, QuestInfo quest)
    {
        if (building == Building)
            Refresh();
    }

    void OnGetReward(EntityDelivery building, QuestInfo quest)
    {
        if (building != Building || quest == null || rewardDisplayType == DisplayType.Hidden)
            return;
        foreach (DeliveryTargetPinPoint pin in pinList)
            if (pin.Observer.Quest == quest)
                PlayerItems.EffectDelayExecute(quest.Rewards.ToItems(), pin.SceneObject, rewardDisplayType, 0);
    }

    readonly record struct PinData(string Tag, DeliveryTargetObserver Observer)
    {
        public Vector2 Position => GetAnchoredPosition(Tag);
    }
}
