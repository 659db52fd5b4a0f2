namespace Vantor.SDK;

/// <summary>Base of the sources of banners.</summary>
public abstract class BannersWrapper : AdBase
{
    /// <summary>Reports the height of the visible banner to the hub; 0 means hidden.</summary>
    public Action<float> Resize { get; set; }

    public abstract void Hide();
    public abstract Vector2 Size();
}
