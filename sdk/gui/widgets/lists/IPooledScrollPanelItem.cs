namespace Vantor.SDK;

/// <summary>A component whose object is a cell of a <see cref="PooledScrollPanel"/>. Cells are used again for other data.</summary>
public interface IPooledScrollPanelItem
{
    SceneObject gameObject => ((SceneComponent)this).SceneObject;
    Transform transform => ((SceneComponent)this).Transform;

    /// <summary>The data that it shows, or null while it waits to be reused.</summary>
    object Data { get; set; }

    /// <summary>Called when the cell has its data and its position.</summary>
    void OnShow();

    /// <summary>Called when the cell is hidden, while it still has its data.</summary>
    void OnHide();
}
