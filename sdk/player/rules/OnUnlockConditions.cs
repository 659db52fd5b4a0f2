namespace Vantor.SDK;

/// <summary>
/// Shows its object and raises events once a condition is unlocked for the player whose profile is shown. The object must be
/// active in the data, because an inactive one never subscribes.
/// </summary>
public class OnUnlockConditions : SceneComponent
{
    [Stored] IUnlockCondition condition;
    [Stored, Description("shows and hides the object of this component")] bool activate = true;
    [Stored, Description("called when the condition is unlocked")] DesignerEvent action = new();

    /// <summary>Runs the action without waiting for the condition any longer.</summary>
    public void Activate()
    {
        Deinit();
        SetActive(true);
    }

    protected override void WhenCreated()
    {
        if (condition == null)
            return;
        Player.OnBeforeLoad += Deactivate;
        Player.OnAfterLoaded += Init;
        if (Player.Active == null || Player.Active.LoadingPhase <= Player.LoadPhase.NotLoaded)
            return;
        if (Player.Active.LoadingPhase > Player.LoadPhase.Load)
            Init(Player.Active, false);
        else
            SetActive(false);
    }

    protected override void WhenDestroyed()
    {
        Player.OnBeforeLoad -= Deactivate;
        Player.OnAfterLoaded -= Init;
        Deinit();
    }

    void Deactivate(Player player, bool firstLoad)
    {
        Deinit();
        SetActive(false);
    }

    void Init(Player player, bool firstLoad)
    {
        condition.Init(player);
        if (condition.IsUnlocked(false))
        {
            Activate();
            return;
        }
        condition.OnUnlocked += TryActivate;
        SetActive(false);
    }

    void TryActivate()
    {
        if (condition.IsUnlocked(false))
            Activate();
    }

    void SetActive(bool isActive)
    {
        if (activate)
            SceneObject.SetActive(isActive);
        if (isActive)
            action.Invoke();
    }

    void Deinit()
    {
        if (condition == null)
            return;
        condition.OnUnlocked -= TryActivate;
        condition.Unsubscribe();
    }
}
