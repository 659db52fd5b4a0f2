namespace Vantor.Game;

/// <summary>The window in which the player renovates one room.</summary>
public class UIInteriorWindow : RoomWindowBase, IPriceProvider
{
    public enum InteriorWindowMode
    {
        AllHide = 0,
        Bubbles = 1,
        /// <summary>The bubbles offer finished steps for another look.</summary>
        Repeat = 2,
    }

    [Stored] InteriorView roomView;
    [Stored] InteriorBubbles bubbles;
    [Stored, Description("its modes are AllHide, Bubbles and Repeat, in this order")] ModeSwitcher modeSwitcher;
    [Stored] UIProgressPanel _progressPanel;
    [Stored] RoomEffectsSpawner _effectsSpawner;
    [Stored, Description("switches between the next steps and the finished ones")] Button remake;
    [Stored] Button close;
    [Stored] UIInteriorControlPanel controlPanel;

    IRoom _currentRoom;
    bool repeat;

    public static event Action OnRoomLoadedGlobal;

    public event Action<IPriceProvider, IReadOnlyList<Item>> OnPriceUpdate;

    public InteriorView RoomView => roomView;

    protected override InteriorView View => roomView;

    public void Open(RoomData _roomData)
    {
        OnPriceUpdate?.Invoke(this, []);
        if (InteriorController.Current.GetRoomByRoomData(_roomData) is not { } room)
        {
            Close();
            return;
        }
        _currentRoom = room;
        if (!Open() && !IsOpened)
            return;
        HideControls();
        roomView.OnRoomLoad += OnRoomLoaded;
        roomView.LoadRoom(room, null);
    }

    public void ShowBubbles(bool repeat = false)
    {
        if (_currentRoom == null)
            return;
        SetMode(repeat ? InteriorWindowMode.Repeat : InteriorWindowMode.Bubbles);
        remake.SceneObject.SetActive(_currentRoom.GetRepeatable().Count > 0);
        UpdatePrice();
    }

    public void SetMode(InteriorWindowMode mode)
    {
        modeSwitcher.Mode = (int)mode;
        if (mode == InteriorWindowMode.AllHide)
            bubbles.HideSteps();
        else
            bubbles.OfferSteps(_currentRoom, mode == InteriorWindowMode.Repeat);
    }

    public void UpdatePrice()
    {
        if (_currentRoom != null)
            OnPriceUpdate?.Invoke(this, _currentRoom.GetNextPrice());
    }

    public void OpenVariant(IRoom room, RoomStage step)
    {
        bubbles.HideSteps();
        remake.SceneObject.SetActive(false);
        controlPanel.Init(room, step);
    }

    public void OnBackPress()
    {
        controlPanel.DeInit();
        _progressPanel.Show();
        _currentRoom.SelectVariant(null, null);
        ShowBubbles(repeat);
    }

    public void OnRewarded() { }

    /// <summary>The back key leaves a step before it leaves the room.</summary>
    public override void GoBack()
    {
        if (controlPanel.IsOpen)
            controlPanel.RequestClose();
        else
            base.GoBack();
    }

    public override void OnClose()
    {
        base.OnClose();
        HideControls();
    }

    protected override void WhenCreated()
    {
        bubbles.OnOfferVariantSelect += OpenVariant;
        controlPanel.OnNeedClose += OnBackPress;
        close.Clicks.Add(Close);
        remake.Clicks.Add(ToggleRepeat);
    }

    void HideControls()
    {
        roomView.OnRoomLoad -= OnRoomLoaded;
        _progressPanel.OnRewardCollected -= Close;
        controlPanel.DeInit();
        remake.SceneObject.SetActive(false);
        SetMode(InteriorWindowMode.AllHide);
    }

    void ToggleRepeat() => ShowBubbles(repeat = !repeat);

    void OnRoomLoaded()
    {
        roomView.OnRoomLoad -= OnRoomLoaded;
        repeat = false;
        _currentRoom.FirstOpen();
        _effectsSpawner.Initialize(_currentRoom);
        _progressPanel.Init(_currentRoom);
        _progressPanel.OnRewardCollected += Close;
        _progressPanel.Show();
        InteriorViewController.CallDrawRoom(_currentRoom, null);
        ShowBubbles();
        OnRoomLoadedGlobal.Execute();
    }
}
