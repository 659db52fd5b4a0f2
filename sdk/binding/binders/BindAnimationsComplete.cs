/*
 * Watches the animated entries of a list and schedules the bound action once enough have finished.
 * Render follows the unfinished ones, and each change of their status asks for a new render, which
 * counts again from the start.
 */
namespace Vantor.SDK;

/// <summary>Calls an action, a frame later, when the entries of a list have finished their animations.</summary>
public class BindAnimationsComplete : BindLabel<Action, GUIList>
{
    [Description("all of them, rather than any")]
    public bool WaitForAll = true;

    protected override void Render()
    {
        // Render runs repeatedly, so old handlers go first or they would pile up.
        Unfollow();
        if (Value is not { } callback)
            return;
        // Starts true for all and false for any: without animated entries, only the first calls
        // the action.
        var isComplete = WaitForAll;
        foreach (var entry in target)
            if (entry is IBindingAnimated animated)
            {
                var isFinished = animated.AnimationFinished.Value;
                isComplete = WaitForAll ? isComplete && isFinished : isComplete || isFinished;
                if (!isFinished)
                    animated.AnimationFinished.OnChanged += OnStatusChanged;
            }
        if (isComplete)
            Delay.Call(callback);
    }

    protected override void WhenDisabled()
    {
        Unfollow();
        base.WhenDisabled();
    }

    void OnStatusChanged() => TryRender(true);

    void Unfollow()
    {
        if (target == null)
            return;
        foreach (var entry in target)
            if (entry is IBindingAnimated animated)
                animated.AnimationFinished.OnChanged -= OnStatusChanged;
    }
}
