namespace Vantor.SDK;

/// <summary>Tells which pieces line the edges of an area.</summary>
public class AreaPrefabBorders : AreaPrefab
{
    public AreaBorderBase Part;

    [Description("how far inside the edge the pieces stand")]
    public float MoveInsideDistance = 1;
}
