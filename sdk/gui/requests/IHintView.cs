namespace Vantor.SDK;

/// <summary>A window that shows hints: see <see cref="GUIController.RegisterHint"/>.</summary>
public interface IHintView
{
    /// <summary>Returns false if it cannot show hints of that kind, or cannot show one now.</summary>
    bool TryDirectlyShow(Transform transform, HintData data);
}
