namespace Vantor.SDK;

/// <summary>Says which image shows which sprite of an atlas.</summary>
public class SpriteMapper
{
    [Stored] string name = "";
    [Stored] Image image;

    public string Name => name;
    public Image Image => image;

    /// <summary>Gives every image its sprite of the atlas. Without an atlas the images are emptied.</summary>
    internal static void Fill(List<SpriteMapper> table, Atlas atlas)
    {
        foreach (var mapper in table)
            if (mapper.image != null)
                mapper.image.Sprite = atlas != null ? atlas.Get(mapper.name) : null;
    }
}
