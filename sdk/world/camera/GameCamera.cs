namespace Vantor.SDK;

/// <summary>
/// The view of the world. It is on the rig, the object that carries the rendering camera. It turns presses outside the
/// interface into clicks, long presses, scrolling and zooming, and raises a static event for each. No other code reads that
/// input. Scrolling only changes the ground point in the middle of the view. The rig follows once per frame, after everything
/// else.
/// </summary>
[UpdateOrder(ExecutionOrder), AtStart(StartPhase.BeforeFirstScene)]
public partial class GameCamera : SceneComponent, IPointerDown
{
    public const int ExecutionOrder = 10000;

    /// <summary>The key of the camera's settings in the scene data.</summary>
    public const string SceneDataKey = "cam";

    static readonly Plane _groundPlane = ExCamera.GroundPlane;

    /// <summary>Invoked whenever a camera has been created. It is a plain delegate, and each handler removes itself.</summary>
    public static Action OnCameraInit;

    /// <summary>The sound listener of the camera that shows the game.</summary>
    static SoundListener currentListener;

    [Stored, Description("moved along with the middle of the view, so that sounds are heard from there")]
    Transform audioListener;

    SerializeData sceneData = new();
    Camera _current;

    /// <summary>The ground point in the middle of the view, unless a show moves the rig.</summary>
    Vector3 _scrollOffset;

    /// <summary>The offset from that point to the rig.</summary>
    Vector3 _cameraOffset;

    /// <summary>The rig's position since the last frame, to which the pointer's ground points refer.</summary>
    Vector3 placedOffset;
    Vector3 _scrollMod;
    bool isOpening;

    static GameCamera() => Vantor.SDK.SceneData.OnInstanceMainChanged += OnSceneDataChanged;

    /// <summary>Raised every frame, after the camera has taken its place.</summary>
    public static event Action OnCameraUpdate;

    /// <summary>Raised with the old and the new camera.</summary>
    public static event Action<Camera, Camera> OnBeforeChangedCamera;

    /// <summary>The active camera, or null while it is disabled.</summary>
    public static GameCamera Instance { get; private set; }

    /// <summary>The rig's own camera, even while another one shows the game.</summary>
    public static Camera MainCamera { get; private set; }

    /// <summary>The rig.</summary>
    public static new Transform Transform { get; private set; }

    /// <summary>The camera that shows the game. Assigning another one switches to it and to its sound listener.</summary>
    public static Camera Camera
    {
        get => Instance == null ? null : Instance._current;
        set
        {
            var old = Camera;
            if (value == null || value == old)
                return;
            Instance._current = value;
            OnBeforeChangedCamera?.Invoke(old, Camera);
            if (old != null)
                old.Enabled = false;
            value.Enabled = true;
            ListenFrom(value);
            ExCamera.UpdateCamera(value);
        }
    }

    /// <summary>Never null.</summary>
    public SerializeData SceneData { get => sceneData; set => sceneData = value ?? new(); }

    /// <summary>
    /// How far the view moves over the ground for each unit that it moves up on screen. The height component is -1.
    /// </summary>
    public Vector3 ScrollMod => _scrollMod;

    Transform Rig => base.Transform;
    GameCameraBorder Border => sceneData.Border;

    public void ClampScroll()
    {
        var clamped = GetPointClampedInBorder(_scrollOffset, false);
        // Rounding errors alone must not cause a redraw in every frame.
        if (!Maths.Same(clamped, _scrollOffset))
            _scrollOffset = clamped;
    }

    /// <summary>Returns the nearest point on which the view may be centred.</summary>
    /// <param name="instantSoft">Leaves the soft margin at once instead of gradually.</param>
    public Vector3 GetPointClampedInBorder(Vector3 scrollValue, bool instantSoft) => Border == null ? scrollValue
        : Border.LimitWorldPosition(scrollValue, instantSoft ? GameCameraBorder.SoftBorderMode.Instant : GameCameraBorder.SoftBorderMode.Enable);

    /// <summary>Goes back to where the scene begins.</summary>
    public void ResetCamera(bool animateZoom)
    {
        _scrollOffset = sceneData.StartingPoint;
        PlaceRig();
        CalculateMaxZoom();
        if (!animateZoom)
            return;
        StopZoom();
        _zoomRoutine = StartCoroutine(ZoomStart());
    }

    protected override void WhenCreated()
    {
        Transform = Rig;
        Instance = this;
        var camera = SceneObject.GetBelow<Camera>(hidden: true);
        if (camera == null)
            throw new InvalidOperationException($"\"{ObjectName}\" has a {nameof(GameCamera)}, but no {nameof(Engine.Camera)} on it or below it.");
        Camera = MainCamera = camera;
        CurrentShowTargets.Clear();
        Vector3 turn = Rig.LocalEuler * (MathF.PI / 180), at = Rig.Position, seen = PointViewport2World(new(0.5f, 0.5f));
        var along = MathF.Cos(turn.Y) / MathF.Tan(turn.X);
        _scrollMod = new(along, -1, along);
        _cameraOffset = new(at.X - seen.X, at.Y, at.Z - seen.Z);
        SceneData = Vantor.SDK.SceneData.Get<SerializeData>(SceneDataKey);
        if (audioListener == Rig)
            audioListener = null;
        ZoomInit();
        DynamicFPSInit();
        SetHeightPerCell();
        ResetCamera(false);
        // Enabling the camera stops all routines, so the opening zoom and the frame rate measurement start only after that.
        isOpening = true;
        ExCamera.RequestCamera = static () => Camera;
        OnCameraInit?.Invoke();
    }

    protected override void WhenEnabled()
    {
        Instance = this;
        StopAllCoroutines();
        ReleaseRig();
        _zoomRoutine = clampRoutine = wheelRoutine = _shakeRoutine = null;
        _shakeOffset = Vector3.Zero;
        Unblock(zoomBlocker);
        if (isOpening)
        {
            isOpening = false;
            this.StartCoroutine(ZoomStart(), ref _zoomRoutine);
            if (IsFPSDynamic)
                SetFPSAuto();
        }
        StartCoroutine(ScrollControlRoutine());
    }

    protected override void EveryFrame()
    {
        DropDeadOwners();
        if (Pointer.Wheel != 0)
            TurnWheel(Pointer.Wheel);
    }

    protected override void AfterFrame()
    {
        if (!_show)
        {
            ClampScroll();
            PlaceRig();
        }
        if (audioListener != null)
            audioListener.Position = _show ? ScrollOfRig : _scrollOffset;
        OnCameraUpdate?.Invoke();
    }

    protected override void WhenDisabled()
    {
        if (Instance == this)
            Instance = null;
    }

    protected override void WhenDestroyed()
    {
        ClearRestrictions();
        OnCameraReach = null;
    }

    /// <summary>The ground point in the middle of the view, computed from the rig's current position.</summary>
    Vector3 ScrollOfRig => Rig.Position - _cameraOffset - _shakeOffset;

    void PlaceRig()
    {
        Rig.Position = _cameraOffset + _scrollOffset + _shakeOffset;
        placedOffset = _scrollOffset;
    }

    static void ListenFrom(Camera camera)
    {
        var listener = camera.SceneObject.GetBelow<SoundListener>(hidden: true);
        if (listener == null)
            return;
        listener.Enabled = true;
        if (currentListener != null && currentListener != listener)
            currentListener.Enabled = false;
        currentListener = listener;
    }

    static void OnSceneDataChanged(SceneData scene)
    {
        if (Instance == null || scene == null)
            return;
        Instance.StopFollow();
        Instance.SceneData = Vantor.SDK.SceneData.Get<SerializeData>(scene, SceneDataKey);
        Instance.ResetCamera(true);
    }

    /// <summary>What the camera needs to know of a scene.</summary>
    public class SerializeData
    {
        /// <summary>The border that the view stays inside, or null for no limit.</summary>
        public GameCameraBorder Border;

        /// <summary>The ground point in the middle of the view at the start.</summary>
        public Vector3 StartingPoint;
    }
}
