namespace Vantor.SDK;

/// <summary>A component whose object is a cell of a <see cref="PooledScrollPanel"/>. Cells are used again for other data.</summary>
public interface IPooledScrollPanelItem
{
    SceneObject gameObject => ((SceneComponent)this).SceneObject;
    Transform transform => ((SceneComponent)this).Transform;

    /// <summary>What it shows; none while it waits for its next use.</summary>
    object Data { get; set; }

    /// <summary>It has its data and its place.</summary>
    void OnShow();

    /// <summary>It still has its data.</summary>
    void OnHide();
}
