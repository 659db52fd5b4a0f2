namespace Vantor.SDK;

/// <summary>
/// A bubble that reacts to taps. A bubble on a canvas gets them as pointer clicks, one with a hit shape as taps on the map. Without an
/// action of its own it passes the tap to the object that it floats over.
/// </summary>
public class BubbleButton : Bubble, IPointerClick, IClickable
{
    public Action onClick;

    [Sound]
    [Description("the sound of a tap")] public string soundReaction = "";

    /// <summary>Raised for every tapped button, before its own action.</summary>
    public static event Action<BubbleButton> OnBubbleClick;

    public void OnPointerClick(PointerEvent e)
    {
        if (!e.Dragging)
            OnTap();
    }

    public virtual void OnTap()
    {
        // The second half of a double tap must not collect what is already leaving.
        if (SceneObject.GetAllAbove<Bubble>().Exists(static bubble => bubble.IsLeaving))
            return;
        OnBubbleClick?.Invoke(this);
        if (onClick != null)
            onClick();
        else if (this != null)
            Map.Tap(Transform.Parent);
        Sound.Play(soundReaction);
    }
}
