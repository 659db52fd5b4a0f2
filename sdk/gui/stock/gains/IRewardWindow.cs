namespace Vantor.SDK;

/// <summary>A window that presents items which the player has already received.</summary>
public interface IRewardWindow
{
    /// <param name="filterID">Names a display variant of the window.</param>
    void Show(Item[] items, SceneObject target, string filterID);
}
