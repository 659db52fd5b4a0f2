namespace Vantor.Game;

/// <summary>A tap on this part of the interface is not meant for what it hides on the map, though it takes no taps itself.</summary>
public sealed class HidesFromTaps : SceneComponent
{
    protected override void WhenEnabled() => GameCamera.ClickTransfer += KeepFromHidden;

    protected override void WhenDisabled() => GameCamera.ClickTransfer -= KeepFromHidden;

    void KeepFromHidden(ref Transform target, bool isLongPress)
    {
        // What a lesson asks for can always be tapped.
        if (GameCamera.CheckUIClickBlocked(target.SceneObject, true)
            && SceneObject.GetAbove<Canvas>() is { Enabled: true } canvas && ((RectTransform)Transform).Contains(Pointer.Position, canvas.ViewCamera))
            target = null;
    }
}
