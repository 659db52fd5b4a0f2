namespace Vantor.SDK;

/// <summary>A flat picture that belongs to an area.</summary>
public class AreaPrefabPlane : AreaPrefab
{
    public Image Img;
    public float Spacing;
}
