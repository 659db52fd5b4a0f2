/*
 * Shows or hides one object by testing the areas in Dependencies as Mode asks. Events of those
 * areas and the player's level-ups lead to Check, which reads the current state afresh and keeps
 * nothing between calls. CheckVisible does the any-or-all test, and the sign of Mode can turn its
 * result round. WhenDestroyed undoes the subscriptions of WhenCreated, so Dependencies must hold
 * the same areas at both times.
 */
namespace Vantor.SDK;

/// <summary>Shows or hides its object by the state of some areas. The object must be active at first, or it never subscribes to them.</summary>
public class AreaDecorElement : SceneComponent
{
    /// <summary>A negative mode hides the object exactly when the positive one shows it.</summary>
    public enum ShowMode
    {
        ShowWhenClosed = 0,
        ShowWhenOpenable = 1,
        ShowAlways = 2,
        ShowWhenAllClosed = 3,
        ShowWhenAnyClosed = 4,
        ShowWhenAnyOpenable = 5,
        ShowWhenAllOpenable = 6,
        ShowWhenAllSameUnlockedState = 7,
        HideAlways = -2,
        HideWhenAllClosed = -3,
        HideWhenAnyClosed = -4,
        HideWhenAnyOpenable = -5,
        HideWhenAllOpenable = -6,
        HideWhenAllSameUnlockedState = -7,
    }

    [Description("the areas whose state shows or hides the object")] public Area[] Dependencies = [];
    public ShowMode Mode = ShowMode.ShowWhenAnyClosed;

    public void Check(bool _) => Check();

    public void Check()
    {
        // The absolute value picks the test, so a Hide mode shares the test of its Show twin.
        // HideWhenAnyClosed is -4: with one area open and one closed, test 4 gives true, and true
        // != true hides the object.
        var isShown = (ShowMode)Math.Abs((int)Mode) switch
        {
            ShowMode.ShowWhenClosed or ShowMode.ShowWhenAllClosed => !CheckVisible(IsOpen, any: true),
            ShowMode.ShowWhenOpenable or ShowMode.ShowWhenAnyOpenable => CheckVisible(IsOpenable, any: true),
            ShowMode.ShowAlways => true,
            ShowMode.ShowWhenAnyClosed => !CheckVisible(IsOpen, any: false),
            ShowMode.ShowWhenAllOpenable => CheckVisible(IsOpenable, any: false),
            ShowMode.ShowWhenAllSameUnlockedState => CheckVisible(IsOpen, any: false) || !CheckVisible(IsOpen, any: true),
            _ => false,
        };
        SceneObject.SetActive(isShown != Mode < 0);

        static bool IsOpen(Area area) => area.Unlocked;
        static bool IsOpenable(Area area) => area.EnabledForOpen;
    }

    /// <summary>Whether any or all of the areas pass a test.</summary>
    public bool CheckVisible(Predicate<Area> test, bool any)
    {
        // The first area that settles the answer ends the loop. With no areas, any gives false and
        // all gives true, so ShowWhenAllClosed shows the object and ShowWhenAnyClosed hides it.
        foreach (var area in Dependencies)
            if (area != null && test(area) == any)
                return any;
        return !any;
    }

    protected override void WhenCreated()
    {
        for (var i = Dependencies.Length - 1; i >= 0; i--)
            if (Dependencies[i] != null)
            {
                Dependencies[i].OnUnlocked += Check;
                Dependencies[i].OnTimerStatus += Check;
            }
        Player.OnLevelUp += OnLevelUp;
    }

    protected override void WhenDestroyed()
    {
        foreach (var area in Dependencies)
            if (area != null)
            {
                area.OnUnlocked -= Check;
                area.OnTimerStatus -= Check;
            }
        Player.OnLevelUp -= OnLevelUp;
    }

    void OnLevelUp(Player player) => Check();
}
