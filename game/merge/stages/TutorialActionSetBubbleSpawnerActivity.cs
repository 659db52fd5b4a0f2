/*
 * Sets spawnerEnable on the bubble spawner of the window's context and completes at once; without
 * a window or a context it completes and changes nothing.
 */
namespace Vantor.Game;

/// <summary>Switches the bubbles of a board on or off.</summary>
public class TutorialActionSetBubbleSpawnerActivity : TutorialAction
{
    public bool isActive;
    [Description("left out, the first merge window")] public EntityData boardData;

    protected override void Begin()
    {
        if (UIMerge.Find(boardData) is var window && window != null && window.Context != null)
            window.Context.BubbleSpawner.spawnerEnable = isActive;
        Complete();
    }

    protected override string Autoname() => (isActive ? "Enable" : "Disable") + " BubbleSpawner";
}
