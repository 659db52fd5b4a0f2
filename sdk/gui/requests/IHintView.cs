namespace Vantor.SDK;

/// <summary>A window that shows hints: see <see cref="GUIController.RegisterHint"/>.</summary>
public interface IHintView
{
    /// <summary>False when it does not show hints of that kind, or not now.</summary>
    bool TryDirectlyShow(Transform transform, HintData data);
}
