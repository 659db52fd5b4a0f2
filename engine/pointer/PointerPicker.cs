namespace Vantor.Engine;

/// <summary>Finds what is under a screen point. All enabled pickers are queried.</summary>
public abstract class PointerPicker : SceneComponent
{
    internal static readonly List<PointerPicker> All = [];

    /// <summary>Hits from a picker with a higher rank are in front of those from other pickers.</summary>
    internal virtual int Rank => 0;

    /// <summary>Adds its hits to the list.</summary>
    public abstract void Raycast(PointerEvent pointer, List<PointerHit> hits);

    protected override void WhenEnabled() => All.Add(this);
    protected override void WhenDisabled() => All.Remove(this);
}
