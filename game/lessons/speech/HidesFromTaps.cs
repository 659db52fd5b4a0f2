namespace Vantor.Game;

/// <summary>A tap on this part of the interface is not meant for what it hides on the map, though it takes no taps itself.</summary>
public sealed class HidesFromTaps : SceneComponent
{
    bool IsUnderPointer() => SceneObject.GetAbove<Canvas>() is { Enabled: true } canvas && ((RectTransform)Transform).Contains(Pointer.Position, canvas.ViewCamera);

    protected override void WhenEnabled()
    {
        GameCamera.ClickTransfer += KeepFromHidden;
        Map.GroundCovers.Add(IsUnderPointer);
    }

    protected override void WhenDisabled()
    {
        GameCamera.ClickTransfer -= KeepFromHidden;
        Map.GroundCovers.Remove(IsUnderPointer);
    }

    void KeepFromHidden(ref Transform target, bool isLongPress)
    {
        // What a lesson asks for can always be tapped.
        if (GameCamera.CheckUIClickBlocked(target.SceneObject, true) && IsUnderPointer())
            target = null;
    }
}
