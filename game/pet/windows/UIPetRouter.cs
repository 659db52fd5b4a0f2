/*
 * Links pets to windows through the routes, which map state names to window types. A tap gathers
 * the pets to step between and, a frame later, calls OpenWindow, which keeps a window as the
 * current one if its Open succeeds. The arrows and a change of state both close that window and go
 * through OpenWindow again. The closing event of the window manager clears the current one, so the
 * two static events must stay subscribed for the router's whole life.
 */
namespace Vantor.Game;

/// <summary>
/// The window that a tap on a pet opens. It never shows itself: it opens the window of the pet's state, and changes windows when the state
/// changes.
/// </summary>
public class UIPetRouter : EntityWindowBase, IDynamicTargetedWindow
{
    [Stored] Route[] routes = [];

    [Stored, Description("the arrows step only to pets in states of these names; empty for all")]
    string[] switchingFilter = [];

    /// <summary>
    /// Null while no pet window is open. A window whose Open returns false, as UIPetRewards does
    /// after its work, is not kept here.
    /// </summary>
    IPetWindow currentWindow;

    public event Action<List<EntityBase>> OnTargetsChanged;

    /// <summary>The pets between which the open window can step.</summary>
    public List<EntityPet> activePets { get; private set; } = [];

    /// <summary>Always returns false. The window of the pet's state opens in the next frame.</summary>
    public override bool Open(EntityBase entity)
    {
        if (entity is not EntityPet pet)
            return false;
        // Taken once per tap; stepping with the arrows does not refresh it.
        activePets = GetActivePets();
        Delay.Call(() => OpenWindow(pet));
        return false;
    }

    public List<EntityPet> GetActivePets() => PlayerEntities.Current
        .GetEntities(entity => entity is EntityPet pet && IsPetActive(pet, switchingFilter.Length > 0)).ConvertAll(static entity => (EntityPet)entity);

    public bool IsPetActive(EntityPet pet, bool hasFilter) =>
        pet.ActiveState != null && pet.IsRepaired && (!hasFilter || Array.IndexOf(switchingFilter, pet.ActiveState.Name) >= 0);

    public void OpenWindow(EntityPet pet)
    {
        if (GetWindow(pet.ActiveState) is not { } window || !window.Open(pet))
            return;
        currentWindow = window;
        OnTargetsChanged?.Invoke(GetTargets());
    }

    public IPetWindow GetWindow(PetState state) => state == null ? null : Array.Find(routes, route => route.State == state.Name)?.Window;

    public float GetDelay(IPetWindow window) => Array.Find(routes, route => route.Window == window)?.Delay ?? 0;

    public List<EntityBase> GetTargets() => currentWindow == null ? null : [currentWindow.Pet];

    public bool CanSwitchPet() => activePets.Count > 1;

    public void NextPet()
    {
        // The next pet is worked out before SwitchPet closes the window, because closing may clear
        // its Pet. With three pets, index 2 gives 3 % 3 = 0, the first; a pet that the filter left
        // out has index -1 and also leads to the first.
        if (currentWindow != null && CanSwitchPet())
            SwitchPet(activePets[(activePets.IndexOf(currentWindow.Pet) + 1) % activePets.Count]);
    }

    public void PrevPet()
    {
        if (currentWindow == null || !CanSwitchPet())
            return;
        var index = activePets.IndexOf(currentWindow.Pet);
        SwitchPet(index > 0 ? activePets[index - 1] : activePets[^1]);
    }

    public void SwitchPet(EntityPet pet)
    {
        currentWindow?.Close();
        GameCamera.Instance.Follow(pet.ViewObjectTransform);
        OpenWindow(pet);
    }

    protected override bool TryOpen() => false;

    protected override void WhenCreated()
    {
        EntityPet.OnPetStateChanged += OnStateChanged;
        GUIManager.OnWindowClosed += OnWindowClosed;
    }

    protected override void WhenDestroyed()
    {
        EntityPet.OnPetStateChanged -= OnStateChanged;
        GUIManager.OnWindowClosed -= OnWindowClosed;
        base.WhenDestroyed();
    }

    bool Shows(EntityPet pet) => currentWindow != null && ReferenceEquals(currentWindow.Pet, pet);

    void OnStateChanged(EntityPet pet, PetState newState)
    {
        // A null state matches no supported type, so the window closes then too.
        if (!Shows(pet) || currentWindow.SupportedState == newState?.Type)
            return;
        var seconds = GetDelay(currentWindow);
        if (seconds > 0)
            currentWindow.PreClose(seconds);
        // The wait may outlast the window or its pet, so both are checked again, and the pet's
        // state at that moment decides what opens, not newState.
        Delay.CallIn(() =>
        {
            if (!Shows(pet))
                return;
            currentWindow.Close();
            // Nobody has asked for a long wait and its price in gems.
            if (pet.ActiveState is not RewardState { IsReady: false })
                OpenWindow(pet);
        }, seconds);
    }

    void OnWindowClosed(WindowBase window)
    {
        if (ReferenceEquals(window, currentWindow))
            currentWindow = null;
    }

    public class Route
    {
        [Stored, Description("the name of a state")] string state = "";
        [Stored] TypeSerialized windowType = new();
        [Stored, Description("the seconds for which the window stays after the pet has left the state")] float delay;

        public string State => state;
        public float Delay => delay;
        /// <summary>
        /// Null for a type that is unset or no IPetWindow; OpenWindow then opens nothing.
        /// </summary>
        public IPetWindow Window => windowType.Type == null ? null : GUIManager.Instance.GetWindow(windowType) as IPetWindow;
    }
}
