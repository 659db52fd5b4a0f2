/*
 * Follows the selection events of all things and keeps the one that the buttons act on. AfterFrame
 * shows, hides and places the panel from that state, and Turn passes a press on to the thing.
 */
using System.ComponentModel;

namespace Vantor.Game;

/// <summary>Keeps its panel over the selected thing, as long as that can be moved.</summary>
public sealed class ThingButtons : SceneComponent
{
    /// <summary>Leaves room for the ring that shows a long press.</summary>
    const float Above = 0.9f;

    [Stored, Description("a child, which sleeps while nothing is selected")]
    RectTransform panel;

    ValleyThing selected;

    public void Turn()
    {
        if (selected != null)
            selected.TurnRound();
    }

    protected override void WhenEnabled() => ValleyThing.OnSelected += Select;
    protected override void WhenDisabled() => ValleyThing.OnSelected -= Select;

    protected override void AfterFrame()
    {
        var isShown = selected != null && Map.DraggedObject == null && GameCamera.Camera != null;
        // Switched only on a change, not in each frame.
        if (panel.SceneObject.ActiveSelf != isShown)
            panel.SceneObject.SetActive(isShown);
        if (isShown)
            panel.LocalPosition = new(GUIManager.PositionConvert(selected.Position + new Vector3(0, selected.Size.Y + Above, 0), CoordSpace.WorldSpace, panel), 0);
    }

    void Select(ValleyThing thing, bool isSelected)
    {
        // A thing that is deselected clears only itself: if B is selected before A reports its
        // end, B stays.
        if (isSelected && thing.Draggable)
            selected = thing;
        else if (selected == thing)
            selected = null;
    }
}
