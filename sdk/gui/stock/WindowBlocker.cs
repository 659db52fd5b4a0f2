/*
 * Adds a check to one window's CanOpen that refuses until an unlock condition holds. WhenStarted
 * finds the window, and SetUp subscribes CheckOpen if the condition is still locked; each later
 * player load removes the check and, for the current player, sets it up again. CheckOpen removes
 * itself once the condition is met.
 */
namespace Vantor.SDK;

/// <summary>Keeps a window closed until a condition holds, and tells the player why.</summary>
public class WindowBlocker : SceneComponent
{
    [Stored, Description("the window may open only once this is unlocked")] UnlockCondition condition;
    [Stored, TypeSerialisedFilter(typeof(WindowBase))] TypeSerialized windowType = new();

    [Description("shows messageTag instead of the condition's own message")]
    [Stored] bool useCustomMessage;
    [Stored, Description("the key of the message when the window is refused")] string messageTag = "";

    WindowBase window;

    protected override void WhenStarted()
    {
        window = GUIManager.Instance != null ? GUIManager.Instance.GetWindow(windowType.Type) : null;
        // A player that has loaded before this point has already raised its event, so the check is
        // set up at once.
        if (Player.Active != null && Player.Active.Loaded)
            SetUp();
        Player.OnAfterLoaded += PlayerLoaded;
    }

    protected override void WhenDestroyed()
    {
        Player.OnAfterLoaded -= PlayerLoaded;
        TearDownCheck();
        (window, condition) = (null, null);
    }

    void PlayerLoaded(Player player, bool isFirst)
    {
        // Removing first keeps CheckOpen from being subscribed twice; a player that is not current
        // leaves the window unblocked.
        TearDownCheck();
        if (player.IsCurrent)
            SetUp();
    }

    void SetUp()
    {
        if (window == null || condition == null)
            return;
        condition.Init(nameof(WindowBlocker));
        if (!condition.IsUnlocked(false))
            window.CanOpen += CheckOpen;
    }

    void TearDownCheck()
    {
        if (window != null)
            window.CanOpen -= CheckOpen;
        condition?.Unsubscribe();
    }

    bool CheckOpen()
    {
        if (!Player.Active.IsCurrent)
            return true;
        if (condition.IsUnlocked(!useCustomMessage))
        {
            TearDownCheck();
            return true;
        }
        if (useCustomMessage)
            Messages.Show(messageTag.Localize(), 1);
        return false;
    }
}
