namespace Cloverfold.Tests;

static class Ruins
{
    /// <summary>Repairs the valley's ruin of that type at once and for free.</summary>
    public static EntityBase Mend(string type)
    {
        var ruin = Valley.Find(type);
        Shortcuts.Mend(ruin);
        return ruin;
    }

    /// <summary>The pictures of the map that the entity shows now, without shadows, paint, countdowns and the sign of a dozing workshop.</summary>
    public static List<string> Pictures(EntityBase entity) => entity.ViewGameObject.GetAllBelow<SpritePainter>()
        .FindAll(static painter => painter.Sprite != null).ConvertAll(static painter => painter.Sprite.ObjectName.Split('/')[^1])
        .FindAll(static name => !name.EndsWith(".shadow") && !name.EndsWith("-paint") && name is not ("z" or "plate" or "plate-tip"));
}
