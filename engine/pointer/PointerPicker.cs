namespace Vantor.Engine;

/// <summary>Tells what lies under a point of the screen. All enabled ones are asked.</summary>
public abstract class PointerPicker : SceneComponent
{
    internal static readonly List<PointerPicker> All = [];

    /// <summary>What pickers with a greater number find lies before what the others find.</summary>
    internal virtual int Rank => 0;

    /// <summary>Adds what it finds.</summary>
    public abstract void Raycast(PointerEvent pointer, List<PointerHit> hits);

    protected override void WhenEnabled() => All.Add(this);
    protected override void WhenDisabled() => All.Remove(this);
}
